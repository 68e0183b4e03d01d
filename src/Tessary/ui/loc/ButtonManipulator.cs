using Engine;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>
/// Clicks when a pointer is pressed and released on its element without leaving it in between. Unlike
/// <see cref="OVGUI.ButtonManipulator"/> it captures no pointer and changes no look.
/// </summary>
internal sealed class ButtonManipulator : Manipulator
{
    private int _pointer = PointerId.Invalid;

    /// <summary>A press began on the element and has not left it.</summary>
    public bool shouldFire => _pointer != PointerId.Invalid;

    /// <summary>Called before <see cref="OnTouchUpCallBack"/>.</summary>
    public Action? ClickCallBack { get; set; }

    public Action<PointerEvent>? OnTouchStartCallBack { get; set; }

    /// <summary>The press has left the element or was cancelled.</summary>
    public Action<PointerEvent>? OnTouchOutCallBack { get; set; }

    public Action<PointerEvent>? OnTouchUpCallBack { get; set; }

    protected override void OnAttached()
    {
        Listen<PointerDownEvent>(OnTouchStart);
        Listen<PointerLeaveEvent>(OnTouchOut);
        Listen<PointerCancelEvent>(OnTouchOut);
        Listen<PointerUpEvent>(OnTouchUp);
    }

    private void OnTouchStart(PointerDownEvent e)
    {
        e.StopPropagation();
        if (e.pointerType == PointerType.Mouse || e.button != 0) return;
        _pointer = e.pointerId;
        OnTouchStartCallBack?.Invoke(e);
    }

    private void OnTouchOut(PointerEvent e)
    {
        e.StopPropagation();
        if (!shouldFire || e.pointerId != _pointer) return;
        _pointer = PointerId.Invalid;
        OnTouchOutCallBack?.Invoke(e);
    }

    private void OnTouchUp(PointerUpEvent e)
    {
        e.StopPropagation();
        if (!shouldFire || e.pointerId != _pointer) return;
        _pointer = PointerId.Invalid;
        ClickCallBack?.Invoke();
        OnTouchUpCallBack?.Invoke(e);
    }
}
