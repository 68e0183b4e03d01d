using Engine;
using Tessary.Blockwork;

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
        if (scene.uiManager is { } screen) loop.StageDrawing.Remove(screen.DrawStage);

        using var quiet = Events.Off("IDE on destroy");
        End(scene.monitorManager);
        End(scene.blockRunner);
        Try(() => scene.targetManager?.Clear());
        End(scene.inputManager);
        Try(scene.StopSound);
        End(scene.drawingboard);
        End(scene.costumePainter);
        End(scene.storage);
        End(scene.platformService);
        End(scene.uiManager);
        context = null;
        BlockworkStatics.currentWorkspace = null;
    }

    private static void End(IDisposable? service) => Try(() => service?.Dispose());

    /// <summary>One that fails doesn't keep the others from their end.</summary>
    private static void Try(Action end)
    {
        try
        {
            end();
        }
        catch (Exception e)
        {
            EngineLog.Error(e, "A service of the scene did not end well");
        }
    }
}
