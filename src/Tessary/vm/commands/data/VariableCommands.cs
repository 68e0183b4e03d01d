/*
 * Reads and writes variables, and shows or hides monitors. Reading and writing find the variable
 * through DataBlocks.VariableOf, which can remember it at the block, and writes go through
 * DataBlocks.Set, so that cloud variables are passed on and the target hears of the change. The
 * monitor blocks look the id up themselves, on the sprite instead of the running clone. Writing
 * and monitor blocks do nothing when the variable is missing.
 */
namespace Tessary.VM;

[CodeInterpreter("data_variable")]
internal sealed class Data_Variable_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util)
    {
        Variable? variable = DataBlocks.VariableOf(block, "VARIABLE", util);
        return variable == null ? DataStruct.Undefined : variable.value;
    }

    /// <summary>
    /// Gives the number directly, without a DataStruct in between. A missing variable counts as 0
    /// here, where Execute reports Undefined.
    /// </summary>
    internal override double ExecuteNumber(BlockSkeleton block, BlockUtility util) =>
        DataBlocks.VariableOf(block, "VARIABLE", util)?.value.DoubleValue ?? 0;
}

[CodeInterpreter("data_setvariableto")]
internal sealed class Data_Setvariableto_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // Looked up first, so without a variable the blocks in VALUE do not run.
        if (DataBlocks.VariableOf(block, "VARIABLE", util) is not { } variable) return;
        DataBlocks.Set(variable, ValueReturn(block, "VALUE", util).Copy(), util);
    }
}

[CodeInterpreter("data_changevariableby")]
internal sealed class Data_Changevariableby_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        if (DataBlocks.VariableOf(block, "VARIABLE", util) is not { } variable) return;
        // The old value is read before VALUE is worked out, so a block in VALUE that writes to the
        // same variable does not affect the sum: 5 changed by 2 gives 7 regardless.
        DataBlocks.Set(variable, variable.value.DoubleValue + NumberReturn(block, "VALUE", util), util);
    }
}

/// <summary>Shows or hides the monitor of a variable or list.</summary>
internal abstract class MonitorCmdtor(string field, bool shows) : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util)
    {
        // Monitors belong to the project, so a clone shows its sprite's.
        RenderedTarget sprite = util.Target.Sprite?.clones[0] ?? util.Target;
        if (block.GetFieldValue(field) is not { } id || sprite.GetVariableGlobalById(id) is not { } variable) return;
        MonitorManager monitors = util.Target.context.monitorManager;
        // Hiding needs no test, while showing leaves a monitor alone that is already shown.
        if (!shows) monitors.VariableHide(variable);
        else if (!monitors.IsShown(variable.id)) monitors.VariableShow(variable);
    }
}

[CodeInterpreter("data_showvariable")]
internal sealed class Data_Showvariable_Cmdtor() : MonitorCmdtor("VARIABLE", shows: true);

[CodeInterpreter("data_hidevariable")]
internal sealed class Data_Hidevariable_Cmdtor() : MonitorCmdtor("VARIABLE", shows: false);

[CodeInterpreter("data_showlist")]
internal sealed class Data_Showlist_Cmdtor() : MonitorCmdtor("LIST", shows: true);

[CodeInterpreter("data_hidelist")]
internal sealed class Data_Hidelist_Cmdtor() : MonitorCmdtor("LIST", shows: false);
