using System.Globalization;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    private const string StageName = "Stage";

    private static readonly HashSet<string> TargetKeys =
    [
        "isStage", "name", "variables", "lists", "broadcasts", "blocks", "comments", "currentCostume", "costumes", "sounds",
        "volume", "layerOrder", "tempo", "videoTransparency", "videoState", "textToSpeechLanguage", "ChessboardMode", "visible",
        "x", "y", "size", "direction", "draggable", "rotationStyle", "disabled", "status", "disguisedBlocks",
        "targetPaneOrder", "id", "isOriginal", // of a session that is over
    ];

    private static readonly HashSet<string> CommentKeys = ["blockId", "x", "y", "width", "height", "minimized", "text"];

    /// <summary>Makes the target of one record from its loaded pictures and sounds and its blocks.</summary>
    public static RenderedTarget ParseZedavuzObject(
        JObject obj, Context context, ImportedProject project, TargetAssets assets, List<BlockSkeleton> blocks)
    {
        context.platformService.SaveEngineLog("ParseZedavuzObject " + obj.GetString("name"));
        // The open project does not change while another one is read.
        var editor = context.stageEditor;
        context.stageEditor = NoScreen.Instance;
        try
        {
            var sprite = new Sprite(context) { name = obj.GetString("name") };
            sprite.setCostumes(assets.cosutms);
            sprite.sounds.AddRange(assets.sounds);
            var target = sprite.createClone(obj.GetBool("isStage"));
            target.unknownKeys = UnknownKeys.Of(obj, TargetKeys);
            (target.lostCostumes, target.lostSounds) = (assets.lostCostumes, assets.lostSounds);
            ReadScripts(obj, blocks, target, project.extensionsInfo, context.isTeacherMode);
            ReadVariables(obj, target, project.cloudData);
            ReadState(obj, target);
            if (HasGrid(obj, out int side)) (target.IsChessboardMode, project.extras.GridSide) = (true, side);
            return target;
        }
        finally
        {
            context.stageEditor = editor;
        }
    }

    private static void ReadScripts(
        JObject obj, List<BlockSkeleton> blocks, RenderedTarget target, ImportedExtensionsInfo extensions, bool teacherMode)
    {
        var scripts = target.blocks = new VM.Blocks(teacherMode);
        scripts.Load(blocks);
        foreach (var block in blocks) extensions.Add(block.Opcode);
        ReadComments(obj, target, scripts);
        foreach (var entry in obj.GetJsonArray("disguisedBlocks").OfType<JObject>())
            target.disguisedMap[entry.GetString("originalOpcode")] = entry.GetString("proccode");
    }

    /// <summary>A comment on a block that is gone, or that has one already, lies on the workspace, where it can be seen.</summary>
    private static void ReadComments(JObject obj, RenderedTarget target, VM.Blocks scripts)
    {
        var comments = obj.GetJsonObject("comments");
        if (comments.Count == 0) return;
        // The link may be recorded on either side.
        var owners = new Dictionary<string, string>();
        foreach (var (blockId, block) in obj.GetJsonObject("blocks"))
        {
            if (block is not JObject record || record.GetString("comment") is not { Length: > 0 } claimed) continue;
            if (owners.TryAdd(claimed, blockId)) continue;
            string first = owners[claimed];
            ScriptLog.Warn($"comment id {claimed} with block {blockId} and type {record.GetString("opcode")} "
                + $"is allready with block {first} and type {scripts.getBlock(first)?.Opcode}");
        }

        foreach (var (id, value) in comments)
        {
            if (value is not JObject json) continue;
            var comment = new Comment(id, json.GetString("text"), ReadPlace(json, "x"), ReadPlace(json, "y"),
                ReadPlace(json, "width"), ReadPlace(json, "height"), json.GetBool("minimized"))
            {
                unknownKeys = UnknownKeys.Of(json, CommentKeys),
            };
            if ((scripts.getBlock(json.GetString("blockId")) ?? scripts.getBlock(owners.GetValueOrDefault(id))) is { comment: null } block)
            {
                comment.blockId = block.id;
                block.comment = comment;
            }
            else
            {
                if (json.GetString("blockId") is { Length: > 0 } lost)
                    ScriptLog.Warn($"comment {id} has no such block id {lost} or block does not have one comment");
                target.comments[comment.id] = comment;
            }
        }
    }

    private static void ReadVariables(JObject obj, RenderedTarget target, CloudDataManager cloudData)
    {
        foreach (var (key, value) in obj.GetJsonObject("variables"))
        {
            if (value is not JArray { Count: > 0 } entry) continue;
            bool isCloud = entry.Count == 3 && entry.GetBool(2) && target.isStage && cloudData.CanAddCloudVariable;
            if (isCloud) cloudData.AddCloudVariable();
            Add(key, entry.GetString(0), Variable.SCALAR_TYPE, isCloud).value = ReadValue(entry, Variable.SCALAR_TYPE);
        }
        foreach (var (key, value) in obj.GetJsonObject("lists"))
        {
            if (value is not JArray { Count: > 0 } entry) continue;
            Add(key, entry.GetString(0), Variable.LIST_TYPE).value = ReadValue(entry, Variable.LIST_TYPE);
        }
        foreach (var (key, value) in obj.GetJsonObject("broadcasts")) Add(key, value.GetString(), Variable.BROADCAST_MESSAGE_TYPE);
        Variable.TableChanged();

        Variable Add(string key, string name, string type, bool isCloud = false)
        {
            string id = ReadVariableId(key);
            return target.variables[id] = new Variable(id, name, type, isCloud, isDefault: false, isLocal: !target.isStage);
        }
    }

    /// <summary>A list is always a list, whatever the document says.</summary>
    private static DataStruct ReadValue(JArray entry, string type)
    {
        var value = entry.ElementAtOrDefault(1);
        return DataStruct.FromJson(type == Variable.LIST_TYPE ? value as JArray ?? [] : value);
    }

    /// <summary>Sets what the record names and leaves the rest.</summary>
    private static void ReadState(JObject obj, RenderedTarget target)
    {
        if (obj.ContainsKey("tempo")) target.tempo = ReadNumber(obj, "tempo");
        if (obj.ContainsKey("volume")) target.Volume = ReadNumber(obj, "volume");
        if (obj.ContainsKey("videoTransparency")) target.videoTransparency = (float)ReadNumber(obj, "videoTransparency");
        if (obj.ContainsKey("videoState")) target.videoState = obj.GetString("videoState");
        if (obj.ContainsKey("textToSpeechLanguage")) target.textToSpeechLanguage = obj.GetString("textToSpeechLanguage", null);
        if (!target.isStage) ReadPlace(obj, target); // the stage has none, whatever the document says
        if (obj.ContainsKey("visible")) target.visible = obj.GetBool("visible");
        if (obj.ContainsKey("currentCostume")) target.CurrentCostume = ReadCurrentCostume(obj, target);
        if (obj.ContainsKey("size")) target.setSize(ReadNumber(obj, "size"), ignoreScaleLimit: true);
        if (obj.ContainsKey("rotationStyle")) target.setRotationStyle(obj.GetString("rotationStyle"));
        if (obj.ContainsKey("disabled")) target.disabled = obj.GetBool("disabled");
        if (obj.ContainsKey("status")) target.targetStatus = ReadStatus(obj.GetString("status"));
        if (obj.ContainsKey("draggable")) target.draggable = obj.GetBool("draggable");
    }

    private static void ReadPlace(JObject obj, RenderedTarget sprite)
    {
        if (obj.ContainsKey("x")) sprite.X = ReadNumber(obj, "x");
        if (obj.ContainsKey("y")) sprite.Y = ReadNumber(obj, "y");
        if (obj.ContainsKey("direction")) sprite.Direction = ReadNumber(obj, "direction");
    }

    /// <summary>The document counts costumes that could not be loaded, too.</summary>
    private static int ReadCurrentCostume(JObject obj, RenderedTarget target)
    {
        int place = obj.GetInt("currentCostume");
        place -= target.lostCostumes.Count(lost => lost.Place < place);
        return Math.Clamp(place, 0, Math.Max(0, target.CostumeCount - 1));
    }

    /// <summary>Whether this is a stage with a grid. "Normal" or a side that does not fit the stage is none.</summary>
    /// <param name="side">Of a cell.</param>
    public static bool HasGrid(JToken target, out int side)
    {
        string mode = target.GetString("ChessboardMode");
        return int.TryParse(mode, NumberStyles.None, CultureInfo.InvariantCulture, out side)
            && Lessons.GameConsts.FitsStage(side) && target.GetBool("isStage");
    }

    private static Target.TargetStatus ReadStatus(string name) =>
        Enum.TryParse(name, out Target.TargetStatus status) && Enum.IsDefined(status) ? status : Target.TargetStatus.SHOW;

    /// <summary>
    /// Variables are known by their id as XML writes it. One that was saved so is not written anew, or it would
    /// grow with each saving.
    /// </summary>
    private static string ReadVariableId(string id) => XmlEscape.xmlEscape(System.Net.WebUtility.HtmlDecode(id));
}
