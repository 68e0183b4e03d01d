using System.Numerics;
using Tessary.Blockwork;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>The text field of the widget set. The program knows while it has the focus, so that keys don't play the game.</summary>
internal class StrongerTextField : TextField
{
    private const double FocusDelayMs = 32;

    public StrongerTextField()
    {
        RegisterCallback<FocusInEvent>(_ => VEStaticData.OnInputFocus(this));
        RegisterCallback<FocusOutEvent>(_ => OnFocusOut());
    }

    /// <summary>Raised with false when editing ends. A desktop has no keyboard on its screen that could appear.</summary>
    public event Action<bool>? TouchScreenKeyboardAppearEvent;

    /// <summary>Raised after each value that was stored.</summary>
    public event Action? SetValueEvent;

    public TextInput TextInputInternal => textInput;

    /// <summary>Clicks the middle of the text input, as the user would.</summary>
    public void SendFakeEvent() => Click(textInput.worldBound.center);

    /// <summary>Starts editing with all text selected.</summary>
    public void SuperFocus()
    {
        textInput.Focus();
        SelectAll();
    }

    /// <summary>Starts editing a moment later, when a field that was just shown can take the focus. All text is selected.</summary>
    public virtual void SuperFocusSafe() => FocusSoon(SuperFocus);

    /// <summary>Like <see cref="SuperFocusSafe"/>, but selects nothing: the caret goes to a place in the window.</summary>
    public void PlaceCaretSafe(Vector2 place) => FocusSoon(() => Click(place));

    /// <summary>Like <see cref="SuperFocusSafe"/>, but selects nothing: the caret goes behind the text.</summary>
    public void PlaceCaretSafe() => FocusSoon(() =>
    {
        textInput.Focus();
        SelectRange(text.Length, text.Length);
    });

    public void SuperBlur() => Blur();

    public override void SetValueWithoutNotify(string newValue)
    {
        base.SetValueWithoutNotify(newValue);
        SetValueEvent?.Invoke();
    }

    private void FocusSoon(Action focus)
    {
        if (!isReadOnly) StrongerTextInteractMaskManipulator.AddMaskLayer();
        schedule.Execute(focus, FocusDelayMs);
    }

    private void Click(Vector2 place)
    {
        textInput.SendEvent(new PointerDownEvent { position = place, button = 0, clickCount = 1 });
        textInput.SendEvent(new PointerUpEvent { position = place, button = 0, clickCount = 1 });
    }

    private void OnFocusOut()
    {
        VEStaticData.OnInputBlur(this);
        schedule.Execute(RaiseEditingEnded); // not before the field has stored its text
    }

    private void RaiseEditingEnded()
    {
        if (panel!.focusedElement != textInput) TouchScreenKeyboardAppearEvent?.Invoke(false); // scheduled items run in a panel
    }
}
