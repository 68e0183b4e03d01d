/*
 * Supplies the values and conditions that challenge scripts ask for: menu choices, neighbours,
 * block count, time, moves and attributes. Most read the state of the sprite or its managers and
 * return at once. Asking a neighbour for its info is different, because it runs a reporter on
 * another sprite within the same process and can therefore lead back to where it began.
 */
using Engine;
using Tessary.Lessons;
using Tessary.Proxy;

namespace Tessary.VM;

[CodeInterpreter("challenge_choosediroptions")]
internal sealed class Challenge_ChooseDirOptions_Cmdtor() : FieldCmdtor("CHOOSEDIR_OPTION");

[CodeInterpreter("challenge_choosegridoptions")]
internal sealed class Challenge_ChooseGridOptions_Cmdtor() : FieldCmdtor("CHOOSEGRID_OPTION");

[CodeInterpreter("challenge_choosegrid2options")]
internal sealed class Challenge_ChooseGrid2Options_Cmdtor() : FieldCmdtor("CHOOSEGRID2_OPTION");

[CodeInterpreter("challenge_targetoptions")]
internal sealed class Challenge_TargetOptions_Cmdtor() : FieldCmdtor("CHALLENGETARGET_OPTION");

/// <summary>Runs the reporter that the neighbour has named as its info, for that neighbour.</summary>
[CodeInterpreter("challenge_getTargetInfoNumber")]
internal sealed class Challenge_GetTargetInfoNumber_Cmdtor : ValueCmdtor
{
    /// <summary>
    /// Gives zero when no one stands in that direction, and uses the first sprite when several do.
    /// </summary>
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        string direction = FieldReturn(block, "CHOOSEGRID_OPTION");
        if (util.Target.GetGridTarget(direction) is not [var first, ..] there) return DataStruct.Zero;
        if (there.Count > 1)
            ScriptLog.Warn($"get info at {direction} with muti targets {there.Count}, use target at first {first.GetName()}");

        // Two neighbours whose infos ask for each other's would go on until the program has no stack left.
        if (first.IsAskedForInfo) return DataStruct.Zero;
        // Marks the neighbour for as long as its reporter runs. If A asks B, B's info asks A and
        // A's info asks B again, that last question finds B marked and yields zero, so the chain
        // ends.
        first.IsAskedForInfo = true;
        try
        {
            // The reporter sees the neighbour as its target but keeps the asking script's process
            // and id.
            var asked = new BlockUtility(util.Runtime, first, stackClick: false, util.ProcessId) { Process = util.Process };
            return ScriptInterpreter.RunValueBlock(first.InfoBlock, asked, DataStruct.Zero);
        }
        finally
        {
            // Cleared even when the reporter throws; otherwise this sprite would answer zero from
            // then on.
            first.IsAskedForInfo = false;
        }
    }
}

[CodeInterpreter("challenge_istargetingrid")]
internal sealed class Challenge_IsTargetInGrid_Cmdtor : ConditionCmdtor
{
    /// <summary>
    /// Compares cell indexes, not positions on the stage. The special name for an empty cell is
    /// tested before any sprite is looked up, and a name that no sprite has gives false.
    /// </summary>
    protected override bool Holds(BlockSkeleton block, BlockUtility util)
    {
        var direction = GameConsts.ToGridDirection(FieldReturn(block, "CHOOSEGRID_OPTION"));
        var (x, y) = GameConsts.GetGridIndexByTorwards(util.Target.XIndex, util.Target.YIndex, direction);
        TargetManager targets = util.Target.context.targetManager;
        string name = TextReturn(block, "CHALLENGETARGET_OPTION", util);
        if (name == "_empty_") return targets.GetTargetsInGrid(x, y).Count == 0;
        return targets.GetTargetByName(name, skipStage: true) is { } sprite && (sprite.XIndex, sprite.YIndex) == (x, y);
    }
}

[CodeInterpreter("challenge_studentBlockCount")]
internal sealed class Challenge_StudentBlockCount_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) =>
        util.Target.context.targetManager.GetBlockCount(null, countInvisible: false);
}

[CodeInterpreter("challenge_timeCost")]
internal sealed class Challenge_TimeCost_Cmdtor : ValueCmdtor
{
    /// <summary>
    /// A negative time from the host means that it has none, and the engine's own timer is used
    /// instead.
    /// </summary>
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        float seconds = IDEProxy.GetTimeCost();
        if (seconds < 0)
        {
            // The text is built the first time and stored in the block, so later log lines repeat
            // that first number.
            EngineLog.Info((string)(block.CommandData ??= $"timecost is {seconds}")); // kept, because loops ask all the time
            seconds = Timer.FullTimeSecond();
        }

        // Converting a float to decimal rounds it to about seven significant digits. For 0.1f the
        // result is 0.1, where a direct cast to double would give 0.10000000149.
        return (double)(decimal)seconds; // without the noise of single precision
    }
}

[CodeInterpreter("challenge_targetMoved")]
internal sealed class Challenge_TargetMoved_Cmdtor : ValueCmdtor
{
    /// <summary>
    /// GridActor counts cells, not blocks: a walk over three free cells adds 3 and a completed jump
    /// adds 2.
    /// </summary>
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => util.Target.MoveCount;
}

[CodeInterpreter("challenge_attribute")]
internal sealed class Challenge_Attribute_Cmdtor : ConditionCmdtor
{
    /// <summary>
    /// The names are matched exactly, including case, and any other text gives false.
    /// </summary>
    protected override bool Holds(BlockSkeleton block, BlockUtility util) => FieldReturn(block, "ATTRIBUTE") switch
    {
        "Overlap" => util.Target.Overlap,
        "Passable" => util.Target.Passable,
        "Pickable" => util.Target.Pickable,
        "Attackable" => util.Target.Attackable,
        _ => false,
    };
}
