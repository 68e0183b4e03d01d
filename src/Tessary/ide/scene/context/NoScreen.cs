/*
 * Stands in for five screen interfaces at once, so that scene code can call them without checking
 * whether a screen exists. The members are explicit implementations and are reached only through a
 * reference typed as one of the interfaces. ProjectLoader tests whether the editor panels are of
 * this type, and then sets the current target directly instead of going through ChangeTarget.
 */
using Tessary.Blockwork;
using Tessary.Framework;
using Tessary.VM;

namespace Tessary.Scenes;

/// <summary>Takes the place of whatever part of the screen a scene lacks: it shows nothing and returns defaults.</summary>
internal sealed class NoScreen : IUIManager, IEditorPanels, IToolbox, IStageEditor, IStageGesture, IDisposable
{
    /// <summary>
    /// One instance can serve several scenes and interfaces together, because the class has no
    /// fields that a call could change.
    /// </summary>
    public static readonly NoScreen Instance = new();

    /// <summary>
    /// The setter drops its value: after writing true, a read still gives false.
    /// </summary>
    bool IUIManager.Sb3Changed { get => false; set { } }
    bool IUIManager.preventToGreen { get => false; set { } }
    ICreateVariablePanel? IUIManager.CreateVariablePanel => null;
    void IUIManager.ShowConfirm(string text, bool bothButtons, Action? confirmAction) { }
    void IUIManager.ShowSubmitGuide() { }
    void IUIManager.LanguageChange(Core.Locale.LocaleLanguage language) { }

    void IEditorPanels.AddTarget(RenderedTarget target) { }
    void IEditorPanels.RemoveTarget(RenderedTarget target) { }
    void IEditorPanels.ClearList() { }
    void IEditorPanels.Refresh(Sprite sprite) { }
    void IEditorPanels.CostumeChanged(RenderedTarget target) { }
    /// <summary>
    /// The return type allows no null, so each call builds a new workspace with default options on
    /// the given bridge.
    /// </summary>
    WorkspaceSVG IEditorPanels.MakeWorkspace(DataBridge bridge) => new(Options.Default(), bridge);
    void IEditorPanels.ShowWorkspaceView(WorkspaceSVG workspace) { }
    void IEditorPanels.SetData(SpriteObjectBaseData data, bool showFrameAnim) { }
    void IEditorPanels.SetAttributes(double x, double y, double direction, double size, bool isVisible, string name) { }

    void IEditorPanels.SetDirStyle(int index) { }
    void IEditorPanels.ModelMoved() { }

    void IEditorPanels.SoundsChanged() { }
    void IEditorPanels.StoreOpenDrawing() { }
    void IEditorPanels.StoreOpenComment() { }
    /// <summary>
    /// Returns itself so that a using statement, as in LoadProjectSb2, has something to dispose;
    /// since Dispose does nothing, the shared instance stays usable afterwards.
    /// </summary>
    IDisposable IEditorPanels.ShowLoading() => this;
    void IDisposable.Dispose() { }

    Workspace? IToolbox.FlyoutWorkspace => null;
    void IToolbox.KeepCategory() { }
    void IToolbox.Open() { }
    void IToolbox.UpdateTargetTransform(float x, float y) { }
    void IToolbox.RequestRefresh() { }
    void IToolbox.LanguageChange(Core.Locale.LocaleLanguage language) { }
    /// <summary>
    /// Already completed, so an await on it continues at once.
    /// </summary>
    Task IToolbox.UpdateToolboxAsync(RenderedTarget target, DataBridge bridge, bool showFlyout, bool languageChanged) => Task.CompletedTask;
    void IToolbox.UpdateToolbox(RenderedTarget target, DataBridge dataBridge, bool showFlyout, bool languageChanged) { }

    void IStageEditor.ProjectChanged() { }
    void IStageEditor.CostumeChanged(RenderedTarget target) { }
    void IStageEditor.RotationStyleChanged(RenderedTarget target) { }
    void IStageEditor.RefreshToolbox(bool showFlyout) { }
    void IStageEditor.VariableCreated(Variable variable) { }
    void IStageEditor.VariableRenaming(Variable variable, string newName) { }

    Vector2I IStageGesture.CurMousePos => default;
    Vector2I IStageGesture.GetCoordinate(bool clamp) => default;
    bool IStageGesture.CanDrag(RenderedTarget sprite) => false;
}
