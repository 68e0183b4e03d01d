/*
 * Follows one pointer at a time over the canvas and reports hovering, pressing, dragging and
 * releasing in paper pixels. OnDown takes the pointer's id and captures it; until Release clears
 * the id, other pointers neither draw nor hover. A press ends through OnUp or, when the capture is
 * lost, through OnCaptureOut, and both go through Release. Whatever the callbacks are called,
 * pointers of type Mouse are passed over.
 */
using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Turns the pointer on the canvas into places of the paper. A press lasts until its release, wherever that happens.</summary>
internal sealed class PaintManipulator(
    PaintCanvasView canvasView, Action<Vector2, PointerEvent>? downCallback, Action<Vector2, PointerEvent>? upCallback,
    Action<Vector2, PointerEvent>? moveCallback, Action<Vector2, PointerEvent>? dragCallback, Action? outCallback) : Manipulator
{
    private int _pointerId = PointerId.Invalid;
    /// <summary>
    /// In the window, not on the paper; OnCaptureOut needs it because it builds its own release
    /// event.
    /// </summary>
    private Vector2 _lastPosition;

    public Action<Vector2, PointerEvent>? MouseDownCallback { get; set; } = downCallback;
    public Action<Vector2, PointerEvent>? MouseUpCallback { get; set; } = upCallback;
    public Action<Vector2, PointerEvent>? MouseMoveCallback { get; set; } = moveCallback;
    public Action<Vector2, PointerEvent>? MouseDragCallback { get; set; } = dragCallback;
    public Action? MouseOutCallback { get; set; } = outCallback;

    public VisualElement? Root => target.GetRoot();

    private bool IsPressed => _pointerId != PointerId.Invalid;

    public Vector2 ConvertMousePositionToPaperCoord(PointerEvent e) => canvasView.ToPaper(e.position);

    protected override void OnAttached()
    {
        Listen<PointerEnterEvent>(OnEnter);
        Listen<PointerLeaveEvent>(OnLeave);
        Listen<PointerDownEvent>(OnDown);
        Listen<PointerMoveEvent>(OnMove);
        Listen<PointerUpEvent>(OnUp);
        Listen<PointerCaptureOutEvent>(OnCaptureOut);
    }

    private void OnEnter(PointerEnterEvent e)
    {
        // Entering counts as a move, so hovering is reported before the pointer moves again.
        // During a press OnMove reports drags instead.
        if (e.pointerType != PointerType.Mouse && !IsPressed) MouseMoveCallback?.Invoke(ConvertMousePositionToPaperCoord(e), e);
    }

    private void OnLeave(PointerLeaveEvent e)
    {
        if (e.pointerType != PointerType.Mouse) MouseOutCallback?.Invoke();
    }

    // A second finger or a resting hand must not pull the stroke across the paper.
    private void OnDown(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse || e.button > 0 || IsPressed) return;
        (_pointerId, _lastPosition) = (e.pointerId, e.position);
        target?.CapturePointer(e.pointerId);
        MouseDownCallback?.Invoke(ConvertMousePositionToPaperCoord(e), e);
        e.StopImmediatePropagation();
    }

    private void OnMove(PointerMoveEvent e)
    {
        // While finger 1 is pressed, moves of finger 2 end here; with no press, any pointer but a
        // mouse may hover.
        if (e.pointerType == PointerType.Mouse || IsPressed && e.pointerId != _pointerId) return;
        _lastPosition = e.position;
        (IsPressed ? MouseDragCallback : MouseMoveCallback)?.Invoke(ConvertMousePositionToPaperCoord(e), e);
        e.StopImmediatePropagation();
    }

    private void OnUp(PointerUpEvent e)
    {
        // With no press the id is Invalid, so a stray release matches nothing.
        if (e.pointerId != _pointerId || e.button > 0) return;
        Release(e);
        e.StopImmediatePropagation();
    }

    // The window has lost the pointer: what was drawn so far counts.
    private void OnCaptureOut(PointerCaptureOutEvent e)
    {
        if (IsPressed && e.pointerId == _pointerId) Release(new PointerUpEvent { position = _lastPosition, pointerId = _pointerId });
    }

    private void Release(PointerEvent e)
    {
        // Cleared before the capture is given up: the capture-out event that this can raise then
        // finds no press, and the stroke isn't ended twice.
        _pointerId = PointerId.Invalid;
        target?.ReleasePointer(e.pointerId);
        MouseUpCallback?.Invoke(ConvertMousePositionToPaperCoord(e), e);
        // A lifted finger no longer hovers, so it is out even above the canvas. A pen released
        // inside the view gets no such call. Out comes after up.
        if (e.pointerType == PointerType.Touch || !canvasView.worldBound.Contains(e.position)) MouseOutCallback?.Invoke();
    }
}
