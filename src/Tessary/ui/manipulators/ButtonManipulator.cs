/*
 * Turns pointer events into clicks through the base class and keeps the look in step with them. A
 * press captures the pointer, notes its id and registers with InputManager; it ends either in
 * OnPointerUp, which hands the release to the base class, or in Cancel. Both clear the id before
 * they release the capture, because OnPointerCaptureOut takes a loss of capture with the id still
 * set for a cancelled press. Subclasses change the look or the rules by overriding the protected
 * methods.
 */
using Engine;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>
/// Makes any element a button: a press shows the class "pressed" and ends text editing, its release over the element
/// clicks. "hover" and "disable" are classes too.
/// </summary>
internal class ButtonManipulator : ClickManipulator, IMouseOutsideUp
{
    private const string hoverFlag = "hover";
    private const string pressedFlag = "pressed";
    private const string disableFlag = "disable";

    private readonly PressZoom _zoomTween = new();
    private int _pointerId = PointerId.Invalid;
    private bool _isDisable;

    public ButtonManipulator(Action clicked) : base(clicked) { }

    public ButtonManipulator(Action<EventBase> clicked) : base(clicked) { }

    /// <summary>Clicks again and again while held.</summary>
    public ButtonManipulator(Action clicked, double delayMs, double intervalMs) : base(clicked, delayMs, intervalMs) { }

    public bool IsDisable
    {
        get => _isDisable;
        set
        {
            if (_isDisable == value) return;
            _isDisable = value;
            ShowDisabled();
            // A disabled button gets no hover from OnPointerEnter, so one that is already there
            // must go now.
            if (value) OutHover();
        }
    }

    public virtual void Cancel()
    {
        // Kept aside because the field is cleared first; a capture-out event that ReleasePointer
        // raises then finds no press and doesn't cancel a second time.
        int pointer = _pointerId;
        _pointerId = PointerId.Invalid;
        ProcessCancelEvent(null, pointer);
        InputManager.MouseOutsideUpPointers.Remove(this);
        target?.ReleasePointer(pointer);
        OutPressed();
        OutHover();
    }

    protected virtual void Hover() => target?.AddToClassList(hoverFlag);

    protected virtual void OutHover() => target?.RemoveFromClassList(hoverFlag);

    protected virtual void Pressed()
    {
        target?.AddToClassList(pressedFlag);
        _zoomTween.Grow(target);
    }

    protected virtual void OutPressed()
    {
        // Cancel comes here in any case, so without this test a target that was not pressed would
        // play the shrinking.
        if (target?.ClassListContains(pressedFlag) != true) return;
        attachedTarget.RemoveFromClassList(pressedFlag);
        _zoomTween.Shrink(target);
    }

    protected override void OnAttached()
    {
        Listen<PointerEnterEvent>(OnPointerEnter);
        Listen<PointerDownEvent>(OnPointerDown);
        Listen<PointerMoveEvent>(OnPointerMove);
        Listen<PointerUpEvent>(OnPointerUp);
        Listen<PointerLeaveEvent>(OnPointerLeave);
        Listen<PointerCaptureOutEvent>(OnPointerCaptureOut);
        // IsDisable may have been set before there was a target, when ShowDisabled had nothing to
        // mark.
        ShowDisabled();
    }

    protected override void OnDetaching()
    {
        if (active) Cancel();
    }

    protected virtual void OnPointerDown(PointerDownEvent e)
    {
        e.StopImmediatePropagation();
        if (e.pointerType == PointerType.Mouse) return;
        // Before the test for disabled, so a press on a disabled button ends text editing too.
        attachedTarget.panel?.focusedElement?.Blur();
        if (_isDisable || !CanStartManipulation(e)) return;
        attachedTarget.CapturePointer(e.pointerId);
        InputManager.MouseOutsideUpPointers.Add(this);
        Pressed();
        _pointerId = e.pointerId;
        ProcessDownEvent(e, e.localPosition, e.pointerId);
    }

    protected virtual void OnPointerMove(PointerMoveEvent e)
    {
        if (active && e.pointerId == _pointerId && !_isDisable) ProcessMoveEvent(e, e.localPosition);
    }

    private void ShowDisabled()
    {
        target?.EnableInClassList(disableFlag, _isDisable);
        target?.cursor = _isDisable ? CursorShape.Arrow : CursorShape.Hand;
    }

    private void OnPointerEnter(PointerEnterEvent e)
    {
        if (e.pointerType != PointerType.Mouse && !_isDisable) Hover();
    }

    private void OnPointerLeave(PointerLeaveEvent e)
    {
        if (e.pointerType != PointerType.Mouse) OutHover();
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        if (_isDisable || !active || !CanStopManipulation(e)) return;
        _pointerId = PointerId.Invalid; // before the capture ends, which would else cancel the press
        OutPressed();
        attachedTarget.ReleasePointer(e.pointerId);
        InputManager.MouseOutsideUpPointers.Remove(this);
        // Last, so that whatever the click does finds the pressed look, the capture and the
        // registration already gone.
        ProcessUpEvent(e, e.localPosition, e.pointerId);
    }

    /// <summary>A list has begun to scroll under the pointer, or the window lost it.</summary>
    private void OnPointerCaptureOut(PointerCaptureOutEvent e)
    {
        if (_pointerId != PointerId.Invalid && e.pointerId == _pointerId) Cancel();
    }
}
