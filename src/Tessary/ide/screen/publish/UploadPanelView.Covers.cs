/*
 * Plays the project in the wizard and keeps the last few pictures taken of it as possible covers.
 * Starting and stopping both end in StartBtnChange, which keeps showStop and the buttons in step.
 * A new picture goes to the end of the list and is shown at once. IE_Redo stops the run and has
 * the stored StageState put the stage back behind a cover.
 */
using Engine;
using SkiaSharp;
using Tessary.OVGUI;
using Tessary.Proxy;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>The live view, in which the project is played, and the covers that are taken from it.</summary>
internal sealed partial class UploadPanelView
{
    private const int MostSnapshots = 5;

    private readonly List<Texture> snapshootList = [];
    private int curSnapshootIndex;
    private bool showStop;
    private StageState? _beginning;

    private CameraSyncView LiveView => field ??= this.Required<CameraSyncView>();

    private void OnClickPlayBtn()
    {
        if (IDEProxy.NoStart) return;
        context.blockRunner.StopAll();
        // showStop still tells what the button offered when it was clicked; StartBtnChange turns
        // it over afterwards.
        if (!showStop) context.blockRunner.StartClick();
        StartBtnChange(!showStop);
    }

    private void StopPlay()
    {
        StartBtnChange(false);
        context.blockRunner.StopAll();
    }

    private void StartBtnChange(bool running)
    {
        showStop = running;
        Button("PlayBtn").SetText(Text(running ? LanguageId.stop : LanguageId.start));
        Button("PlayBtn").EnableInClassList("PlayBtn_Stop", running);
        Button("SnapshootBtn").Display(running && curStep == CoverPage);
    }

    private void OnClickSnapshootBtn()
    {
        if (LiveView.GetSnapshoot() is not { } picture) return;
        snapshootList.Add(picture);
        using Texture? oldest = snapshootList.Count > MostSnapshots ? snapshootList[0] : null;
        // The picture is only taken off the list here and disposed when the method ends, after
        // ShowSnapshot has given the views another one. With five held, a sixth pushes out index 0
        // and is itself shown as index 4.
        if (oldest != null) snapshootList.RemoveAt(0);
        ShowSnapshot(snapshootList.Count - 1);
    }

    private void OnClickPreBtn() => ShowSnapshot(curSnapshootIndex - 1);

    private void OnClickNextBtn() => ShowSnapshot(curSnapshootIndex + 1);

    private void ShowSnapshot(int index)
    {
        // Paging doesn't wrap: going back from the first picture asks for -1 and changes nothing.
        if (index < 0 || index >= snapshootList.Count) return;
        curSnapshootIndex = index;
        UpdateSnapshootView();
    }

    private void UpdateSnapshootView()
    {
        foreach (var view in QueryAll<VisualElement>("Snapshoot")) view.SetFixedTexture(snapshootList[curSnapshootIndex]);
        SetRichText(this.Required<Label>("PageShow"), $"<color=blue>{curSnapshootIndex + 1}</color>/{snapshootList.Count}");
    }

    private void DropSnapshots()
    {
        // The views let go of the texture before it is disposed.
        foreach (var view in QueryAll<VisualElement>("Snapshoot")) view.SetFixedTexture(null);
        snapshootList.ForEach(picture => picture.Dispose());
        snapshootList.Clear();
    }

    private void OnClickRedoBtn() => IE_Redo().Forget();

    /// <summary>Puts everything on the stage back as it was when the wizard opened.</summary>
    private async Task IE_Redo()
    {
        // Restore may only be called when nothing runs.
        StopPlay();
        var whiteCover = new VisualElement();
        whiteCover.AddToClassList("whole-screen");
        whiteCover.style.backgroundColor = SKColors.White;
        using var waiting = new MiniLoading();
        try
        {
            Part("Mask").Display(true);
            context.uiManager.StageViewPanel?.ReadoutPanel.Add(whiteCover);
            waiting.Display(context);
            if (_beginning is not null) await _beginning.Restore();
        }
        finally
        {
            // Done even when restoring fails or is cancelled, or the covers would stay on the
            // stage.
            LiveView.Required("Mask").Display(false);
            whiteCover.RemoveFromHierarchy();
        }
    }
}
