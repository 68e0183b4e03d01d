namespace Tessary.VM;

internal enum ControlFlowType
{
    None,
    Break,
    Continue,
}

/// <summary>A loop. Its flow state lies in the frame, so that leaving one loop leaves no other of the same type.</summary>
internal abstract class ControlCmdtor : EnumeratorCmdtor
{
    protected const int Begin = 0, BodyDone = 1, NextPass = 2;

    /// <summary>True for the loops of the generic block set, not for those of the palette.</summary>
    public static bool IsLoopBlock(BlockSkeleton block) =>
        block.Opcode is "controls_repeat" or "controls_repeat_ext" or "controls_whileUntil" or "controls_for" or "controls_forEach";

    public static bool NeedBreak(Frame loop) => loop.FlowState == ControlFlowType.Break;

    public static bool NeedContinue(Frame loop) => loop.FlowState == ControlFlowType.Continue;

    /// <summary>Takes effect when the current pass is over.</summary>
    public static void SetFlowState(Frame loop, ControlFlowType state) => loop.FlowState = state;

    public static void ResetFlowState(Frame loop) => SetFlowState(loop, ControlFlowType.None);

    protected static Step RunPass(Frame frame, string body)
    {
        ResetFlowState(frame);
        frame.State = BodyDone;
        return frame.StatementRun(body);
    }

    protected static Step EndPass(Frame frame)
    {
        frame.State = NextPass;
        return NeedBreak(frame) ? Step.Done : Step.Yield;
    }
}
