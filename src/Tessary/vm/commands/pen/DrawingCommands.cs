/*
 * Clears, stamps and sets up the pen for the drawing board that the target's context holds.
 * Lowering the pen connects the board's MoveListener to the target's move event and raising it
 * disconnects it, with penState.penDown telling which of the two applies. The size commands only
 * change penState, so they ask for no redraw.
 */
namespace Tessary.VM;

[CodeInterpreter("pen_clear")]
internal sealed class Pen_Clear_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        util.Target.context.drawingboard.Clear();
        util.RequestRedraw();
    }
}

[CodeInterpreter("pen_stamp")]
internal sealed class Pen_Stamp_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        if (util.Target.isStage) return; // a backdrop would hide all that was drawn
        util.Target.context.drawingboard.DrawStamp(util.Target);
        util.RequestRedraw();
    }
}

[CodeInterpreter("pen_penDown")]
internal sealed class Pen_PenDown_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        RenderedTarget target = util.Target;
        // The flag is tested before PenDown is called: a pen that is already down has its
        // listener, and a second one would handle each move twice.
        if (!target.penState.penDown) target.AddListener(RenderedTarget.EVENT_TARGET_MOVED, target.context.drawingboard.MoveListener);
        target.PenDown();
        util.RequestRedraw();
    }
}

[CodeInterpreter("pen_penUp")]
internal sealed class Pen_PenUp_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        RenderedTarget target = util.Target;
        // A raised pen has no listener to take off.
        if (!target.penState.penDown) return;
        target.penState.penDown = false;
        // Event and listener must be the same pair that the pen-down command added, or the board
        // would go on following the target.
        target.RemoveLisener(RenderedTarget.EVENT_TARGET_MOVED, target.context.drawingboard.MoveListener);
    }
}

[CodeInterpreter("pen_setPenSizeTo")]
internal sealed class Pen_SetPenSizeTo_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) =>
        util.Target.penState.diameter = PenHelper.LampPenSize(NumberReturn(block, "SIZE", util));
}

[CodeInterpreter("pen_changePenSizeBy")]
internal sealed class Pen_ChangePenSizeBy_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        PenState pen = util.Target.penState;
        // The sum passes through the same helper as a size that is set directly.
        pen.diameter = PenHelper.LampPenSize(pen.diameter + NumberReturn(block, "SIZE", util));
    }
}
