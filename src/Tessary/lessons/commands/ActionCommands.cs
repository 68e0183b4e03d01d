/*
 * Runs the challenge blocks that take time: walking, jumping, picking up, attacking, playing an
 * animation and starting the challenge. The grid blocks share GridActionCmdtor, which reads the
 * direction from a field, builds a GridActor and joins its turn with the action that Act returns.
 * RoutineCmdtor then steps the joined sequence until it ends.
 */
using Tessary.Lessons;

namespace Tessary.VM;

/// <summary>Turns the sprite to the direction that a field names, then acts.</summary>
internal abstract class GridActionCmdtor(string directionField) : RoutineCmdtor
{
    /// <summary>
    /// A field that names no direction becomes Center, for which the cell ahead is the sprite's own
    /// cell.
    /// </summary>
    protected sealed override IEnumerable<Step> Run(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        var actor = new GridActor(util, frame, GameConsts.ToGridDirection(FieldReturn(block, directionField)));
        // Act is called before Turn, so that null can prevent the turn too. Walk, Jump and
        // ActOnNeighbours are iterators, so their bodies run after the turn has finished.
        return Act(actor, block, util) is { } action ? actor.Turn().Concat(action) : [];
    }

    /// <summary>Null when there is nothing to do, not even to turn.</summary>
    protected abstract IEnumerable<Step>? Act(GridActor actor, BlockSkeleton block, BlockUtility util);
}

[CodeInterpreter("challenge_moveonestep")]
internal sealed class Challenge_MoveOneStep_Cmdtor() : GridActionCmdtor("CHOOSEDIR_OPTION")
{
    protected override IEnumerable<Step> Act(GridActor actor, BlockSkeleton block, BlockUtility util) => actor.Walk(1);
}

[CodeInterpreter("challenge_movesteps")]
internal sealed class Challenge_MoveSteps_Cmdtor() : GridActionCmdtor("CHOOSEDIR_OPTION")
{
    /// <summary>
    /// With 0 or fewer steps the sprite does not even turn towards the direction.
    /// </summary>
    protected override IEnumerable<Step>? Act(GridActor actor, BlockSkeleton block, BlockUtility util) =>
        ValueReturn(block, "STEPS", util).IntValue is > 0 and var steps ? actor.Walk(steps) : null;
}

[CodeInterpreter("challenge_jump")]
internal sealed class Challenge_Jump_Cmdtor() : GridActionCmdtor("CHOOSEDIR_OPTION")
{
    protected override IEnumerable<Step> Act(GridActor actor, BlockSkeleton block, BlockUtility util) => actor.Jump();
}

[CodeInterpreter("challenge_pickup")]
internal sealed class Challenge_Pickup_Cmdtor() : GridActionCmdtor("CHOOSEGRID_OPTION")
{
    /// <summary>
    /// PickTime is read here, before the turn, so a change made during the turn counts from the
    /// next pickup.
    /// </summary>
    protected override IEnumerable<Step> Act(GridActor actor, BlockSkeleton block, BlockUtility util) =>
        actor.ActOnNeighbours(ChallengeHats.BePickedUp, util.Target.PickTime, TargetStatus3D.Picking);
}

[CodeInterpreter("challenge_attack")]
internal sealed class Challenge_Attack_Cmdtor() : GridActionCmdtor("CHOOSEGRID2_OPTION")
{
    protected override IEnumerable<Step> Act(GridActor actor, BlockSkeleton block, BlockUtility util) =>
        actor.ActOnNeighbours(ChallengeHats.BeAttacked, util.Target.AttackTime, TargetStatus3D.Attacking);
}

[CodeInterpreter("challenge_waitAndPlayAnimation")]
internal sealed class Challenge_WaitAndPlayAnimation_Cmdtor : RoutineCmdtor
{
    protected override IEnumerable<Step> Run(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        // An unknown animation name shows nothing new, but the block still waits its duration and
        // ends in Idle.
        if (Enum.TryParse(FieldReturn(block, "ANIMATION"), out TargetStatus3D status)) util.Target.ShowStatus(status);
        frame.SetTime(NumberReturn(block, "DURATION", util));
        while (frame.keepWaiting) yield return Step.Wait;
        util.Target.ShowStatus(TargetStatus3D.Idle);
    }
}

[CodeInterpreter("challenge_start")]
internal sealed class Challenge_Start_Cmdtor : RoutineCmdtor
{
    protected override IEnumerable<Step> Run(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        // The block's own process is passed along as the one that is to wait for the started
        // scripts.
        util.Runtime.RunHatsAndWait(ChallengeHats.Start, null, null, util.Runtime.GetProcessByUtil(util));
        // Ends this step; when the routine is stepped again it has nothing left and the block is
        // done.
        yield return Step.Wait;
    }
}
