/*
 * Turns one target record of a project document into a RenderedTarget, given pictures, sounds and
 * blocks that were loaded beforehand. ParseZedavuzObject builds the sprite and its target, hands
 * one RecordReader on to ReadScripts, ReadVariables and ReadState, and at the end keeps the
 * leftover keys as unknownKeys for SerializeTarget to write back. The target is filled in place
 * and the order matters: blocks come before comments, and the lost costumes before the state.
 * ReadState, ReadValue and ReadVariableId also serve DeserializeAndUpdateTargetStatus, which
 * refreshes targets that already exist.
 */
using System.Globalization;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    /// <summary>
    /// Written as the stage's name whatever the target itself is called. Reading tells the stage by
    /// isStage, not by this name.
    /// </summary>
    private const string StageName = "Stage";

    /// <summary>Makes the target of one record from its loaded pictures and sounds and its blocks.</summary>
    public static RenderedTarget ParseZedavuzObject(
        JObject obj, Context context, ImportedProject project, TargetAssets assets, List<BlockSkeleton> blocks)
    {
        context.platformService.SaveEngineLog("ParseZedavuzObject " + obj.GetString("name"));
        // Skipped keys do not end up in unknownKeys. SerializeTarget writes the first four afresh;
        // the last three are dropped for good.
        var json = new RecordReader(obj)
            .Skip("costumes", "sounds", "blocks", "layerOrder") // read before
            .Skip("targetPaneOrder", "id", "isOriginal"); // of a session that is over
        // The open project does not change while another one is read.
        var editor = context.stageEditor;
        context.stageEditor = NoScreen.Instance;
        try
        {
            var sprite = new Sprite(context) { name = json.GetString("name") };
            sprite.setCostumes(assets.cosutms);
            sprite.sounds.AddRange(assets.sounds);
            var target = sprite.createClone(json.GetBool("isStage"));
            (target.lostCostumes, target.lostSounds) = (assets.lostCostumes, assets.lostSounds);
            ReadScripts(json, blocks, target, project.extensionsInfo, context.isTeacherMode);
            ReadVariables(json, target, project.cloudData);
            // Needs the costumes and the lost lists in place, because ReadCurrentCostume counts
            // both.
            ReadState(json, target);
            bool hasGrid = HasGrid(target.isStage, json.GetString("ChessboardMode"), out int side);
            if (hasGrid) (target.IsChessboardMode, project.extras.GridSide) = (true, side);
            // Has to follow all the reads above, or keys that are understood would be kept as
            // unknown ones too.
            target.unknownKeys = json.TakeRest();
            return target;
        }
        finally
        {
            // Runs even when the record cannot be read, so the open project gets its editor back
            // before the exception travels on.
            context.stageEditor = editor;
        }
    }

    private static void ReadScripts(
        RecordReader obj, List<BlockSkeleton> blocks, RenderedTarget target, ImportedExtensionsInfo extensions, bool teacherMode)
    {
        var scripts = target.blocks = new VM.Blocks(teacherMode);
        // ReadComments looks blocks up by id, so they are loaded first.
        scripts.Load(blocks);
        foreach (var block in blocks) extensions.Add(block.Opcode);
        ReadComments(obj, target, scripts);
        foreach (var entry in obj.GetJsonArray("disguisedBlocks").OfType<JObject>())
            target.disguisedMap[entry.GetString("originalOpcode")] = entry.GetString("proccode");
    }

    /// <summary>A comment on a block that is gone, or that has one already, lies on the workspace, where it can be seen.</summary>
    private static void ReadComments(RecordReader obj, RenderedTarget target, VM.Blocks scripts)
    {
        var comments = obj.GetJsonObject("comments");
        if (comments.Count == 0) return;
        // The link may be recorded on either side.
        var owners = new Dictionary<string, string>();
        // Notes which block claims which comment. The first claimant in document order wins and
        // later ones are only logged. A block stored as a short list is not an object and claims
        // nothing.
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
            if (value is not JObject record) continue;
            var json = new RecordReader(record);
            string blockId = json.GetString("blockId");
            var comment = new Comment(id, json.GetString("text"), ReadPlace(json, "x"), ReadPlace(json, "y"),
                ReadPlace(json, "width"), ReadPlace(json, "height"), json.GetBool("minimized"))
            {
                unknownKeys = json.TakeRest(),
            };
            // The comment's own blockId is tried first, and a block's claim only if that id finds
            // no block. When the block found has a comment already, there is no second try: if
            // blockId names b1, which is taken, a claim by b2 does not help and the comment goes
            // to the workspace.
            if ((scripts.getBlock(blockId) ?? scripts.getBlock(owners.GetValueOrDefault(id))) is { comment: null } block)
            {
                comment.blockId = block.id;
                block.comment = comment;
            }
            else
            {
                // An empty blockId is normal for a free comment, so only a link that failed is
                // reported.
                if (blockId.Length > 0)
                    ScriptLog.Warn($"comment {id} has no such block id {blockId} or block does not have one comment");
                target.comments[comment.id] = comment;
            }
        }
    }

    /// <summary>
    /// The three kinds share target.variables, so when an id occurs twice the later entry stays: a
    /// list replaces a scalar, a broadcast replaces either.
    /// </summary>
    private static void ReadVariables(RecordReader obj, RenderedTarget target, CloudDataManager cloudData)
    {
        foreach (var (key, value) in obj.GetJsonObject("variables"))
        {
            if (value is not JArray { Count: > 0 } entry) continue;
            // A cloud variable needs all four conditions: ["score", 5, true] is one on the stage
            // while there is room, but a plain variable on a sprite.
            bool isCloud = entry.Count == 3 && entry.GetBool(2) && target.isStage && cloudData.CanAddCloudVariable;
            if (isCloud) cloudData.AddCloudVariable();
            Add(key, entry.GetString(0), Variable.SCALAR_TYPE, isCloud).value = ReadValue(entry, Variable.SCALAR_TYPE);
        }
        foreach (var (key, value) in obj.GetJsonObject("lists"))
        {
            if (value is not JArray { Count: > 0 } entry) continue;
            Add(key, entry.GetString(0), Variable.LIST_TYPE).value = ReadValue(entry, Variable.LIST_TYPE);
        }
        // A broadcast is stored as its bare name, not as a list of name and value.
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
        // An entry with a name alone gives null here. For a list, null or anything else that is
        // not an array becomes an empty list.
        var value = entry.ElementAtOrDefault(1);
        return DataStruct.FromJson(type == Variable.LIST_TYPE ? value as JArray ?? [] : value);
    }

    /// <summary>Sets what the record names and leaves the rest.</summary>
    private static void ReadState(RecordReader obj, RenderedTarget target)
    {
        if (obj.ContainsKey("tempo")) target.tempo = ReadNumber(obj, "tempo");
        if (obj.ContainsKey("volume")) target.Volume = ReadNumber(obj, "volume");
        if (obj.ContainsKey("videoTransparency")) target.videoTransparency = (float)ReadNumber(obj, "videoTransparency");
        if (obj.ContainsKey("videoState")) target.videoState = obj.GetString("videoState");
        if (obj.ContainsKey("textToSpeechLanguage")) target.textToSpeechLanguage = obj.GetString("textToSpeechLanguage", null);
        bool canMove = !target.isStage; // whatever the document says
        if (obj.ContainsKey("x") && canMove) target.X = ReadNumber(obj, "x");
        if (obj.ContainsKey("y") && canMove) target.Y = ReadNumber(obj, "y");
        if (obj.ContainsKey("direction") && canMove) target.Direction = ReadNumber(obj, "direction");
        if (obj.ContainsKey("visible")) target.visible = obj.GetBool("visible");
        if (obj.ContainsKey("currentCostume")) target.CurrentCostume = ReadCurrentCostume(obj, target);
        if (obj.ContainsKey("size")) target.setSize(ReadNumber(obj, "size"), ignoreScaleLimit: true);
        if (obj.ContainsKey("rotationStyle")) target.setRotationStyle(obj.GetString("rotationStyle"));
        if (obj.ContainsKey("disabled")) target.disabled = obj.GetBool("disabled");
        if (obj.ContainsKey("status")) target.targetStatus = ReadStatus(obj.GetString("status"));
        if (obj.ContainsKey("draggable")) target.draggable = obj.GetBool("draggable");
    }

    /// <summary>The document counts costumes that could not be loaded, too.</summary>
    private static int ReadCurrentCostume(RecordReader obj, RenderedTarget target)
    {
        int place = obj.GetInt("currentCostume");
        // Lost costumes that stood before the current one are taken off. With costumes 0 to 3 in
        // the document and 1 lost, current 2 becomes 1. If the current one is itself lost, the
        // number points to the costume that followed it.
        place -= target.lostCostumes.Count(lost => lost.Place < place);
        // Keeps the number inside the loaded costumes; with none loaded it is 0.
        return Math.Clamp(place, 0, Math.Max(0, target.CostumeCount - 1));
    }

    /// <summary>Whether this is a stage with a grid. "Normal" or a side that does not fit the stage is none.</summary>
    /// <param name="side">Of a cell.</param>
    public static bool HasGrid(JToken target, out int side) =>
        HasGrid(target.GetBool("isStage"), target.GetString("ChessboardMode"), out side);

    /// <summary>
    /// NumberStyles.None admits digits only, so "Normal", "-40" and " 40" all fail. The side may be
    /// set even when the answer is false, for instance on a sprite, so callers must look at the
    /// answer first.
    /// </summary>
    private static bool HasGrid(bool isStage, string mode, out int side) =>
        int.TryParse(mode, NumberStyles.None, CultureInfo.InvariantCulture, out side) && isStage && Lessons.GameConsts.FitsStage(side);

    /// <summary>
    /// TryParse also accepts a number in text form, even one that no member has; IsDefined turns
    /// that away. Unknown names become SHOW.
    /// </summary>
    private static Target.TargetStatus ReadStatus(string name) =>
        Enum.TryParse(name, out Target.TargetStatus status) && Enum.IsDefined(status) ? status : Target.TargetStatus.SHOW;

    /// <summary>
    /// Variables are known by their id as XML writes it. One that was saved so is not written anew, or it would
    /// grow with each saving.
    /// </summary>
    private static string ReadVariableId(string id) => XmlEscape.xmlEscape(System.Net.WebUtility.HtmlDecode(id));
}
