/*
 * Follows one pointer at a time and pairs its enter callback with one leave callback. The held id
 * is what keeps them paired, since Release acts only on that id and clears it before it reports.
 */
using Toolkit;

namespace Tessary.OpenUI;

/// <summary>Reports that a pointer is over the target, and that it has left or, if it is a finger, been lifted.</summary>
internal sealed class HoverManipulator : Manipulator
{
    private int _pointerId = PointerId.Invalid;

    public Action? OnPointerEnterCallBack { get; set; }

    public Action? OnPointerLeaveCallBack { get; set; }

    protected override void OnAttached()
    {
        Listen<PointerEnterEvent>(OnPointerEnter);
        Listen<PointerLeaveEvent>(OnPointerLeave);
    }

    protected override void OnDetaching() => Release(_pointerId);

    private void OnPointerEnter(PointerEnterEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        // Ends the hover of an earlier pointer first, so its leave comes before the new enter.
        Release(_pointerId);
        _pointerId = e.pointerId;
        if (e.pointerType == PointerType.Touch) TouchReleaseListener.OnReleaseTouchCallBack += Release;
        OnPointerEnterCallBack?.Invoke();
    }

    private void OnPointerLeave(PointerLeaveEvent e)
    {
        if (e.pointerType != PointerType.Mouse) Release(_pointerId);
    }

    private void Release(int pointerId)
    {
        if (pointerId == PointerId.Invalid || pointerId != _pointerId) return;
        _pointerId = PointerId.Invalid;
        // Does no harm for a pointer that isn't a touch and never subscribed, as removing an
        // absent handler changes nothing.
        TouchReleaseListener.OnReleaseTouchCallBack -= Release;
        OnPointerLeaveCallBack?.Invoke();
    }
}
