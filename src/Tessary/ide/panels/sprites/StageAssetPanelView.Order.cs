/*
 * Lets sprites be dragged to another place in the list while a mode is on; the mode is on as long
 * as dragMask is set. CanDrag starts it and covers the screen around the list, and a click on that
 * cover ends it through ChangeToCantDrag. In between, OnPointerDown arms a ListViewGesture,
 * OnPointerOver keeps the place the sprite would take, and RootPointerUp writes the new order to
 * the data and rebuilds the tiles.
 */
using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The mode in which the tiles wiggle and can be put in another order.</summary>
internal sealed partial class StageAssetPanelView
{
    private const float HintDistance = 24; // between the list and the hint beside it

    private ListViewGesture? gesture;
    private LocMask? dragMask;
    private int dragTargetIndex;
    private int _hoveredIndex;

    public bool canDrag => dragMask != null;

    private ListViewGesture Gesture =>
        gesture ??= new(context, GirdView) { PointerUpCallBack = RootPointerUp, StartDragCallBack = StartDrag };

    private void CanDrag()
    {
        GirdView.preventSlider = true;
        E_Shake?.Invoke(true);
        dragMask = new LocMask(worldBound) { name = "DragMask", ClickMaskCallBack = ChangeToCantDrag };
        dragMask.AddStyleSheet(UiAssetLink.StyleSheetOfStageAssetPanelUss);
        dragMask.Add(new Label
        {
            name = "DragHint", text = context.Text(Texts.DragSpritesHint), pickingMode = PickingMode.Ignore,
            translate = new(worldBound.xMax + HintDistance, worldBound.y + HintDistance),
        });
        context.uiManager.Root?.Add(dragMask);
    }

    private void ChangeToCantDrag()
    {
        if (dragMask == null) return;
        // A drag under way is dropped at the place it has reached. This goes before the wiggling
        // is ended, since tiles rebuilt here are bound while canDrag is still true and would go on
        // wiggling.
        RootPointerUp();
        dragMask.RemoveFromHierarchy();
        dragMask = null;
        GirdView.preventSlider = false;
        E_Shake?.Invoke(false);
        Dispose();
    }

    /// <summary>
    /// The stage at 0 and the tile that adds a sprite, at _sprites.Count, stay put: with 5 entries,
    /// 1 to 4 can move.
    /// </summary>
    private bool IsMovable(int index) => canDrag && index > 0 && index < _sprites.Count;

    private void OnPointerDown(Vector2 position, int index)
    {
        if (!IsMovable(index) || Gesture.isStartDragging || TileAt(index) is not { isInEditor: false } tile) return;
        Gesture.StartDrag(index, position, tile.GetItemIcon());
        // The target begins as the tile's own index, so a release without passing another tile
        // changes nothing.
        dragTargetIndex = _hoveredIndex = index;
    }

    private void StartDrag()
    {
        TileAt(Gesture.currentListItemIndex)?.ShowMask();
        OnPointerOver(_hoveredIndex); // a quick pointer is over another tile with its first move
    }

    private void EndDrag() => TileAt(Gesture.currentListItemIndex)?.HideMask();

    private void OnPointerOver(int index)
    {
        _hoveredIndex = index;
        if (IsMovable(index) && gesture is { isDraggingItem: true } && index != gesture.currentListItemIndex)
            dragTargetIndex = gesture.MoveOver(index);
    }

    private void RootPointerUp()
    {
        if (gesture is not { isDraggingItem: true }) return;
        EndDrag();
        ChangeItemsOrderInData(gesture.currentListItemIndex, dragTargetIndex);
        gesture.Cancel();
    }

    private void ChangeItemsOrderInData(int from, int to)
    {
        if (from == to) return;
        ChangeTargetsOrder(from, to);
        Vector2 scrolled = GirdView.scrollOffset;
        SetItems();
        GirdView.scrollOffset = scrolled;
        // The selection stays with the edited sprite when others move past it: after a move from 1
        // to 3, the sprite that was at 2 is at 1.
        curSpriteIndex = ListViewGesture.IndexAfterMove(curSpriteIndex, from, to);
        GirdView.SetSelection(curSpriteIndex);
    }
}
