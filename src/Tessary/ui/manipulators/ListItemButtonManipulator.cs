using System.Numerics;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>A button in a scrolling list: it has no hover look, and a pointer that moves away scrolls instead of clicking.</summary>
internal sealed class ListItemButtonManipulator : ButtonManipulator
{
    private const float MostMoved = 10; // layout units, as far as the list waits before it scrolls

    private Vector2 _pressedPos;

    public ListItemButtonManipulator(Action clicked) : base(clicked) { }

    public ListItemButtonManipulator(Action<EventBase> clicked) : base(clicked) { }

    public ListItemButtonManipulator(Action clicked, double delayMs, double intervalMs) : base(clicked, delayMs, intervalMs) { }

    protected override void Hover() { }

    protected override void OutHover() { }

    protected override void OnPointerDown(PointerDownEvent e)
    {
        base.OnPointerDown(e);
        _pressedPos = e.position;
    }

    protected override void OnPointerMove(PointerMoveEvent e)
    {
        base.OnPointerMove(e);
        if (active && Vector2.Distance(e.position, _pressedPos) > MostMoved) Cancel();
    }
}
