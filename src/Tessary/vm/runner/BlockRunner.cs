using Engine;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>
/// Runs the scripts of a scene: starts them on events and clicks, stops them, and knows which are running.
/// </summary>
internal sealed partial class BlockRunner : Core.IObserver<InterpreterUpdateState>, IDisposable
{
    private readonly Context _context;
    private readonly TargetManager targetManager;
    private readonly Dictionary<ProcessId, RunningProcess> processDB = [];

    public BlockRunner(TargetManager targetManager, Context context)
    {
        this.targetManager = targetManager;
        _context = context;
        Interpreter = new ScriptInterpreter(context.clock);
        Interpreter.Runner.EdgeHats = this;
        Interpreter.AddObserver(this);
        Lists = new ListRoom(targetManager);
        KeyBoard = new DummyKeyBoard(this);
        Mouse = new DummyMouse(this, context);
    }

    public ScriptInterpreter Interpreter { get; }

    public ListRoom Lists { get; }

    public DummyKeyBoard KeyBoard { get; }

    public DummyMouse Mouse { get; }

    internal IClock Clock => _context.clock;

    /// <summary>Some script runs, or the run of the green flag waits for a polled hat.</summary>
    public bool IsRunning => HasRunningProcess || Starting;

    public bool HasRunningProcess => processDB.Count > 0;

    /// <summary>
    /// The run that the green flag began still lasts: some script runs, or a polled hat can start one. Only then are such hats asked.
    /// </summary>
    public bool Starting { get; private set; }

    /// <summary>Begins to run scripts with the frames of the program.</summary>
    public void start()
    {
        // The scheduler sets the clock back, so the stopwatch comes second.
        Interpreter.Start();
        ResetTimer();
    }

    /// <summary>Ends all scripts and the clock. Called when the scene closes.</summary>
    public void Dispose()
    {
        StopAll(dispose: true);
        Interpreter.RemoveObserver(this);
        Interpreter.Dispose();
        KeyBoard.Dispose();
        Mouse.Dispose();
    }

    /// <summary>Starts a script, in the place of an earlier run when that is given. Null on a target that was deleted.</summary>
    public RunningProcess? Run(BlockSkeleton block, RenderedTarget target, bool stackClick, ProcessId processId,
        RunningProcess? restartProcess = null)
    {
        if (target.Sprite == null) return null;
        RunningProcess process = Interpreter.CreateProcess(block, new BlockUtility(this, target, stackClick, processId));
        processDB[processId] = process;
        Interpreter.Run(process, restartProcess);
        return process;
    }

    /// <summary>Stops a script for good.</summary>
    public void Stop(ProcessId processId)
    {
        if (End(processId)) NoticeEnd();
        else ScriptLog.Warn($"try stop process {processId} but not in process db");
    }

    /// <summary>Stops the scripts of one target, or all and the targets themselves with their clones.</summary>
    /// <param name="excludeProcess">Goes on.</param>
    /// <param name="dispose">The scene closes.</param>
    public void StopAll(RenderedTarget? optTarget = null, ProcessId? excludeProcess = null, bool dispose = false)
    {
        bool wasRunning = IsRunning;
        EndAll(optTarget, excludeProcess, dispose);
        if (wasRunning) NoticeEnd();
    }

    /// <summary>The script that a context belongs to; null when it has been stopped or started anew.</summary>
    public RunningProcess? GetProcessByUtil(BlockUtility util)
    {
        BlockUtility root = util.ParentUtil ?? util;
        return processDB.TryGetValue(root.ProcessId, out RunningProcess? process) && process.util == root ? process : null;
    }

    /// <summary>Whether the script under the block runs on the sprite of the context. Its clones don't count.</summary>
    public bool BlockIsRunning(BlockSkeleton block, BlockUtility util) =>
        processDB.Keys.Any(id => id.block == block && id.target.isOriginal && id.target.Sprite == util.Target.Sprite);

    /// <summary>The levels of all scripts together.</summary>
    internal int FramesInUse
    {
        get
        {
            int count = 0;
            foreach (RunningProcess process in processDB.Values) count += process.FramesInUse;
            return count;
        }
    }

    internal RunningProcess? FindProcess(ProcessId processId) => processDB.GetValueOrDefault(processId);

    internal bool IsListed(RunningProcess process) => GetProcessByUtil(process.util) == process;

    public void OnUpdated(object subject, InterpreterUpdateState args)
    {
        switch (args.Type)
        {
            case InterpreterEvent.TickStep:
                TickQuestion();
                KeyBoard.FireUpdateDownKeys();
                RefreshMarks();
                if (Starting) NoticeEnd(); // the hat that it waited for may be gone
                break;
            case InterpreterEvent.RunBlock:
                args.Process!.FireUpdate(true); // such an event concerns a script
                MarkStart(args.Process);
                break;
            case InterpreterEvent.FinishBlock when args.Process is { } process:
                if (IsListed(process))
                {
                    ReportValue(process);
                    processDB.Remove(process.util.ProcessId);
                }

                NoticeEnd();
                break;
        }
    }

    private bool End(ProcessId processId)
    {
        if (!processDB.Remove(processId, out RunningProcess? process)) return false;
        process.util.stopped = true;
        Halt(process);
        return true;
    }

    private void EndAll(RenderedTarget? optTarget, ProcessId? excludeProcess, bool dispose)
    {
        Interpreter.Unfreeze();
        var toStop = new List<RunningProcess>();
        foreach ((ProcessId id, RunningProcess process) in processDB)
        {
            if (optTarget == null || (process.util.Target == optTarget && id != excludeProcess)) toStop.Add(process);
        }

        foreach (RunningProcess process in toStop)
        {
            if (!dispose) StopPlayingAudio(process.util);
            End(process.util.ProcessId);
        }

        if (excludeProcess == null) ForgetHats(optTarget); // else the target lives on
        if (optTarget != null) return;
        Starting = false; // whatever hats still wait
        targetManager.stopAll(dispose, restart: false);
    }

    private void NoticeEnd()
    {
        if (HasRunningProcess || (Starting && WaitsForHat())) return;
        Starting = false;
        Ended?.Invoke();
    }

    private static void StopPlayingAudio(BlockUtility util)
    {
        if (util.playing is { } name && util.Target.GetSoundByName(name) is { } sound)
            util.Target.audioEventManager?.StopAudioClip(sound.asset?.assetObj as AudioClip);
    }
}
