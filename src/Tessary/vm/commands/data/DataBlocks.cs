namespace Tessary.VM;

/// <summary>Finds the variable or list that a block names.</summary>
internal static class DataBlocks
{
    public const int LIST_ITEM_LIMIT = 200_000;

    /// <summary>Null, and a note in the log, when there is no such variable.</summary>
    public static Variable? VariableOf(BlockSkeleton block, string field, BlockUtility util)
    {
        if (block.CommandData is Found found && found.Generation == Variable.Generation
            && (found.Target == null || found.Target == util.Target)) return found.Variable;
        string? id = block.GetFieldValue(field);
        Variable? variable = id == null ? null : util.Target.GetVariableGlobalById(id);
        bool isShared = variable is not { isLocal: true };
        // Each clone has variables of its own: they would only push out each other's answers.
        if (isShared || util.Target.isOriginal) block.CommandData = new Found(isShared ? null : util.Target, variable, Variable.Generation);
        return variable;
    }

    /// <summary>The items of the list that a block names. Null, with a note in the log, for what is no list.</summary>
    public static List<DataStruct>? ItemsOf(BlockSkeleton block, BlockUtility util)
    {
        if (VariableOf(block, "LIST", util) is not { } list) return null;
        if (list.value.IsList && list.type == Variable.LIST_TYPE) return list.value.ListValue;
        ScriptLog.WarnOnce(block, $"Want to add to list {list.name} but type {list.type} (with value type {list.value.Type}) is not list");
        return null;
    }

    public static void Empty(BlockSkeleton block, BlockUtility util)
    {
        if (VariableOf(block, "LIST", util) is not { } list) return;
        list.value = new DataStruct(new List<DataStruct>());
        util.Target.OnListChanged(list, -1, ListChange.Removed);
    }

    /// <summary>To be called after changing the items of the list that the block names.</summary>
    public static void NoteChange(BlockSkeleton block, BlockUtility util, int place, ListChange kind, in DataStruct old = default)
    {
        if (VariableOf(block, "LIST", util) is { } list) util.Target.OnListChanged(list, place, kind, old);
    }

    /// <param name="Target">Null when the answer holds for all that run the block.</param>
    private sealed record Found(RenderedTarget? Target, Variable? Variable, int Generation);
}
