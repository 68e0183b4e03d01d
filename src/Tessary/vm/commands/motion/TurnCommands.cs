/*
 * Turns the target by an angle, to a direction or towards a place, and sets its rotation style.
 * Apart from pointing towards a place, which may find none, the blocks build on MoveCmdtor and
 * leave the redraw to it.
 */
namespace Tessary.VM;

[CodeInterpreter("motion_turnright")]
internal sealed class Motion_TurnRight_Cmdtor : MoveCmdtor
{
    protected override void Move(BlockSkeleton block, BlockUtility util, RenderedTarget target)
    {
        // Whole turns drop out, so 450 degrees turn as far as 90.
        double degrees = MathUtil.WrapClampd(NumberReturn(block, "DEGREES", util), -179, 180);
        target.setDirection(target.Direction + degrees);
    }
}

[CodeInterpreter("motion_turnleft")]
internal sealed class Motion_TurnLeft_Cmdtor : MoveCmdtor
{
    protected override void Move(BlockSkeleton block, BlockUtility util, RenderedTarget target)
    {
        float degrees = (float)MathUtil.WrapClampd(NumberReturn(block, "DEGREES", util), -179, 180);
        target.setDirection(target.Direction - degrees);
    }
}

[CodeInterpreter("motion_pointindirection")]
internal sealed class MotionPointInDirection_Cmdtor : MoveCmdtor
{
    protected override void Move(BlockSkeleton block, BlockUtility util, RenderedTarget target) =>
        target.setDirection(NumberReturn(block, "DIRECTION", util));
}

[CodeInterpreter("motion_pointtowards")]
internal sealed class MotionPointTowards_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        RenderedTarget target = util.Target;
        DataStruct towards = ValueReturn(block, "TOWARDS", util, DataStruct.Undefined);
        if (towards.IsUndefined || !Motion_Goto_Cmdtor.TryFind(target, towards.StringValue, out double x, out double y)) return;
        // Turns the mathematical angle into a direction: a place to the right has angle 0 and
        // gives 90, one straight above has 90 and gives 0. If the place is the target's own
        // position, Atan2(0, 0) is 0 and the target points right.
        target.setDirection(90 - MathUtil.RadianToDegree(Math.Atan2(y - target.Y, x - target.X)));
        util.RequestRedraw();
    }
}

[CodeInterpreter("motion_setrotationstyle")]
internal sealed class MotionSetRotationStyle_Cmdtor : MoveCmdtor
{
    protected override void Move(BlockSkeleton block, BlockUtility util, RenderedTarget target)
    {
        string style = FieldReturn(block, "STYLE");
        // The left-right style is not tested for, because it is also what an unknown or missing
        // style falls back to.
        bool isKnown = style is RenderedTarget.ROTATION_STYLE_ALL_AROUND or RenderedTarget.ROTATION_STYLE_NONE;
        target.setRotationStyle(isKnown ? style : RenderedTarget.ROTATION_STYLE_LEFT_RIGHT);
    }
}
