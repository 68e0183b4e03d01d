using System.Numerics;
using Tessary.Blockwork;
using Tessary.Scenes;
using static Tessary.Core.Locale;

namespace Tessary.VM;

/// <summary>The monitors of a scene: those on show and those that the project remembers.</summary>
internal sealed partial class MonitorManager(Context context) : IDisposable
{
    /// <summary>The size of the monitor layer in its own units.</summary>
    public const float LayerWidth = 333, LayerHeight = 250;

    // The layer's size for projects that keep no position relative to it.
    private const float OldWidth = 530, OldHeight = 400;

    private readonly Dictionary<string, MonitorView> monitorView = [];

    /// <summary>The monitors on show.</summary>
    public SortedDictionary<string, MonitorRecord> monitorState { get; } = new(StringComparer.Ordinal);

    /// <summary>Every monitor of the project; a hidden one comes back where it was.</summary>
    public Dictionary<string, MonitorRecord> hasShowMonitors { get; } = [];

    /// <summary>Null for a monitor that is not on the screen.</summary>
    public MonitorView? GetMonitorView(string id) => monitorView.GetValueOrDefault(id);

    /// <summary>Shows a monitor where it was before. One whose target or variable is gone does not appear.</summary>
    public void requestAddMonitor(MonitorRecord record, bool isManualReCreate)
    {
        if (requestUpdateMonitor(record) || string.IsNullOrEmpty(record.id)) return;
        if (hasShowMonitors.TryGetValue(record.id, out var known) && known != record)
        {
            record.x = known.x;
            record.y = known.y;
            record.dx = known.dx;
            record.dy = known.dy;
            (record.width, record.height) = (known.width, known.height);
        }
        if (context.targetManager.targets.Find(target => target.id == record.targetId) is not { } owner) return;
        monitorState[record.id] = hasShowMonitors[record.id] = record;
        context.toolbox.RequestRefresh();
        if (!VEStaticData.isDravo && context.monitorLayer is { } layer && CreateView(owner, record, layer, isManualReCreate) is { } view)
            monitorView[record.id] = view;
    }

    /// <summary>False when the monitor is not on show.</summary>
    public bool requestUpdateMonitor(MonitorRecord record)
    {
        if (string.IsNullOrEmpty(record.id) || !monitorState.ContainsKey(record.id)) return false;
        monitorState[record.id] = hasShowMonitors[record.id] = record;
        return true;
    }

    /// <summary>Takes a monitor off the stage; the project remembers its place.</summary>
    public void requestRemoveMonitor(string id)
    {
        if (monitorState.Remove(id)) context.toolbox.RequestRefresh();
        if (monitorView.Remove(id, out var view)) view.Dispose();
    }

    public void RemoveAllMonitor()
    {
        foreach (string id in monitorState.Keys.ToArray()) requestRemoveMonitor(id);
        hasShowMonitors.Clear();
        context.monitorLayer?.Reset();
    }

    public bool IsShown(string id) => monitorState.ContainsKey(id);

    public void VariableShow(Variable variable)
    {
        var manager = context.targetManager;
        bool isList = variable.type == Variable.LIST_TYPE;
        var record = hasShowMonitors.GetValueOrDefault(variable.id) ?? MonitorRecord.Default();
        record.id = record.viewId = variable.id;
        record.visible = true;
        record.opcode = isList ? "data_listcontents" : "data_variable";
        record.params_ = new() { [isList ? "LIST" : "VARIABLE"] = variable.name };
        record.viewType = isList ? MonitorViewType.List : MonitorViewType.Slider;
        if (isList) record.mode = "list";
        var owner = manager.targets.Find(target => target.isOriginal && target.GetVariableById(variable.id) is not null);
        record.targetId = (owner ?? manager.Stage)?.id;
        record.spriteName = owner is null ? null : getSpriteName(owner, variable);
        requestAddMonitor(record, false);
    }

    public void VariableHide(Variable variable)
    {
        // Else the monitor would be back when the project is next opened.
        if (hasShowMonitors.TryGetValue(variable.id, out var record)) record.visible = false;
        requestRemoveMonitor(variable.id);
    }

    public void VariableDeleted(IVariableModel variable)
    {
        requestRemoveMonitor(variable.VariableId);
        hasShowMonitors.Remove(variable.VariableId);
    }

    /// <summary>Saved monitors find their variable by its name, so hidden ones follow too.</summary>
    public void VariableRenamed(IVariableModel variable, string newName)
    {
        if (hasShowMonitors.TryGetValue(variable.VariableId, out var record) && record.params_ is { } parameters)
            parameters[parameters.ContainsKey("LIST") ? "LIST" : "VARIABLE"] = newName;
        GetMonitorView(variable.VariableId)?.UpdateTitle();
    }

    public void TargetUpdateName(Target target)
    {
        foreach (var (id, record) in hasShowMonitors)
        {
            if (record.targetId != target.id || string.IsNullOrEmpty(record.spriteName)) continue;
            record.spriteName = target.GetName();
            GetMonitorView(id)?.UpdateTitle();
        }
    }

    public void TargetRemoved(string targetId)
    {
        foreach (var (id, record) in hasShowMonitors.ToArray())
        {
            if (record.targetId != targetId) continue;
            requestRemoveMonitor(id);
            hasShowMonitors.Remove(id);
        }
    }

    public void UpdateMonitorPos(string id, Vector2 position)
    {
        if (!hasShowMonitors.TryGetValue(id, out var record)) return;
        (record.x, record.y) = (position.X, position.Y);
        (record.dx, record.dy) = (position.X / LayerWidth, position.Y / LayerHeight);
    }

    public void UpdateMonitorSize(string id, float width, float height)
    {
        if (hasShowMonitors.TryGetValue(id, out var record)) (record.width, record.height) = (width, height);
    }

    /// <summary>Places a loaded monitor; older projects measure the layer otherwise.</summary>
    public static void CheckMonitorPosition(MonitorRecord record)
    {
        if (record.dx == 0) record.dx = record.x / OldWidth;
        if (record.dy == 0) record.dy = record.y / OldHeight;
        record.x = record.dx * LayerWidth;
        record.y = record.dy * LayerHeight;
    }

    /// <summary>Remembers a loaded monitor, which need not be on show.</summary>
    public void AddMonitorData(MonitorRecord record)
    {
        if (!string.IsNullOrEmpty(record.id)) hasShowMonitors[record.id] = record;
    }

    public void onLanguageChanged(LocaleLanguage language)
    {
        foreach (var view in monitorView.Values) view.OnLanguageChanged(language);
    }

    /// <summary>To be called every second frame.</summary>
    public void Update()
    {
        foreach (var view in monitorView.Values) view.Update();
    }

    public void Dispose()
    {
        foreach (var view in monitorView.Values) view.Dispose();
        monitorView.Clear();
        monitorState.Clear();
    }

    private MonitorView? CreateView(RenderedTarget target, MonitorRecord record, IMonitorLayer layer, bool isManualReCreate)
    {
        var variable = MonitorView.GetVariable(context, record);
        bool isData = record.opcode?.Contains("data_") ?? false;
        if (isData && (variable is null || BlockworkStatics.MatchNameIgnoreRegex(variable.name))) return null;
        MonitorView? view = record.viewType switch
        {
            MonitorViewType.List when variable is not null => new MonitorViewList(target, record, layer, isManualReCreate, variable),
            MonitorViewType.Slider when variable is not null => new MonitorViewSlider(target, record, layer, isManualReCreate, variable),
            MonitorViewType.Default => new MonitorViewDefault(target, record, layer, isManualReCreate, context.currentLanguage),
            _ => null,
        };
        if (view is null) return null;
        if (record.mode == "large") view.SetViewState(StageTipState.LargeReadout);
        if (record.mode == "slider") view.SetViewState(StageTipState.Slider);
        view.SetViewStateCallback(record.UpdateState);
        return view;
    }
}
