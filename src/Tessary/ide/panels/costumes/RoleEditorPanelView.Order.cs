/*
 * Turns presses on rows into a choice or a new order. A plain press ends in PointerUp, which
 * chooses the row. A long press creates a gesture, PointerOver keeps its drop place up to date,
 * and RootPointerUp ends it and moves the item in the sprite. While a gesture exists PointerUp
 * does nothing, so that a drag isn't also taken as a choice.
 */
using System.Numerics;
using Tessary.Blockwork;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Choosing a row, and dragging it to another place after a long press.</summary>
internal sealed partial class RoleEditorPanelView
{
    private ListViewGesture? gesture;
    private int dragTargetIndex;

    private void Choose(int index)
    {
        CurrentIndex = index;
        listView.SetSelection(index);
    }

    private void PointerUp(PointerEvent? e, int index)
    {
        if (gesture != null) return;
        if (curItemType == ItemType.Sound) context.tracker.Track_SoundSelect();
        else context.tracker.Track_CostumeSelect();
        Choose(index);
    }

    private void LongPressed(Vector2 position, LocInteractableElement element, PointerDownEvent e)
    {
        // Mouse presses start no drag here, and a second long press can't replace a running one.
        if (e.pointerType == PointerType.Mouse || gesture != null || element is not RoleEditorPanelListItemView row) return;
        gesture = new ListViewGesture(context, listView.ListView)
        {
            PointerUpCallBack = RootPointerUp, StartDragCallBack = () => context.uiManager.StageAssetPanel?.ChangeRed(true),
        };
        gesture.StartDrag(row.index, position, row.GetItemIcon());
        gesture.HoverItem.EnableInClassList("SoundItem", curItemType == ItemType.Sound);
        // Begins as the row's own place, so a drop without any move leaves the order alone.
        dragTargetIndex = row.index;
        gesture.ForceToShowHoverImage(position);
        row.AddToClassList("dragged"); // until the drop makes all rows anew
        listView.ListView.preventSlider = true;
    }

    private void PointerOver(PointerEvent e, int index)
    {
        if (gesture is { isDraggingItem: true } && index != gesture.currentListItemIndex) dragTargetIndex = gesture.MoveOver(index);
    }

    private void RootPointerUp()
    {
        // A second call finds no gesture and returns, so closing the panel may call this whether
        // or not a drag runs.
        if (gesture == null) return;
        int from = gesture.currentListItemIndex;
        gesture.Dispose();
        gesture = null;
        listView.ListView.preventSlider = false;
        context.uiManager.StageAssetPanel?.ChangeRed(false);
        ChangeItemsOrderInData(from, dragTargetIndex);
    }

    private void ChangeItemsOrderInData(int from, int to)
    {
        if (from != to && Target?.Sprite is { } sprite)
        {
            // Worked out while CurrentIndex still speaks of the old order and set after the move,
            // to keep the choice on the same item.
            int current = ListViewGesture.IndexAfterMove(CurrentIndex, from, to);
            StopPlay();
            if (curItemType == ItemType.Sound)
            {
                sprite.ChangeSoundsOrder(from, to);
                context.tracker.Track_SoundDrag(from, to);
            }
            else
            {
                sprite.ChangeCostumesOrder(from, to);
                context.tracker.Track_CostumeDrag(from, to);
            }
            CurrentIndex = current;
        }
        // Needed even when nothing moved, since the dragged row still carries its class.
        UpdateList(curItemType);
    }
}
