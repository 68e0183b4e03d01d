/*
 * Follows one pointer from press to release on a row: OnDown captures it and highlights the row,
 * OnUp or OnCaptureOut forgets it, and just a release inside the row's bounds raises the click.
 */
using Engine;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Chooses a row that is pressed and released. A press that the list takes over, or that is lost, chooses nothing.</summary>
internal sealed class DropdownMenuItemManipulator(DropdownMenuItemView item) : Manipulator
{
    private int pointerId = PointerId.Invalid;

    protected override void OnAttached()
    {
        Listen<PointerDownEvent>(OnDown);
        Listen<PointerUpEvent>(OnUp);
        Listen<PointerCaptureOutEvent>(OnCaptureOut);
    }

    private void OnDown(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse || e.button != 0 || pointerId != PointerId.Invalid) return;
        pointerId = e.pointerId;
        item.CapturePointer(pointerId);
        item.Select();
    }

    private void OnUp(PointerUpEvent e)
    {
        if (e.pointerId != pointerId) return;
        // Forgets the press before the release, so that a capture-out event caused by
        // ReleasePointer no longer matches. The highlight also goes before the click, which lets
        // the menu put it back on the chosen row.
        Forget();
        item.ReleasePointer(e.pointerId);
        if (item.worldBound.Contains(e.position)) item.SendClickEvent();
    }

    private void OnCaptureOut(PointerCaptureOutEvent e)
    {
        if (e.pointerId != pointerId) return;
        EngineLog.Info("F OnCaptureOut");
        Forget();
    }

    private void Forget()
    {
        pointerId = PointerId.Invalid;
        item.UnSelect();
    }
}
