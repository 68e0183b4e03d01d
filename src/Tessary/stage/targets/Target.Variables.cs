using Tessary.Blockwork;

namespace Tessary.VM;

internal partial class Target
{
    /// <summary>Variables, lists and messages by id; a clone keeps its copies under the ids of its sprite's.</summary>
    public Dictionary<string, Variable> variables { get; set; } = [];

    /// <summary>The free ones. A comment on a block is kept with the block.</summary>
    public Dictionary<string, Comment> comments { get; set; } = [];

    /// <summary>
    /// Gives the variable of that name and type, made anew when there is none. With <paramref name="isDefault"/>
    /// an existing default variable takes the name instead.
    /// </summary>
    /// <returns>Null for a name that lessons reserve.</returns>
    public Variable? CreateVariable(
        string name, string type, string? opt_id, bool isDefault = false, bool showMonitor = false, bool fromLoading = false)
    {
        if (!fromLoading && BlockworkStatics.MatchNameIgnoreRegex(name)) return null;
        if (FindForCreation(name, type, isDefault) is { } existing)
        {
            existing.name = name;
            if (!string.IsNullOrEmpty(opt_id) && opt_id != existing.id)
                ScriptLog.Warn(
                    $"find vairable with name {name} type {type} and default {isDefault} but id {existing.id} is not opt_id {opt_id}");
            return existing;
        }

        var variable = new Variable(opt_id, name, type, isCloud: false, isDefault, isLocal: !isStage);
        variables[variable.id] = variable;
        Variable.TableChanged();
        context.stageEditor.VariableCreated(variable);
        if (showMonitor) context.monitorManager.VariableShow(variable);
        if (!isDefault && !fromLoading && type != Variable.BROADCAST_MESSAGE_TYPE) context.stageEditor.RefreshToolbox(showFlyout: true);
        TargetDataChange();
        return variable;
    }

    public Variable? GetVariable(string name, string type)
    {
        foreach (var variable in variables.Values)
            if (variable.name == name && variable.type == type) return variable;
        return null;
    }

    IVariableModel? IScriptTarget.GetVariable(string name, string type) => GetVariable(name, type);

    public Variable? GetVariableById(string id)
    {
        foreach (var variable in variables.Values)
            if (variable.id == id) return variable;
        return null;
    }

    /// <summary>Looks on the stage too, unless told to skip it.</summary>
    public Variable? lookupVariableByNameAndType(string name, string type, bool skipStage = false) =>
        GetVariable(name, type) ?? (skipStage || isStage ? null : context.targetManager.Stage?.GetVariable(name, type));

    /// <summary>The variable that a running script means by an id: a clone has its own of its sprite's variables.</summary>
    public Variable? GetVariableGlobalById(string id)
    {
        if (variables.TryGetValue(id, out var own)) return own;
        var variable = Sprite?.clones.Find(target => target.isOriginal)?.GetVariableById(id)
            ?? context.targetManager.Stage?.GetVariableById(id);
        if (variable is null) ScriptLog.Error($"var {id} is null");
        else if (!isOriginal && variable.isLocal) return GetVariable(variable.name, variable.type);
        return variable;
    }

    /// <summary>False when this target has no such variable.</summary>
    public bool DeleteVariable(string id)
    {
        if (!variables.TryGetValue(id, out var variable)) return false;
        // Scripts elsewhere would lose the variable under their feet, so it only disappears from the lists.
        if (isStage && context.targetManager.targets.Exists(target => target.CheckVariableUsed(id))) variable.deletedWithUsing = true;
        else variables.Remove(id);
        Variable.TableChanged();
        context.monitorManager.VariableDeleted(variable);
        context.stageEditor.RefreshToolbox(showFlyout: true);
        TargetDataChange();
        return true;
    }

    /// <summary>False when this target has no such variable. Whether the name is free is the caller's concern.</summary>
    public bool RenameVariable(string id, string newName)
    {
        if (!variables.TryGetValue(id, out var variable)) return false;
        context.stageEditor.VariableRenaming(variable, newName);
        if (variable.type == Variable.SCALAR_TYPE) RenameWhereReadByName(variable.name, newName);
        context.zedavuzTester.UpdateVarName(user: isStage ? null : this, variable, newName);
        variable.name = newName;
        foreach (var target in context.targetManager.targets)
        {
            if (!target.isOriginal) continue;
            target.blocks?.UpdateVarName(id, newName);
            foreach (var block in target.workspace?.GetVariableUsesById(id) ?? []) block.UpdateVarName(variable);
        }
        context.monitorManager.VariableRenamed(variable, newName);
        context.stageEditor.RefreshToolbox(showFlyout: true);
        TargetDataChange();
        return true;
    }

    /// <summary>"[variable] of [sprite]" knows the variable by its name, and can't read one that is called "size" or the like.</summary>
    private void RenameWhereReadByName(string oldName, string newName)
    {
        if (this is not RenderedTarget self) return;
        if (Sensing_Get_Attribute_Of.IsBuiltIn(self, oldName) || Sensing_Get_Attribute_Of.IsBuiltIn(self, newName)) return;
        using EventScope quiet = Events.Off("rename variable of sprite");
        string owner = isStage ? "_stage_" : GetName();
        if (BlockworkStatics.clipboardXml is { } copied) Workspace.UpdateReadName(copied, owner, oldName, newName);
        foreach (var target in context.targetManager.targets)
        {
            if (!target.isOriginal || target.blocks is not { } scripts) continue;
            foreach (BlockSkeleton reader in scripts.ReadersOf(oldName, owner))
            {
                scripts.SetFieldData(reader.id, "PROPERTY", newName);
                target.workspace?.GetBlockById(reader.id)?.SetFieldValue(newName, "PROPERTY");
            }
        }
    }

    /// <summary>Copies with ids of their own and, for a clone, under the keys of the originals.</summary>
    public Dictionary<string, Variable> duplicateVariables(bool fromClone)
    {
        var copies = new Dictionary<string, Variable>(variables.Count);
        foreach (var (key, variable) in variables)
        {
            var copy = new Variable(null, variable.name, variable.type, variable.isCloud, variable.isDefault, variable.isLocal)
            {
                value = variable.value.Copy(),
            };
            copies[fromClone ? key : copy.id] = copy;
        }
        return copies;
    }

    private Variable? FindForCreation(string name, string type, bool isDefault)
    {
        Variable? match = null;
        foreach (var variable in variables.Values)
            if (variable.type == type && (variable.name == name || isDefault && variable.isDefault)) match = variable;
        return match;
    }
}
