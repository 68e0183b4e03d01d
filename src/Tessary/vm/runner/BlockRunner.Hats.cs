using System.Diagnostics.CodeAnalysis;

namespace Tessary.VM;

/// <summary>Starts the scripts below hats.</summary>
internal sealed partial class BlockRunner : IEdgeHats
{
    public const string BroadcastHat = "event_whenbroadcastreceived";

    /// <summary>The only polled hat that ever fires.</summary>
    private const string GreaterThanHat = "event_whengreaterthan";

    private static readonly string[] PolledHats = [.. ScriptInterpreter.GetAllHats().Where(ScriptInterpreter.IsEdgeActivatedHat)];

    private readonly List<Action<string>> broadcastListener = [];
    private readonly Dictionary<ProcessId, EdgeHat> _edgeHats = [];
    private readonly List<(RenderedTarget Target, BlockSkeleton Hat)> _polled = [];
    private int _nextPolled;

    BlockSkeleton? IEdgeHats.AskedHat => _nextPolled > 0 ? _polled[_nextPolled - 1].Hat : null;

    /// <summary>The listener gets the name of every broadcast before its scripts start.</summary>
    public void AddBroadcastListener(Action<string> listener) => broadcastListener.Add(listener);

    /// <summary>
    /// Starts the scripts below the hats of a type, those of the topmost target first. A hat that is under way
    /// starts anew or is skipped, as its type says.
    /// </summary>
    /// <param name="match">What the hat must say, when there is a choice.</param>
    /// <param name="optTarget">Null for all targets.</param>
    /// <param name="outProcesses">Takes what was started.</param>
    public void RunHats(string requestedHatOpcode, HatMatch? match = null, RenderedTarget? optTarget = null,
        List<RunningProcess>? outProcesses = null)
    {
        if (ScriptInterpreter.GetHatMeta(requestedHatOpcode) is not { } meta) return;
        if (optTarget is { drawableType: DRAW_TYPE.RENDER_TARGET })
        {
            RunHatsOf(optTarget, requestedHatOpcode, meta, match, outProcesses);
            return;
        }

        if (requestedHatOpcode == BroadcastHat && match is { name: { } name })
        {
            foreach (Action<string> listener in broadcastListener) listener(name);
        }

        // Scripts started here run later, so nobody changes the order meanwhile.
        List<RenderedTarget> layers = targetManager.targetsLayerOrder;
        for (int i = layers.Count - 1; i >= 0; i--)
        {
            if (layers[i].drawableType == DRAW_TYPE.RENDER_TARGET) RunHatsOf(layers[i], requestedHatOpcode, meta, match, outProcesses);
        }
    }

    /// <summary>Like <see cref="RunHats"/>, but the script that asks goes on when all that were started have ended.</summary>
    public void RunHatsAndWait(string requestedHatOpcode, HatMatch? match, RenderedTarget? optTarget, RunningProcess? selfProcess)
    {
        var started = new List<RunningProcess>();
        RunHats(requestedHatOpcode, match, optTarget, started);
        if (selfProcess is { util.stopped: false }) selfProcess.WaitFor(started);
    }

    /// <summary>What a polled hat found when it was last asked; false before.</summary>
    public bool GetLastEdgeActivatedValue(ProcessId processId) => _edgeHats.TryGetValue(processId, out EdgeHat? hat) && hat.LastValue;

    public void SetCurrentEdgeActivatedValue(ProcessId processId, bool currentValue)
    {
        if (_edgeHats.TryGetValue(processId, out EdgeHat? hat)) hat.LastValue = currentValue;
    }

    void IEdgeHats.TickHats()
    {
        _polled.Clear();
        _nextPolled = 0;
        if (!Starting) return;
        List<RenderedTarget> layers = targetManager.targetsLayerOrder;
        foreach (string opcode in PolledHats)
        {
            for (int i = layers.Count - 1; i >= 0; i--)
            {
                if (layers[i].blocks is not { } store) continue;
                foreach (BlockSkeleton hat in store.ScriptsOf(opcode)) _polled.Add((layers[i], hat));
            }
        }
    }

    bool IEdgeHats.TryStartNext([NotNullWhen(true)] out RunningProcess? process)
    {
        while (_nextPolled < _polled.Count)
        {
            (RenderedTarget target, BlockSkeleton hat) = _polled[_nextPolled++];
            var id = new ProcessId(hat, target);
            if (target.blocks is not { } store || hat.disabled || processDB.ContainsKey(id) || !Fires(hat, target, store, id)) continue;
            process = Run(hat, target, false, id);
            process?.PassHat();
            if (process != null) return true;
        }

        _polled.Clear();
        _nextPolled = 0;
        process = null;
        return false;
    }

    /// <summary>A polled hat can still start a script. One without blocks has nothing to start.</summary>
    private bool WaitsForHat()
    {
        foreach (RenderedTarget target in targetManager.targetsLayerOrder)
        {
            if (target.blocks is not { } store) continue;
            foreach (BlockSkeleton hat in store.ScriptsOf(GreaterThanHat))
            {
                if (hat is { disabled: false, next: not null } && !HasFailed(new ProcessId(hat, target))) return true;
            }
        }

        return false;
    }

    private bool HasFailed(ProcessId hat) => _edgeHats.TryGetValue(hat, out EdgeHat? asked) && asked.HasFailed;

    /// <summary>Clones come and go; their hats must not pile up.</summary>
    private void ForgetHats(RenderedTarget? target)
    {
        if (target is not { isOriginal: false }) return;
        foreach (ProcessId id in _edgeHats.Keys)
        {
            if (id.target == target) _edgeHats.Remove(id);
        }
    }

    private void RunHatsOf(RenderedTarget target, string opcode, HatMeta meta, HatMatch? match, List<RunningProcess>? outProcesses)
    {
        if (target.blocks is not { } store) return;
        foreach (BlockSkeleton hat in store.ScriptsOf(opcode))
        {
            if (match is { } wanted && !wanted.Fits(hat)) continue;
            var id = new ProcessId(hat, target);
            if (processDB.TryGetValue(id, out RunningProcess? running))
            {
                if (!meta.restartExistingThreads) continue;
                Halt(running, mayAskAgain: Interpreter.Runner.IsAtWork); // whoever clicks means to begin anew
            }

            if (Run(hat, target, false, id, running) is { } process) outProcesses?.Add(process);
        }
    }

    /// <summary>Asks the hat in place: hundreds of hats are asked in every frame, and nearly all say no.</summary>
    private bool Fires(BlockSkeleton hat, RenderedTarget target, Blocks store, ProcessId id)
    {
        if (!_edgeHats.TryGetValue(id, out EdgeHat? asked)) _edgeHats[id] = asked = new EdgeHat(new BlockUtility(this, target, false, id));
        if (asked.HasFailed) return false;
        try
        {
            if (hat.Command == null) store.Prepare(hat);
            return ((ValueCmdtor)hat.Command!).Execute(hat, asked.Util).BooleanValue; // set by Prepare
        }
        catch (Exception e)
        {
            ScriptLog.Error(e, $"A hat of {target.GetName()} ({hat.Opcode}) is not asked any more");
            asked.HasFailed = true;
            return false;
        }
    }

    private sealed class EdgeHat(BlockUtility util)
    {
        public BlockUtility Util { get; } = util;
        public bool LastValue { get; set; }
        public bool HasFailed { get; set; }
    }
}
