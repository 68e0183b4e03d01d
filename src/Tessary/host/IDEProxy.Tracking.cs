/*
 * Turns what happens in the editor into named events with JSON properties and passes them to the
 * host's delegates. Nearly all events go through Track or SendLearningEvent, where HostReport
 * catches and logs what the host throws. Launch and run durations need a begin call before the end
 * call, since the two share a static start time read from Clock.
 */
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Host;

namespace Tessary.Proxy;

/// <summary>Usage events for the host.</summary>
public static partial class IDEProxy
{
    private const int DownloadFinished = 10009, LoadFinished = 10011;

    private static double launchBeginTime;
    /// <summary>
    /// Seconds by Clock while a run is being timed, -1 otherwise.
    /// </summary>
    private static double blockRunBeginTime = -1;

    internal static IClock Clock { get; set; } = new SystemClock();

    /// <summary>Takes an event's name and its properties as JSON, null when there are none.</summary>
    public static Action<string, string?>? TrackProxy { get; set; }

    public static Action<int, string?>? LearningEventProxy { get; set; }

    public static Func<float>? GetTimeCostProxy { get; set; }

    /// <summary>Seconds by the host's clock; negative without one.</summary>
    public static float GetTimeCost()
    {
        try
        {
            return GetTimeCostProxy?.Invoke() ?? -1;
        }
        catch (Exception e) when (!e.MustBeRethrownImmediately())
        {
            EngineLog.Error(e, "The host's clock has failed and is not asked again"); // scripts ask in loops
            // Dropping the delegate makes later calls return -1 at once instead of throwing and
            // logging again.
            GetTimeCostProxy = null;
            return -1;
        }
    }

    /// <summary>
    /// The properties are turned into JSON only when a TrackProxy is set, and inside the guarded
    /// call, so a failure there is logged too.
    /// </summary>
    public static void Track(string eventName, JObject? param = null) =>
        HostReport.Send(() => TrackProxy?.Invoke(eventName, param?.ToString(Formatting.None)));

    public static void SendLearningEvent(int eventCode, string? eventData = null) =>
        HostReport.Send(() => LearningEventProxy?.Invoke(eventCode, eventData));

    public static void SendLearningEventDownloadSb3Finish() => SendLearningEvent(DownloadFinished);

    public static void SendLearningEventLoadSb3Finish() => SendLearningEvent(LoadFinished);

    public static void TrackLaunchBegin() => launchBeginTime = Clock.Now;

    public static void TrackLaunchEnd() => Track("launch_response", new JObject { ["duration"] = MillisecondsSince(launchBeginTime) });

    public static void TrackSaveWorks() => Track("save_works", new JObject { ["save_type"] = 1 });

    public static void TrackBlockRunBegin() => blockRunBeginTime = Clock.Now;

    /// <summary>Does nothing unless a run has begun.</summary>
    /// <param name="isStoped">The user stopped it.</param>
    public static void TrackBlockRunEnd(bool isStoped, bool isSuccess)
    {
        // Catches an end without a begin and a second end for the same run.
        if (blockRunBeginTime <= 0) return;
        // A run begun at 12.0 and ended at 14.5 gives 2500.
        var param = new JObject { ["expend_duration"] = MillisecondsSince(blockRunBeginTime) };
        // A stopped run carries no status, and isSuccess is then ignored.
        if (!isStoped) param["run_status"] = isSuccess ? "success" : "fail";
        // Cleared only after the duration is computed, so each begin leads to at most one event.
        blockRunBeginTime = -1;
        // Both events are sent when the run ends; "project_start" is the one for a run that the
        // user did not stop.
        Track(isStoped ? "project_stop" : "project_start", param);
    }

    public static void TrackRedo() => Track("project_redo");

    public static void TrackDragRole(string roleId, int curX, int curY, int afterX, int afterY) => Track("drag_role", new JObject
    {
        ["role_id"] = roleId, ["cur_x"] = curX, ["cur_y"] = curY, ["after_x"] = afterX, ["after_y"] = afterY,
    });

    public static void TrackClickAddRole() => Track("click_create_role");

    public static void TrackChooseRole(string roleName) => Track("choose_role", new JObject { ["role_name"] = roleName });

    public static void TrackChooseExtension(int extension) => Track("click_extension", new JObject { ["extension_name"] = extension });

    public static void TrackChooseCategory(string category) => Track("click_extension_list", new JObject { ["extension_name"] = category });

    public static void TrackDragBlock(string blockName) => Track("drag_block", new JObject { ["block_name"] = blockName });

    public static void TrackBlockInput() => Track("block_input");

    public static void TrackChapterLoad(int errorCode, string errorInfo) => TrackChapter("ulx_tech_key_chapter_load", errorCode, errorInfo);

    public static void TrackChapterError(int errorCode, string errorInfo) =>
        TrackChapter("ulx_tech_key_point_chapter_error", errorCode, errorInfo);

    public static void ClearTrackData()
    {
        // The project's own address, _sb3Url, is kept, so later chapter events still carry it.
        _snapshotUrl = "";
        blockRunBeginTime = -1;
    }

    /// <summary>
    /// The address is the one last given to SetSb3Url, or "" if none was.
    /// </summary>
    private static void TrackChapter(string name, int errorCode, string errorInfo) =>
        Track(name, new JObject { ["errorCode"] = errorCode, ["errorInfo"] = errorInfo, ["url"] = _sb3Url });

    /// <summary>
    /// Clock counts in seconds. The cast drops fractions of a millisecond: 0.0129 s becomes 12.
    /// </summary>
    private static int MillisecondsSince(double begin) => (int)((Clock.Now - begin) * 1000);
}
