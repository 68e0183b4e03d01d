namespace Tessary.VM;

/// <summary>The green flag, and what belongs to one run of the project.</summary>
internal sealed partial class BlockRunner
{
    private const string PrecedentHat = "magicblocks_magicPrecedentRunningHat";
    private const string FlagHat = "event_whenflagclicked";

    private readonly Timer timer = new();
    private double _challengeStart;
    private double _challengeEnd;

    /// <summary>The green flag was clicked and the project is about to start; its targets are at rest.</summary>
    public event Action? StartClicked;

    /// <summary>The scripts of the green flag have been started.</summary>
    public event Action? Started;

    /// <summary>The project was stopped by the button.</summary>
    public event Action? StopClicked;

    /// <summary>Nothing runs any more, nor can begin by itself. Not raised when the button stops the project.</summary>
    public event Action? Ended;

    /// <summary>Only a run begun by the green flag makes the next click a stop, not every running script.</summary>
    public bool StopsOnlyFlagRuns { get; set; }

    /// <summary>The last answer to a question.</summary>
    public string Answer { get; set; } = "";

    /// <summary>The scripts that steer a lesson; those of the green flag begin when they have ended.</summary>
    public List<RunningProcess> precedentProcess { get; } = [];

    /// <summary>What the counter blocks count.</summary>
    public long Counter { get; set; }

    /// <summary>Null without a user.</summary>
    public Func<string?>? Username { get; set; }

    public bool isChallengeExecuting { get; private set; }

    /// <summary>All scripts stand still where they are.</summary>
    public bool IsFrozen => Interpreter.Runner.WorldFreezed;

    /// <summary>Real time since the start, until the level ended.</summary>
    public float ChallengeExecuteTimeInSeconds => (float)((isChallengeExecuting ? Clock.Now : _challengeEnd) - _challengeStart);

    /// <summary>The button beside the stage: starts the project, or stops what runs.</summary>
    public void StartClick()
    {
        if (StopsOnlyFlagRuns ? Starting : IsRunning) StopProject();
        else StartProject();
    }

    public void StartForCaptureVideo() => RunFlagScripts();

    public void StopCaptureVideo()
    {
        if (IsRunning) StopAll();
    }

    public void ResetTimer() => timer.start();

    /// <summary>The project timer in seconds of the scripts' time.</summary>
    public float GetTimer() => timer.timeElapsed();

    public string? GetUsername() => Username?.Invoke();

    /// <summary>A cloud variable has changed. There is no service for them, so the new value only goes to the log.</summary>
    public void RequestUpdateVariable(string variableName, DataStruct variableValue) =>
        ScriptLog.Trace("Cloud variable {0} = {1}", variableName, variableValue);

    public void changeCloneCounter(int changeAmount) => _context.clones.changeCloneCounter(changeAmount);

    public bool clonesAvailable() => _context.clones.clonesAvailable();

    public void StopChallengeExecutTimer()
    {
        if (!isChallengeExecuting) return;
        isChallengeExecuting = false;
        _challengeEnd = Clock.Now;
    }

    /// <summary>Lets the stage stand still or go on; returns whether it stands still now.</summary>
    public bool ChangeWorldFreezed() => Interpreter.ChangeWorldFreezed();

    /// <summary>Lets all scripts rest until the result is disposed. Scripts that were resting before go on resting then.</summary>
    public IDisposable Freeze() => new Pause(Interpreter.Runner);

    public void Unfreeze() => Interpreter.Unfreeze();

    private void StartProject()
    {
        if (IsRunning) StopAll();
        isChallengeExecuting = true;
        _challengeStart = Clock.Now;
        RunFlagScripts();
        Started?.Invoke();
        if (!IsRunning) Ended?.Invoke(); // there was nothing to start
    }

    private void StopProject()
    {
        EndAll(null, null, dispose: false);
        StopChallengeExecutTimer();
        StopClicked?.Invoke();
    }

    private void RunFlagScripts()
    {
        targetManager.stopAll(dispose: false, restart: true);
        ResetTimer();
        _edgeHats.Clear();
        Answer = "";
        Counter = 0;
        StartClicked?.Invoke();

        Starting = true;
        precedentProcess.Clear();
        RunHats(PrecedentHat, outProcesses: precedentProcess);
        var started = new List<RunningProcess>();
        RunHats(FlagHat, outProcesses: started);
        if (started.Count == 0 && !WaitsForHat()) Starting = false;
        Interpreter.Runner.PutOffPolledHats();
    }

    private sealed class Pause : IDisposable
    {
        private readonly CoroutineRunner _runner;
        private readonly bool _wasFrozen;

        public Pause(CoroutineRunner runner)
        {
            (_runner, _wasFrozen) = (runner, runner.WorldFreezed);
            runner.WorldFreezed = true;
        }

        public void Dispose() => _runner.WorldFreezed = _wasFrozen;
    }
}
