using Toolkit;

namespace Tessary.OpenUI;

/// <summary>Holds a pressed pointer until it is released or lost. Events of a raw mouse are left out.</summary>
internal abstract class PressManipulator : Manipulator
{
    private int _pointerId = PointerId.Invalid;

    /// <summary>Called once for each press, however it ends.</summary>
    public Action? OnPointerReleaseCallBack { get; set; }

    public bool isPressed => _pointerId != PointerId.Invalid;

    protected override void OnAttached()
    {
        Listen<PointerDownEvent>(OnPointerDown);
        Listen<PointerUpEvent>(OnPointerUp);
        Listen<PointerCaptureOutEvent>(OnCaptureOut);
    }

    protected override void OnDetaching() => Release(_pointerId);

    protected virtual bool Accepts(PointerDownEvent e) => e.pointerType != PointerType.Mouse;

    protected abstract void OnPressed(PointerDownEvent e);

    /// <summary>The target itself has seen the pointer go up.</summary>
    protected virtual void OnLifted() { }

    private void OnPointerDown(PointerDownEvent e)
    {
        if (!Accepts(e)) return;
        Release(_pointerId);
        _pointerId = e.pointerId;
        TouchReleaseListener.OnReleaseTouchCallBack += Release;
        target?.CapturePointer(e.pointerId);
        OnPressed(e);
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        if (e.pointerType == PointerType.Mouse || e.pointerId != _pointerId) return;
        Release(e.pointerId);
        OnLifted();
    }

    private void OnCaptureOut(PointerCaptureOutEvent e)
    {
        if (e.target == target) Release(e.pointerId);
    }

    private void Release(int pointerId)
    {
        if (!isPressed || pointerId != _pointerId) return;
        _pointerId = PointerId.Invalid;
        TouchReleaseListener.OnReleaseTouchCallBack -= Release;
        target?.ReleasePointer(pointerId);
        OnPointerReleaseCallBack?.Invoke();
    }
}
