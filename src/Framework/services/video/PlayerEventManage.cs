/*
 * Follows the calls of a video player and reports them through a callback as named events with
 * properties. SetDataSource starts a viewing and must come first for events to carry its common
 * properties, kept in map. Start, Error, the seek pair and the loading pair then measure times
 * between calls by three nullable start marks, where null means that nothing is being timed. Every
 * event goes through TrackEvent, which merges the common properties with its own, and Track, which
 * logs and delivers it.
 */
using Engine;
using Newtonsoft.Json;

namespace Tessary.Framework;

using Properties = Dictionary<string, object?>;

/// <summary>Turns what a video player does into events for the host: begin, end, seek, stall and error of one viewing.</summary>
/// <param name="clock">Null for the program's.</param>
public sealed class PlayerEventManage(Action<string, Properties>? callback, IClock? clock = null)
{
    private const int ShortestStallMs = 101;

    private readonly IClock _clock = clock ?? MainContext.Current.Clock;
    private Properties? map; // null before the first viewing
    private long? prepareStart, loadingStart, seekStart;
    private float seekTime;
    private int loadingTimes;

    /// <summary>
    /// Whole milliseconds, from a clock that counts in seconds.
    /// </summary>
    private long Now => (long)Math.Round(_clock.Now * 1000);

    /// <summary>Ends the previous viewing and begins a new one. Events always report a speed of 1.</summary>
    public void SetDataSource(string videoUrl, int buffer, string quality, float speed)
    {
        // Must run before map and loadingTimes are replaced, because the end event reports the old
        // viewing's address, progress and stall count.
        Stop(isFinish: false);
        map = new()
        {
            ["bufferDuration"] = buffer,
            ["context_video_url"] = videoUrl,
            ["context_status"] = 1,
            ["context_video_videoMode"] = quality,
            ["context_speed"] = 1.0,
            ["data_context_videoProgress"] = 0,
            ["totalDurationTime"] = 0,
        };
        prepareStart = Now;
        loadingStart = null;
        seekStart = null;
        loadingTimes = 0;
    }

    /// <param name="isCompleted">It starts again after its end.</param>
    public void Start(bool isCompleted)
    {
        // The first start after SetDataSource reports the preparation time: prepared at 5000 and
        // started at 5800 gives 0.8 seconds. Resuming after a pause has neither condition and
        // reports nothing.
        if (isCompleted || prepareStart != null) EndPreparation(isSuccess: true);
    }

    public void Stop(bool isFinish)
    {
        if (map != null) TrackVVEND(isFinish, loadingTimes, errorTimes: 0);
    }

    /// <param name="isVisible">The error is shown to the user.</param>
    public void Error(bool isVisible, int code, string msg)
    {
        // During preparation a visible error is reported as a failed begin, and an invisible one
        // is ignored so that the preparation goes on being timed.
        if (prepareStart == null) TrackVVERROR(code, msg, isVisible);
        else if (isVisible) EndPreparation(isSuccess: false);
    }

    /// <summary>
    /// Before the first viewing map is null and the value is dropped; the same holds for the two
    /// setters below.
    /// </summary>
    public void SetVideoProgress(long ms) => map?["data_context_videoProgress"] = Seconds(ms);

    public void SetVideoDuration(long ms) => map?["totalDurationTime"] = Seconds(ms);

    public void ChangeStatus(int status) => map?["context_status"] = status;

    public void SeekStart(long ms) => (seekTime, seekStart) = (Seconds(ms), Now);

    public void SeekEnd(long ms)
    {
        // Without a matching SeekStart nothing is reported.
        if (seekStart is { } start) TrackSeek(seekTime, Seconds(ms), Now - start);
        // Dropping loadingStart too keeps a stall that began before the seek from being counted
        // across it.
        loadingStart = seekStart = null;
    }

    /// <summary>Waiting for the first picture, or after a seek, is no stall.</summary>
    public void LoadingStart() => loadingStart = (seekStart ?? prepareStart) == null ? Now : null;

    public void LoadingEnd()
    {
        // A wait of 100 ms is not counted, one of 101 ms is.
        if ((seekStart ?? prepareStart) != null || loadingStart is not { } start || Now - start < ShortestStallMs) return;
        loadingTimes++;
        TrackLoading(Now - start);
        loadingStart = null;
    }

    public void TrackVVSTART(bool isSuccess, long loadingMs) =>
        TrackEvent("sdk_video_begin", ("context_is_success", isSuccess), ("loadingTime", Seconds(loadingMs)));

    public void TrackVVEND(bool isFinish, int loadingTimes, int errorTimes) =>
        TrackEvent("sdk_video_end", ("context_isFinish", isFinish), ("context_loaderTimes", loadingTimes), ("questionCount", errorTimes));

    public void TrackSeek(float fromSeconds, float toSeconds, long loadingMs) =>
        TrackEvent("sdk_video_seek", ("loadingTime", Seconds(loadingMs)), ("videoSeekAgo", fromSeconds), ("videoSeekLater", toSeconds));

    public void TrackLoading(long loadingMs) => TrackEvent("sdk_video_load", ("loadingTime", Seconds(loadingMs)));

    public void TrackVVERROR(int code, string msg, bool isVisible) =>
        TrackEvent("sdk_video_error", ("context_errorCode", code), ("context_errorMsg", msg), ("context_isTips", isVisible));

    public void Track(string eventName, Properties map)
    {
        // The try also covers turning the map into JSON, so a value that can't be serialized costs
        // the event but does not reach the player.
        try
        {
            EngineLog.Info($"ZOZ开始上报数据，事件名称：{eventName} \n 事件属性：{JsonConvert.SerializeObject(map)}");
            callback?.Invoke(eventName, map);
        }
        catch (Exception e) // counting must never disturb the watching
        {
            EngineLog.Warning($"The event {eventName} was not delivered: {e.Message}");
        }
    }

    private void EndPreparation(bool isSuccess)
    {
        // With no preparation under way, as in a replay, the time is 0.
        TrackVVSTART(isSuccess, Now - (prepareStart ?? Now));
        prepareStart = null;
    }

    private void TrackEvent(string eventName, params ReadOnlySpan<(string Name, object? Value)> own)
    {
        // A copy, so that an event's own properties don't leak into later events, and the host can
        // keep or change what it gets.
        var properties = new Properties(map ?? []);
        foreach (var (name, value) in own) properties[name] = value;
        Track(eventName, properties);
    }

    /// <summary>
    /// Rounds to hundredths of a second, halves to the even one: 1234 gives 1.23, while 1235 and
    /// 1245 both give 1.24.
    /// </summary>
    private static float Seconds(long ms) => (float)Math.Round(ms / 10.0) / 100;
}
