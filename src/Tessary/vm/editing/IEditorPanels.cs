using Tessary.Blockwork;

namespace Tessary.VM;

/// <summary>The panels around the stage that show the sprites and the edited one.</summary>
internal interface IEditorPanels
{
    /// <summary>A sprite joins the list. Clones are not shown.</summary>
    void AddTarget(RenderedTarget target);

    void RemoveTarget(RenderedTarget target);

    void ClearList();

    /// <summary>Builds the list anew and selects the sprite.</summary>
    void Refresh(Sprite sprite);

    /// <summary>The tile of a sprite shows another picture now.</summary>
    void CostumeChanged(RenderedTarget target);

    /// <summary>An empty workspace for a target, with a view where there is a script area.</summary>
    WorkspaceSVG MakeWorkspace(DataBridge bridge);

    /// <summary>Shows the scripts of the edited sprite.</summary>
    void ShowWorkspaceView(WorkspaceSVG workspace);

    /// <summary>Shows name, position, size and direction of the edited sprite.</summary>
    /// <param name="showFrameAnim">The panel comes in with a movement.</param>
    void SetData(SpriteObjectBaseData data, bool showFrameAnim);

    /// <summary>The edited sprite has moved or changed.</summary>
    void SetAttributes(double x, double y, double direction, double size, bool isVisible, string name);

    /// <summary>The edited sprite turns in another way: see <see cref="RenderedTarget.RotaionMode"/>.</summary>
    void SetDirStyle(int index);

    /// <summary>The 3D model of the edited sprite is seen elsewhere now.</summary>
    void ModelMoved();

    /// <summary>The edited sprite has other sounds now.</summary>
    void SoundsChanged();

    /// <summary>Called before saving: what is on the paint editor's canvas goes into its costume.</summary>
    void StoreOpenDrawing();

    /// <summary>A comment that is being typed takes its text as it stands.</summary>
    void StoreOpenComment();

    /// <summary>Covers the screen with a sign of waiting until the result is disposed.</summary>
    IDisposable ShowLoading();
}
