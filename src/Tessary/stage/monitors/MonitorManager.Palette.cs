/*
 * Ticking a reporter's box fills a MonitorRecord from its block and hands it to requestAddMonitor;
 * unticking marks the record hidden and takes the monitor off the stage. Both paths and
 * IsBlockChecked get the id from FindIds, so that the box and the monitor agree. The static
 * helpers treat a block as data when GetVariable finds its variable, and otherwise go by its type
 * and fields. monitorState holds what is on show, while hasShowMonitors also keeps hidden records.
 */
using Tessary.Blockwork;

namespace Tessary.VM;

/// <summary>The boxes beside the palette's reporters, which show and hide monitors.</summary>
internal sealed partial class MonitorManager
{
    public void onCheckboxClicked(Block block, bool isChecked)
    {
        if (context.targetManager.CurrentTarget is not { } current || FindIds(block) is not var (id, viewId)) return;
        context.screen.Sb3Changed = true; // which monitors are shown is saved
        if (!isChecked)
        {
            // requestRemoveMonitor leaves the record in hasShowMonitors, so the flag must be
            // cleared here for the monitor to count as hidden.
            if (hasShowMonitors.TryGetValue(id, out var hidden)) hidden.visible = false;
            requestRemoveMonitor(id);
            return;
        }
        context.tracker.Track_New("s3_block_value_checked");
        // Reusing the known record keeps its position, size, slider range and mode; only what the
        // block decides is written again below.
        var record = hasShowMonitors.GetValueOrDefault(id) ?? MonitorRecord.Default();
        record.id = id;
        record.viewId = viewId;
        record.opcode = block.realtype;
        record.visible = true;
        record.params_ = getMonitorParams(block);
        record.viewType = getMonitorMode(block);
        if (record.viewType == MonitorViewType.List) record.mode = "list";
        // A reporter that each sprite has for itself belongs to the current target, a variable to
        // its owner and the rest to the stage. requestAddMonitor shows nothing if no target has
        // this id.
        record.targetId = targetIdFilters.Contains(block.realtype ?? "") ? current.id : getMonitorTarget(block, current);
        record.spriteName = getSpriteName(current, block);
        requestAddMonitor(record, true);
    }

    /// <summary>
    /// The id can contain the current target's, so the same palette block may be ticked for one
    /// sprite and not for another.
    /// </summary>
    public bool IsBlockChecked(Block block) => FindIds(block) is var (id, _) && monitorState.ContainsKey(id);

    /// <summary>The fields by which a project finds the value again; null for a reporter without any.</summary>
    public static Dictionary<string, string>? getMonitorParams(Block block)
    {
        // A variable is stored by name, not by id, which is why VariableRenamed has to update this
        // entry.
        if (GetVariable(block) is { } variable) return new() { [IsList(block) ? "LIST" : "VARIABLE"] = variable.VariableName };
        foreach (string field in new[] { "NUMBER_NAME", "CURRENTMENU", "ATTRIBUTE" })
            if (block.GetFieldValue(field) is { } value) return new() { [field] = value };
        return null;
    }

    public static MonitorViewType getMonitorMode(Block block)
    {
        if (GetVariable(block) is null) return MonitorViewType.Default;
        return IsList(block) ? MonitorViewType.List : MonitorViewType.Slider;
    }

    /// <summary>The id of the given target where it owns the block's variable, else the stage's.</summary>
    public static string? getMonitorTarget(Block block, Target currentTarget) =>
        GetVariable(block) is { } variable ? getMonitorTarget(variable, currentTarget) : currentTarget.context.targetManager.Stage?.id;

    /// <summary>
    /// Null only when the current target does not own the variable and there is no stage.
    /// </summary>
    public static string? getMonitorTarget(IVariableModel variable, Target currentTarget) =>
        Owns(currentTarget, variable) ? currentTarget.id : currentTarget.context.targetManager.Stage?.id;

    /// <summary>Null when the value is not a sprite's own.</summary>
    public static string? getSpriteName(Target target, Block block)
    {
        // TargetUpdateName skips records without a sprite name, so a null here also keeps renames
        // away from the monitor.
        if (GetVariable(block) is { } variable) return getSpriteName(target, variable);
        return !target.isStage && targetIdFilters.Contains(block.realtype ?? "") ? target.GetName() : null;
    }

    public static string? getSpriteName(Target target, IVariableModel variable) =>
        !target.isStage && Owns(target, variable) ? target.GetName() : null;

    private static bool Owns(Target target, IVariableModel variable) => target.GetVariableById(variable.VariableId) is not null;

    /// <summary>Null for a block that has no monitor.</summary>
    private (string id, string viewId)? FindIds(Block block)
    {
        string opcode = block.realtype ?? "";
        if (context.targetManager.CurrentTarget is not { } current) return null;
        if (GetVariable(block) is { } variable) return (variable.VariableId, variable.VariableId);
        // These ids need no fields, and the id and the view id are the same: for target "t1",
        // motion_xposition gives "t1_xposition" twice.
        if (monitorBlockInfo.TryGetValue(opcode, out var makeId)) return (makeId(current.id), makeId(current.id));
        // With "name" chosen, looks_costumenumbername on target "t1" gives the view id
        // "looks_costumename" and the id "t1_looks_costumename".
        return getMonitorId(opcode, getMonitorParams(block), current) is { } viewId
            ? (GetIdOnTarget(opcode, viewId, current.id), viewId)
            : null;
    }

    private static bool IsList(Block block) => block.realtype == "data_listcontents";

    /// <summary>
    /// Looks at the block's type first, so a field called VARIABLE or LIST on another kind of block
    /// is ignored.
    /// </summary>
    private static IVariableModel? GetVariable(Block block) => block.realtype switch
    {
        "data_variable" => block.GetField("VARIABLE")?.GetVariable(null),
        "data_listcontents" => block.GetField("LIST")?.GetVariable(null),
        _ => null,
    };
}
