/*
 * Turns pointer drags into values of its scroller, which in turn places the thumb. A press stores
 * the start and captures the pointer, so moves outside the thumb still arrive until release or
 * cancel.
 */
using System.Numerics;

namespace Toolkit;

/// <summary>The part of a scroll bar that is dragged.</summary>
internal sealed class ScrollThumb(Scroller scroller) : VisualElement, IKeepsPointer
{
    private int _pointer = PointerId.Invalid;
    private Vector2 _pressedAt;
    private float _pressedValue;

    protected internal override void ExecuteDefaultActionAtTarget(EventBase e)
    {
        switch (e)
        {
            case PointerDownEvent { button: 0 } down:
                _pointer = down.pointerId;
                // Measured in the scroller, because the thumb itself moves during the drag.
                _pressedAt = scroller.WorldToLocal(down.position);
                _pressedValue = scroller.value;
                CapturePointer(_pointer);
                break;
            case PointerMoveEvent move when move.pointerId == _pointer:
                float way = scroller.Along(scroller.WorldToLocal(move.position) - _pressedAt);
                // Counts from the press, so clamping at an end adds no drift: value 40, way 10 and
                // 3 per unit give 70.
                scroller.value = _pressedValue + way * scroller.ValuePerUnit;
                break;
            case PointerUpEvent or PointerCancelEvent:
                if (((PointerEvent)e).pointerId != _pointer) break;
                ReleasePointer(_pointer);
                _pointer = PointerId.Invalid;
                break;
        }
    }
}
