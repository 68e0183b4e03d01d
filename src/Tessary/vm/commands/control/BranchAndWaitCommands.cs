/*
 * Runs the blocks that choose a branch once and those that hold a script back. Execute answers
 * with a Step: the branches pick a substack and hand it to the frame, while the waits return
 * Step.Wait until a time or a condition lets the script go on. A waiting block is therefore
 * executed again and again, and what it must remember between calls belongs in the frame.
 */
namespace Tessary.VM;

[CodeInterpreter("control_if")]
internal sealed class Control_If_Cmdtor : EnumeratorCmdtor
{
    public Control_If_Cmdtor() => OnlyAsks = true;

    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame) =>
        ConditionReturn(block, "CONDITION", util) ? frame.StatementRunLast("SUBSTACK") : Step.Done;
}

[CodeInterpreter("control_if_else")]
internal sealed class Control_IfElse_Cmdtor : EnumeratorCmdtor
{
    public Control_IfElse_Cmdtor() => OnlyAsks = true;

    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame) =>
        frame.StatementRunLast(ConditionReturn(block, "CONDITION", util) ? "SUBSTACK" : "SUBSTACK2");
}

/// <summary>Only older projects hold it. It runs the blocks in it as if they stood by themselves.</summary>
[CodeInterpreter("control_all_at_once")]
internal sealed class Control_AllAtOnce_Cmdtor : EnumeratorCmdtor
{
    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame) => frame.StatementRunLast("SUBSTACK");
}

[CodeInterpreter("control_wait")]
internal sealed class Control_Wait_Cmdtor : EnumeratorCmdtor
{
    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        // State is 0 at the first call only, so DURATION is read and the time set once; otherwise
        // every call would start the wait anew.
        if (frame.State == 0)
        {
            frame.State = 1;
            frame.SetTime(NumberReturn(block, "DURATION", util));
        }

        return frame.keepWaiting ? Step.Wait : Step.Done;
    }
}

[CodeInterpreter("control_wait_until")]
internal sealed class Control_Wait_Until_Cmdtor : EnumeratorCmdtor
{
    public Control_Wait_Until_Cmdtor() => OnlyAsks = true;

    // Nothing can change while only this script runs, so it waits without screen refresh too.
    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame) =>
        ConditionReturn(block, "CONDITION", util) || util.stopped ? Step.Done : Step.Wait;
}
