namespace Tessary.Blockwork;

/// <summary>What running scripts report to a workspace; it matters where blocks are shown.</summary>
internal partial class Workspace
{
    public virtual void UpdateBlockRunningStatus(bool allBlocks) { }

    public virtual void ClearBlockRunningStatus() { }

    public virtual void FlagDirtyBlock(Block block, bool nextStatus, bool delay) { }

    public virtual void SetRunningStatus(string blockId, bool runningStatus) { }

    public virtual void ReportValue(string blockId, string value) { }
}
