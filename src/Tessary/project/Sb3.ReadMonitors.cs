using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    private static readonly HashSet<string> MonitorKeys =
    [
        "id", "mode", "opcode", "params", "spriteName", "value", "width", "height", "x", "y", "dx", "dy", "visible", "sliderMin",
        "sliderMax", "isDiscrete",
    ];

    /// <summary>Null for a monitor of something that this program cannot show.</summary>
    public static MonitorRecord? DeserializeMonitor(JObject monitorData, IReadOnlyList<RenderedTarget> targets)
    {
        string opcode = monitorData.GetString("opcode"), spriteName = monitorData.GetString("spriteName");
        // A sprite may be called like the stage, whose monitors name no sprite.
        var target = spriteName.Length == 0 ? targets[0] : targets.LastOrDefault(target => target.GetName() == spriteName);
        if (target is null)
        {
            // Read for the stage, it would take the place of a monitor of the stage.
            EngineLog.Warning($"Tried to deserialize sprite specific monitor {opcode} but could not find sprite {spriteName}.");
            return null;
        }

        var record = MonitorRecord.Default();
        record.params_ = monitorData.GetJsonObject("params").Properties()
            .ToDictionary(entry => entry.Name, entry => entry.Value.GetString());
        record.viewId = MonitorManager.monitorBlockInfo.TryGetValue(opcode, out var makeId)
            ? makeId(target.id)
            : MonitorManager.getMonitorId(opcode, record.params_, target);
        if (string.IsNullOrEmpty(record.viewId)) return null;

        record.id = MonitorManager.GetIdOnTarget(opcode, record.viewId, target.id);
        record.opcode = opcode;
        record.spriteName = spriteName;
        record.targetId = target.id;
        record.mode = monitorData.GetString("mode");
        record.value = monitorData.GetString("value");
        if (record.mode == "list") (record.viewType, record.value) = (MonitorViewType.List, target.GetVariableById(record.id));
        else if (opcode == "data_variable") record.viewType = MonitorViewType.Slider;
        record.width = (float)ReadNumber(monitorData, "width");
        record.height = (float)ReadNumber(monitorData, "height");
        // Without a place it is laid out where there is room.
        record.x = monitorData["x"].IsNullOrUndefined() ? float.NaN : (float)ReadNumber(monitorData, "x");
        record.y = monitorData["y"].IsNullOrUndefined() ? float.NaN : (float)ReadNumber(monitorData, "y");
        record.dx = (float)ReadNumber(monitorData, "dx");
        record.dy = (float)ReadNumber(monitorData, "dy");
        record.visible = monitorData.GetBool("visible");
        if (record.mode != "list")
        {
            record.sliderMin = monitorData.GetInt("sliderMin");
            record.sliderMax = monitorData.GetInt("sliderMax");
            record.isDiscrete = monitorData.GetBool("isDiscrete");
        }
        record.unknownKeys = UnknownKeys.Of(monitorData, MonitorKeys);
        return record;
    }
}
