/*
 * Sends the work with its covers, after a question when the child skips without a medal.
 * OnClickRightBtn shows the loading panel and starts IE_Uploading, which has the screen run Upload
 * through HandOver. Success marks the changes as saved and disposes the wizard; failure shows the
 * retry and cancel buttons. The retry starts IE_Uploading again with the panel still open.
 */
using Engine;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Platforms;
using Tessary.Scenes;
using Toolkit;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>The question before skipping, and the upload.</summary>
internal sealed partial class UploadPanelView
{
    private const float FailureSeconds = 0.5f; // the bar fills at one length a second before it admits a failure

    private LocLoadingBar LoadingBar => this.Required<LocLoadingBar>();

    private Label UploadTip => Part("LoadingPanel").Required<Label>("Tip");

    private void OnClickJumpBtn()
    {
        if (hasMedal) OnClickRightBtn();
        else ShowPanel("DontJumpPanel");
    }

    private void OnClickNoBtn() => ShowPanel("NormalPanel");

    private void OnClickYesBtn() => OnClickRightBtn();

    private void OnClickRightBtn()
    {
        // The panel stays up during an upload and after a failed one, so a further click can't
        // start a second upload beside it.
        if (Part("LoadingPanel").resolvedStyle.display != Display.None) return;
        ShowPanel("LoadingPanel");
        IE_Uploading().Forget();
    }

    private void OnClickRetryBtn() => IE_Uploading().Forget();

    private void OnClickCancelBtn() => ShowPanel("NormalPanel");

    private async Task IE_Uploading()
    {
        var screen = context.uiManager;
        ShowFailure(false);
        screen.StoreOpenDrawing();
        // Read before the upload, so that what changes meanwhile is not marked as saved. The open
        // drawing is stored ahead of it.
        int changes = screen.ChangeCount;
        if (await screen.HandOver(Upload))
        {
            screen.MarkSaved(changes);
            _ = screen.WinPanelView;
            Dispose();
            return;
        }
        // The elapsed seconds serve as the fraction: after 0.3 seconds the bar stands at 0.3, and
        // it stops near 0.5. The wait for a frame also ends when the screen closes.
        for (double start = context.clock.Now; context.clock.Now - start <= FailureSeconds; await Wait.NextFrame(screen.Lifetime))
            LoadingBar.UpdateValue((float)(context.clock.Now - start));
        ShowFailure(true);
    }

    private async Task<bool> Upload()
    {
        context.uiManager.Lifetime.ThrowIfCancellationRequested(); // it may have waited for its turn
        var (chapter, main) = (context.dataManager.dataChapter, MainContext.Current);
        try
        {
            byte[] project = await context.uiManager.HandOut();
            var work = new UploadHomeworkData([.. snapshootList], chapter.title, chapter.desc, chapter.useKeypad, project);
            var wait = new HostWait(context);
            var answer = context.platformService.UploadHomework(work, fraction =>
            {
                // Every report of progress extends the wait, so that a slow upload isn't given up
                // while it still moves.
                wait.Prolong();
                // The report may come from another thread, and the views belong to the main one.
                main.Post(() => ShowProgress(fraction));
            });
            return (await wait.For(answer)).ok;
        }
        catch (Exception e) when (!context.uiManager.Lifetime.IsCancellationRequested)
        {
            // A false answer leads to the retry buttons. Once the screen has closed, the exception
            // passes on instead, since nobody is left to ask.
            EngineLog.Warning($"The work was not uploaded: {e.Message}");
            return false;
        }
    }

    private void ShowProgress(double fraction)
    {
        context.odrManager.ForceRender();
        LoadingBar.UpdateValue((float)Math.Clamp(fraction, 0, 1));
    }

    private void ShowFailure(bool hasFailed)
    {
        UploadTip.text = Text(hasFailed ? LanguageId.uploadFailed : LanguageId.uploading);
        Part("FailedBtns").Display(hasFailed);
        LoadingBar.Display(!hasFailed);
        // Emptied in both cases, so that a retry doesn't begin with the bar of the failed attempt.
        LoadingBar.UpdateValue(0);
    }
}
