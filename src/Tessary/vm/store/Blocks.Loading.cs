namespace Tessary.VM;

internal sealed partial class Blocks
{
    /// <summary>Fills an empty store from a project file. Of two blocks with one id the first counts.</summary>
    public void Load(IEnumerable<BlockSkeleton> records)
    {
        foreach (BlockSkeleton record in records)
        {
            if (blocks.TryAdd(record.id, record) && record.topLevel) scripts.Add(record.id);
        }

        resetCache();
    }
}
