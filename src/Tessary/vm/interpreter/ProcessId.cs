using System.Runtime.CompilerServices;

namespace Tessary.VM;

/// <summary>Names a script on one target. Two runs of it share the name, so that the second replaces the first.</summary>
/// <param name="isClickedHat">A hat that is also polled runs beside the polled copy when it is clicked.</param>
internal readonly record struct ProcessId(BlockSkeleton block, RenderedTarget target, bool isClickedHat = false)
{
    // Looked up for every polled hat in every frame.
    public bool Equals(ProcessId other) => block == other.block && target == other.target && isClickedHat == other.isClickedHat;

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(block) * 31 + RuntimeHelpers.GetHashCode(target);

    public override string ToString() => $"{block.id}_{target.id}{(isClickedHat ? "_stack_lick" : "")}";
}
