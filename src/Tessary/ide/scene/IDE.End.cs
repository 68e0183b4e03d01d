using Tessary.Blockwork;
using Tessary.Core;

namespace Tessary.Scenes;

/// <summary>The end of the scene.</summary>
internal sealed partial class IDE
{
    public override void OnDestroy()
    {
        IgnoreHost();
        if (context is not { } scene) return;
        loop.CloseRequested -= OnCloseRequested;
        _document.uiDocument.FilesDropped -= OnFilesDropped;
        _document.HasSceneChanged = null;
        loop.StageDrawing.Remove(scene.uiManager.DrawStage);

        using (Events.Off("IDE on destroy"))
        {
            scene.Dispose();
            Context.End(scene.inputManager.Dispose);
            Context.End(scene.uiManager.Dispose);
        }
        context = null;
        SceneState.Reset();
    }
}
