using System.Runtime.CompilerServices;

namespace Tessary.VM;

/// <summary>Runs the blocks of the script, turn by turn.</summary>
internal sealed partial class RunningProcess
{
    // Custom blocks that call themselves for ever must not eat all memory, however many scripts run them.
    private const int MaxFramesOfAll = 1 << 18;
    private const int FramesForEach = 1 << 12;

    // Frames are used again and again: running a block allocates nothing.
    private Frame[] _frames = [new()];
    private int _top;
    private bool _owesYield;
    private bool _hasActed;
    private (int Top, BlockSkeleton? Block, int State) _turnBegin;
    private readonly List<BlockUtility> _callContexts = [];

    /// <summary>Gives the script a turn.</summary>
    internal TurnResult Advance(WorkMeter meter, double turnEnd)
    {
        if (_owesYield)
        {
            _owesYield = false;
            if (!util.warp) return TurnResult.GoesOn;
        }

        BeginTurn();
        while (_top >= 0)
        {
            Frame frame = _frames[_top];
            if (frame.Command == null)
            {
                if (!RunBlocks(frame, meter, turnEnd)) return TurnResult.GoesOn;
                if (frame.Command == null)
                {
                    _top--;
                    continue;
                }
            }
            else if (currentStatus == ProcessStatus.Pause || meter.IsOver(turnEnd))
            {
                return TurnResult.GoesOn;
            }

            BlockSkeleton block = frame.Block!; // a command under way has a block
            if (block.Command == null && !FollowEdit(frame, block)) continue;
            EnumeratorCmdtor command = frame.Command;
            Step step = command.Execute(block, frame.Util, frame);
            if (!command.OnlyAsks && step != Step.Wait) _hasActed = true;
            switch (step)
            {
                case Step.Done:
                    GoOn(frame, block);
                    break;
                case Step.Run:
                    Push(frame);
                    break;
                case Step.RunLast:
                    GoOn(frame, block);
                    Push(frame);
                    break;
                case Step.Yield when !IsStill && MayGoOn(meter):
                    BeginTurn();
                    break;
                default:
                    _owesYield = currentStatus == ProcessStatus.Pause;
                    return IsStill ? TurnResult.Waits : TurnResult.GoesOn;
            }
        }

        return TurnResult.Ended;
    }

    /// <summary>The levels that the script has reached, which take memory.</summary>
    internal int FramesInUse => _frames.Length;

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
    internal bool RunProcedure(PreparedCall call, BlockUtility context) => context.AddProcedure(call);

    /// <summary>Takes the context back. The next call of the custom block counts as the first one.</summary>
    internal void ProcedureFinish(BlockUtility context)
    {
        context.RemoveProcedure();
        _callContexts.Add(context);
    }

    /// <summary>Whether the next round of a loop follows at once. A script that has started itself anew still ends its turn.</summary>
    private bool MayGoOn(WorkMeter meter) => util.warp
        ? currentStatus != ProcessStatus.Pause && !util.stopped
        : currentStatus == ProcessStatus.Running && meter.Now <= meter.AloneUntil && !util.HasRequest;

    private void BeginTurn()
    {
        _hasActed = util.HasDrawnLots = false;
        if (_top >= 0) _turnBegin = (_top, _frames[_top].Block, _frames[_top].State);
    }

    /// <summary>
    /// The turn has only asked for conditions and come back to where it began. Until something else changes, the next
    /// one would be the same.
    /// </summary>
    private bool IsStill =>
        !_hasActed && !util.HasDrawnLots && _turnBegin == (_top, _frames[_top].Block, _frames[_top].State);

    /// <summary>Runs blocks up to one that takes several steps, or to the end of the stack. False when the turn ends before.</summary>
    private bool RunBlocks(Frame frame, WorkMeter meter, double turnEnd)
    {
        BlockUtility context = frame.Util;
        BlockSkeleton? block = frame.Block;
        while (block != null && !context.stopped)
        {
            if (currentStatus == ProcessStatus.Pause || meter.IsOver(turnEnd)) return false;
            if (block.Command == null && !Prepare(context, block)) break;
            Cmdtor command = block.isFake ? ScriptInterpreter.GetBlockInterpreter(block, util.Target) : block.Command!; // set by Prepare
            if (command.Kind == CmdtorKind.Enumerator)
            {
                frame.BeginCommand(Unsafe.As<EnumeratorCmdtor>(command));
                return true;
            }

            _hasActed = true;
            if (command.Kind == CmdtorKind.Void) Unsafe.As<VoidCmdtor>(command).Execute(block, context);
            else if (!ReportValue(block, ((ValueCmdtor)command).Execute(block, context))) break;
            frame.Block = block = Below(block);
        }

        frame.Block = null;
        return true;
    }

    /// <summary>A reporter stands here when it was clicked, or a hat. False for a hat whose script shall not run.</summary>
    private bool ReportValue(BlockSkeleton block, in DataStruct value)
    {
        if (ScriptInterpreter.IsEdgeActivatedHat(block.RealOpcode)) return value.BooleanValue;
        if (util.StackClick && block == topBlock) util.ReturnData = value.ToString();
        return true;
    }

    private void GoOn(Frame frame, BlockSkeleton block)
    {
        frame.Command = null;
        frame.Block = Below(block);
    }

    private BlockSkeleton? Below(BlockSkeleton block) =>
        block.Command != null ? block.NextBlock : util.Target.blocks?.getBlock(block.next);

    private void Push(Frame frame)
    {
        if (frame.Branch is not { } branch) return;
        int next = _top + 1;
        if (next == _frames.Length)
        {
            if (next >= FramesForEach && util.Runtime.FramesInUse + next > MaxFramesOfAll)
                throw new ScriptException($"The script calls itself too often, last at {branch.id}.");
            Array.Resize(ref _frames, _frames.Length * 2);
        }

        (_frames[next] ??= new Frame()).Begin(branch, frame.BranchUtil);
        _top = next;
    }

    private static bool Prepare(BlockUtility context, BlockSkeleton block)
    {
        if (!block.disabled && context.Target.blocks is { } store)
        {
            store.Prepare(block);
            return true;
        }

        context.stopped = true;
        return false;
    }

    /// <summary>
    /// The scripts were edited while the block was under way. When it was removed, its script ends, or the custom
    /// block that it belongs to.
    /// </summary>
    private bool FollowEdit(Frame frame, BlockSkeleton block)
    {
        if (Prepare(frame.Util, block)) return true;
        while (_top > 0 && _frames[_top - 1].Util == frame.Util) _top--;
        _top--;
        return false;
    }
}
