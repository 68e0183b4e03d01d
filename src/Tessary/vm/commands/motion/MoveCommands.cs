/*
 * Moves the target by steps, to coordinates, to the mouse or to a sprite, and bounces it off the
 * stage edges. Blocks that end in a redraw in every case derive from MoveCmdtor and supply Move;
 * those that may leave without one derive from VoidCmdtor. Motion_Goto_Cmdtor also resolves names
 * of places for other blocks: GetTargetPosition knows the random place, TryFind doesn't.
 */
namespace Tessary.VM;

/// <summary>Moves the target by a step of its own and asks for a redraw.</summary>
internal abstract class MoveCmdtor : VoidCmdtor
{
    public sealed override void Execute(BlockSkeleton block, BlockUtility util)
    {
        Move(block, util, util.Target);
        util.RequestRedraw();
    }

    /// <summary>
    /// Implementations needn't ask for a redraw, as Execute does so after the call.
    /// </summary>
    protected abstract void Move(BlockSkeleton block, BlockUtility util, RenderedTarget target);
}

[CodeInterpreter("motion_movesteps")]
internal sealed class Motion_MoveSteps_Cmdtor : MoveCmdtor
{
    protected override void Move(BlockSkeleton block, BlockUtility util, RenderedTarget target)
    {
        double steps = NumberReturn(block, "STEPS", util), direction = target.Direction;
        // Direction 0 is up and 90 is right, while Math.SinCos counts from the x axis, hence 90 -
        // direction: 90 becomes angle 0 and moves along x, 180 becomes -90 and moves down.
        var (sin, cos) = Math.SinCos(MathUtil.DegreeToRadian(90 - direction));
        // Along an axis the other coordinate stays exactly as it is.
        if (IsNear(Math.Abs(direction), 90)) sin = 0;
        else if (IsNear(direction, 0) || IsNear(direction, 180)) cos = 0;
        target.MoveTo(target.X + steps * cos, target.Y + steps * sin);
    }

    /// <summary>
    /// Allows for a small error in the direction. Even at exactly 0 the computed cosine is some
    /// 6e-17 instead of 0, which would shift x a little.
    /// </summary>
    private static bool IsNear(double a, double b) => Math.Abs(a - b) < MathUtil.FLOATING_POINT_ERROR_ALLOWANCE;
}

[CodeInterpreter("motion_goto")]
internal sealed class Motion_Goto_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        DataStruct to = ValueReturn(block, "TO", util, DataStruct.Undefined);
        // An undefined input or an unknown place leaves the target unmoved and asks for no redraw.
        if (to.IsUndefined || !GetTargetPosition(util.Target, to.StringValue, out double x, out double y)) return;
        util.Target.MoveTo(x, y);
        util.RequestRedraw();
    }

    /// <summary>False when there is no such place.</summary>
    /// <param name="name">"_mouse_", "_random_" or a sprite.</param>
    public static bool GetTargetPosition(RenderedTarget target, string name, out double x, out double y)
    {
        if (name != "_random_") return TryFind(target, name, out x, out y);
        // Drawn anew at each call and rounded to whole coordinates, within the stage rather than
        // the room the sprite needs.
        x = Math.Round(MathUtil.DoubleRandom(Rectangle.Stage.left, Rectangle.Stage.right));
        y = Math.Round(MathUtil.DoubleRandom(Rectangle.Stage.bottom, Rectangle.Stage.top));
        return true;
    }

    /// <summary>False when there is no such place. Knows no random place.</summary>
    public static bool TryFind(RenderedTarget target, string name, out double x, out double y)
    {
        (x, y) = (0, 0);
        // Tested before the sprites, so a sprite of this name can't be found.
        if (name == "_mouse_")
        {
            var pointer = target.context.stageGesture.CurMousePos;
            (x, y) = (pointer.x, pointer.y);
            return true;
        }

        // When no sprite has the name, x and y stay 0 and callers must go by the result.
        if (target.context.targetManager.getSpriteTargetByName(name) is not { } other) return false;
        (x, y) = (other.X, other.Y);
        return true;
    }
}

[CodeInterpreter("motion_gotoxy")]
internal sealed class Motion_GotoXY_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        RenderedTarget target = util.Target;
        double x = NumberReturn(block, "X", util), y = NumberReturn(block, "Y", util);
        if (target.Grid is { } grid)
        {
            // SetGrid takes cells from 0. On a grid of 5 columns x = 0 is limited to 1 and gives
            // cell 0, x = 9 is limited to 5 and gives cell 4. The counts must be at least 1, or
            // Math.Clamp throws.
            target.SetGrid(CellOf(x, grid.XCount), CellOf(y, grid.YCount));
            return;
        }

        target.MoveTo(x, y);
        util.RequestRedraw();
    }

    // Scripts count from 1.
    private static int CellOf(double place, int count) => (int)Math.Clamp(new DataStruct(place).LongValue, 1, count) - 1;
}

[CodeInterpreter("motion_changexby")]
internal sealed class MotionChangeXBy_Cmdtor : MoveCmdtor
{
    protected override void Move(BlockSkeleton block, BlockUtility util, RenderedTarget target)
    {
        // Evaluated before target.X is read, so the step adds to the position as it is afterwards.
        double dx = NumberReturn(block, "DX", util);
        target.MoveTo(target.X + dx, target.Y);
    }
}

[CodeInterpreter("motion_changeyby")]
internal sealed class MotionChangeYBy_Cmdtor : MoveCmdtor
{
    protected override void Move(BlockSkeleton block, BlockUtility util, RenderedTarget target)
    {
        double dy = NumberReturn(block, "DY", util);
        target.MoveTo(target.X, target.Y + dy);
    }
}

[CodeInterpreter("motion_setx")]
internal sealed class MotionSetX_Cmdtor : MoveCmdtor
{
    protected override void Move(BlockSkeleton block, BlockUtility util, RenderedTarget target) =>
        target.MoveTo(NumberReturn(block, "X", util), target.Y);
}

[CodeInterpreter("motion_sety")]
internal sealed class MotionSetY_Cmdtor : MoveCmdtor
{
    protected override void Move(BlockSkeleton block, BlockUtility util, RenderedTarget target) =>
        target.MoveTo(target.X, NumberReturn(block, "Y", util));
}

[CodeInterpreter("motion_ifonedgebounce")]
internal sealed class MotionIfOnEdgeBounce_Cmdtor : VoidCmdtor
{
    private const double SmallestTurn = 0.2f; // away from the edge, so that the target doesn't slide along it

    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        RenderedTarget target = util.Target;
        Rectangle stage = Rectangle.Stage, box = target.getAABB(false);
        // A box strictly inside the stage needs no bounce. Touching an edge is enough to go on to
        // the test with getBounds.
        if (box.bottom > stage.bottom && box.top < stage.top && box.left > stage.left && box.right < stage.right) return;

        box = target.getBounds();
        // Distances to the four edges, with 0 for an edge that is touched or crossed. The y axis
        // points up, so top is the larger value.
        double left = Math.Max(0, box.left - stage.left), top = Math.Max(0, stage.top - box.top);
        double right = Math.Max(0, stage.right - box.right), bottom = Math.Max(0, box.bottom - stage.bottom);
        double nearest = Math.Min(Math.Min(left, top), Math.Min(right, bottom));
        // From here on nearest is 0. It is a copy of one of the four distances, which is why
        // comparing with == below is exact.
        if (nearest > 0) return;

        var (sin, cos) = Math.SinCos(MathUtil.DegreeToRadian(90 - target.Direction));
        // In this vector y points down, hence the minus sign.
        double dx = cos, dy = -sin;
        // Math.Abs points the target away from the edge, so one already leaving is not turned
        // back. When two edges are touched, the first in the order left, top, right, bottom
        // decides. Direction 45 at the right edge: (0.71, -0.71) becomes (-0.71, -0.71), Atan2
        // gives -135, and adding 90 gives direction -45.
        if (left == nearest) dx = Math.Max(SmallestTurn, Math.Abs(dx));
        else if (top == nearest) dy = Math.Max(SmallestTurn, Math.Abs(dy));
        else if (right == nearest) dx = -Math.Max(SmallestTurn, Math.Abs(dx));
        else dy = -Math.Max(SmallestTurn, Math.Abs(dy));
        target.setDirection(MathUtil.RadianToDegree(Math.Atan2(dy, dx)) + 90);

        // Asked after the turn, because the turned target may take up different room.
        var (x, y) = target.keepInFence((float)target.X, (float)target.Y);
        target.setXY(x, y, false);
        util.RequestRedraw();
    }
}
