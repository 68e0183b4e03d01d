namespace Tessary.VM;

/// <summary>
/// The context of a running script: who runs it, and what its blocks ask of the scheduler. Each call of a custom
/// block has one of its own below the script's. Commands use it while they run and never keep it.
/// </summary>
internal sealed class BlockUtility
{
    private readonly BlockUtility _root;
    private readonly List<BlockUtility>? _procedures; // one for each custom block under way; only in a root
    private bool _stopped;
    private bool _skipFrame;
    private bool _yieldFrame;
    private bool _hasDrawnLots;
    private string? _playing;
    private double _beatEnd = double.NegativeInfinity;
    private RunningProcess? _process;

    public BlockUtility(BlockRunner runtime, RenderedTarget target, bool stackClick, ProcessId processId)
    {
        Runtime = runtime;
        Target = target;
        StackClick = stackClick;
        ProcessId = processId;
        _root = this;
        _procedures = [];
    }

    /// <summary>For a call of a custom block.</summary>
    internal BlockUtility(BlockUtility caller)
    {
        _root = caller._root;
        Runtime = _root.Runtime;
        Target = _root.Target;
        ProcessId = _root.ProcessId;
    }

    public BlockRunner Runtime { get; }

    public RenderedTarget Target { get; }

    /// <summary>Started by a click on its blocks in the editor.</summary>
    public bool StackClick { get; }

    public ProcessId ProcessId { get; }

    /// <summary>The script's own context; null for that one.</summary>
    public BlockUtility? ParentUtil => _root == this ? null : _root;

    public bool IsProcedure => _root != this;

    /// <summary>Runs without screen refresh. What counts is the flag of the script's own context.</summary>
    public bool warp { get; set; }

    /// <summary>The name of the sound that the script waits for.</summary>
    public string? playing
    {
        get => _root._playing;
        set => _root._playing = value;
    }

    /// <summary>Where the script's last beat ends, in time slices and parts of them.</summary>
    internal double BeatEnd
    {
        get => _root._beatEnd;
        set => _root._beatEnd = value;
    }

    /// <summary>What a clicked reporter reported.</summary>
    public string? ReturnData { get; set; }

    /// <summary>Nothing more of this context runs. A stopped script takes all custom blocks in it along.</summary>
    public bool stopped
    {
        get => _stopped || _root._stopped;
        set => _stopped = value;
    }

    /// <summary>Ends this run, also when it has restarted itself and the runner already lists its successor.</summary>
    public void StopScript() => _root._stopped = true;

    /// <summary>The script wants a redraw, or to go on in the next frame only.</summary>
    internal bool HasRequest => SkipFrame || YieldFrame;

    /// <summary>Something on the stage looks different now: scripts rest until it was shown.</summary>
    public bool SkipFrame
    {
        get => _skipFrame || AnyProcedure(static procedure => procedure._skipFrame);
        set
        {
            _skipFrame = value;
            if (value) _root._skipFrame = true;
        }
    }

    /// <summary>After a change of the target's look or place: a hidden one need not be drawn anew.</summary>
    public void RequestRedraw() => SkipFrame = Target.visible;

    /// <summary>The script goes on in the next frame only.</summary>
    public bool YieldFrame
    {
        get => _yieldFrame || AnyProcedure(static procedure => procedure._yieldFrame);
        set
        {
            _yieldFrame = value;
            if (value) _root._yieldFrame = true;
        }
    }

    /// <summary>A reporter has left its value to chance, so the next one may differ at once.</summary>
    public bool HasDrawnLots
    {
        get => _root._hasDrawnLots;
        set => _root._hasDrawnLots = value;
    }

    /// <summary>Real time in seconds.</summary>
    internal double Now => Runtime.Clock.Now;

    /// <summary>The arguments of the running custom block; none outside of one.</summary>
    public CallArguments Arguments { get; } = new();

    /// <summary>The script that runs in this context.</summary>
    internal RunningProcess Process
    {
        get => _root._process!; // set when the process is made, before anything runs
        set => _root._process = value;
    }

    /// <summary>Which custom block is running; null outside of one.</summary>
    internal PreparedCall? Call { get; private set; }

    private string? ProcedureCode => Call?.Proccode;

    /// <summary>Makes a context that served an earlier call ready for the next one.</summary>
    internal void Reset()
    {
        _stopped = false;
        _skipFrame = false;
        _yieldFrame = false;
        warp = false;
        Arguments.Clear();
    }

    /// <summary>True when it takes the place of another call of the same custom block.</summary>
    internal bool AddProcedure(PreparedCall call)
    {
        Call = call;
        List<BlockUtility> running = _root._procedures!; // a root always has the list
        for (int i = 0; i < running.Count; i++)
        {
            if (running[i].ProcedureCode != ProcedureCode) continue;
            running[i] = this;
            return true;
        }

        running.Add(this);
        return false;
    }

    /// <summary>A recursive call that ends takes the calls around it off the list too.</summary>
    internal void RemoveProcedure()
    {
        List<BlockUtility> running = _root._procedures!; // a root always has the list
        for (int i = running.Count - 1; i >= 0; i--)
        {
            if (running[i].ProcedureCode == ProcedureCode) running.RemoveAt(i);
        }
    }

    // A request made in a custom block holds until the call ends.
    private bool AnyProcedure(Func<BlockUtility, bool> asks)
    {
        if (_procedures is null or { Count: 0 }) return false;
        foreach (BlockUtility procedure in _procedures)
        {
            if (asks(procedure)) return true;
        }

        return false;
    }
}
