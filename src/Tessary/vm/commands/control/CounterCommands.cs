/*
 * Reads, raises by one and sets to 0 a number held by util.Runtime; the blocks keep nothing
 * themselves, so raising goes on from whatever value is there, whichever script left it.
 */
namespace Tessary.VM;

// Older projects have one counter, which all sprites share.

[CodeInterpreter("control_get_counter")]
internal sealed class Control_GetCounter_Cmdtor : ValueCmdtor
{
    public override DataStruct Execute(BlockSkeleton block, BlockUtility util) => util.Runtime.Counter;
}

[CodeInterpreter("control_incr_counter")]
internal sealed class Control_IncrCounter_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) => util.Runtime.Counter++;
}

[CodeInterpreter("control_clear_counter")]
internal sealed class Control_ClearCounter_Cmdtor : VoidCmdtor
{
    public override void Execute(BlockSkeleton block, BlockUtility util) => util.Runtime.Counter = 0;
}
