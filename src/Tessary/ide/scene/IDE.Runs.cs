/*
 * Connects the block runner to those who record its runs. InitIDEComponent calls FollowRuns before
 * it starts the runner, and from then on the runner's events pass starts, stop clicks and ends to
 * the tracker, the platform service and IDEProxy. ShowRunTime works without events: LateUpdate
 * calls it in each frame for a teacher in challenge mode.
 */
using Tessary.Blockwork;
using Tessary.Host;
using Tessary.Proxy;
using Tessary.VM;

namespace Tessary.Scenes;

/// <summary>Notifies the host of every run of the project.</summary>
internal partial class IDE
{
    private void FollowRuns(BlockRunner runner)
    {
        InterpreterHost.Interpreter = runner.Interpreter;
        runner.StopsOnlyFlagRuns = VEStaticData.isDravo;
        // Looked up at each call, so a nickname that changes later is seen.
        runner.Username = () => DataManager.Instance.dataUser.nickName;
        runner.Started += OnRunStarted;
        runner.StopClicked += OnRunStopped;
        runner.Ended += () => IDEProxy.TrackBlockRunEnd(isStoped: false, isSuccess: false);
    }

    /// <summary>A teacher who builds a level sees how long its solution takes.</summary>
    private static void ShowRunTime(Context scene)
    {
        var runner = scene.blockRunner;
        // Stops the timer before its value is read for the display.
        if (!runner.HasRunningProcess) runner.StopChallengeExecutTimer();
        scene.uiManager.TopContainer?.UpdateChallengeExecuteTime(runner.ChallengeExecuteTimeInSeconds);
    }

    private void OnRunStarted()
    {
        DataManager data = DataManager.Instance;
        LiveContext.platformService.SaveEngineLog("Click Start");
        Tracker.Track_StagePlayClick();
        IDEProxy.TrackBlockRunBegin();
        // Counted up before it is sent: a count of 0 goes out as 1.
        LiveContext.platformService.OnStageBtnClickTimes(++data.dataIDE.touchStartCount);
        IDEProxy.SendIDENotification(IDEProxy.IDENotification.StartRunning);
        // Only this mode saves a snapshot with each start.
        if (data.dataChapter.mode != ChapterMode.BREAKTHROUGH) return;
        LiveContext.platformService.SaveEngineLog("UploadSnapshot");
        IDEProxy.SaveSnapshot();
    }

    private void OnRunStopped()
    {
        LiveContext.platformService.SaveEngineLog("Click Stop");
        Tracker.Track_StageStopClick();
        IDEProxy.TrackBlockRunEnd(isStoped: true, isSuccess: false);
        IDEProxy.SendIDENotification(IDEProxy.IDENotification.StopRunning);
    }
}
