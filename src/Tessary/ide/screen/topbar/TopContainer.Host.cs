using Engine;
using Tessary.Proxy;
using Tessary.Scenes;
using static Tessary.Blockwork.LanguageConfig;

namespace Tessary.IDEGUI;

/// <summary>Hands the work to the host: as a draft, as homework, or as a free creation.</summary>
internal sealed partial class TopContainer
{
    public const string Published = "PUBLISHED", Draft = "DRAFT";

    private const int CaptionMs = 300;
    private const int SnapshotWidth = 800, SnapshotHeight = 600;

    private int _handingOver; // how many are under way or wait for their turn

    public SnapshotCamera SnapshotCamera => field ??= new SnapshotCamera(context, SnapshotWidth, SnapshotHeight);

    public void ClickSaveBtn()
    {
        IDEProxy.TrackSaveWorks();
        E_ClickSaveBtn().Forget();
    }

    /// <summary>Saves a draft. The host fetches the project itself.</summary>
    public Task E_ClickSaveBtn()
    {
        SaveBtn.SetText(Text(LanguageId.saving)); // now, and not when its turn comes
        return InTurn(SaveAndTell, coversScreen: !Screen.WaitsForEarlierWork);
    }

    public Task E_SubmitWork()
    {
        var project = Screen.TakeForHost();
        return InTurn(async () =>
        {
            bool isSubmitted = await Attempt(
                () => SubmitHomework(project), e => context.platformService.SaveEngineLog($"SubmitHomeWork Exception: {e}"));
            context.tracker.Track_Submit(isSubmitted);
            if (isSubmitted)
            {
                Screen.ShowToast(context.Text(Texts.Submitted));
                context.platformService.OnChapterComplete(false);
            }
            else
            {
                Screen.Tell(Text(LanguageId.submitFail));
            }
            return isSubmitted;
        }, coversScreen: true);
    }

    public void OnClickSaveTheEditorBtn()
    {
        if (Screen.Sb3Changed && _handingOver == 0) SaveTheEditor(false).Forget();
    }

    /// <summary>Saves a free creation with its title and a picture of the stage.</summary>
    /// <param name="submit">It is published, not only kept as a draft.</param>
    public async Task SaveTheEditor(bool submit)
    {
        var project = Screen.TakeForHost(); // before the picture, as it ends what is being painted
        using Texture picture = SnapshotCamera.Capture();
        await InTurn(async () =>
        {
            bool isSaved = await Attempt(() => SubmitCreation(project, picture, submit ? Published : Draft));
            if (isSaved)
            {
                _ = SaveTheEditorBtn;
                Screen.MarkSaved((await project).ChangeCount);
                Screen.ShowToast(Text(LanguageId.successfullySaved));
            }
            else
            {
                Screen.Tell(Text(LanguageId.failSaved));
            }
            return isSaved;
        }, coversScreen: submit);
    }

    /// <param name="handOver">
    /// Sends what was taken before this call: a draft that is asked for while it waits must not be older, as it arrives later. It also
    /// runs when the scene has ended meanwhile.
    /// </param>
    /// <param name="coversScreen">At once, so that the child sees that it has pressed the button and doesn't press it again.</param>
    private async Task InTurn(Func<Task<bool>> handOver, bool coversScreen)
    {
        using MiniLoading? cover = coversScreen ? new MiniLoading() : null;
        cover?.Display(context);
        _handingOver++;
        try
        {
            Task<bool> save = Screen.HandOver(handOver);
            if (!coversScreen) Screen.ShowProgress(context.Text(Texts.StillSaving), save).Forget();
            await save;
        }
        finally
        {
            _handingOver--;
        }
    }

    private async Task<bool> SaveAndTell()
    {
        Screen.Lifetime.ThrowIfCancellationRequested(); // the host would fetch the next scene's project
        Screen.StoreOpenDrawing(); // now, as the host's pull would do it and that would be a change
        int changes = Screen.ChangeCount;
        bool isSaved = await Attempt(SaveDraft);
        await Wait.Delay(CaptionMs, Screen.Lifetime);
        SaveBtn.SetText(Text(isSaved ? LanguageId.successfullySaved : LanguageId.failSaved));
        await Wait.Delay(CaptionMs, Screen.Lifetime);
        SaveBtn.SetText(Text(LanguageId.save));
        // The caption is gone too soon for bad news.
        if (isSaved) Screen.MarkSaved(changes);
        else Screen.Tell(Text(LanguageId.failSaved));
        return isSaved;
    }

    /// <summary>Whatever the saver or the host throws is a failure that the user must hear of, while there is a screen.</summary>
    /// <exception cref="OperationCanceledException">The scene has ended.</exception>
    private async Task<bool> Attempt(Func<Task<bool>> handOver, Action<Exception>? report = null)
    {
        try
        {
            bool isTaken = await handOver();
            Screen.Lifetime.ThrowIfCancellationRequested();
            return isTaken;
        }
        catch (Exception e) when (!Screen.Lifetime.IsCancellationRequested)
        {
            report?.Invoke(e);
            EngineLog.Warning($"The work was not handed over: {e.Message}");
            return false;
        }
    }

    private async Task<bool> SaveDraft()
    {
        if (IDEProxy.SaveDraftProxy is not { } saveDraft) return false;
        var errCode = new TaskCompletionSource<int>();
        Screen.IsHostSaving = true;
        try
        {
            saveDraft(code => errCode.TrySetResult(code));
            return await new HostWait(context).For(errCode.Task) == 0;
        }
        finally
        {
            Screen.IsHostSaving = false;
        }
    }

    private async Task<bool> SubmitHomework(Task<UIManager.HostCopy> project)
    {
        var host = context.platformService;
        host.SaveEngineLog("Begin SubmitHomeWork");
        host.SaveEngineLog("Begin SaveProjectSb3");
        byte[] file = (await Screen.NewestOf(project)).File;
        host.SaveEngineLog("Begin Save Homework");
        var wait = new HostWait(context, outlivesScene: true);
        var (isSaved, url) = await wait.For(host.SaveHomeworkAsync(file, Published, _ => wait.Prolong()));
        host.SaveEngineLog($"Save homework complete res = {isSaved} result url = {url}");
        return isSaved;
    }

    private async Task<bool> SubmitCreation(Task<UIManager.HostCopy> project, Texture picture, string submitType)
    {
        await Wait.Delay(CaptionMs); // a title that is being typed gets stored
        byte[] file = (await Screen.NewestOf(project)).File;
        var answer = context.platformService.SubmitCreationAsync(file, context.Chapter.title, ImageCodec.EncodePng(picture), submitType);
        return await new HostWait(context, outlivesScene: true).For(answer);
    }
}
