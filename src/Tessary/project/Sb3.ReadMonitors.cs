using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    /// <summary>From the stage, on which other editors measure monitors, to the layer on which older files of this one do.</summary>
    public const double
        MonitorScaleX = (double)VEStaticData.MONITOR_STAGE_WIDTH / VEStaticData.STAGE_WIDTH,
        MonitorScaleY = (double)VEStaticData.MONITOR_STAGE_HEIGHT / VEStaticData.STAGE_HEIGHT;

    /// <summary>Null for a monitor of something that this program cannot show.</summary>
    /// <param name="isOwn">This program has written the file.</param>
    public static MonitorRecord? DeserializeMonitor(JObject monitorData, IReadOnlyList<RenderedTarget> targets, bool isOwn)
    {
        var json = new RecordReader(monitorData).Skip("id"); // it follows from the others
        string opcode = json.GetString("opcode"), spriteName = json.GetString("spriteName");
        // A sprite may be called like the stage, whose monitors name no sprite.
        var target = spriteName.Length == 0 ? targets[0] : targets.LastOrDefault(target => target.GetName() == spriteName);
        if (target is null)
        {
            // Read for the stage, it would take the place of a monitor of the stage.
            EngineLog.Warning($"Tried to deserialize sprite specific monitor {opcode} but could not find sprite {spriteName}.");
            return null;
        }

        var record = MonitorRecord.Default();
        record.params_ = json.GetJsonObject("params").Properties()
            .ToDictionary(entry => entry.Name, entry => entry.Value.GetString());
        record.viewId = MonitorManager.monitorBlockInfo.TryGetValue(opcode, out var makeId)
            ? makeId(target.id)
            : MonitorManager.getMonitorId(opcode, record.params_, target);
        if (string.IsNullOrEmpty(record.viewId)) return null;

        record.id = MonitorManager.GetIdOnTarget(opcode, record.viewId, target.id);
        record.opcode = opcode;
        record.spriteName = spriteName;
        record.targetId = target.id;
        record.mode = json.GetString("mode");
        record.value = json.GetString("value");
        if (record.mode == "list") (record.viewType, record.value) = (MonitorViewType.List, target.GetVariableById(record.id));
        else if (opcode == "data_variable") record.viewType = MonitorViewType.Slider;
        record.width = (float)ReadNumber(json, "width");
        record.height = (float)ReadNumber(json, "height");
        // Without a place it is laid out where there is room.
        record.x = json["x"].IsNullOrUndefined() ? float.NaN : (float)ReadNumber(json, "x");
        record.y = json["y"].IsNullOrUndefined() ? float.NaN : (float)ReadNumber(json, "y");
        record.dx = (float)ReadNumber(json, "dx");
        record.dy = (float)ReadNumber(json, "dy");
        if (!isOwn && record is { dx: 0, dy: 0 })
        {
            (record.x, record.width) = ((float)(record.x * MonitorScaleX), (float)(record.width * MonitorScaleX));
            (record.y, record.height) = ((float)(record.y * MonitorScaleY), (float)(record.height * MonitorScaleY));
        }
        record.visible = json.GetBool("visible");
        if (record.mode != "list")
        {
            record.sliderMin = json.GetInt("sliderMin");
            record.sliderMax = json.GetInt("sliderMax");
            record.isDiscrete = json.GetBool("isDiscrete");
        }
        record.unknownKeys = json.TakeRest();
        return record;
    }
}
