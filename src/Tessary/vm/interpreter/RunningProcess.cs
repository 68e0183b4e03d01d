using Tessary.Core;

namespace Tessary.VM;

internal enum ProcessStatus
{
    Running = 0,
    Pause = 1,
    Stopped = 2,
}

internal enum TurnResult
{
    Ended,
    GoesOn,

    /// <summary>The script has only looked whether it still must wait, and need not look again in this frame.</summary>
    Waits,
}

/// <summary>One running script. Its observers get true when it starts and false when it ends or is replaced.</summary>
internal sealed partial class RunningProcess : Observable<bool>, Core.IObserver<bool>
{
    private readonly List<RunningProcess> _waitingProcess = [];

    public RunningProcess(BlockSkeleton topBlock, BlockUtility util)
    {
        this.topBlock = topBlock;
        this.util = util;
        util.Process = this;
        _frames[0].Begin(topBlock, util);
    }

    public BlockSkeleton topBlock { get; }

    public BlockUtility util { get; }

    public ProcessStatus currentStatus { get; set; }

    /// <summary>The scripts that this one waits for. It goes on when the last of them has ended.</summary>
    public IReadOnlyList<RunningProcess> waitingProcess => _waitingProcess;

    /// <summary>Waits for these scripts instead of those it waited for before; goes on at once when there are none.</summary>
    public void WaitFor(List<RunningProcess> processes)
    {
        foreach (RunningProcess process in _waitingProcess) process.RemoveObserver(this);
        _waitingProcess.Clear();
        foreach (RunningProcess process in processes)
        {
            if (!util.Runtime.IsListed(process) || process.util.stopped) continue;
            process.AddObserver(this);
            _waitingProcess.Add(process);
        }

        if (_waitingProcess.Count > 0) util.Runtime.Interpreter.Pause(this);
    }

    public void OnUpdated(object subject, bool started)
    {
        if (subject is not RunningProcess process || !_waitingProcess.Contains(process))
        {
            ScriptLog.Warn($"Update one not waiting process {(subject as RunningProcess)?.util.ProcessId}");
            return;
        }

        if (started) return;
        process.RemoveObserver(this);
        _waitingProcess.Remove(process);
        if (_waitingProcess.Count == 0) util.Runtime.Interpreter.Resume(this);
    }
}
