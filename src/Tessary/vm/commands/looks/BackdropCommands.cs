/*
 * Reports and switches the backdrop, which is the current costume of the stage, whichever target
 * runs the script. The switching blocks work out an index and hand it to BackdropCmdtor.Switch,
 * which sets it and then starts the hats for the new backdrop. Words of the menu are resolved by
 * IndexOfChoice, names and numbers with the help of Looks_SwitchCostumeTo_Cmdtor.
 */
namespace Tessary.VM;

[CodeInterpreter("looks_backdrops")]
internal sealed class Looks_BackDrops_Cmdtor() : FieldCmdtor("BACKDROP");

[CodeInterpreter("looks_backdropnumbername")]
internal sealed class Looks_BackdropNumberName_Cmdtor : ValueCmdtor
{
    /// <summary>
    /// Shares its answer with the costume reporter, but asks the stage instead of util.Target.
    /// Without a stage the value is undefined.
    /// </summary>
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) =>
        util.Target.context.targetManager.Stage is { } stage
            ? Looks_CostumeNumberName_Cmdtor.NumberOrName(block, stage)
            : DataStruct.Undefined;
}

/// <summary>Changes the backdrop, which starts scripts.</summary>
internal abstract class BackdropCmdtor : VoidCmdtor
{
    private const string Hat = "event_whenbackdropswitchesto";

    /// <param name="wait">The script goes on when all that it started have ended.</param>
    protected static void Switch(RenderedTarget stage, int index, BlockUtility util, bool wait)
    {
        // Must come before the match is built: the name is read from the current costume, so the
        // other order would start the hats of the old backdrop.
        stage.CurrentCostume = index;
        var match = new HatMatch("BACKDROP", stage.getCurrentCostume().name);
        if (wait) util.Runtime.RunHatsAndWait(Hat, match, null, util.Runtime.GetProcessByUtil(util));
        else util.Runtime.RunHats(Hat, match);
    }

    /// <summary>The place that a word of the menu stands for; null when the value is none.</summary>
    protected static int? IndexOfChoice(RenderedTarget stage, in DataStruct wanted)
    {
        int current = stage.CurrentCostume, count = stage.CostumeCount;
        // An empty stage has to leave here, since the remainders below would divide by zero.
        // Numbers are left to the caller.
        if (count == 0 || wanted.Type != EDataType.String) return null;
        // With 3 backdrops, next from index 2 is (2 + 1) % 3 = 0 and previous from 0 is (0 + 3 -
        // 1) % 3 = 2; adding count keeps the remainder from going negative. The random offset must
        // stay within 1 to count - 1, as an offset of count would lead back to the current one.
        return wanted.StringValue switch
        {
            "next backdrop" => (current + 1) % count,
            "previous backdrop" => (current + count - 1) % count,
            // Any but the current one.
            "random backdrop" => count == 1 ? current : (current + (int)MathUtil.LongRandom(1, count)) % count,
            _ => null,
        };
    }
}

[CodeInterpreter("looks_switchbackdropto")]
internal sealed class Looks_SwitchBackdropTo_Cmdtor : BackdropCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        DataStruct wanted = ValueReturn(block, "BACKDROP", util, DataStruct.Undefined);
        if (util.Target.context.targetManager.Stage is { } stage)
        {
            // Menu words win over names, so a backdrop that is itself called "next backdrop" can't
            // be chosen by name.
            int? index = IndexOfChoice(stage, wanted) ?? Looks_SwitchCostumeTo_Cmdtor.IndexOf(stage, wanted);
            // A value that means no backdrop sets the current one again, and its hats start all
            // the same.
            Switch(stage, index ?? stage.CurrentCostume, util, wait: false);
        }

        util.SkipFrame = true;
    }
}

[CodeInterpreter("looks_switchbackdroptoandwait")]
internal sealed class Looks_SwitchBackdropToAndWait_Cmdtor : BackdropCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        DataStruct wanted = ValueReturn(block, "BACKDROP", util, DataStruct.Undefined);
        if (wanted.IsUndefined) return;
        // PlaceOf needs at least one backdrop to wrap into.
        if (util.Target.context.targetManager.Stage is { CostumeCount: > 0 and var count } stage)
        {
            // Unlike without waiting, numbers are names first, and what is neither means the last backdrop.
            int named = stage.getCostumeIndexByName(wanted.StringValue);
            // With 3 backdrops, the last named "2", the calculated number 2 finds the name and
            // gives index 2; the block without waiting would take it as a place and give index 1.
            int index = IndexOfChoice(stage, wanted) ?? (named >= 0 ? named : Looks_SwitchCostumeTo_Cmdtor.PlaceOf(wanted, count));
            Switch(stage, index, util, wait: true);
        }

        util.SkipFrame = true;
    }
}

[CodeInterpreter("looks_nextbackdrop")]
internal sealed class Looks_NextBackdrop_Cmdtor : BackdropCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // With a single backdrop nothing is switched, so no hats start either.
        if (util.Target.context.targetManager.Stage is { CostumeCount: > 1 and var count } stage)
        {
            Switch(stage, (stage.CurrentCostume + 1) % count, util, wait: false);
        }

        util.RequestRedraw();
    }
}
