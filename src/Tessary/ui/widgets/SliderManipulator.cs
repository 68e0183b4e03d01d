/*
 * Turns a drag into a ratio along the target's content rectangle and hands it to ValueChange. A
 * press stores the pointer's id, captures the pointer and reports at once; moves with the same id
 * report again. Release, loss of capture and detaching all end in Cancel, which does nothing
 * unless a press is active.
 */
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Tells where along an element a pointer is pressed and dragged, from 0 to 1.</summary>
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
        // Cleared before the capture is released: a capture-out event caused by that finds no
        // matching id, so PointerUp isn't called a second time.
        _pointerID = PointerId.Invalid;
        InputManager.MouseOutsideUpPointers.Remove(this);
        target?.ReleasePointer(pointer);
        PointerUp?.Invoke();
    }

    protected override void RegisterCallbacksOnTarget()
    {
        target!.RegisterCallback<PointerDownEvent>(OnPointerDown); // set while attached
        target.RegisterCallback<PointerMoveEvent>(OnPointerMove);
        target.RegisterCallback<PointerUpEvent>(OnPointerUp);
        target.RegisterCallback<PointerCaptureOutEvent>(OnPointerCaptureOut);
    }

    protected override void UnregisterCallbacksFromTarget()
    {
        // Must come first, while the handlers and target are in place, so that a drag cut short
        // still gives back its capture and calls PointerUp.
        Cancel();
        target!.UnregisterCallback<PointerDownEvent>(OnPointerDown); // set while attached
        target.UnregisterCallback<PointerMoveEvent>(OnPointerMove);
        target.UnregisterCallback<PointerUpEvent>(OnPointerUp);
        target.UnregisterCallback<PointerCaptureOutEvent>(OnPointerCaptureOut);
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse || e.button != 0) return;
        _pointerID = e.pointerId;
        // Called before the first Report, so the owner hears of the press before any value from
        // it.
        PointerDown?.Invoke();
        target!.CapturePointer(e.pointerId); // its own handler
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

    /// <summary>
    /// With a width of 200 starting at x = 10, a pointer at 60 gives 50 / 200 = 0.25, and one at
    /// 230 gives 1.1, clamped to 1. An element without length reports 0 instead of dividing by
    /// zero.
    /// </summary>
    private void Report(PointerEvent e)
    {
        Rect room = target!.contentRect; // its own handler
        float length = isVertical ? room.height : room.width;
        float place = isVertical ? e.localPosition.Y - room.y : e.localPosition.X - room.x;
        ValueChange?.Invoke(length > 0 ? Math.Clamp(place / length, 0, 1) : 0);
    }
}
