/*
 * Turns a held pointer into a fraction of the target's length. A press with button 0 captures the
 * pointer, so that moves beyond the edge still arrive, and reports at once; later moves of that
 * pointer report again. Release, loss of capture, detaching and calls from outside all end in
 * Cancel, which raises PointerUp once per press.
 */
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Reports where along an element a pointer is pressed and dragged, from 0 to 1.</summary>
internal sealed class SliderManipulator : Manipulator, IMouseOutsideUp
{
    private int _pointerID = PointerId.Invalid;

    public SliderManipulator(Action<float> valueChange) => ValueChange += valueChange;

    public event Action<float>? ValueChange;

    public Action? PointerDown { get; set; }

    public Action? PointerUp { get; set; }

    public bool isVertical { get; set; }

    public bool isPressed => _pointerID != PointerId.Invalid;

    public void Cancel()
    {
        if (!isPressed) return;
        int pointer = _pointerID;
        // Cleared before the capture is released, so a capture-out event raised by that finds no
        // press and PointerUp isn't called twice.
        _pointerID = PointerId.Invalid;
        InputManager.MouseOutsideUpPointers.Remove(this);
        target?.ReleasePointer(pointer);
        PointerUp?.Invoke();
    }

    protected override void OnAttached()
    {
        Listen<PointerDownEvent>(OnPointerDown);
        Listen<PointerMoveEvent>(OnPointerMove);
        Listen<PointerUpEvent>(OnPointerUp);
        Listen<PointerCaptureOutEvent>(OnPointerCaptureOut);
    }

    protected override void OnDetaching() => Cancel();

    private void OnPointerDown(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse || e.button != 0) return;
        _pointerID = e.pointerId;
        PointerDown?.Invoke();
        attachedTarget.CapturePointer(e.pointerId);
        InputManager.MouseOutsideUpPointers.Add(this);
        Report(e);
        e.StopImmediatePropagation();
    }

    private void OnPointerMove(PointerMoveEvent e)
    {
        if (isPressed && e.pointerId == _pointerID) Report(e);
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        if (e.pointerId == _pointerID) Cancel();
    }

    private void OnPointerCaptureOut(PointerCaptureOutEvent e)
    {
        if (e.pointerId == _pointerID) Cancel();
    }

    private void Report(PointerEvent e)
    {
        Rect room = attachedTarget.contentRect;
        float length = isVertical ? room.height : room.width;
        float place = isVertical ? e.localPosition.Y - room.y : e.localPosition.X - room.x;
        // With a width of 200 that starts at 10, a pointer at 60 gives 50 / 200 = 0.25, and one at
        // 300 is clamped to 1. An element without length gives 0 instead of a division by zero.
        ValueChange?.Invoke(length > 0 ? Math.Clamp(place / length, 0, 1) : 0);
    }
}
