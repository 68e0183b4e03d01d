using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    /// <summary>
    /// Puts the state stored in a document back onto the targets of the same names: places, looks, sound settings and
    /// the values of variables. Scripts and costumes stay.
    /// </summary>
    public static async Task DeserializeAndUpdateTargetStatus(JObject json, Context context)
    {
        var work = new FrameShare();
        foreach (var record in json.GetJsonArray("targets").OfType<JObject>())
        {
            var target = record.GetBool("isStage")
                ? context.targetManager.Stage
                : context.targetManager.GetTargetByName(record.GetString("name"), skipStage: true);
            if (target is null)
            {
                // The child has renamed or deleted the sprite since.
                EngineLog.Warning($"There is no target {record.GetString("name")} to refresh.");
                continue;
            }
            UpdateValues(record.GetJsonObject("variables"), target, Variable.SCALAR_TYPE);
            UpdateValues(record.GetJsonObject("lists"), target, Variable.LIST_TYPE);
            target.MakeTargetsDirty();
            ReadState(new RecordReader(record), target);
            target.setDirection(target.Direction);
            target.setXY(target.X, target.Y, force: true);
            target.UpdateGrid();
            await work.Rest();
        }
    }

    private static void UpdateValues(JObject entries, RenderedTarget target, string type)
    {
        foreach (var (key, value) in entries)
        {
            if (value is not JArray { Count: > 1 } entry) continue;
            var variable = target.variables.GetValueOrDefault(ReadVariableId(key));
            if (variable?.type != type) variable = target.GetVariable(entry.GetString(0), type);
            if (variable is not null) variable.value = ReadValue(entry, type);
        }
    }
}
