/*
 * Switches and reports the costume of a target. CurrentCostume counts from 0 while scripts count
 * from 1, and the conversion is made in PlaceOf and NumberOrName. IndexOf, PlaceOf and
 * NumberOrName are public because the backdrop blocks use them on the stage.
 */
namespace Tessary.VM;

[CodeInterpreter("looks_costume")]
internal sealed class Looks_Costume_Cmdtor() : FieldCmdtor("COSTUME");

[CodeInterpreter("looks_switchcostumeto")]
internal sealed class Looks_SwitchCostumeTo_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        DataStruct wanted = ValueReturn(block, "COSTUME", util, DataStruct.Undefined);
        bool isNoPlace = wanted.IsNumberType && (wanted.IsNaN || wanted.IsInfinity);
        // NaN and infinity select the first costume; a value that means none keeps the current
        // one.
        util.Target.CurrentCostume = isNoPlace ? 0 : IndexOf(util.Target, wanted) ?? util.Target.CurrentCostume;
        util.RequestRedraw();
    }

    /// <summary>
    /// Which costume or backdrop a value means: calculated numbers are places, which go round; all others are names first.
    /// Null when it means none.
    /// </summary>
    public static int? IndexOf(RenderedTarget target, in DataStruct wanted)
    {
        int count = target.CostumeCount;
        if (count == 0 || wanted.IsUndefined) return null;
        // The text "2" is first looked up as a name and then taken as place 2; the calculated
        // number 2 skips the names.
        int named = wanted.IsNumberType ? -1 : target.getCostumeIndexByName(wanted.StringValue);
        if (named >= 0) return named;
        return wanted.IsNumber ? PlaceOf(wanted, count) : null;
    }

    /// <summary>
    /// Takes a place from 1 and returns an index from 0; count must be at least 1. With 3 costumes,
    /// 4 wraps to 1 and gives index 0, and 0 wraps to 3 and gives index 2.
    /// </summary>
    public static int PlaceOf(in DataStruct number, int count) => (int)MathUtil.WrapClamp(number.LongValue, 1, count) - 1;
}

[CodeInterpreter("looks_nextcostume")]
internal sealed class Looks_NextCostume_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // The last costume is followed by the first. Math.Max avoids a division by zero when there
        // are none.
        util.Target.CurrentCostume = (util.Target.CurrentCostume + 1) % Math.Max(1, util.Target.CostumeCount);
        util.RequestRedraw();
    }
}

[CodeInterpreter("looks_costumenumbername")]
internal sealed class Looks_CostumeNumberName_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => NumberOrName(block, util.Target);

    /// <summary>
    /// Whatever the field holds other than "number" gives the name.
    /// </summary>
    public static DataStruct NumberOrName(BlockSkeleton block, RenderedTarget target) =>
        FieldReturn(block, "NUMBER_NAME") == "number" ? target.CurrentCostume + 1 : target.getCurrentCostume().name;
}
