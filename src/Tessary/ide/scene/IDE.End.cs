/*
 * Takes the scene apart. OnDestroy unhooks the loop, window and document first, and only then ends
 * the editor and disposes the scene, because those hooks lead to objects of the scene. Quit merely
 * sets a flag; it has to come before OnDestroy for the project's bytes and the UI assets to be
 * released too.
 */
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Host;
using Tessary.VM;

namespace Tessary.Scenes;

/// <summary>The end of the scene.</summary>
internal partial class IDE
{
    private bool isUnloadDestory;

    public override void Quit() => isUnloadDestory = true;

    public override void OnDestroy()
    {
        IgnoreHost();
        if (context is not { } scene) return;
        Context.End(() => scene.platformService.eventProcessor?.OnSceneEnds());
        loop.CloseRequested -= OnCloseRequested;
        loop.Window.ReasonToStay = null;
        Document.uiDocument.FilesDropped -= OnFilesDropped;
        Document.HasSceneChanged = null;
        ConfirmUtil.CloseAll(Document.root);
        loop.StageDrawing.Remove(scene.uiManager.DrawStage);

        using (Events.Off(IsPlayer ? "s3 IDE destroy" : "IDE on destroy"))
        {
            Context.End(() => EndBlockEditor(scene));
            scene.Dispose();
            InterpreterHost.Dispose();
            Context.End(scene.inputManager.Dispose);
            Context.End(scene.uiManager.Dispose);
        }
        // From here on, another OnDestroy returns at its null check and disposes nothing twice.
        context = null;
        SceneState.Reset();
        if (!isUnloadDestory) return;

        DataChapter.ClearOriginProjectBytes();
        UIDocumentInstance.ReleaseUiAssets(); // the document itself stays: the host's views are in it
    }
}
