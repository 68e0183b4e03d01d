/*
 * Runs the loops as small state machines on the frame. Execute is entered at Begin, where inputs
 * are read, and again at BodyDone after a pass, where EndPass closes that pass; otherwise it
 * decides whether RunPass starts another one. Counters and limits live in the frame, because they
 * must outlast the single call. ConditionLoopCmdtor holds this course for the loops that ask a
 * condition, and its subclasses say just whether to go on.
 */
namespace Tessary.VM;

// All loops but "for" let the other scripts have a turn after each pass.

[CodeInterpreter("control_forever")]
internal sealed class Control_Forever_Cmdtor : ControlCmdtor
{
    public Control_Forever_Cmdtor() => OnlyAsks = true;

    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == BodyDone) return EndPass(frame);
        return util.stopped ? Step.Done : RunPass(frame, "SUBSTACK");
    }
}

[CodeInterpreter("control_repeat")]
internal sealed class Control_Repeat_Cmdtor : ControlCmdtor
{
    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == BodyDone) return EndPass(frame);
        // TIMES is read once, so a later change of it does not alter the number of passes. With 3,
        // Count is lowered to 2, 1 and 0 before the passes, and the fourth check ends the loop; 0
        // or less gives no pass.
        if (frame.State == Begin) frame.Count = ValueReturn(block, "TIMES", util).LongValue;
        if (frame.Count <= 0 || util.stopped) return Step.Done;
        frame.Count--;
        return RunPass(frame, "SUBSTACK");
    }
}

/// <summary>A loop that asks its condition before every pass.</summary>
internal abstract class ConditionLoopCmdtor : ControlCmdtor
{
    private readonly string _body;

    protected ConditionLoopCmdtor(string body)
    {
        _body = body;
        OnlyAsks = true;
    }

    public sealed override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == BodyDone) return EndPass(frame);
        // The stop flag is read after the condition, so a stop that comes while the condition is
        // worked out still keeps the next pass from starting.
        if (!GoesOn(block, util, isFirst: frame.State == Begin) || util.stopped) return Step.Done;
        return RunPass(frame, _body);
    }

    /// <summary>
    /// True lets another pass run. isFirst is set while the frame is still at Begin, so that a
    /// subclass can check the kind of its input once and not at every pass.
    /// </summary>
    protected abstract bool GoesOn(BlockSkeleton block, BlockUtility util, bool isFirst);
}

[CodeInterpreter("control_repeat_until")]
internal sealed class Control_Repeat_Until_Cmdtor() : ConditionLoopCmdtor("SUBSTACK")
{
    protected override bool GoesOn(BlockSkeleton block, BlockUtility util, bool isFirst)
    {
        DataStruct condition = ValueReturn(block, "CONDITION", util, DataStruct.False);
        // Another kind of value is just noted in the log; the loop then goes by its BooleanValue.
        if (isFirst && !condition.IsBoolean) ScriptLog.Warn($"The condition of {block.id} is no Boolean: {condition}");
        return !condition.BooleanValue;
    }
}

[CodeInterpreter("control_while")]
internal sealed class Control_While_Cmdtor() : ConditionLoopCmdtor("SUBSTACK")
{
    protected override bool GoesOn(BlockSkeleton block, BlockUtility util, bool isFirst) => ConditionReturn(block, "CONDITION", util);
}

/// <summary>Counts a variable from 1 up to a number.</summary>
[CodeInterpreter("control_for_each")]
internal sealed class Control_ForEach_Cmdtor : ControlCmdtor
{
    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == BodyDone) return EndPass(frame);
        // VALUE is read once and may be a fraction: with 2.5 the variable gets 1, 2 and 3, since 2
        // is still below the limit and 3 is not.
        if (frame.State == Begin) (frame.Count, frame.Limit) = (0, NumberReturn(block, "VALUE", util));
        if (frame.Count >= frame.Limit || util.stopped) return Step.Done;
        frame.Count++;
        // The count itself stays in the frame, so a body that writes to the variable changes
        // neither the number of passes nor the next value. Without a variable the passes run all
        // the same.
        if (DataBlocks.VariableOf(block, "VARIABLE", util) is { } variable) DataBlocks.Set(variable, frame.Count, util);
        return RunPass(frame, "SUBSTACK");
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

        // UNTIL turns the condition round: a true one gives true != true and ends the loop, while
        // in another mode it gives true != false and the loop goes on.
        return condition.BooleanValue != (FieldReturn(block, "MODE") == "UNTIL");
    }
}

[CodeInterpreter("controls_for")]
internal sealed class Control_For_Cmdtor : ControlCmdtor
{
    public override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == Begin)
        {
            // All three inputs are read once, before the first pass. From 1 to 5 by 2 the passes
            // run with 1, 3 and 5; then 7 is beyond the limit.
            frame.Number = NumberReturn(block, "FROM", util);
            frame.Limit = NumberReturn(block, "TO", util);
            frame.Value = ValueReturn(block, "BY", util).ToDouble();
        }
        else
        {
            // Unlike in the other loops, a result of EndPass other than Done is not returned, so
            // the next pass starts within the same call.
            if (EndPass(frame) == Step.Done) return Step.Done;
            frame.Number += frame.Value.DoubleValue;
        }

        return frame.Number <= frame.Limit && !util.stopped ? RunPass(frame, "DO") : Step.Done;
    }
}
