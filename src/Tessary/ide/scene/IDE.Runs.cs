using Tessary.Blockwork;
using Tessary.Host;
using Tessary.Proxy;
using Tessary.VM;

namespace Tessary.Scenes;

/// <summary>Tells the host of every run of the project.</summary>
internal partial class IDE
{
    private void FollowRuns(BlockRunner runner)
    {
        InterpreterHost.Interpreter = runner.Interpreter;
        runner.StopsOnlyFlagRuns = VEStaticData.isDravo;
        runner.Username = () => DataManager.Instance.dataUser.nickName;
        runner.Started += OnRunStarted;
        runner.StopClicked += OnRunStopped;
        runner.Ended += () => IDEProxy.TrackBlockRunEnd(isStoped: false, isSuccess: false);
    }

    /// <summary>A teacher who builds a level sees how long its solution takes.</summary>
    private static void ShowRunTime(Context scene)
    {
        var runner = scene.blockRunner;
        if (!runner.IsRunning) runner.StopChallengeExecutTimer();
        scene.uiManager.TopContainer?.UpdateChallengeExecuteTime(runner.ChallengeExecuteTimeInSeconds);
    }

    private void OnRunStarted()
    {
        DataManager data = DataManager.Instance;
        context!.platformService.SaveEngineLog("Click Start"); // scripts run only in a whole scene
        Tracker.Track_StagePlayClick();
        IDEProxy.TrackBlockRunBegin();
        context.platformService.OnStageBtnClickTimes(++data.dataIDE.touchStartCount);
        IDEProxy.SendIDENotification(IDEProxy.IDENotification.StartRunning);
        if (data.dataChapter.mode != ChapterMode.BREAKTHROUGH) return;
        context.platformService.SaveEngineLog("UploadSnapshot");
        IDEProxy.SaveSnapshot();
    }

    private void OnRunStopped()
    {
        context!.platformService.SaveEngineLog("Click Stop"); // as above
        Tracker.Track_StageStopClick();
        IDEProxy.TrackBlockRunEnd(isStoped: true, isSuccess: false);
        IDEProxy.SendIDENotification(IDEProxy.IDENotification.StopRunning);
    }
}
