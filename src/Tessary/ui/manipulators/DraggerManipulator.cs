using System.Numerics;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Reports drags of an element. Until the pointer has moved a little, there is no drag. Points are the panel's.</summary>
internal sealed class DraggerManipulator : Manipulator
{
    private Vector2 _pressDownPos;
    private int _pointerID = PointerId.Invalid;
    private bool _isDragging;
    private VisualElement? _root;
    private VisualElement? _watched;

    public DraggerManipulator(Action<Vector2> startDrag, Action<Vector2> dragging, Action dragEnd)
    {
        this.startDrag += startDrag;
        this.dragging += dragging;
        this.dragEnd += dragEnd;
    }

    /// <summary>Called with the place of the press.</summary>
    public event Action<Vector2>? startDrag;

    public event Action<Vector2>? dragging;

    public event Action? dragEnd;

    /// <summary>Layout units that the pointer goes before a drag starts.</summary>
    public float detailOffest { get; set; } = 3;

    /// <summary>Where the pointer is watched until its release.</summary>
    public VisualElement? Root
    {
        get => _root ??= attachedTarget.GetRoot();
        set => _root = value;
    }

    public void Invoke0(Vector2 point) => startDrag?.Invoke(point);

    public void Invoke1(Vector2 point) => dragging?.Invoke(point);

    public void Invoke2() => dragEnd?.Invoke();

    /// <summary>Ends a press or drag from outside.</summary>
    public void StopDrag()
    {
        int pointer = _pointerID;
        _pointerID = PointerId.Invalid;
        _watched?.UnregisterCallback<PointerMoveEvent>(OnPointerMove, TrickleDown.TrickleDown);
        _watched?.UnregisterCallback<PointerUpEvent>(OnPointerUp, TrickleDown.TrickleDown);
        _watched?.UnregisterCallback<PointerCancelEvent>(OnPointerCancel, TrickleDown.TrickleDown);
        _watched = null;
        target?.ReleasePointer(pointer);
        if (!_isDragging) return;
        _isDragging = false;
        dragEnd?.Invoke();
    }

    protected override void OnAttached() => Listen<PointerDownEvent>(OnPointerDown);

    protected override void OnDetaching()
    {
        StopDrag();
        _root = null;
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        e.StopPropagation();
        if (e.pointerType == PointerType.Mouse) return;
        StopDrag();
        _pointerID = e.pointerId;
        _pressDownPos = e.position;
        attachedTarget.BringToFront();
        _watched = Root;
        // A quick pointer has left a small element before its first move event.
        _watched?.RegisterCallback<PointerMoveEvent>(OnPointerMove, TrickleDown.TrickleDown);
        _watched?.RegisterCallback<PointerUpEvent>(OnPointerUp, TrickleDown.TrickleDown);
        _watched?.RegisterCallback<PointerCancelEvent>(OnPointerCancel, TrickleDown.TrickleDown);
    }

    private void OnPointerMove(PointerMoveEvent e)
    {
        if (e.pointerType == PointerType.Mouse || _pointerID == PointerId.Invalid || e.pointerId != _pointerID) return;
        if (_isDragging)
        {
            dragging?.Invoke(e.position);
            return;
        }
        if (Vector2.Distance(e.position, _pressDownPos) <= detailOffest) return;
        _isDragging = true;
        attachedTarget.CapturePointer(_pointerID);
        startDrag?.Invoke(_pressDownPos);
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        if (e.pointerType != PointerType.Mouse && e.pointerId == _pointerID) StopDrag();
    }

    private void OnPointerCancel(PointerCancelEvent e)
    {
        if (e.pointerId == _pointerID) StopDrag();
    }
}
