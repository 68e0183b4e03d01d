namespace Tessary.Blockwork;

internal partial class Block
{
    /// <summary>The block that holds this one, inside or below it.</summary>
    public Block? parentBlock;

    /// <summary>In the order in which they were attached.</summary>
    protected readonly List<Block> childBlocks = [];

    public Block? GetParent() => parentBlock;

    public Block GetRootBlock()
    {
        var at = this;
        while (at.parentBlock != null) at = at.parentBlock;
        return at;
    }

    public Block GetTopBlock() => GetRootBlock();

    /// <summary>The block around this one and the stack it stands in.</summary>
    public Block? GetSurroundParent()
    {
        var at = this;
        while (at.parentBlock is { } parent && parent.GetNextBlock() == at) at = parent;
        return at.parentBlock;
    }

    public Block? GetNextBlock() => nextConnection?.TargetBlock();

    public Block? GetPreviousBlock() => previousConnection?.TargetBlock();

    /// <summary>The block's own list, or a new one in the order in which the blocks are read.</summary>
    public List<Block> GetChildren(bool ordered)
    {
        if (!ordered) return childBlocks;
        var children = new List<Block>();
        foreach (var input in inputList)
            if (input.connection?.TargetBlock() is { } child)
                children.Add(child);
        if (GetNextBlock() is { } next) children.Add(next);
        return children;
    }

    /// <summary>The block and everything inside and below it, each block before its children.</summary>
    public List<Block> GetDescendants(bool ordered, bool opt_ignoreShadows = false)
    {
        var found = new List<Block>();
        var open = new Stack<Block>();
        open.Push(this);
        while (open.TryPop(out var block))
        {
            found.Add(block);
            var children = block.GetChildren(ordered);
            for (var i = children.Count - 1; i >= 0; i--)
                if (!opt_ignoreShadows || !children[i].IsShadow())
                    open.Push(children[i]);
        }
        return found;
    }

    /// <summary>Called by connections as they join and part, never to move a block.</summary>
    /// <param name="parentType">0 below the parent, 1 and 2 in its mouths, 3 in a value input.</param>
    public virtual void SetParent(Block? newParent, int parentType, Connection? parentConnection, bool updateViewHierarchy)
    {
        if (newParent == parentBlock) return;
        if (parentBlock != null)
        {
            parentBlock.childBlocks.Remove(this);
            if (previousConnection?.IsConnected() == true) throw new InvalidOperationException("Still connected to previous block.");
            if (outputConnection?.IsConnected() == true) throw new InvalidOperationException("Still connected to parent block.");
        }
        else
        {
            Workspace?.RemoveTopBlock(this);
        }

        parentBlock = newParent;
        if (newParent != null) newParent.childBlocks.Add(this);
        else Workspace?.AddTopBlock(this);
    }
}
