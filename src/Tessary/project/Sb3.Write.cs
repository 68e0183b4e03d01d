/*
 * Writes the open project, or a single target of it, as a JSON document in the form that the
 * reading half of this class takes. Serialize ranks the layers of the original targets, has
 * SerializeTarget make a record of each, and adds monitors, extension ids and format data. One
 * ImportedExtensionsInfo passes through all targets and is filled on the way, so the records must
 * exist before its ids are written. What reading could not use, such as unknown keys and records
 * whose files were lost, is merged back in, so that opening and saving a project does not drop it.
 */
using Newtonsoft.Json.Linq;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    // The version is that of the format, not of the program. A file with another one counts as another editor's.
    private const string Agent = "Tessary", Version = "0.2.0";

    /// <summary>
    /// The document of the open project as it is now; it shares nothing with the running scene. The main thread makes it
    /// in one step. See <see cref="SerializeAssets.SerializeAll"/>, which comes first when the files are saved, too.
    /// </summary>
    /// <param name="targetId">Writes the record of this target alone.</param>
    public static JObject Serialize(Context context, string? targetId = null)
    {
        var manager = context.targetManager ?? throw new InvalidOperationException("The scene has no target manager.");
        var extensions = new ImportedExtensionsInfo();
        // Gives the bare target record without the document around it. Any target with this id
        // will do, a clone too; the layer is 0 and the collected extensions are not returned.
        if (targetId is not null)
        {
            var only = manager.GetTargetById(targetId) ?? throw new ArgumentException($"There is no target {targetId}.", nameof(targetId));
            return SerializeTarget(only, extensions, 0);
        }

        // Clones exist only while the project runs and are left out. The layers below are matched
        // to this list by index, so both must come from the same one.
        var targets = manager.targets.FindAll(target => target.isOriginal);
        var layers = GetSimplifiedLayerOrdering(targets);
        var records = targets.Select((target, i) => SerializeTarget(target, extensions, layers[i])).ToArray();
        var monitors = SerializeMonitors(context.monitorManager.hasShowMonitors ?? []);
        // Json.NET takes a token without a parent into the array as it is. The clone keeps the
        // stored monitor out of the document, so a later save can use it again.
        foreach (var unknown in context.projectExtras.UnknownMonitors) monitors.Add(unknown.DeepClone());
        var document = new JObject
        {
            ["targets"] = new JArray(records),
            ["monitors"] = monitors,
            ["extensions"] = new JArray(extensions.extensionIDs),
            ["meta"] = new JObject { ["semver"] = "3.0.0", ["vm"] = Version, ["agent"] = Agent },
        };
        UnknownKeys.Add(document, context.projectExtras.UnknownKeys);
        return document;
    }

    /// <summary>The place of each target from back to front, without gaps.</summary>
    public static int[] GetSimplifiedLayerOrdering(List<RenderedTarget> targets)
    {
        // Indexed by the target's place in the list, not by layer. Layer orders 7, 2, 5 give 2, 0,
        // 1. OrderBy is stable, so targets with equal orders keep their order in the list.
        var ranks = new int[targets.Count];
        int rank = 0;
        foreach (int i in Enumerable.Range(0, ranks.Length).OrderBy(i => targets[i].LayerOrder)) ranks[i] = rank++;
        return ranks;
    }

    /// <param name="extensions">Gets the extensions that the target's scripts use.</param>
    public static JObject SerializeTarget(RenderedTarget target, ImportedExtensionsInfo extensions, int layerOrder)
    {
        var (variables, lists, broadcasts) = SerializeVariables(target.variables);
        // ConvertAll makes a new list, so WithLost can insert into it without touching the
        // target's own costumes. The current costume is renumbered in the same step, because the
        // document counts the lost ones as well.
        var (costumes, currentCostume) =
            WithLost(target.getCostumes().ConvertAll(SerializeCostume), target.lostCostumes, target.CurrentCostume);
        var json = new JObject
        {
            ["isStage"] = target.isStage,
            ["name"] = target.isStage ? StageName : target.GetName(),
            ["variables"] = variables,
            ["lists"] = lists,
            ["broadcasts"] = broadcasts,
            ["blocks"] = target.blocks is { } scripts ? SerializeBlocks(scripts, extensions) : [],
            ["comments"] = SerializeComments(AllComments(target)),
            ["currentCostume"] = currentCostume,
            ["costumes"] = costumes,
            ["sounds"] = WithLost(target.getSounds().ConvertAll(SerializeSound), target.lostSounds, 0).records,
            ["volume"] = target.Volume,
            ["layerOrder"] = layerOrder,
        };
        if (target.isStage) AddStageState(json, target);
        else AddSpriteState(json, target);
        // The counterpart of the loop in ReadScripts: the key is the original opcode, the value
        // its proccode.
        json["disguisedBlocks"] = new JArray(target.disguisedMap.Select(entry =>
            new JObject { ["originalOpcode"] = entry.Key, ["proccode"] = entry.Value }));
        UnknownKeys.Add(json, target.unknownKeys);
        return json;
    }

    /// <summary>
    /// Comments live in two places, on their blocks and on the workspace, and the document has one
    /// table for both. Where an id occurs in both, SerializeComments keeps the workspace one, which
    /// comes later.
    /// </summary>
    private static IEnumerable<Comment> AllComments(RenderedTarget target) =>
        (target.blocks?.blocks.Values.Select(block => block.comment).OfType<Comment>() ?? []).Concat(target.comments.Values);

    public static JObject SerializeComments(IEnumerable<Comment> comments)
    {
        var result = new JObject();
        foreach (var comment in comments)
        {
            var json = new JObject
            {
                ["blockId"] = comment.blockId,
                ["x"] = comment.x,
                ["y"] = comment.y,
                ["width"] = comment.width,
                ["height"] = comment.height,
                ["minimized"] = comment.minimized,
                ["text"] = comment.text,
            };
            UnknownKeys.Add(json, comment.unknownKeys);
            result[comment.id] = json;
        }
        return result;
    }

    /// <summary>
    /// Sorts one table into the three of the document. Scalars and lists become a pair of name and
    /// value, a broadcast its value alone. A type that is neither list nor broadcast counts as a
    /// scalar.
    /// </summary>
    public static (JObject variables, JObject lists, JObject broadcasts) SerializeVariables(Dictionary<string, Variable> variables)
    {
        JObject scalars = [], lists = [], broadcasts = [];
        foreach (var (id, variable) in variables)
        {
            var value = variable.value.ToJson();
            if (variable.type == Variable.BROADCAST_MESSAGE_TYPE) broadcasts[id] = value;
            else (variable.type == Variable.LIST_TYPE ? lists : scalars)[id] = ArrayOf(variable.name, value);
        }
        return (scalars, lists, broadcasts);
    }

    public static JArray SerializeMonitors(Dictionary<string, MonitorRecord> monitors)
    {
        var result = new JArray();
        foreach (var record in monitors.Values)
        {
            // The opcode decides how the value is written, while the mode further down decides
            // about the slider. A list monitor refers to its Variable, whose contents are read
            // now, or writes an empty array if it has none. Other monitors write their text, or an
            // empty one if the value is not a string.
            bool isList = record.opcode == "data_listcontents";
            var json = new JObject
            {
                ["id"] = record.id,
                ["mode"] = record.mode,
                ["opcode"] = record.opcode,
                ["params"] = JObject.FromObject(record.params_ ?? []),
                ["spriteName"] = string.IsNullOrEmpty(record.spriteName) ? null : record.spriteName,
                ["value"] = isList ? (record.value as Variable)?.value.ToJson() ?? new JArray() : record.value as string ?? "",
                ["width"] = Finite(record.width),
                ["height"] = Finite(record.height),
                ["x"] = PlaceOrNull(record.x),
                ["y"] = PlaceOrNull(record.y),
                ["dx"] = PlaceOrNull(record.x / MonitorManager.LayerWidth),
                ["dy"] = PlaceOrNull(record.y / MonitorManager.LayerHeight),
                ["visible"] = record.visible,
            };
            // A monitor in list mode has no slider, so it gets none of these keys.
            if (record.mode != "list")
            {
                json["sliderMin"] = record.sliderMin;
                json["sliderMax"] = record.sliderMax;
                json["isDiscrete"] = record.isDiscrete;
            }
            UnknownKeys.Add(json, record.unknownKeys);
            result.Add(json);
        }
        return result;
    }

    /// <summary>
    /// The grid's side is written as plain digits, which HasGrid can parse; "Normal" fails there
    /// and so means no grid.
    /// </summary>
    private static void AddStageState(JObject json, RenderedTarget stage)
    {
        json["tempo"] = Finite(stage.tempo);
        json["videoTransparency"] = Finite(stage.videoTransparency);
        json["videoState"] = stage.videoState;
        json["textToSpeechLanguage"] = stage.textToSpeechLanguage;
        json["ChessboardMode"] = stage.IsChessboardMode ? stage.context.stageGrid.GridSideLength.ToString() : "Normal";
    }

    /// <summary>
    /// These keys are missing from the stage's record. ReadState ignores x, y and direction on a
    /// stage in any case.
    /// </summary>
    private static void AddSpriteState(JObject json, RenderedTarget sprite)
    {
        json["visible"] = sprite.visible;
        json["x"] = Finite(sprite.X);
        json["y"] = Finite(sprite.Y);
        json["size"] = Finite(sprite.Size);
        json["direction"] = Finite(sprite.Direction);
        json["draggable"] = sprite.draggable;
        json["rotationStyle"] = sprite.rotationStyle;
        json["disabled"] = sprite.disabled;
        json["status"] = sprite.targetStatus.ToString();
    }

    /// <summary>Puts records whose file could not be found back where they were.</summary>
    private static (JArray records, int current) WithLost(List<JObject> records, List<(int Place, JObject Record)> lost, int current)
    {
        // Taken before the loop, since the insertions make the list grow. With no loaded record
        // there is no current one to shift.
        bool hasCurrent = records.Count > 0;
        foreach (var (place, record) in lost)
        {
            // Places are those of the document, so inserting in ascending order restores them. A
            // place past the end, for instance after costumes were deleted, means the end.
            int index = Math.Min(place, records.Count);
            // A record put at or before the current one pushes it back: with A and C loaded, C
            // current at 1 and B lost from place 1, the result is A, B, C with current 2. This
            // reverses ReadCurrentCostume.
            if (hasCurrent && index <= current) current++;
            // The clone leaves the lost record free for the next save.
            records.Insert(index, (JObject)record.DeepClone());
        }
        return (new JArray(records), current);
    }

    // JSON knows neither infinite numbers nor NaN.
    private static double Finite(double number) => double.IsFinite(number) ? number : 0;

    /// <summary>A monitor that was never laid out has no place yet.</summary>
    private static float? PlaceOrNull(float number) => float.IsFinite(number) ? number : null;

    /// <summary>
    /// Keeps a float a float. Widened to double, 0.1 would be written as 0.10000000149011612.
    /// </summary>
    private static float Finite(float number) => float.IsFinite(number) ? number : 0;
}
