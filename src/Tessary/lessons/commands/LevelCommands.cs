/*
 * Lets a teacher's scripts set up a level: the stage mode, which cells may be entered or crossed,
 * the tips on cells, and the attributes, info and speeds of sprites. The grid commands take their
 * cell from LevelBlocks.CellOf. Those that change the grid get it through GridToChange, which also
 * marks the project as changed, while those that only read it take stageGrid directly. Settings of
 * sprites are stored on the target, where GridActor and the reporters find them.
 */
using Tessary.Framework;

using Tessary.Lessons;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>The blocks with which a teacher lays out a level.</summary>
internal static class LevelBlocks
{
    /// <summary>Blocks count cells from 1.</summary>
    public static Vector2I CellOf(BlockSkeleton block, BlockUtility util) => new(IndexIn("X", block, util), IndexIn("Y", block, util));

    /// <summary>
    /// Any other attribute, or none, is treated as passable by the callers.
    /// </summary>
    public static bool MeansOverlap(BlockSkeleton block) => block.GetFieldValue("ATTRIBUTE") == nameof(Target.Overlap);

    /// <summary>
    /// A missing field or a text other than true or false counts as false; case does not matter.
    /// </summary>
    public static bool IsAvailable(BlockSkeleton block) => bool.TryParse(block.GetFieldValue("AVAILABLE"), out bool value) && value;

    /// <summary>The grid is saved with the project, so a teacher who only clicks these blocks has unsaved work too.</summary>
    public static GameConsts GridToChange(BlockUtility util)
    {
        // Call this only when the grid is about to change, since asking for it already marks
        // unsaved work.
        Context context = util.Target.context;
        context.screen.Sb3Changed = true;
        context.projectExtras.GridMap = null; // a map that could not be read would be saved in place of the new marks
        return context.stageGrid;
    }

    /// <summary>
    /// Turns the block's count into an index from 0: 1 becomes 0 and 3 becomes 2. Zero, negative
    /// numbers and a missing input all become -1, which lies outside the grid.
    /// </summary>
    private static int IndexIn(string input, BlockSkeleton block, BlockUtility util) =>
        Math.Max(0, block.FindInput(input)?.Read(util).IntValue ?? 0) - 1;
}

[CodeInterpreter("challenge_setStageType")]
internal sealed class Challenge_SetStageType_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // Without a stage the mode is not set, yet the project is still marked as changed.
        util.Target.context.targetManager.Stage?.SetMode(FieldReturn(block, "TYPE"));
        util.Target.context.screen.Sb3Changed = true;
    }
}

[CodeInterpreter("challenge_setGridType")]
internal sealed class Challenge_SetGridType_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // The cell is read first, so the reporters in X and Y have run before the project is
        // marked as changed.
        var (x, y) = LevelBlocks.CellOf(block, util);
        var grid = LevelBlocks.GridToChange(util);
        if (LevelBlocks.MeansOverlap(block)) grid.SetGridOverlap(x, y, LevelBlocks.IsAvailable(block));
        else grid.SetGridPassable(x, y, LevelBlocks.IsAvailable(block));
    }
}

[CodeInterpreter("challenge_getGridType")]
internal sealed class Challenge_GetGridType_Cmdtor : ConditionCmdtor
{
    protected override bool Holds(BlockSkeleton block, BlockUtility util)
    {
        var (x, y) = LevelBlocks.CellOf(block, util);
        // Taken directly and not through GridToChange, because a question must not leave unsaved
        // work behind.
        var grid = util.Target.context.stageGrid;
        return LevelBlocks.MeansOverlap(block) ? grid.GetGridOverlap(x, y) : grid.GetGridPassable(x, y);
    }
}

[CodeInterpreter("challenge_setGridTips")]
internal sealed class Challenge_SetGridTips_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        var (x, y) = LevelBlocks.CellOf(block, util);
        // GridToChange runs before the two texts are read, so the project is marked even if
        // reading them fails.
        LevelBlocks.GridToChange(util).SetGridTip(x, y, FieldReturn(block, "TIPS"), TextReturn(block, "SOURCE", util));
    }
}

[CodeInterpreter("challenge_getGridTip")]
internal sealed class Challenge_GetGridTip_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        var (x, y) = LevelBlocks.CellOf(block, util);
        return util.Target.context.stageGrid.GetGridTip(x, y);
    }
}

[CodeInterpreter("challenge_setTargetAttribute")]
internal sealed class Challenge_setTargetAttribute_Cmdtor : VoidCmdtor
{
    /// <summary>
    /// The attributes set here are what the guarded hats and the attribute reporter later ask for.
    /// </summary>
    public override void Execute(BlockSkeleton block, BlockUtility util) =>
        util.Target.SetAttribute(FieldReturn(block, "ATTRIBUTE"), LevelBlocks.IsAvailable(block));
}

/// <summary>Keeps the reporter, not its value: whoever asks gets the value of that moment.</summary>
[CodeInterpreter("challenge_setTargetInfo")]
internal sealed class Challenge_SetTargetInfo_Cmdtor : VoidCmdtor
{
    /// <summary>
    /// Stores the id of the block in the input without running it.
    /// Challenge_GetTargetInfoNumber_Cmdtor runs it later with this sprite as target.
    /// </summary>
    public override void Execute(BlockSkeleton block, BlockUtility util) => util.Target.InfoBlockId = block.GetInputTargetBlock("INFO");
}

[CodeInterpreter("challenge_setTargetSpeed")]
internal sealed class Challenge_SetTargetSpeed_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // These are durations, so a larger number is slower: seconds per cell for move, per 90
        // degrees for turn, and the least length of an attack or a pickup.
        float seconds = ValueReturn(block, "SPEED", util).FloatValue;
        // An unknown kind leaves all four values as they are.
        switch (FieldReturn(block, "MOVETYPE"))
        {
            case "move": util.Target.MoveSpeed = seconds; break;
            case "turn": util.Target.TurnSpeed = seconds; break;
            case "attack": util.Target.AttackTime = seconds; break;
            case "pick": util.Target.PickTime = seconds; break;
        }
    }
}
