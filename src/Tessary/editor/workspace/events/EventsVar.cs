/*
 * Records that a variable, list or message was created, deleted or renamed, and refers to it by
 * id. Creation and deletion share SetExists and call it with opposite directions. Before a
 * variable is deleted, Keep stores its contents and stage readout; after it is made again, PutBack
 * restores them. Both stay in memory and are not part of the JSON. A rename needs just the two
 * names.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Blockwork;

/// <summary>A variable, list or message changed. Delivered to the workspace that is shown, whoever owns the variable.</summary>
internal abstract class EventsVarBase : EventsAbstract
{
    protected EventsVarBase(IVariableModel? variable)
    {
        if (variable == null) return;
        VarId = variable.VariableId;
        // The current workspace at construction, or "" if there is none; Run later looks for the
        // variable there.
        WorkspaceId = BlockworkStatics.currentWorkspace?.Id ?? "";
    }

    public string VarId { get; set; } = "";

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["varId"] = VarId;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        VarId = json.GetString("varId");
    }

    public override string GetPrintStringForDebug() => base.GetPrintStringForDebug() + ", VarId = " + VarId;
}

/// <summary>What makes a variable exist again.</summary>
internal abstract class EventsVarExistence : EventsVarBase
{
    protected EventsVarExistence(IVariableModel? variable) : base(variable)
    {
        if (variable == null) return;
        VarType = variable.VariableType;
        VarName = variable.VariableName;
        IsLocal = variable.IsLocal;
        IsCloud = variable is Variable { isCloud: true };
        // Reads the value as it is now, so a delete event has to be constructed before the
        // variable is deleted.
        Keep(variable, BlockworkStatics.currentWorkspace);
    }

    /// <summary>What the variable held when it was deleted: a long list must come back with its items.</summary>
    private DataStruct contents;

    /// <summary>Where and how the variable was shown on the stage; null when it never was.</summary>
    private MonitorRecord? readout;

    /// <summary>Empty for a plain variable, "list" or "broadcast_msg".</summary>
    public string VarType { get; set; } = "";

    public string VarName { get; set; } = "";

    public bool IsLocal { get; set; }

    public bool IsCloud { get; set; }

    /// <summary>
    /// Creates or deletes the variable, whichever the direction asks for. Without a workspace it
    /// does nothing.
    /// </summary>
    protected void SetExists(bool exists)
    {
        if (GetEventWorkspace() is not { } workspace) return;
        if (!exists)
        {
            // Kept again just before deletion, as the value may have changed since construction: a
            // variable created with 0 and later set to 5 comes back with 5 when its creation is
            // undone and redone.
            Keep(workspace.GetVariableById(VarId), workspace);
            workspace.DeleteVariableById(VarId);
            return;
        }
        // Reserved names have to pass too; the palette is then refreshed separately.
        var variable = workspace.CreateVariable(VarName, VarType, VarId, IsLocal, fromLoading: true, showConfirm: false) as Variable;
        if (variable?.id == VarId) PutBack(variable, workspace); // else another has taken the name
        workspace.DataBridge?.UpdateToolbox();
    }

    private void Keep(IVariableModel? variable, Workspace? workspace)
    {
        // For null or another kind of model, whatever was kept earlier stays in place.
        if (variable is not Variable known) return;
        // Copied here and again in PutBack, so that changes to the live variable do not reach the
        // kept contents and the event can be run repeatedly.
        contents = known.value.Copy();
        readout = MonitorsOf(workspace)?.hasShowMonitors.GetValueOrDefault(known.id);
    }

    private void PutBack(Variable variable, Workspace workspace)
    {
        // Contents are undefined when nothing was kept, as in an event read from JSON; the
        // variable then keeps the value it was created with.
        if (!contents.IsUndefined) variable.value = contents.Copy();
        if (readout == null || MonitorsOf(workspace) is not { } monitors) return;
        // The record is registered before the variable is shown; a hidden readout is registered
        // too, but stays hidden.
        monitors.AddMonitorData(readout);
        if (readout.visible) monitors.VariableShow(variable);
    }

    /// <summary>
    /// Null when the workspace has no StageDataProvider as its data bridge; readouts are then
    /// neither kept nor restored.
    /// </summary>
    private static MonitorManager? MonitorsOf(Workspace? workspace) => (workspace?.DataBridge as StageDataProvider)?.GetMonitorManager();

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["varType"] = VarType;
        json["varName"] = VarName;
        json["isLocal"] = IsLocal;
        json["isCloud"] = IsCloud;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        VarType = json.GetString("varType");
        VarName = json.GetString("varName");
        IsLocal = json.GetBool("isLocal");
        IsCloud = json.GetBool("isCloud");
    }

    public override string GetPrintStringForDebug() =>
        base.GetPrintStringForDebug() + $", VarType = {VarType}, VarName = {VarName}, IsLocal = {IsLocal}, IsCloud = {IsCloud}";
}

/// <summary>
/// Redo creates the variable under its old id, undo deletes it.
/// </summary>
internal sealed class EventsVarCreate : EventsVarExistence
{
    public EventsVarCreate(IVariableModel? variable) : base(variable) => Type = Events.VAR_CREATE;

    public override void Run(bool forward) => SetExists(forward);
}

/// <summary>
/// The mirror image of a creation: undo makes the variable again, redo deletes it.
/// </summary>
internal sealed class EventsVarDelete : EventsVarExistence
{
    public EventsVarDelete(IVariableModel? variable) : base(variable) => Type = Events.VAR_DELETE;

    public override void Run(bool forward) => SetExists(!forward);
}

internal sealed class EventsVarRename : EventsVarBase
{
    /// <param name="variable">Still has its old name.</param>
    public EventsVarRename(IVariableModel? variable, string newName) : base(variable)
    {
        Type = Events.VAR_RENAME;
        if (variable == null) return;
        OldName = variable.VariableName;
        NewName = newName;
    }

    public string OldName { get; set; } = "";

    public string NewName { get; set; } = "";

    /// <summary>
    /// The id stays the same across a rename, so both directions find the variable: after "a"
    /// became "b", undo passes "a" and redo passes "b".
    /// </summary>
    public override void Run(bool forward) => GetEventWorkspace()?.RenameVariableById(VarId, forward ? NewName : OldName);

    public override JObject ToJson()
    {
        var json = base.ToJson();
        json["oldName"] = OldName;
        json["newName"] = NewName;
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        OldName = json.GetString("oldName");
        NewName = json.GetString("newName");
    }

    public override string GetPrintStringForDebug() => base.GetPrintStringForDebug() + $", OldName = {OldName}, NewName = {NewName}";
}
