/*
 * Forwards project changes to the views that the UI manager holds at that moment. The views are
 * looked up again on each use and may be missing; a call for a missing view does nothing.
 * Workspaces are made here too, with or without a canvas, and shown later by a separate call.
 */
using Tessary.Blockwork;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.IDEGUI;

/// <summary>Passes what happens to the project on to the panels that show it.</summary>
internal sealed class EditorPanels(Context context) : IEditorPanels
{
    private StageAssetPanelView? SpriteList => context.uiManager.StageAssetPanel;

    private AttributeContainer? Attributes => context.uiManager.AttributeContainer;

    private RoleEditToolkitLayer? EditLayer => context.uiManager.RoleEditToolkitLayer;

    /// <summary>
    /// Position, size and the like go to only one of two bars, chosen by the flag at each call;
    /// SetData in contrast goes to both.
    /// </summary>
    private IAttributeView? AttributeView => VEStaticData.isDravo ? EditLayer : Attributes;

    public void AddTarget(RenderedTarget target) => SpriteList?.AddTarget(target);

    public void RemoveTarget(RenderedTarget target) => SpriteList?.RemoveTarget(target);

    /// <summary>
    /// Hides the open editors as well, so that they don't stay open beside an emptied list.
    /// </summary>
    public void ClearList()
    {
        context.uiManager.OpenPaintEditorPanel?.HidePanel();
        context.uiManager.OpenRolesEditorPanel?.HidePanel();
        Attributes?.CloseFoldout();
        SpriteList?.ClearList();
    }

    public void Refresh(Sprite sprite) => SpriteList?.Refresh(sprite);

    public void CostumeChanged(RenderedTarget target) => SpriteList?.RefreshGridItemViewIcon(target);

    public void SetData(SpriteObjectBaseData data, bool showFrameAnim)
    {
        // The selection follows the current target, not the data passed in, so the target must be
        // switched before this call.
        if (context.targetManager.CurrentTarget?.Sprite is { } sprite) SpriteList?.SelectBySprite(sprite);
        Attributes?.SetData(data);
        EditLayer?.SetData(data, showFrameAnim);
    }

    public void SetAttributes(double x, double y, double direction, double size, bool isVisible, string name)
    {
        // Without a bar the values are dropped, not kept for later.
        if (AttributeView is not { } bar) return;
        bar.SetX(x);
        bar.SetY(y);
        bar.SetDir(direction);
        bar.SetSize(size);
        bar.SetVisible(isVisible);
        bar.SetName(name);
    }

    public void SetDirStyle(int index) => AttributeView?.SetDirStyle(index);

    public void ModelMoved() => context.targetManager.CurrentTarget?.UpdateAttributeInGUI();

    public WorkspaceSVG MakeWorkspace(DataBridge bridge)
    {
        UIManager screen = context.uiManager;
        // When no view can be had, the workspace is built without canvas, drag surface and root.
        return screen.GetNewWorkspaceView(1) is { } canvas
            ? new WorkspaceSVG(canvas, new BlockDragSurfaceSvg(screen.BlockDragSurfaceView), Options.Default(), screen.Root, bridge)
            : new WorkspaceSVG(Options.Default(), bridge);
    }

    public void ShowWorkspaceView(WorkspaceSVG workspace)
    {
        context.uiManager.ShowWorkspaceView(workspace.GetSingleWorkspace());
        workspace.UpdateBlockRunningStatus(true);
    }

    public void StoreOpenDrawing() => context.uiManager.StoreOpenDrawing();

    public void StoreOpenComment() => Blockwork.BlockworkStatics.OpenComment?.Commit();

    public void SoundsChanged() => context.uiManager.OpenRolesEditorPanel?.UpdateList(RoleEditorPanelView.ItemType.Sound);

    /// <summary>
    /// The indicator is already displayed when it is returned, and the caller has to dispose it.
    /// </summary>
    public IDisposable ShowLoading()
    {
        var loading = new MiniLoading();
        loading.Display(context);
        return loading;
    }
}
