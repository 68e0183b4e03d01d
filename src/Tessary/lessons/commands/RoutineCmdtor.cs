namespace Tessary.VM;

/// <summary>
/// A block of many phases, written as one routine. Its steps take half a second, so the routine's memory does not matter.
/// </summary>
internal abstract class RoutineCmdtor : EnumeratorCmdtor
{
    public sealed override Step Execute(BlockSkeleton block, BlockUtility util, Frame frame)
    {
        if (frame.State == 0) (frame.State, frame.Data) = (1, Run(block, util, frame).GetEnumerator());
        var routine = (IEnumerator<Step>)frame.Data!; // set at the first step
        return routine.MoveNext() ? routine.Current : Step.Done;
    }

    protected abstract IEnumerable<Step> Run(BlockSkeleton block, BlockUtility util, Frame frame);
}
