/*
 * Measures a drag on this element and reports it to the owner, changing no size itself. A press
 * notes the pointer and its place, moves of that pointer report their distance from there, and End
 * closes the drag. Release and loss of capture both lead to End, so a drag also finishes when the
 * pointer is taken away. Nothing responds until Init has registered the handlers.
 */
using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A handle that reports how far it was dragged since its press, for resizing something else.</summary>
internal sealed class LocScaleController : VisualElement, IKeepsPointer
{
    private int _pointer = PointerId.Invalid;
    private Vector2 _pressedPos;

    public Action? StartDragCallBack { get; set; }

    public Action<Vector2>? ScaleChangeCallBack { get; set; }

    public Action? EndDragCallBack { get; set; }

    /// <summary>What is resized, for the owner.</summary>
    public VisualElement? root { get; private set; }

    public void Init(VisualElement root)
    {
        this.root = root;
        RegisterCallback<PointerDownEvent>(OnPointerDown);
        RegisterCallback<PointerMoveEvent>(OnPointerMove);
        RegisterCallback<PointerUpEvent>(OnPointerUp);
        RegisterCallback<PointerCaptureOutEvent>(e => End(e.pointerId));
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse || e.button != 0) return;
        _pointer = e.pointerId;
        _pressedPos = e.position;
        StartDragCallBack?.Invoke();
        CapturePointer(_pointer);
        e.StopPropagation();
    }

    private void OnPointerMove(PointerMoveEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        // The offset counts from the press, not from the last move: pressed at (100, 50) and now
        // at (130, 40) gives (30, -10). Owners should add it to the size noted at the start, not
        // to the current one.
        if (e.pointerId == _pointer) ScaleChangeCallBack?.Invoke(e.position - _pressedPos);
        e.StopPropagation();
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        End(e.pointerId);
        e.StopPropagation();
    }

    private void End(int pointerId)
    {
        if (_pointer == PointerId.Invalid || pointerId != _pointer) return;
        _pointer = PointerId.Invalid; // first: letting the pointer go comes back here
        ReleasePointer(pointerId);
        EndDragCallBack?.Invoke();
    }
}
