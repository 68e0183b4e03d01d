/*
 * Acts on what the tiles of the sprite list report: a tap selects a sprite or opens the panel for
 * adding one, the buttons lead to settings, deletion or renaming, and a long press opens a menu.
 * While the menu is open or canDrag is set, TakesTaps shuts these out. The menu works on the index
 * stored at the press, and closing it clears curFoldout, which ends its hold on taps. Both ways of
 * deleting ask first and end in ConfirmDelete.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.VM;

namespace Tessary.IDEGUI;

internal sealed partial class StageAssetPanelView
{
    private SpriteMenu? curFoldout;
    private StageAssetGirdItemView? curPressedView;
    private int isPointerDownIndex; // the tile whose menu is open

    /// <summary>
    /// ListViewGesture reads this and starts no drag while the menu is open.
    /// </summary>
    public bool foldoutIsShowing => curFoldout != null;

    private bool TakesTaps => !canDrag && !foldoutIsShowing;

    /// <summary>Asks, and then deletes a sprite. Scripts rest until the answer.</summary>
    public void DeleteTarget(RenderedTarget target)
    {
        context.tracker.Track_SpriteRemove();
        // Both answers must dispose this, or the scripts stay frozen.
        IDisposable pause = context.blockRunner.Freeze();
        int place = target.Sprite is { } sprite ? GetSpriteIndex(sprite) : -1;
        context.AskToDelete(
            confirmAction: () =>
            {
                context.tracker.Track_SpriteRemoveConfirm();
                pause.Dispose();
                // The place was read before the question, so the selection stays where the deleted
                // tile was; with isDravo the current index at the time of the answer counts
                // instead.
                ConfirmDelete(target.Sprite, VEStaticData.isDravo ? curSpriteIndex : place);
            },
            cancelAction: () =>
            {
                pause.Dispose();
                context.tracker.Track_SpriteRemoveCancel();
            },
            name: target.GetName());
    }

    private void OnClickItem(int index)
    {
        if (VEStaticData.isDravo) NoteOperation();
        if (!TakesTaps || (VEStaticData.isDravo && index == curSpriteIndex)) return;
        // The adding tile comes after the last sprite: with 4 sprites it has index 4.
        if (index >= _sprites.Count)
        {
            context.tracker.Track_SpriteAdd();
            context.uiManager.RolesAssetPanel?.ShowPanel(RoleType.Sprites);
            return;
        }
        TargetManager targets = context.targetManager;
        targets.ChangeTarget(_sprites[index], targetsListChanged: false, showFrameAnim: true);
        context.tracker.Track_CharacterClick(_sprites[index].name);
        if (!VEStaticData.isDravo) targets.ShowTargetSelectedFrame(targets.CurrentTarget);
        SelectBySpriteIndex(index);
    }

    private void SettingItem(StageAssetGirdItemView tile)
    {
        if (TakesTaps) tile.SettingFunc();
    }

    private void DeleteItem(StageAssetGirdItemView tile)
    {
        if (TakesTaps) tile.DeleteFunc();
    }

    private void EditorItem(StageAssetGirdItemView tile)
    {
        if (!TakesTaps || tile.indexInList == 0) return;
        context.tracker.Track_SpriteRenameClick();
        tile.EditorFunc();
    }

    private void OnLongPressItem(Vector2 position, StageAssetGirdItemView tile)
    {
        if (!TakesTaps || tile.curItemType != StageAssetGirdItemView.StageAssetType.Role) return;
        // The menu later reports only which choice was made, so the sprite's place is stored now.
        isPointerDownIndex = tile.indexInList;
        ShowFoldout(position);
        curPressedView = tile;
        tile.AddToClassList(StageAssetGirdItemView.pressmUssClassName);
    }

    private void ShowFoldout(Vector2 position)
    {
        curFoldout = new SpriteMenu
        {
            RootPanel = context.uiManager.Root, ListValueChangeCallBack = FoldoutValueChange, CloseFoldoutCallBack = FoldoutOut,
        };
        curFoldout.ShowList(position, SpriteMenu.FoldoutItems(context));
    }

    private void FoldoutOut()
    {
        curPressedView?.RemoveFromClassList(StageAssetGirdItemView.pressmUssClassName);
        (curFoldout, curPressedView) = (null, null);
    }

    private void FoldoutValueChange(int index)
    {
        // The list may have become shorter while the menu was open; the choice then does nothing.
        if (_sprites.ElementAtOrDefault(isPointerDownIndex) is not { clones: [var original, ..] } sprite) return;
        switch ((SpriteMenu.Choice)index)
        {
            case SpriteMenu.Choice.Drag: CanDrag(); break;
            // Drag is matched before the lock test, so a locked sprite still gets to CanDrag,
            // while its other choices only show the tip. Export has no case of its own, as
            // SpriteMenu disables it.
            case var _ when original.IsLocked(): context.ShowLockTip(); break;
            case SpriteMenu.Choice.Duplicate: Copy(original); break;
            case SpriteMenu.Choice.Delete: Delete(sprite); break;
        }
    }

    private void Copy(RenderedTarget original)
    {
        if (original.duplicate() is not { } copy) return;
        context.targetManager.Add(copy);
        copy.LoadReady();
        context.targetManager.ChangeTarget(copy.Sprite, targetsListChanged: true, showFrameAnim: true);
    }

    /// <summary>
    /// Reads curSpriteIndex at the confirmation, not when the question appears.
    /// </summary>
    private void Delete(Sprite sprite) =>
        context.AskToDelete(() => ConfirmDelete(sprite, curSpriteIndex), name: sprite.name);

    /// <param name="nextIndex">The tile to select afterwards.</param>
    private void ConfirmDelete(Sprite? sprite, int nextIndex)
    {
        if (sprite is not { clones: [{ isStage: false } original, ..] }) return; // another project was opened meanwhile
        context.zedavuzTester.TargetDeleted(original.GetName());
        context.targetManager.Remove(original);
        // The limit is the count after the removal: with 3 entries left, 3 becomes 2 and -1
        // becomes 0.
        Sprite next = _sprites[Math.Clamp(nextIndex, 0, _sprites.Count - 1)];
        context.targetManager.ChangeTarget(next, targetsListChanged: true, showFrameAnim: true);
    }
}
