using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>
/// Chooses an item when a held pointer is released on it or rests on it. So the finger that opened the menu can slide to an item
/// and lift, while a mouse that only hovers chooses nothing.
/// </summary>
internal sealed class ContextMenuItemManipulator(ContextMenuItemView item) : Manipulator
{
    private const int LONG_CLICK_DELAY = 2000; // ms
    private const string selectClass = "selected";

    private ScheduledItem? longClickTask;
    private int pointerId = PointerId.Invalid;

    private bool shouldClick => pointerId != PointerId.Invalid;

    protected override void OnAttached()
    {
        Listen<PointerDownEvent>(Follow);
        Listen<PointerMoveEvent>(OnMove);
        Listen<PointerLeaveEvent>(OnLeave);
        Listen<PointerUpEvent>(OnUp);
    }

    protected override void OnDetaching() => Forget();

    private void OnMove(PointerMoveEvent e)
    {
        // The press that opened the menu may tremble onto the first item.
        bool hasMoved = item.FirstAncestorOrSelf<ContextMenuView>() is not { } menu
            || Vector2.Distance(e.position, menu.Origin) > Constants.DRAG_RADIUS;
        if (e.pressedButtons != 0 && (hasMoved || shouldClick)) Follow(e);
    }

    private void Follow(PointerEvent e)
    {
        if (e.pointerType == PointerType.Mouse) return;
        pointerId = e.pointerId;
        longClickTask ??= item.schedule.Execute(Choose, LONG_CLICK_DELAY);
        longClickTask.Restart(LONG_CLICK_DELAY);
        item.AddToClassList(selectClass);
    }

    private void OnLeave(PointerLeaveEvent e)
    {
        if (e.pointerId == pointerId) Forget();
    }

    private void OnUp(PointerUpEvent e)
    {
        if (shouldClick && e.pointerId == pointerId) Choose();
    }

    private void Choose()
    {
        Forget();
        item.SendClickEvent();
    }

    private void Forget()
    {
        pointerId = PointerId.Invalid;
        longClickTask?.Pause();
        item.RemoveFromClassList(selectClass);
    }
}
