using Engine;
using Tessary.Blockwork;
using Tessary.Core;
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
    private const int Confirmed = 1; // the answer of the host's message box

    private bool _isDraftMissing; // the host has named one, but there is none yet

    private bool OpensDraft => !IsPlayer && !Context.isRedo && !_isDraftMissing && DataManager.Instance.dataChapter.HasDraft;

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
        if (await (_download ?? Download()).WaitAsync(Lifetime) is not { } download) return await LoadDefaultProject();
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

    /// <summary>
    /// The child's draft, or the beginning when there is none. A draft that can't be had now is a failure: the next save would write
    /// the beginning over it.
    /// </summary>
    /// <returns>Null for the default project.</returns>
    protected virtual async Task<RequestResult?> Download()
    {
        var chapter = DataManager.Instance.dataChapter;
        if (OpensDraft)
        {
            MarkSource(chapter.lastSavedUrl, chapter.lastSavedUrl);
            RequestResult draft = await chapter.GetLastSaveProjectData();
            if (!draft.IsMissing) return draft;
            _isDraftMissing = true;
        }
        MarkSource(chapter.chapterUrl, chapter.chapterUrl);
        return await DownloadBeginning();
    }

    /// <summary>Free work without a project of its own begins with the default one.</summary>
    protected static async Task<RequestResult?> DownloadBeginning()
    {
        var chapter = DataManager.Instance.dataChapter;
        if (chapter is { mode: ChapterMode.CREATE, chapterUrl: "" }) return null;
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
            DataChapter.ClearOriginProjectBytes(); // asking again would only bring the same damaged bytes
            if (trackCourseBegin) TrackCourseBegin(CourseStateCode.FunctionSb3Damaged, "", download.url);
        }
        else if (trackCourseBegin)
        {
            TrackCourseBegin(download);
        }

        DataManager.Instance.dataChapter.ClearLastSaveProjectBytes(); // the next try asks the server
        return Context.isRedo && DataManager.Instance.dataChapter.mode == ChapterMode.CREATE
            ? await ShowLoadFailedConfirmDailogForCreate()
            : await ShowLoadFailedConfirmDailogForOtherMode(problem, IsDamaged(download));
    }

    /// <summary>Where a login page or another text of the server has arrived, the project itself may be whole.</summary>
    private static bool IsDamaged(RequestResult download) => download.result
        ? !IsText(download.data)
        : download.stateCode == RequestStateCode.ZeroLengthError;

    /// <summary>No text has the lowest control characters. Each project begins with some, and so does a file of zeros.</summary>
    private static bool IsText(byte[] data) => !data.AsSpan(0, Math.Min(data.Length, 1024)).ContainsAnyInRange((byte)0, (byte)8);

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

    /// <summary>Asks whether to try again. Whoever gives up a draft that arrives damaged may also begin anew.</summary>
    private async Task<bool> ShowLoadFailedConfirmDailogForOtherMode(string info, bool isDamaged)
    {
        Lifetime.ThrowIfCancellationRequested();
        Tracker.Track_Launch(false);
        if (!await Ask(Texts.CouldNotOpen, info, Texts.TryAgain))
        {
            bool mayBeginAnew = isDamaged && OpensDraft;
            if (!mayBeginAnew || !await Ask(Texts.BeginAnew, Text(Texts.DraftIsDamaged), Texts.StartAnew, endsWork: true))
            {
                GiveUp();
                return false;
            }
            Context.Next = Context.Next with { StartsOver = true };
        }
        return await Download().WaitAsync(Lifetime) is { } download
            ? await LoadProjectByBytes(download, trackCourseBegin: false)
            : await LoadDefaultProject();
    }

    /// <summary>In the host's message box, if it has one.</summary>
    private async Task<bool> Ask(Phrase question, string details, Phrase yes, bool endsWork = false)
    {
        var answer = new TaskCompletionSource<int>();
        if (IDEProxy.ShowWindowAsyncProxy is null)
        {
            ConfirmUtil.AddOverAll(Document.root, new ConfirmPanel { HighlightsCancel = endsWork }).Show(
                ConfirmPanelType.BothBtn, $"{Text(question)}\n{details}", Text(yes), Text(Texts.Cancel),
                _ => answer.TrySetResult(Confirmed), () => answer.TrySetResult(0));
        }
        IDEProxy.ShowWindow("#MsgBoxOkCancel", [Text(question), details, "ideLoadErr"], button => answer.TrySetResult(button));
        return await answer.Task.WaitAsync(Lifetime) == Confirmed;
    }

    protected virtual async Task<bool> LoadProjectEnd()
    {
        await Wait.NextFrame(Lifetime);
        Tracker.Track_Launch(true);
        IDEProxy.TrackLaunchEnd();
        RemoveLoadingScene();
        if (VEStaticData.IsGuideClass && VEStaticData.isDravo) _ = context?.uiManager.Root?.ClassGuideView;

        // When the scene starts again, the host may have a newer draft.
        DataManager.Instance.dataChapter.ClearLastSaveProjectBytes();
        if (OpensDraft)
        {
            IDEProxy.SendNotification("EVT_IDE_REDO");
        }
        else
        {
            Context.Next = new(Language: Context.Next.Language);
            IDEProxy.SendIDENotification(IDEProxy.IDENotification.ReadyWithoutDraft);
        }
        return true;
    }

    protected void RemoveLoadingScene()
    {
        if (!VEStaticData.isDravo) context?.toolbox.Open(); // there it would hide what a lesson begins with
        if (context is { } scene) MarkOpened(scene.uiManager);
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

    /// <summary>What has just been opened counts as saved, unless the host lacks it.</summary>
    private void MarkOpened(UIManager screen)
    {
        screen.Sb3Changed = screen.LocalFiles.IsNewToApp;
        bool isHandedOver = OpensDraft && !DataManager.Instance.dataChapter.HasDraftUrl && screen.LocalFiles.OpenedFile is null;
        if (isHandedOver) screen.FollowEarlierWork().Forget();
    }

    private void HideCover() => Document.root.Q<LoadingAnimView>()?.HideMask();

    /// <summary>The editor's events are off while a project is built.</summary>
    private async Task<T> OpenQuietly<T>(Func<Task<T>> open)
    {
        using (Events.Off(IsPlayer ? "s3 IDE load" : "IDE load project")) return await open();
    }
}
