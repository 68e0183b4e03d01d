/*
 * Answers for the workspace's variables by passing each request to the target's DataBridge, so no
 * list of variables is kept here. Without a bridge, queries give an empty list or null, and
 * renaming or deleting does nothing. Only the last two methods work on blocks: one finds the uses
 * of a variable, the other disposes of a list of them.
 */
namespace Tessary.Blockwork;

internal partial class Workspace
{
    public List<IVariableModel> GetAllVariables() => DataBridge?.GetAllVariables() ?? [];

    public List<IVariableModel> GetVariablesOfType(string type) => DataBridge?.GetVariablesOfType(type, false) ?? [];

    public List<string> GetVariableTypes() => DataBridge?.GetVariableTypes() ?? [];

    public IVariableModel? GetVariable(string name, string optType) => DataBridge?.GetVariable(name, optType);

    public IVariableModel? GetVariableById(string? id) => DataBridge?.GetVariableById(id);

    /// <summary>Null when the name is refused.</summary>
    public virtual IVariableModel? CreateVariable(
        string name, string optType, string? optId, bool optIsLocal, bool fromLoading, bool showConfirm)
    {
        // The bridge expects the local flag before the id and showConfirm before fromLoading, the
        // reverse of this method's parameters; two swapped flags would still compile.
        if (DataBridge is { } bridge) return bridge.CreateVariable(name, optType, optIsLocal, optId, false, showConfirm, fromLoading);
        BlockLog.Warn("workspace data bridge is null ?!");
        return null;
    }

    public virtual void RenameVariableById(string id, string newName) => DataBridge?.RenameVariableById(id, newName);

    /// <summary>The user is asked first when blocks use the variable.</summary>
    public virtual void DeleteVariableById(string id) => DataBridge?.DeleteVariableById(id);

    /// <summary>
    /// Nested blocks are searched too, and a block that names the variable twice is listed once.
    /// </summary>
    public List<Block> GetVariableUsesById(string id) =>
        GetAllBlocks().Where(block => block.GetVarModels().Exists(variable => variable.VariableId == id)).ToList();

    /// <summary>Deletes the blocks that use a variable, once the user agreed.</summary>
    public void DeleteVariableInternal(List<Block> uses)
    {
        using var group = Events.Grouped();
        foreach (var block in uses) block.Dispose(true, false, false, 0, 0);
    }
}
