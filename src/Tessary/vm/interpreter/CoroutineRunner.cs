using System.Collections;
using Engine;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>
/// Lets all scripts run side by side. In each frame they take turns until something on the stage looks different,
/// nobody can go on, or their time is used up. Their clock counts 30 slices a second whatever the display does.
/// </summary>
internal sealed class CoroutineRunner(ScriptInterpreter interpreter, IClock clock) : IDisposable
{
    private const double SliceSeconds = 1.0 / 30;
    private const double EarlySeconds = 0.008; // frames come a little early or late; two of them always make a slice
    private const double MaxWorkSeconds = Timer.ForceStepTime / 1000;
    private const double MinWorkSeconds = 0.005;

    // A turn that takes longer ends wherever it is. Many such turns would make the window stand still, so together
    // they are held to a longest time as well.
    private const double MaxTurnSeconds = 0.5;
    private const double MaxTurnsSeconds = 2;
    private const double MinTurnSeconds = 0.005;

    // Scripts that start each other without end, such as those of clones that make clones, must not hold up a pass.
    private const double MaxStartingSeconds = 0.1;

    private readonly WorkMeter _meter = new(clock);
    private readonly List<RunningProcess> mCoroutineList = [];
    private readonly List<RunningProcess> _ended = [];
    private Routine? mainCoroutine;
    private RunningProcess? _running;
    private Func<string, bool>? _isNews; // made once, because frames allocate nothing
    private double _nextSlice;
    private double _workEnd;
    private double _turnsEnd;
    private bool _rests;

    /// <summary>The place of polled hats in the order of scripts, -1 when none are polled in this frame.</summary>
    private int _hatPlace = -1;

    public event Action? FreezeChanged;

    /// <summary>While true nothing runs, but time goes on.</summary>
    public bool WorldFreezed
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            FreezeChanged?.Invoke();
        }
    }

    /// <summary>What changes now is the work of a script, not of the user.</summary>
    public bool IsAtWork { get; private set; }

    /// <summary>Asked for the hats that are polled. See <see cref="BlockRunner"/>.</summary>
    internal IEdgeHats? EdgeHats { get; set; }

    /// <summary>Joins the frames of the program, when there is one.</summary>
    public void Start()
    {
        EngineLog.Info("call coroutine runner start");
        WorldFreezed = false;
        Reset();
        mainCoroutine = CoroutineAgent.StartCoroutineWithOutCreateInstance(StepEachFrame());
    }

    public void Dispose()
    {
        mCoroutineList.Clear();
        CoroutineAgent.StopCoroutineWithOutCreateInstance(mainCoroutine);
        mainCoroutine = null;
    }

    public void StartProcess(RunningProcess process, RunningProcess? replaceProcess)
    {
        int place = replaceProcess == null ? -1 : mCoroutineList.IndexOf(replaceProcess);
        if (place >= 0) mCoroutineList[place] = process;
        else mCoroutineList.Add(process);
        _meter.AloneUntil = 0;
        replaceProcess?.FireUpdate(false);
        interpreter.FireUpdate(new(InterpreterEvent.RunBlock, process));
    }

    /// <summary>The process leaves with the next pass. Without a hard stop it is only taken out of a pause.</summary>
    public void StopProcess(RunningProcess process, bool hardStop)
    {
        if (hardStop) process.currentStatus = ProcessStatus.Stopped;
        else if (process.currentStatus == ProcessStatus.Pause) process.currentStatus = ProcessStatus.Running;
    }

    /// <summary>No hat is polled until the scripts that were just started have had their first turn.</summary>
    public void PutOffPolledHats() => _hatPlace = -1;

    public void PauseProcess(RunningProcess process) => SetStatus(process, ProcessStatus.Pause);

    public void ResumeProcess(RunningProcess process) => SetStatus(process, ProcessStatus.Running);

    /// <summary>Does the work of one frame.</summary>
    public void Step()
    {
        IsAtWork = true;
        EngineLog.Filter = _isNews ??= IsNews;
        try
        {
            StepScripts();
        }
        finally
        {
            EngineLog.Filter = null;
            IsAtWork = false;
        }
    }

    private void StepScripts()
    {
        double now = _meter.Read();
        bool isDue = now >= _nextSlice - EarlySeconds;
        if (_rests && !isDue)
        {
            _workEnd = now;
            return;
        }

        if (isDue) CountSlice(now);
        _rests = false;
        if (!WorldFreezed) RunPasses(now);
        _workEnd = _meter.Read();
        _hatPlace = mCoroutineList.Count;
        interpreter.FireUpdate(new(InterpreterEvent.TickStep));
    }

    private IEnumerator StepEachFrame()
    {
        var reported = new HashSet<string>();
        while (true)
        {
            try
            {
                Step();
            }
            catch (Exception e)
            {
                // A fault of the screen, which follows the scripts, must not end them all.
                if (reported.Add(e.ToString())) ScriptLog.Error(e, "The scripts go on after a fault");
            }

            yield return null;
        }
    }

    private void Reset()
    {
        Timer.CurrentTimeSlice = 0;
        _nextSlice = _meter.Read() + SliceSeconds;
        _workEnd = _meter.Now;
        _rests = false;
    }

    private void CountSlice(double now)
    {
        Timer.TickOnce();
        _nextSlice += SliceSeconds;
        // After a long delay the lost time is not made up for.
        if (_nextSlice < now) _nextSlice = now + SliceSeconds;
    }

    private void RunPasses(double now)
    {
        // What drawing and the rest of the program took of the last frame is theirs again.
        double rest = now - _workEnd;
        double end = now + Math.Clamp(SliceSeconds - rest, MinWorkSeconds, MaxWorkSeconds);
        _turnsEnd = now + MaxTurnsSeconds;
        bool isFirstPass = true;
        while (RunPass(isFirstPass, end) && !_rests && _meter.Now <= end) isFirstPass = false;
    }

    /// <summary>
    /// Gives each script a turn; those started meanwhile have theirs too while there is time. False when nobody
    /// could go on.
    /// </summary>
    private bool RunPass(bool isFirstPass, double end)
    {
        bool progress = false;
        int listed = mCoroutineList.Count;
        double lastStart = _meter.Now + MaxStartingSeconds;
        for (int i = 0; i < mCoroutineList.Count || (isFirstPass && i == _hatPlace); i++)
        {
            if (isFirstPass && i == _hatPlace)
            {
                int started = RunPolledHats(i);
                progress |= started > 0;
                i += started;
                listed += started;
            }

            if (i >= listed && _meter.Now > lastStart) break;
            if (i < mCoroutineList.Count) progress |= RunTurn(mCoroutineList[i], isFirstPass, end);
        }

        _hatPlace = -1;
        if (_ended.Count > 0) RemoveEnded();
        return progress;
    }

    private bool RunTurn(RunningProcess process, bool isFirstPass, double end)
    {
        BlockUtility util = process.util;
        bool progress = false;
        if (process.currentStatus == ProcessStatus.Stopped)
        {
            _ended.Add(process);
            progress = true; // for those that wait for its end
        }
        else if (isFirstPass || !util.YieldFrame)
        {
            util.YieldFrame = false; // a paused script may go on later in the frame
            if (process.currentStatus == ProcessStatus.Running)
            {
                _meter.AloneUntil = isFirstPass || mCoroutineList.Count > 1 ? 0 : end;
                TurnResult result = Advance(process);
                progress = result != TurnResult.Waits;
                if (result == TurnResult.Ended && process.currentStatus != ProcessStatus.Pause) _ended.Add(process);
            }
        }

        if (!util.SkipFrame) return progress;
        _rests = true;
        util.SkipFrame = false;
        return progress;
    }

    /// <summary>A script that fails ends alone.</summary>
    private TurnResult Advance(RunningProcess process)
    {
        _running = process;
        try
        {
            double turnEnd = Math.Clamp(_turnsEnd, _meter.Now + MinTurnSeconds, _meter.Now + MaxTurnSeconds);
            return process.Advance(_meter, turnEnd);
        }
        catch (Exception e)
        {
            // Clones and messages may start the same script thousands of times.
            ScriptLog.Error(e, $"A script of {process.util.Target.GetName()} ({process.topBlock.Opcode}) ends");
            process.util.stopped = true;
            return TurnResult.Ended;
        }
        finally
        {
            _running = null;
        }
    }

    /// <summary>
    /// Asks the polled hats one after the other, each after the scripts started by those before it have had their
    /// turn. Returns how many have started.
    /// </summary>
    private int RunPolledHats(int place)
    {
        _hatPlace = -1;
        int started = 0;
        if (EdgeHats == null) return 0;
        EdgeHats.TickHats();
        while (EdgeHats.TryStartNext(out RunningProcess? process))
        {
            mCoroutineList.Remove(process);
            mCoroutineList.Insert(place + started, process);
            started++;
            RunTurn(process, isFirstPass: true, end: 0);
        }

        return started;
    }

    private void RemoveEnded()
    {
        // Listeners may start or stop scripts.
        for (int i = 0; i < _ended.Count; i++)
        {
            RunningProcess process = _ended[i];
            bool wasListed = mCoroutineList.Remove(process);
            if (wasListed && process.currentStatus != ProcessStatus.Stopped)
                interpreter.FireUpdate(new(InterpreterEvent.FinishBlock, process));
            process.FireUpdate(false);
        }

        _ended.Clear();
    }

    /// <summary>False for what the block that is at work has reported before. What comes from no block is always written.</summary>
    private bool IsNews(string text)
    {
        BlockSkeleton? block = _running == null ? EdgeHats?.AskedHat : _running.WaitingBlock ?? _running.topBlock;
        return block == null || (block.Reports ??= new BlockReports()).Add(text);
    }

    private static void SetStatus(RunningProcess process, ProcessStatus status)
    {
        // A stopped script does not come back to life. One that was started anew may still wait, and then never goes on.
        if (!process.util.stopped) process.currentStatus = status;
    }
}
