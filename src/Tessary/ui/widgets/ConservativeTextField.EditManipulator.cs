using Engine;
using Toolkit;

namespace Tessary.OVGUI;

internal partial class ConservativeTextField
{
    /// <summary>Switches the field that it is on between its label and its input, by pointer and by keys.</summary>
    /// <param name="focusWhenUp">Editing starts with the release, for fields in lists that scroll.</param>
    internal sealed class EditManipulator(bool focusWhenUp) : Manipulator
    {
        private int pressedId = PointerId.Invalid;

        /// <summary>Called when the user starts an edit.</summary>
        public Action? FocusCallBack { get; set; }

        private ConservativeTextField Field => (ConservativeTextField)attachedTarget;

        private bool CanStart => Field is { readOnly: false, IsEditing: false };

        protected override void OnAttached()
        {
            Listen<PointerEnterEvent>(_ => Field.cursor = Field.readOnly ? null : CursorShape.Text);
            Listen<KeyDownEvent>(OnKeyDown, TrickleDown.TrickleDown);
            Listen<FocusEvent>(OnFocused);
            Listen<PointerDownEvent>(Field._contentContainer, OnPointerDown);
            Listen<PointerUpEvent>(Field._contentContainer, OnPointerUp);
            Listen<PointerLeaveEvent>(Field._contentContainer, OnPointerLost);
            Listen<PointerCancelEvent>(Field._contentContainer, OnPointerLost);
            Field.TextInput.TouchScreenKeyboardAppearEvent += OnTouchScreenKeyboardAppear;
            Field.TextInput.SetValueEvent += OnSetValue;
        }

        protected override void OnDetaching()
        {
            Field.TextInput.TouchScreenKeyboardAppearEvent -= OnTouchScreenKeyboardAppear;
            Field.TextInput.SetValueEvent -= OnSetValue;
        }

        private void OnPointerDown(PointerDownEvent e)
        {
            if (e.pointerType == PointerType.Mouse || e.button != 0) return;
            pressedId = e.pointerId;
            if (!focusWhenUp) OnEdit();
        }

        private void OnPointerUp(PointerUpEvent e)
        {
            if (e.pointerType == PointerType.Mouse || !focusWhenUp || e.pointerId != pressedId) return;
            pressedId = PointerId.Invalid;
            OnEdit();
        }

        private void OnPointerLost(PointerEvent e) => pressedId = PointerId.Invalid;

        private void OnEdit()
        {
            if (!CanStart) return;
            Field.SuperFocusSafe();
            FocusCallBack?.Invoke();
        }

        /// <summary>While the label shows, Tab brings the focus to the field itself.</summary>
        private void OnFocused(FocusEvent e)
        {
            if (!e.isByKey || !CanStart) return;
            Field.ShowDisplay(false);
            Field.TextInput.SuperFocus();
            FocusCallBack?.Invoke();
        }

        /// <summary>Enter ends the edit; in several lines it needs Shift.</summary>
        private void OnKeyDown(KeyDownEvent e)
        {
            if (e.keyCode is not (Key.Return or Key.KeypadEnter) || (Field.multiline && !e.shiftKey)) return;
            if (Field.TextInput.textInput.editor.IsComposing) return; // that Enter belongs to the input method
            Field.SuperBlur();
            e.StopPropagation();
            e.PreventDefault();
        }

        private void OnTouchScreenKeyboardAppear(bool appear)
        {
            if (!appear) Field.ShowDisplay(true);
        }

        private void OnSetValue() => Field.SetDisplayTextAndColor();
    }
}
