namespace Tessary.VM;

/// <summary>Finds the variable or list that a block names.</summary>
internal static class DataBlocks
{
    public const int LIST_ITEM_LIMIT = 200_000;

    private static readonly List<DataStruct> NoItems = [];

    /// <summary>Null, and a note in the log, when there is no such variable.</summary>
    public static Variable? VariableOf(BlockSkeleton block, string field, BlockUtility util)
    {
        if (block.CommandData is Found found && found.Target == util.Target && found.Generation == Variable.Generation) return found.Variable;
        string? id = block.GetFieldValue(field);
        Variable? variable = id == null ? null : util.Target.GetVariableGlobalById(id);
        // Hundreds of clones would only push out each other's answers.
        if (util.Target.isOriginal) block.CommandData = new Found(util.Target, variable, Variable.Generation);
        return variable;
    }

    /// <summary>Null, with a note in the log and without items, for what is no list.</summary>
    public static Variable? ListOf(BlockSkeleton block, BlockUtility util, out List<DataStruct> items)
    {
        items = NoItems;
        if (VariableOf(block, "LIST", util) is not { } list) return null;
        if (list.type == Variable.LIST_TYPE && list.value.IsList)
        {
            items = list.value.ListValue!; // a list value always has its list
            return list;
        }

        ScriptLog.Warn($"Want to add to list {list.name} but type {list.type} (with value type {list.value.Type}) is not list");
        return null;
    }

    public static void Empty(Variable list, BlockUtility util)
    {
        list.value = new DataStruct(new List<DataStruct>());
        util.Target.OnListChanged(list, -1, ListChange.Removed);
    }

    private sealed record Found(RenderedTarget Target, Variable? Variable, int Generation);
}
