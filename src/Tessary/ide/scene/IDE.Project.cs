using Engine;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.IDEGUI;
using Tessary.Proxy;

namespace Tessary.Scenes;

/// <summary>Which project the scene begins with.</summary>
internal sealed partial class IDE
{
    private const int UserActionOK = 10000, FunctionSb3Damaged = 20010; // what the host counts
    private const string LocalFile = "localfile";
    private const int HostShowsProgressMs = 1000;
    private const int Retry = 1; // the answer of the host's message box

    /// <returns>Whether there is a project now.</returns>
    private async Task<bool> LoadProject()
    {
        if (IDEProxy.IdeLoadingProgressCallback is { } tell)
        {
            tell("下载工程文件...", 60);
            await Wait.Delay(HostShowsProgressMs, Lifetime);
        }
        Log("IDELife: Begin Parse Sb3");
        if (Context.isOpenLocal)
        {
            MarkSource(LocalFile);
            Context.isOpenLocal = false;
            return await LoadProjectByLocalFile(Context.projectLocalPath);
        }
        if (IsFreeWork) return await LoadDefaultProject();

        var download = await (_download ?? Download()).WaitAsync(Lifetime);
        if (download.result) IDEProxy.IdeLoadingProgressCallback?.Invoke("解析工程文件...", 90);
        else IDEProxy.SendNotification("IDE_PROJECT_DATA_GET_FAIL", $"{download.url}_has_error_{download.stateCode}_with_detail_{download.errorInfo}");
        return await LoadProjectByBytes(download, trackCourseBegin: !Context.isRedo);
    }

    /// <summary>What the learner handed in last, or else the start of the lesson.</summary>
    private static async Task<RequestResult> Download()
    {
        var chapter = DataManager.Instance.dataChapter;
        if (!Context.isRedo)
        {
            MarkSource(chapter.lastSavedUrl, chapter.lastSavedUrl);
            if (await chapter.GetLastSaveProjectData() is { result: true } saved) return saved;
        }
        MarkSource(chapter.chapterUrl, chapter.chapterUrl);
        return await chapter.GetOriginProjectData();
    }

    private async Task<bool> LoadProjectByBytes(RequestResult download, bool trackCourseBegin)
    {
        context!.platformService.SaveEngineLog($"LoadProjectByBytes: {VEStaticData.Sb3Url}"); // a scene opens projects when it has both
        string problem = Text(Texts.CouldNotFetch);
        if (download.result)
        {
            var (success, project) = await OpenQuietly(() => ProjectLoader.LoadProject(download.data, context));
            if (success)
            {
                if (trackCourseBegin) TrackCourseBegin(UserActionOK, "");
                return await LoadProjectEnd();
            }
            problem = Text(Texts.LoadAgain, project.errorMsg);
            // Asking for them again would only bring the same damaged bytes.
            DataChapter.ClearOriginProjectBytes();
            DataManager.Instance.dataChapter.ClearLastSaveProjectBytes();
            if (trackCourseBegin) TrackCourseBegin(FunctionSb3Damaged, "");
        }
        else if (trackCourseBegin)
        {
            TrackCourseBegin(download);
        }

        if (Context.isRedo && DataManager.Instance.dataChapter.mode == ChapterMode.CREATE)
        {
            await LoadDefaultProject();
            TellFailure(null);
            return true;
        }
        return await ShowLoadFailedConfirmDailogForOtherMode(problem);
    }

    /// <summary>A file that can't be opened leaves the user with the default project, the reason and a second choice.</summary>
    private async Task<bool> LoadProjectByLocalFile(string localFileName)
    {
        var (success, project) = await OpenQuietly(() => ProjectLoader.LoadProject(localFileName, context!)); // there while the scene lives
        if (success) return await LoadProjectEnd();
        await LoadDefaultProject();
        TellFailure(project.errorMsg);
        return true;
    }

    private async Task<bool> LoadDefaultProject()
    {
        MarkSource("defaultproject");
        using (Events.Off("IDE load project")) await ProjectLoader.LoadDefaultProject(context!); // there while the scene lives
        return await LoadProjectEnd();
    }

    /// <summary>The host asks whether to try again.</summary>
    private async Task<bool> ShowLoadFailedConfirmDailogForOtherMode(string info)
    {
        var answer = new TaskCompletionSource<int>();
        IDEProxy.ShowWindow("#MsgBoxOkCancel", [LoadFailed, info, "ideLoadErr"], button => answer.TrySetResult(button));
        if (await answer.Task.WaitAsync(Lifetime) != Retry)
        {
            HideCover();
            IDEProxy.SendNotification("IDE_QUIT_FROM_ERR");
            return false;
        }
        var chapter = DataManager.Instance.dataChapter;
        MarkSource(chapter.chapterUrl, chapter.chapterUrl);
        return await LoadProjectByBytes(await chapter.GetOriginProjectData().WaitAsync(Lifetime), trackCourseBegin: false);
    }

    private async Task<bool> LoadProjectEnd()
    {
        await Wait.NextFrame(Lifetime);
        IDEProxy.TrackLaunchEnd();
        ShowProject();
        HideCover();
        IDEProxy.IdeEnteredListener?.Invoke();
        IDEProxy.IdeLoadFinishCallback?.Invoke();

        var chapter = DataManager.Instance.dataChapter;
        if (Context.isRedo || string.IsNullOrWhiteSpace(chapter.lastSavedUrl))
        {
            chapter.ClearLastSaveProjectBytes();
            Context.isRedo = false;
            IDEProxy.SendIDENotification(IDEProxy.IDENotification.ReadyWithoutDraft);
        }
        else
        {
            IDEProxy.SendNotification("EVT_IDE_REDO");
        }
        return true;
    }

    /// <summary>Shows the edited sprite of a project that was just opened. Nothing in it has changed yet.</summary>
    private void ShowProject()
    {
        if (context is not { targetManager: { } manager, uiManager: { } screen }) return;
        if (context.editorPanels is not NoScreen) manager.ChangeTarget(manager.CurrentTarget?.Sprite, targetsListChanged: false, showFrameAnim: false);
        screen.Sb3Changed = false;
    }

    private void HideCover() => _document.root.Q<LoadingAnimView>()?.HideMask();

    /// <summary>The editor hears nothing while a project is built.</summary>
    private static async Task<T> OpenQuietly<T>(Func<Task<T>> open)
    {
        using (Events.Off("IDE load project")) return await open();
    }
}
