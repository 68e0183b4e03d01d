using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>The monitors of a scene: those on show and those that the project remembers.</summary>
internal sealed partial class MonitorManager(Context context)
{
    /// <summary>The monitors on show.</summary>
    public SortedDictionary<string, MonitorRecord> monitorState { get; } = new(StringComparer.Ordinal);

    /// <summary>Every monitor of the project; a hidden one comes back where it was.</summary>
    public Dictionary<string, MonitorRecord> hasShowMonitors { get; } = [];

    public void VariableShow(Variable variable)
    {
        if (context.targetManager is not { } manager) return;
        bool isList = variable.type == Variable.LIST_TYPE;
        var record = hasShowMonitors.GetValueOrDefault(variable.id) ?? MonitorRecord.Default();
        record.id = record.viewId = variable.id;
        record.visible = true;
        record.opcode = isList ? "data_listcontents" : "data_variable";
        record.params_ = new() { [isList ? "LIST" : "VARIABLE"] = variable.name };
        record.viewType = isList ? MonitorViewType.List : MonitorViewType.Slider;
        if (isList) record.mode = "list";
        var owner = manager.targets.Find(target => target.isOriginal && target.GetVariableById(variable.id) is not null) ?? manager.Stage;
        record.targetId = owner?.id;
        record.spriteName = owner is { isStage: false } ? owner.GetName() : null;
        monitorState[variable.id] = hasShowMonitors[variable.id] = record;
    }

    public void VariableHide(Variable variable) => requestRemoveMonitor(variable.id);

    /// <summary>Takes a monitor off the stage; the project remembers its place.</summary>
    public void requestRemoveMonitor(string id) => monitorState.Remove(id);

    public void TargetUpdateName(Target target)
    {
        foreach (var record in hasShowMonitors.Values)
            if (record.targetId == target.id && !string.IsNullOrEmpty(record.spriteName)) record.spriteName = target.GetName();
    }

    public void TargetRemoved(string targetId)
    {
        foreach (var (id, record) in hasShowMonitors.ToArray())
        {
            if (record.targetId != targetId) continue;
            hasShowMonitors.Remove(id);
            monitorState.Remove(id);
        }
    }
}
