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

        CutSecondParents();
        resetCache();
    }

    /// <summary>
    /// A block that a damaged file puts in two places is run, shown and counted once for each way to it, which doubles with every
    /// such block. It stays where it says that it is, else in its first place.
    /// </summary>
    private void CutSecondParents()
    {
        var placed = new HashSet<string>();
        var atHome = blocks.Values.SelectMany(block => ChildrenOf(block).Where(id => getBlock(id)?.parent == block.id)).ToHashSet();
        foreach (BlockSkeleton block in blocks.Values)
        {
            block.next = Keep(block.next, block);
            for (int i = 0; i < block.inputs.Count; i++)
            {
                Input input = block.inputs.GetAt(i).Value;
                string? shadow = Keep(input.shadow, block);
                string? inner = input.block == input.shadow ? shadow : Keep(input.block, block);
                block.inputs.SetAt(i, input with { block = inner, shadow = shadow });
            }
        }

        string? Keep(string? id, BlockSkeleton parent)
        {
            if (getBlock(id) is not { } child) return id;
            bool belongsElsewhere = child.parent != parent.id && atHome.Contains(child.id);
            return !belongsElsewhere && placed.Add(child.id) ? id : null;
        }

        static IEnumerable<string> ChildrenOf(BlockSkeleton block) =>
            block.inputs.Values.SelectMany(input => new[] { input.block, input.shadow }).Append(block.next).OfType<string>();
    }
}
