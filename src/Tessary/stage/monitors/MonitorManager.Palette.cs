using Tessary.Blockwork;

namespace Tessary.VM;

/// <summary>The boxes beside the palette's reporters, which show and hide monitors.</summary>
internal sealed partial class MonitorManager
{
    public void onCheckboxClicked(Block block, bool isChecked)
    {
        if (context.targetManager is not { CurrentTarget: { } current } manager || FindIds(block) is not var (id, viewId)) return;
        context.screen.Sb3Changed = true; // which monitors are shown is saved
        if (!isChecked)
        {
            if (hasShowMonitors.TryGetValue(id, out var hidden)) hidden.visible = false;
            requestRemoveMonitor(id);
            return;
        }
        context.tracker.Track_New("s3_block_value_checked");
        var record = hasShowMonitors.GetValueOrDefault(id) ?? MonitorRecord.Default();
        record.id = id;
        record.viewId = viewId;
        record.opcode = block.realtype;
        record.visible = true;
        record.params_ = getMonitorParams(block);
        record.viewType = getMonitorMode(block);
        if (record.viewType == MonitorViewType.List) record.mode = "list";
        bool belongsToCurrent = targetIdFilters.Contains(block.realtype ?? "")
            || GetVariable(block) is { } variable && current.GetVariableById(variable.VariableId) is not null;
        SetOwner(record, belongsToCurrent ? current : manager.Stage);
        requestAddMonitor(record, true);
    }

    public bool IsBlockChecked(Block block) => FindIds(block) is var (id, _) && monitorState.ContainsKey(id);

    /// <summary>The fields by which a project finds the value again; null for a reporter without any.</summary>
    public static Dictionary<string, string>? getMonitorParams(Block block)
    {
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

    /// <summary>Null for a block that has no monitor.</summary>
    private (string id, string viewId)? FindIds(Block block)
    {
        string opcode = block.realtype ?? "";
        if (context.targetManager.CurrentTarget is not { } current) return null;
        if (GetVariable(block) is { } variable) return (variable.VariableId, variable.VariableId);
        if (monitorBlockInfo.TryGetValue(opcode, out var makeId)) return (makeId(current.id), makeId(current.id));
        return getMonitorId(opcode, getMonitorParams(block), current) is { } viewId
            ? (GetIdOnTarget(opcode, viewId, current.id), viewId)
            : null;
    }

    private static bool IsList(Block block) => block.realtype == "data_listcontents";

    private static IVariableModel? GetVariable(Block block) => block.realtype switch
    {
        "data_variable" => block.GetField("VARIABLE")?.GetVariable(null),
        "data_listcontents" => block.GetField("LIST")?.GetVariable(null),
        _ => null,
    };
}
