namespace Tessary.Blockwork;

internal partial class WorkspaceSVG
{
    /// <summary>Stacks whose state changed in this tick; true: they started in it.</summary>
    private Dictionary<string, bool> dirtyBlocks = [];

    /// <summary>Changes to show in the next tick.</summary>
    private Dictionary<string, bool> delayDirtyBlocks = [];

    public override void SetRunningStatus(string blockId, bool runningStatus) =>
        GetBlockById(blockId)?.SetRunningStatus(runningStatus, false);

    public override void FlagDirtyBlock(Block block, bool nextStatus, bool delay)
    {
        if (delay) delayDirtyBlocks[block.Id] = nextStatus;
        // A stack that started in this tick is shown, even when it stopped in the same tick.
        else if (nextStatus) dirtyBlocks[block.Id] = true;
        else dirtyBlocks.TryAdd(block.Id, false);
    }

    /// <param name="allBlocks">The target was only now shown: every stack shows its present state.</param>
    public override void UpdateBlockRunningStatus(bool allBlocks)
    {
        if (allBlocks)
        {
            foreach (var block in topBlocks) block.UpdateGlowingStack(block.isRunning);
            return;
        }
        foreach (var (id, started) in dirtyBlocks)
        {
            if (!blockDB.TryGetValue(id, out var block)) continue;
            var running = block.isRunning;
            if (started) block.UpdateGlowingStack(true);
            block.UpdateGlowingStack(running);
        }
        dirtyBlocks.Clear();
    }

    public override void ClearBlockRunningStatus()
    {
        dirtyBlocks.Clear();
        (dirtyBlocks, delayDirtyBlocks) = (delayDirtyBlocks, dirtyBlocks);
    }
}
