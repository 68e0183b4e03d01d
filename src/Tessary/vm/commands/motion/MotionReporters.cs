/*
 * Reports the target's position and direction, and the field values of the menus for go to, glide
 * to and point towards. With a grid the position is a cell, otherwise a coordinate passed through
 * limitPrecision.
 */
namespace Tessary.VM;

[CodeInterpreter("motion_goto_menu")]
internal sealed class Motion_GotoMenu_Cmdtor() : FieldCmdtor("TO");

[CodeInterpreter("motion_glideto_menu")]
internal sealed class Motion_GlideToMenu_Cmdtor() : FieldCmdtor("TO");

[CodeInterpreter("motion_pointtowards_menu")]
internal sealed class Motion_PointTowardsMenu_Cmdtor() : FieldCmdtor("TOWARDS");

// On the grid of the lessons positions are columns and rows, counted from 1.

[CodeInterpreter("motion_xposition")]
internal sealed class Motion_XPosition_Cmdtor : ValueCmdtor
{
    /// <summary>
    /// XIndex counts from 0, so the first column is reported as 1. The cast makes DataStruct the
    /// type of the whole conditional, and the other branch is converted to it.
    /// </summary>
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) =>
        util.Target.Grid != null ? (DataStruct)(util.Target.XIndex + 1) : MathUtil.limitPrecision(util.Target.X);
}

[CodeInterpreter("motion_yposition")]
internal sealed class Motion_YPosition_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) =>
        util.Target.Grid != null ? (DataStruct)(util.Target.YIndex + 1) : MathUtil.limitPrecision(util.Target.Y);
}

[CodeInterpreter("motion_direction")]
internal sealed class Motion_Direction_Cmdtor : NumberCmdtor
{
    protected override double Calculate(BlockSkeleton block, BlockUtility util) => util.Target.Direction;
}
