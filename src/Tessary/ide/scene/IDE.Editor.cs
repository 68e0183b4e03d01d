/*
 * Sets up the block editor's shared helpers on the root of the scene's screen and takes them down
 * when the scene ends. StartBlockEditor does nothing without a root, and stops after the pop-up
 * hosts where there is no editor screen or toolbox view. EndBlockEditor doesn't ask how far the
 * start got, so each step there must bear ending what never began.
 */
using Tessary.Blockwork;

namespace Tessary.Scenes;

/// <summary>Gives the block editor its pop-up hosts, its palette, its gestures and its keys.</summary>
internal partial class IDE
{
    private static void StartBlockEditor(Context scene)
    {
        if (scene.uiManager.Root is not { } root) return;
        UIHelper.Init(root);
        BlockViewFactory.Init(root);
        DropDownKit.CreateView(root);
        WidgetKit.CreateView(root);
        Starter.TopContainer = root;
        if (scene.editorPanels is NoScreen || scene.uiManager.ToolBoxView == null) return;

        Gesture.Init(root, scene.blockRunner);
        scene.toolbox = new Toolbox(scene, scene.monitorManager.onCheckboxClicked, root);
        Starter.BindDocumentEvents();
        DestoryAnimKit.Init();
        if (VEStaticData.isDravo) ConnectionAnimKit.Init();
    }

    private static void EndBlockEditor(Context scene)
    {
        BlockworkStatics.currentWorkspace?.CancelCrurrentGesture();
        BlockworkStatics.HideChaff();
        (scene.toolbox as IDisposable)?.Dispose();
        // Replaced once disposed, so that later calls through the scene don't reach the old
        // palette.
        scene.toolbox = NoScreen.Instance;
        Starter.UnbindDocumentEvents();
        Starter.TopContainer = null;
        Gesture.Clear();
        DestoryAnimKit.Dispose();
        ConnectionAnimKit.Dispose();
        DropDownKit.Dispose();
        WidgetKit.Dispose();
        BlockViewFactory.Dispose();
        UIHelper.Dispose();
    }
}
