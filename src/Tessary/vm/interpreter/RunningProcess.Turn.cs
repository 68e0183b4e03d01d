using System.Runtime.CompilerServices;

namespace Tessary.VM;

/// <summary>Runs the blocks of the script, turn by turn.</summary>
internal sealed partial class RunningProcess
{
    /// <summary>A turn that takes longer ends wherever it is.</summary>
    private const double MaxTurnSeconds = 0.5;

    // A custom block that calls itself for ever must not eat all memory.
    private const int MaxFrames = 200_000;

    // Frames are used again and again: running a block allocates nothing.
    private Frame[] _frames = [new()];
    private int _top;
    private bool _owesYield;
    private readonly List<BlockUtility> _callContexts = [];
    private readonly List<string> _callsUnderWay = [];

    /// <summary>Gives the script a turn. True when it has ended.</summary>
    internal bool Advance(WorkMeter meter)
    {
        if (_owesYield)
        {
            _owesYield = false;
            if (!util.warp) return false;
        }

        double turnEnd = meter.Now + MaxTurnSeconds;
        while (_top >= 0)
        {
            if (currentStatus == ProcessStatus.Pause) return false;
            if (meter.IsOver(turnEnd)) return false;
            Frame frame = _frames[_top];
            if (frame.Command == null)
            {
                if (frame.Block is { } block && !frame.Util.stopped) RunBlock(frame, block);
                else _top--;
                continue;
            }

            if (frame.Block!.Command == null && !FollowEdit(frame)) continue; // a command under way has a block
            Step step = frame.Command.Execute(frame.Block, frame.Util, frame);
            if (step == Step.Done) GoOn(frame, frame.Block);
            else if (step == Step.Run) Push(frame);
            else if (step == Step.Wait || !util.warp || currentStatus == ProcessStatus.Pause)
            {
                _owesYield = currentStatus == ProcessStatus.Pause;
                return false;
            }
        }

        return true;
    }

    /// <summary>Leaves out the hat, whose condition has been found true.</summary>
    internal void PassHat() => GoOn(_frames[0], topBlock);

    /// <summary>The block at which the script is, as the editor marks it; null in the body of a custom block that is over.</summary>
    internal BlockSkeleton? WaitingBlock => _top >= 0 ? _frames[_top].Block : null;

    /// <summary>A context for a call made from this script, without arguments yet.</summary>
    internal BlockUtility TakeContext()
    {
        if (_callContexts.Count == 0) return new BlockUtility(util);
        BlockUtility context = _callContexts[^1];
        _callContexts.RemoveAt(_callContexts.Count - 1);
        context.Reset();
        return context;
    }

    /// <summary>True when the same custom block is under way in this script already.</summary>
    internal bool BeginCall(string proccode, BlockUtility context)
    {
        context.AddProcedure(proccode);
        if (_callsUnderWay.Contains(proccode)) return true;
        _callsUnderWay.Add(proccode);
        return false;
    }

    /// <summary>Takes the context back. The next call of the custom block counts as the first one.</summary>
    internal void EndCall(BlockUtility context)
    {
        _callsUnderWay.Remove(context.ProcedureCode);
        context.RemoveProcedure();
        _callContexts.Add(context);
    }

    private void RunBlock(Frame frame, BlockSkeleton block)
    {
        if (block.Command == null && !Prepare(frame, block)) return;
        Cmdtor command = block.isFake ? ScriptInterpreter.CommandOf(block, util.Target) : block.Command!; // set by Prepare
        switch (command.Kind)
        {
            case CmdtorKind.Void:
                Unsafe.As<VoidCmdtor>(command).Execute(block, frame.Util);
                GoOn(frame, block);
                break;
            case CmdtorKind.Enumerator:
                frame.BeginCommand(Unsafe.As<EnumeratorCmdtor>(command));
                break;
            default:
                ReportValue(frame, block, ((ValueCmdtor)command).Execute(block, frame.Util));
                break;
        }
    }

    /// <summary>A reporter stands here when it was clicked, and a hat whose value decides whether the script runs.</summary>
    private void ReportValue(Frame frame, BlockSkeleton block, in DataStruct value)
    {
        if (ScriptInterpreter.IsEdgeActivatedHat(block.RealOpcode))
        {
            if (value.BooleanValue) GoOn(frame, block);
            else frame.Block = null;
            return;
        }

        if (util.StackClick && block == topBlock) util.ReturnData = value.ToString();
        GoOn(frame, block);
    }

    private static void GoOn(Frame frame, BlockSkeleton block)
    {
        frame.Command = null;
        frame.Block = block.Command != null ? block.NextBlock : frame.Util.Target.blocks?.getBlock(block.next);
    }

    private void Push(Frame frame)
    {
        if (frame.Branch is not { } branch) return;
        if (++_top == _frames.Length)
        {
            if (_top > MaxFrames) throw new ScriptException($"The script calls itself too often, last at {branch.id}.");
            Array.Resize(ref _frames, _frames.Length * 2);
        }

        (_frames[_top] ??= new Frame()).Begin(branch, frame.BranchUtil);
    }

    private static bool Prepare(Frame frame, BlockSkeleton block)
    {
        if (!block.disabled && frame.Util.Target.blocks is { } store)
        {
            store.Prepare(block);
            return true;
        }

        frame.Util.stopped = true;
        return false;
    }

    /// <summary>
    /// The scripts were edited while the block was under way. When it was removed, its script ends, or the custom
    /// block that it belongs to.
    /// </summary>
    private bool FollowEdit(Frame frame)
    {
        if (Prepare(frame, frame.Block!)) return true; // a command under way has a block
        while (_top > 0 && _frames[_top - 1].Util == frame.Util) _top--;
        _top--;
        return false;
    }
}
