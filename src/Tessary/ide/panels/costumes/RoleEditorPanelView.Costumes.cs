/*
 * Uploads, picks, draws, copies and deletes costumes for the panel's costume tab. Handlers that
 * change the target here do so first and then call UpdateList, so the rows are made from the new
 * data. Uploading and deleting hold on to the target they began with while they wait for the
 * picker or the answer.
 */
using Engine;
using Tessary.Host;
using Tessary.VM;

namespace Tessary.IDEGUI;

internal sealed partial class RoleEditorPanelView
{
    private void ClickLocUploadPose()
    {
        if (Target is { } target) Upload(target).Forget();
    }

    private async Task Upload(RenderedTarget target)
    {
        var pictures = await PictureUpload.Choose(context);
        if (pictures.Count == 0 || target.Sprite is not { } sprite) return;
        foreach (var (texture, name) in pictures) AddItem(sprite, texture, name);
        // Set on the captured target, because CurrentIndex follows the tab and target of the
        // moment, which may have changed during the wait. Two costumes and three pictures make a
        // count of 5, so index 4 is chosen.
        target.CurrentCostume = target.CostumeCount - 1;
        UpdateList(ItemType.Costume);
    }

    private static void AddItem(Sprite sprite, Texture texture, string name) => sprite.addCostume(NewCostumes.FromPicture(texture, name));

    private void ClickSelectPose()
    {
        if (context.uiManager.RolesAssetPanel is not { } library) return;
        context.tracker.Track_CustomeAdd();
        library.CostumeAdded = () => UpdateList(ItemType.Costume);
        library.ShowPanel(Target is { isStage: true } ? RoleType.Backdrops : RoleType.Costumes);
    }

    private void ClickDiyPose()
    {
        context.targetManager.AddCostumeToCurrentTarget(NewCostumes.Empty(context));
        UpdateList(ItemType.Costume);
        // CurrentIndex is read after the add, so the painter opens whichever costume is current by
        // then.
        OnClickDrawCallBack(CurrentIndex);
    }

    private void OnClickCopyCallBack(int index)
    {
        context.tracker.Track_CostumeCopy();
        Target?.Sprite?.DuplicateCostume(index);
        // Counts on the copy standing right behind its source: copying row 2 chooses row 3.
        CurrentIndex = index + 1;
        UpdateList(curItemType);
    }

    private void OnClickDrawCallBack(int index)
    {
        if (Target is not { } target) return;
        Choose(index);
        var edit = new CostumeEdit(target, index, () => UpdateList(curItemType));
        context.uiManager.PaintEditorPanel?.ShowPanel(edit.Costume, edit.Update, edit.Rename);
    }

    private void OnClickDeleteImageCallBack(int index)
    {
        if (Target is not { } target) return;
        context.AskToDelete(Delete, context.tracker.Track_CostumeRemoveCancel, target.getCostumes()[index].name);

        void Delete()
        {
            context.tracker.Track_CostumeRemoveConfirm();
            target.deleteCostume(index);
            UpdateList(curItemType);
        }
    }
}
