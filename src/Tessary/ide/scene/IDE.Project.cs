using Engine;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.IDEGUI;
using Tessary.Proxy;
using Tessary.Simulation3D;
using static Tessary.Blockwork.ConfirmPanel;

namespace Tessary.Scenes;

/// <summary>Which project the scene begins with.</summary>
internal partial class IDE
{
    private const string LocalFile = "localfile";
    private const int HostShowsProgressMs = 1000;
    private const int Retry = 1; // the answer of the host's message box

    /// <returns>Whether there is a project now.</returns>
    private async Task<bool> LoadProject()
    {
        if (ReportProgress("下载工程文件...", 60)) await Wait.Delay(HostShowsProgressMs, Lifetime);
        Log("IDELife: Begin Parse Sb3");
        if (Context.Next.LocalFile is { } file)
        {
            MarkSource(LocalFile);
            Context.Next = Context.Next with { LocalFile = null }; // should it fail, the next load doesn't try it again
            return await LoadProjectByLocalFile(file);
        }
        if (IsFreeWork) return await LoadDefaultProject();

        var download = await (_download ?? Download()).WaitAsync(Lifetime);
        if (!IsPlayer) Tracker.Track_FetchProject(download.result);
        if (download.result)
        {
            ReportProgress("解析工程文件...", 90);
        }
        else if (!IsPlayer)
        {
            string report = $"{download.url}_has_error_{download.stateCode}_with_detail_{download.errorInfo}";
            IDEProxy.SendNotification("IDE_PROJECT_DATA_GET_FAIL", report);
        }
        return await LoadProjectByBytes(download, trackCourseBegin: !Context.isRedo && !IsPlayer);
    }

    /// <summary>What the learner handed in last, or else the start of the lesson.</summary>
    protected virtual async Task<RequestResult> Download()
    {
        var chapter = DataManager.Instance.dataChapter;
        if (!Context.isRedo)
        {
            MarkSource(chapter.lastSavedUrl, chapter.lastSavedUrl);
            RequestResult saved = await chapter.GetLastSaveProjectData();
            if (saved.result || HasOnlyDraft(chapter)) return saved;
        }
        MarkSource(chapter.chapterUrl, chapter.chapterUrl);
        return await chapter.GetOriginProjectData();
    }

    private async Task<bool> LoadProjectByBytes(RequestResult download, bool trackCourseBegin)
    {
        LiveContext.platformService.SaveEngineLog($"LoadProjectByBytes: {VEStaticData.Sb3Url}");
        string problem = Text(Texts.CouldNotFetch);
        if (download.result)
        {
            var (success, project) = await OpenQuietly(() => ProjectLoader.LoadProject(download.data, LiveContext));
            if (success)
            {
                if (trackCourseBegin) TrackCourseBegin(CourseStateCode.UserActionOK, "", download.url);
                return await LoadProjectEnd();
            }
            problem = Text(Texts.LoadAgain, project.errorMsg);
            // Asking for them again would only bring the same damaged bytes.
            DataChapter.ClearOriginProjectBytes();
            DataManager.Instance.dataChapter.ClearLastSaveProjectBytes();
            if (trackCourseBegin) TrackCourseBegin(CourseStateCode.FunctionSb3Damaged, "", download.url);
        }
        else if (trackCourseBegin)
        {
            TrackCourseBegin(download);
        }

        return Context.isRedo && DataManager.Instance.dataChapter.mode == ChapterMode.CREATE
            ? await ShowLoadFailedConfirmDailogForCreate()
            : await ShowLoadFailedConfirmDailogForOtherMode(problem);
    }

    private async Task<bool> LoadProjectByLocalFile(string localFileName)
    {
        Context scene = LiveContext;
        var (success, project) = await OpenQuietly(() => ProjectLoader.LoadProject(localFileName, scene));
        if (!success)
        {
            EngineLog.Warning($"load local file {localFileName} has error {project.errorMsg}");
            return await ShowLoadFailedConfirmDailogForCreate(project.errorMsg);
        }
        scene.uiManager.LocalFiles.Opened(localFileName);
        return await LoadProjectEnd();
    }

    /// <summary>Says that there is no project, and goes on with the default one. A player has nothing to go on with.</summary>
    private async Task<bool> ShowLoadFailedConfirmDailogForCreate(string? reason = null)
    {
        Lifetime.ThrowIfCancellationRequested();
        Tracker.Track_Launch(false);
        bool isAnswered = false;
        string text = $"{Text(Texts.CouldNotOpen)}\n{reason}".TrimEnd();
        ConfirmUtil.ShowConfirm(Document.root, ConfirmPanelType.OnlyConformBtn, text, Text(Texts.Ok), "", () => isAnswered = true);
        await Wait.Until(() => isAnswered, Lifetime);
        if (!IsPlayer) return await LoadDefaultProject();
        GiveUp();
        return false;
    }

    private async Task<bool> LoadDefaultProject()
    {
        MarkSource("defaultproject");
        using (Events.Off("IDE load project")) await ProjectLoader.LoadDefaultProject(LiveContext);
        return await LoadProjectEnd();
    }

    /// <summary>The host asks whether to try again.</summary>
    private async Task<bool> ShowLoadFailedConfirmDailogForOtherMode(string info)
    {
        Lifetime.ThrowIfCancellationRequested();
        Tracker.Track_Launch(false);
        var answer = new TaskCompletionSource<int>();
        if (IDEProxy.ShowWindowAsyncProxy is null) AskToRetry(info, answer);
        IDEProxy.ShowWindow("#MsgBoxOkCancel", [Text(Texts.CouldNotOpen), info, "ideLoadErr"], button => answer.TrySetResult(button));
        if (await answer.Task.WaitAsync(Lifetime) != Retry)
        {
            GiveUp();
            return false;
        }
        var chapter = DataManager.Instance.dataChapter;
        if (HasOnlyDraft(chapter)) return await LoadProjectByBytes(await Download().WaitAsync(Lifetime), trackCourseBegin: false);
        MarkSource(chapter.chapterUrl, chapter.chapterUrl);
        return await LoadProjectByBytes(await chapter.GetOriginProjectData().WaitAsync(Lifetime), trackCourseBegin: false);
    }

    private static bool HasOnlyDraft(DataChapter chapter) => chapter is { chapterUrl: "", lastSavedUrl.Length: > 0 };

    /// <summary>For a host that has no message box.</summary>
    private void AskToRetry(string info, TaskCompletionSource<int> answer) => ConfirmUtil.ShowConfirm(
        Document.root, ConfirmPanelType.BothBtn, $"{Text(Texts.CouldNotOpen)}\n{info}", Text(Texts.TryAgain), Text(Texts.Cancel),
        () => answer.TrySetResult(Retry), () => answer.TrySetResult(0));

    protected virtual async Task<bool> LoadProjectEnd()
    {
        await Wait.NextFrame(Lifetime);
        Tracker.Track_Launch(true);
        IDEProxy.TrackLaunchEnd();
        RemoveLoadingScene();
        if (VEStaticData.IsGuideClass && VEStaticData.isDravo) _ = context?.uiManager.Root?.ClassGuideView;

        var chapter = DataManager.Instance.dataChapter;
        if (Context.isRedo || string.IsNullOrWhiteSpace(chapter.lastSavedUrl))
        {
            chapter.ClearLastSaveProjectBytes();
            Context.Next = new(Language: Context.Next.Language);
            IDEProxy.SendIDENotification(IDEProxy.IDENotification.ReadyWithoutDraft);
        }
        else
        {
            IDEProxy.SendNotification("EVT_IDE_REDO");
        }
        return true;
    }

    protected void RemoveLoadingScene()
    {
        if (!VEStaticData.isDravo) context?.toolbox.Open(); // there it would hide what a lesson begins with
        context?.screen.Sb3Changed = false;
        SimulationScene.Current?.Begin();
        HideCover();
        HasProject = true;
        OnIdeEntered();
    }

    protected virtual void OnIdeEntered()
    {
        HostReport.Send(() => IDEProxy.IdeEnteredListener?.Invoke());
        HostReport.Send(() => IDEProxy.IdeLoadFinishCallback?.Invoke());
    }

    private void HideCover() => Document.root.Q<LoadingAnimView>()?.HideMask();

    /// <summary>The editor's events are off while a project is built.</summary>
    private async Task<T> OpenQuietly<T>(Func<Task<T>> open)
    {
        using (Events.Off(IsPlayer ? "s3 IDE load" : "IDE load project")) return await open();
    }
}
