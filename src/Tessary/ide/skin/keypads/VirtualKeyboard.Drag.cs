using System.Numerics;
using Tessary.Scenes;
using Toolkit;

namespace Tessary.IDEGUI;

internal sealed partial class VirtualKeyboard
{
    /// <summary>Moves a pad that is held between its keys. Add it after the keys' manipulator, which has the first choice.</summary>
    public sealed class VirtualKeyboardDragManipulator(VirtualKeyboard pad, Context context) : Manipulator
    {
        /// <summary>So much of the pad always stays on the screen.</summary>
        public const float VIRTUAL_KEYBOARD_OFFSET_TO_SCREEN = 48;

        private int pointerId = PointerId.Invalid;
        private Vector2 startOffset;

        /// <summary>No press reaches the stage while a pad is dragged.</summary>
        public void UpdateStageMaskState() => context.uiManager.StageGesture.SetMask(this, pointerId != PointerId.Invalid);

        protected override void OnAttached()
        {
            Listen<PointerEnterEvent>(OnPointerEnter, TrickleDown.TrickleDown);
            Listen<PointerDownEvent>(OnPointerDown, TrickleDown.TrickleDown);
            Listen<PointerMoveEvent>(OnPointerMove, TrickleDown.TrickleDown);
            Listen<PointerUpEvent>(OnPointerUp, TrickleDown.TrickleDown);
            Listen<PointerCancelEvent>(OnPointerUp, TrickleDown.TrickleDown);
        }

        protected override void OnDetaching() => Hold(PointerId.Invalid);

        private void OnPointerEnter(PointerEnterEvent e)
        {
            if (pad.IsUnder(e)) Consume(e);
        }

        private void OnPointerDown(PointerDownEvent e)
        {
            if (target is { } root && ShouldAdjustOrder(e.target, root)) BringElementToFront(e.target, root);
            if (!pad.IsUnder(e)) return;
            Consume(e);
            if (e.pointerType == PointerType.Mouse) return;
            startOffset = e.position - pad.worldBound.position;
            pad.BringToFront();
            target?.CapturePointer(e.pointerId); // the release may come beside the screen
            Hold(e.pointerId);
        }

        // The toolkit sends at most one move a frame.
        private void OnPointerMove(PointerMoveEvent e)
        {
            if (e.pointerId != pointerId || pad.parent is not { } root) return;
            Vector2 kept = new(VIRTUAL_KEYBOARD_OFFSET_TO_SCREEN);
            pad.translate = Vector2.Clamp(root.WorldToLocal(e.position - startOffset), kept - pad.layout.size, root.layout.size - kept);
        }

        private void OnPointerUp(PointerEvent e)
        {
            if (e.pointerId != pointerId) return;
            Hold(PointerId.Invalid);
            Consume(e);
        }

        private void Hold(int pointer)
        {
            pointerId = pointer;
            UpdateStageMaskState();
        }
    }
}
