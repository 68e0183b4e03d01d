namespace Tessary.Blockwork;

/// <summary>The rules of deleting, the same for menus, keys and drags.</summary>
internal static class BlockDeletion
{
    /// <summary>True, and the child is told why, for the definition of a custom block that other scripts call.</summary>
    public static bool RefusesUsedDefinition(Block block)
    {
        if (block is not { realtype: Constants.PROCEDURES_DEFINITION_BLOCK_TYPE, Workspace: { } workspace }) return false;
        if (block.GetInputTargetBlock(Constants.PROTOTYPE_INPUT)?.blockMixin is not ProcedureUtils { ProcCode: { } code }) return false;
        if (Procedures.getCallers(code, workspace, block, allowRecursive: false).Count == 0) return false;
        workspace.DataBridge?.GetUIManager()?.ShowConfirm(Msg.Text(workspace.Language, Msg.Message.PROCEDURE_USED), false, null);
        return true;
    }

    /// <summary>How many blocks go when those below stay; shadows don't count.</summary>
    public static int CountAlone(Block block) => Count(block) - (Survivor(block) is { } below ? Count(below) : 0);

    /// <summary>Deletes a block with those inside it, as one step of undo.</summary>
    /// <param name="withAllBelow">False: those below it close up.</param>
    public static void Delete(BlockSvg block, bool withAllBelow)
    {
        if (block.Workspace is not { } workspace || RefusesUsedDefinition(block)) return;
        (workspace as WorkspaceSVG)?.Tracker?.Track_BlockRemove();
        using (Events.Grouped())
        {
            if (!withAllBelow && block.previousConnection == null) Survivor(block)?.Unplug(false); // a hat has nothing to heal with
            block.Dispose(healStack: !withAllBelow, animate: true, isFromDrag: false, 0, 0);
        }

        if (block.realtype == Constants.PROCEDURES_DEFINITION_BLOCK_TYPE) workspace.DataBridge?.UpdateToolbox();
    }

    /// <summary>
    /// The top blocks of all that may be deleted. Scripts that lead a lesson on may not, nor those that the child doesn't see: lessons
    /// judge with them.
    /// </summary>
    public static List<Block> DeletableStacks(Workspace workspace)
    {
        var stacks = new List<Block>();
        var open = new Queue<Block>(workspace.GetTopBlocks(ordered: true).Where(top => top.IsHaveUI));
        while (open.TryDequeue(out Block? block))
        {
            if (!block.IsDeletable()) block.GetChildren(false).ForEach(open.Enqueue);
            else if (!block.GetDescendants(false).Exists(LeadsLesson)) stacks.Add(block);
        }

        return stacks;
    }

    /// <summary>The block and all that are in and below it, without shadows.</summary>
    public static int Count(Block block) => block.GetDescendants(false, opt_ignoreShadows: true).Count;

    /// <summary>The body of a definition goes with it: its arguments and its calls of itself mean nothing elsewhere.</summary>
    private static Block? Survivor(Block block) =>
        block.realtype == Constants.PROCEDURES_DEFINITION_BLOCK_TYPE ? null : block.GetNextBlock();

    private static bool LeadsLesson(Block block) =>
        block.realtype == Constants.PROCEDURES_NEXT_STUDY_BLOCK_TYPE
        || block.realtype?.Contains(Constants.MAGIC_BLOCKS_BLOCK_TYPE, StringComparison.Ordinal) == true;
}
