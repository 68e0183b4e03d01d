/*
 * Adds the moves between press and release to what PressManipulator does, and narrows its presses
 * to button 0.
 */
using System.Numerics;
using Toolkit;

namespace Tessary.OpenUI;

/// <summary>Reports a drag with the first button, in the panel's coordinates. The press does not propagate.</summary>
internal sealed class DragManipulator : PressManipulator
{
    public Action<Vector2>? OnPointerDownCallBack { get; set; }

    public Action<Vector2>? OnPointerMoveCallBack { get; set; }

    protected override void OnAttached()
    {
        base.OnAttached();
        Listen<PointerMoveEvent>(OnPointerMove);
    }

    protected override bool Accepts(PointerDownEvent e) => base.Accepts(e) && e.button == 0;

    protected override void OnPressed(PointerDownEvent e)
    {
        OnPointerDownCallBack?.Invoke(e.position);
        // A slider lies inside a scrolling widget that listens for drags as well; without this the
        // same press could start both.
        e.StopImmediatePropagation();
    }

    private void OnPointerMove(PointerMoveEvent e)
    {
        if (isPressed && e.pointerType != PointerType.Mouse) OnPointerMoveCallBack?.Invoke(e.position);
    }
}
