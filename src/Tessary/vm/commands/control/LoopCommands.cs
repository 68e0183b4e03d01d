namespace Tessary.VM;

// All loops but "for" let the other scripts have a turn after each pass.

[CodeInterpreter("control_forever")]
internal sealed class Control_Forever_Cmdtor : ControlCmdtor
{
    public Control_Forever_Cmdtor() => OnlyAsks = true;

    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == 1)
        {
            frame.State = 0;
            return Step.Yield;
        }

        if (util.stopped) return Step.Done;
        frame.State = 1;
        return frame.StatementRun("SUBSTACK");
    }
}

[CodeInterpreter("control_repeat")]
internal sealed class Control_Repeat_Cmdtor : ControlCmdtor
{
    private const int Begin = 0, BodyDone = 1, NextPass = 2;

    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == BodyDone)
        {
            frame.State = NextPass;
            return Step.Yield;
        }

        if (frame.State == Begin) frame.Count = ValueReturn(block, "TIMES", util).LongValue;
        if (frame.Count <= 0 || util.stopped) return Step.Done;
        frame.Count--;
        frame.State = BodyDone;
        return frame.StatementRun("SUBSTACK");
    }
}

/// <summary>A loop that asks its condition before every pass.</summary>
internal abstract class ConditionLoopCmdtor : ControlCmdtor
{
    private const int Begin = 0, BodyDone = 1, NextPass = 2;

    private readonly string _body;

    protected ConditionLoopCmdtor(string body)
    {
        _body = body;
        OnlyAsks = true;
    }

    public sealed override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == BodyDone)
        {
            frame.State = NextPass;
            return Step.Yield;
        }

        if (!GoesOn(block, util, isFirst: frame.State == Begin) || util.stopped) return Step.Done;
        frame.State = BodyDone;
        return frame.StatementRun(_body);
    }

    protected abstract bool GoesOn(BlockSkeleton block, BlockUtility util, bool isFirst);
}

[CodeInterpreter("control_repeat_until")]
internal sealed class Control_Repeat_Until_Cmdtor() : ConditionLoopCmdtor("SUBSTACK")
{
    protected override bool GoesOn(BlockSkeleton block, BlockUtility util, bool isFirst)
    {
        DataStruct condition = ValueReturn(block, "CONDITION", util, DataStruct.False);
        if (isFirst && !condition.IsBoolean) ScriptLog.WarnOnce(block, $"The condition of {block.id} is no Boolean: {condition}");
        return !condition.BooleanValue;
    }
}

[CodeInterpreter("controls_whileUntil")]
internal sealed class Control_WhileUntil_Cmdtor() : ConditionLoopCmdtor("DO")
{
    protected override bool GoesOn(BlockSkeleton block, BlockUtility util, bool isFirst)
    {
        DataStruct condition = ValueReturn(block, "BOOL", util, DataStruct.False);
        if (isFirst && !condition.IsBoolean)
        {
            throw new ScriptException("input value \"BOOL\" of block controls_whileUntil must be a boolean type");
        }

        return condition.BooleanValue != (FieldReturn(block, "MODE") == "UNTIL");
    }
}

[CodeInterpreter("controls_for")]
internal sealed class Control_For_Cmdtor : ControlCmdtor
{
    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == 0)
        {
            frame.State = 1;
            frame.Number = NumberReturn(block, "FROM", util);
            frame.Limit = NumberReturn(block, "TO", util);
            frame.Value = ValueReturn(block, "BY", util).ToDouble();
        }
        else
        {
            frame.Number += frame.Value.DoubleValue;
        }

        return frame.Number <= frame.Limit && !util.stopped ? frame.StatementRun("DO") : Step.Done;
    }
}
