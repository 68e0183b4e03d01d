/*
 * Readies the lesson's data for a scene and reports failed loads. InitData polls the host until it
 * is ready, copies the chosen chapter to the scene, loads the materials and, unless the project is
 * local, starts the download without awaiting it. FindGuidedLesson matches the project's address
 * against the known lessons, and the TrackCourseBegin overloads send a failure to both IDEProxy
 * and the tracker.
 */
using Engine;
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.Proxy;

namespace Tessary.Scenes;

/// <summary>The lesson that the host has chosen.</summary>
internal partial class IDE
{
    private const int NativeCheckMs = 100;

    /// <summary>The projects of the guided first lessons.</summary>
    public static readonly string[] classId =
        ["0add73b0-104a-48ae-a09c-e8465d1c735630002036.sb3", "d570ae50-6bb4-441f-8701-7f8cdb4aa23c30002036.sb3"];

    /// <summary>
    /// Stays null for a local project. Otherwise it may still be running when InitData ends, so
    /// await it before using the result.
    /// </summary>
    private Task<RequestResult?>? _download;

    protected EventTracker Tracker => LiveContext.tracker;

    private async Task InitData(Context scene)
    {
        ReportProgress("初始化基础数据...", 20);
        Log("IDELife: Begin Load Data From Native And Web");
        while (!await IsHostReady(scene)) await Wait.Delay(NativeCheckMs, Lifetime);
        scene.Chapter = scene.dataManager.dataChapter; // a host may choose the lesson while it is waited for
        EngineLog.Info("Loading Animation remove step 1");
        scene.platformService.OnFirstFrameRendered();
        scene.dataManager.Materials.LoadAllData();
        // It arrives while the screen is built.
        if (!Context.isOpenLocal) _download = Download();
        Log("IDELife: End Load Data From Native And Web");
    }

    private static async Task<bool> IsHostReady(Context scene)
    {
        bool isReady = await scene.platformService.CheckNativeInitFinished();
        EngineLog.Info($"Loading Animation check native finished {isReady}");
        return isReady;
    }

    /// <summary>
    /// A file name counts wherever it stands in the address, with case respected: an address ending
    /// in the second name gives index 1. A player gets -1 without a search. ClassIndex keeps its
    /// old value when nothing matches, so read it only while IsGuideClass is true.
    /// </summary>
    private void FindGuidedLesson()
    {
        string url = Context.isOpenLocal ? Context.projectLocalPath : DataManager.Instance.dataChapter.chapterUrl;
        int index = IsPlayer ? -1 : Array.FindIndex(classId, url.Contains);
        VEStaticData.IsGuideClass = index >= 0;
        if (index >= 0) VEStaticData.ClassIndex = index;
    }

    /// <summary>Remembers where the project comes from.</summary>
    private static void MarkSource(string source, string url = "")
    {
        VEStaticData.Sb3Url = source;
        IDEProxy.SetSb3Url(url);
    }

    private void TrackCourseBegin(RequestResult failed)
    {
        CourseStateCode state = failed.stateCode switch
        {
            RequestStateCode.TimeOutException => CourseStateCode.NetworkTimeoutException,
            RequestStateCode.HttpError => CourseStateCode.NetworkHttpError,
            RequestStateCode.ZeroLengthError => CourseStateCode.NetworkLengthIsZero,
            RequestStateCode.InvalidUrlError => CourseStateCode.NetworkInvalidUrl,
            RequestStateCode.ContentTypeException => CourseStateCode.NetworkContentTypeException,
            _ => CourseStateCode.NetworkUnknownError,
        };
        int status = (int)failed.responseCode; // 0 unless the server refused
        // IDEProxy gets a single number, so a 404 arrives as the state's value plus 404; the
        // tracker gets the two apart.
        IDEProxy.TrackChapterLoad((int)state + status, "load sb3 failed");
        Tracker.Track_CourseBegin(state, failed.errorInfo, StopLaunchTimer(), failed.url, status);
    }

    private void TrackCourseBegin(CourseStateCode errorCode, string errorInfo, string url)
    {
        IDEProxy.TrackChapterLoad((int)errorCode, errorInfo);
        Tracker.Track_CourseBegin(errorCode, errorInfo, StopLaunchTimer(), url);
    }

    /// <summary>
    /// Gives 0 when context is null.
    /// </summary>
    private long StopLaunchTimer()
    {
        context?.launchTimer.Stop();
        return context?.launchTimer.LaunchTime ?? 0;
    }
}
