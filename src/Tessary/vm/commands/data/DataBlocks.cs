namespace Tessary.VM;

/// <summary>Finds the variable or list that a block names.</summary>
internal static class DataBlocks
{
    /// <summary>Null, and a note in the log, when there is no such variable.</summary>
    public static Variable? VariableOf(BlockSkeleton block, string field, BlockUtility util) =>
        block.CommandData is Found found && found.Generation == Variable.Generation && (found.Target == null || found.Target == util.Target)
            ? found.Variable
            : LookUp(block, field, util.Target);

    public static void Set(Variable variable, DataStruct value, BlockUtility util)
    {
        variable.value = value;
        if (variable.isCloud) util.Runtime.RequestUpdateVariable(variable.name, value);
        util.Target.OnVariableChanged(variable);
    }

    /// <summary>The items of the list that a block names. Null, with a note in the log, for what is no list.</summary>
    public static List<DataStruct>? ItemsOf(BlockSkeleton block, BlockUtility util)
    {
        if (VariableOf(block, "LIST", util) is not { } list) return null;
        if (list.value.IsList && list.type == Variable.LIST_TYPE) return list.value.ListValue;
        ScriptLog.Warn($"Want to add to list {list.name} but type {list.type} (with value type {list.value.Type}) is not list");
        return null;
    }

    public static void Empty(BlockSkeleton block, BlockUtility util)
    {
        if (VariableOf(block, "LIST", util) is not { } list) return;
        if (list.value is { IsList: true, ListValue: { } items }) items.Clear();
        else list.value = new DataStruct(new List<DataStruct>());
        util.Target.OnListChanged(list, -1, ListChange.Removed);
    }

    /// <summary>To be called after changing the items of the list that the block names.</summary>
    public static void NoteChange(BlockSkeleton block, BlockUtility util, int place, ListChange kind, in DataStruct old = default)
    {
        if (VariableOf(block, "LIST", util) is { } list) util.Target.OnListChanged(list, place, kind, old);
    }

    private static Variable? LookUp(BlockSkeleton block, string field, RenderedTarget target)
    {
        Variable? variable = block.GetFieldValue(field) is { } id ? target.GetVariableGlobalById(id) : null;
        bool isShared = variable is not { isLocal: true };
        // Each clone has variables of its own, which would only replace each other here.
        if (!isShared && !target.isOriginal) return variable;
        var found = (Found)(block.CommandData ??= new Found());
        (found.Target, found.Variable, found.Generation) = (isShared ? null : target, variable, Variable.Generation);
        return variable;
    }

    private sealed class Found
    {
        /// <summary>Null when the variable is the same for all that run the block.</summary>
        public RenderedTarget? Target;
        public Variable? Variable;
        public int Generation;
    }
}
