namespace Tessary.VM;

/// <summary>Names a script on one target. Two runs of it share the name, so that the second replaces the first.</summary>
/// <param name="isClickedHat">A hat that is also polled runs beside the polled copy when it is clicked.</param>
internal readonly record struct ProcessId(string blockId, string targetId, bool isClickedHat = false)
{
    public override string ToString() => $"{blockId}_{targetId}{(isClickedHat ? "_stack_lick" : "")}";
}
