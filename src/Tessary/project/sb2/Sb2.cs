/*
 * Turns a document of the older format into the JSON that Sb3 reads. Convert and Deserialize each
 * make a reader for one document, since its variable ids and messages are shared by the stage, the
 * sprites and the monitors. The stage is converted first, then the sprites and the monitors, and
 * the messages are collected last. Each target's scripts go through an Sb2Scripts of its own,
 * while pictures and sounds become records that only name their files. Deserialize then hands the
 * result to Sb3 for loading.
 */
using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Scenes;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>Reads the older format, in which library sprites come too, by writing it anew in the present one.</summary>
internal sealed class Sb2
{
    /// <summary>
    /// FileRecord tries these in order after the format that the name states; the first also stands
    /// in when the name has no extension.
    /// </summary>
    private static readonly string[] PictureFormats = ["png", "jpg", "svg"], SoundFormats = ["wav", "mp3"];

    private readonly ProjectArchive? _zip;
    private readonly Sb2VariableIds _variableIds = new();
    private readonly GlobalBroadcastMsgState _messages = new();

    private Sb2(ProjectArchive? zip) => _zip = zip;

    /// <summary>The document in the present format, without a project made from it. Any thread may call it.</summary>
    public static JObject Convert(JObject json, ProjectArchive zip) => new Sb2(zip).ParseProject(json);

    /// <summary>There, the document is the stage, and the sprites are its children.</summary>
    public static bool IsOlderFormat(JObject json) => json.ContainsKey("objName") && !json.ContainsKey("targets");

    /// <param name="optForceSprite">The document is one sprite, not a stage with its sprites.</param>
    /// <inheritdoc cref="Sb3.Deserialize"/>
    public static async Task<(bool success, ImportedProject project)> Deserialize(
        JObject json, Context context, bool optForceSprite, ProjectArchive? zip)
    {
        var reader = new Sb2(zip);
        // The conversion needs no context, so it runs on a worker thread. A lone sprite comes out
        // as a bare target, without targets or monitors around it, so Sb3 is told optForceSprite
        // as well.
        JObject document = await Task.Run(
            () => optForceSprite ? reader.ParseZedavuzObject(json, topLevel: false) : reader.ParseProject(json));
        var read = await Sb3.Deserialize(document, context, zip, optForceSprite);
        if (!read.success) EngineLog.Warning("Load Zedavuz assets failed.");
        return read;
    }

    private JObject ParseProject(JObject json)
    {
        JObject stage = ParseZedavuzObject(json, topLevel: true);
        var children = json.GetJsonArray("children").OfType<JObject>()
            .ToLookup(child => child.ContainsKey("objName") || child.ContainsKey("all"));
        var targets = new JArray(stage, ReorderParsedTargets(children[true]));
        var monitors = new JArray(children[false].Select(child => ParseMonitorObject(child, json)).OfType<JObject>());
        // Runs last, because the scripts of all targets add messages, and a free name for the
        // unnamed one can be picked only when the others are known. The stage is already inside
        // targets, but Json.NET attaches a token without a parent uncopied, so this still reaches
        // the document.
        stage["broadcasts"] = _messages.CollectMessages();
        return new JObject { ["targets"] = targets, ["monitors"] = monitors };
    }

    /// <summary>The older format lists sprites from back to front, the present one as the sprite panel does.</summary>
    private IEnumerable<JObject> ReorderParsedTargets(IEnumerable<JObject> sprites)
    {
        // The layer is the place among the sprites before sorting, so monitors between them leave
        // no gaps. With A (indexInLibrary 2) stored before B (1), B comes out first with
        // layerOrder 2, then A with 1.
        foreach (var (layer, old) in sprites.Index().OrderBy(each => each.Item.GetInt("indexInLibrary")))
        {
            JObject sprite = ParseZedavuzObject(old, topLevel: false);
            sprite["layerOrder"] = layer + 1;
            yield return sprite;
        }
    }

    private JObject ParseZedavuzObject(JObject old, bool topLevel)
    {
        // Copied, so that setting layerOrder on the result leaves the input as it was.
        if (old["all"] is JObject wrapped) return (JObject)wrapped.DeepClone(); // in the present format already
        EngineLog.Info($"zedavuz obj is {old.GetString("objName")}");
        var declared = RecordsOf(old, "variables").Select(variable => (variable.GetString("name"), Variable.SCALAR_TYPE))
            .Concat(RecordsOf(old, "lists").Select(list => (list.GetString("listName"), Variable.LIST_TYPE)));
        // One getter serves both the blocks and the variable tables below, so that a block and the
        // declaration it uses get their id the same way. Only a sprite passes names of its own.
        VariableIdGetter getVariableId = _variableIds.GenerateVariableIdGetter(topLevel ? [] : declared);
        var scripts = new Sb2Scripts(getVariableId, _messages, isStage: topLevel);
        scripts.ParseScripts(old.GetJsonArray("scripts"));
        var target = new JObject
        {
            ["isStage"] = topLevel,
            ["name"] = topLevel ? "Stage" : old.GetString("objName"),
            ["costumes"] = new JArray(RecordsOf(old, "costumes").Select(costume => ParseCostume(costume, topLevel))),
            ["sounds"] = new JArray(RecordsOf(old, "sounds").Select(ParseSound)),
            ["variables"] = ParseVariables(RecordsOf(old, "variables"), "name", "value", Variable.SCALAR_TYPE, getVariableId),
            ["lists"] = ParseVariables(RecordsOf(old, "lists"), "listName", "contents", Variable.LIST_TYPE, getVariableId),
            ["currentCostume"] = (int)MathF.Floor(old.GetFloat("currentCostumeIndex")),
            ["blocks"] = scripts.Blocks,
            ["comments"] = scripts.ParseComments(old.GetJsonArray("scriptComments")),
        };
        CopyState(old, target);
        return target;
    }

    /// <summary>
    /// A persistent variable "score" of 5 becomes ["score", 5, true]; others have two elements. A
    /// list's contents stay one nested array, as Json.NET flattens plain collections but not
    /// tokens. Of two records with the same id, the later one stays.
    /// </summary>
    private static JObject ParseVariables(
        IEnumerable<JObject> records, string nameKey, string valueKey, string type, VariableIdGetter getVariableId)
    {
        var variables = new JObject();
        foreach (JObject record in records)
        {
            var entry = new JArray(record.GetString(nameKey), record[valueKey] ?? "");
            if (type == Variable.SCALAR_TYPE && record.GetBool("isPersistent")) entry.Add(true);
            variables[getVariableId(record.GetString(nameKey), type)] = entry;
        }

        return variables;
    }

    /// <summary>
    /// Writes a value only when its key is stored, except rotationStyle, which is always written;
    /// an unknown or missing style counts as "all around".
    /// </summary>
    private static void CopyState(JObject old, JObject target)
    {
        if (StemOfPlace(old) is { } stem) (target["x"], target["y"]) = (Whole(stem + "X"), Whole(stem + "Y"));
        if (old.ContainsKey("direction")) target["direction"] = Whole("direction");
        // Widening to double leaves noise: a scale of 0.1 gives 10.00000015, and rounding to three
        // places makes it 10.
        if (old.ContainsKey("scale")) target["size"] = Math.Round(old.GetFloat("scale", 1) * 100.0, 3);
        if (old.ContainsKey("visible")) target["visible"] = old.GetBool("visible");
        if (old.ContainsKey("isDraggable")) target["draggable"] = old.GetBool("isDraggable");
        if (old.ContainsKey("tempoBPM")) target["tempo"] = old.GetFloat("tempoBPM");
        if (old.ContainsKey("videoAlpha")) target["videoTransparency"] = 100 - old.GetFloat("videoAlpha") * 100;
        if (old["info"] is JObject info && info.ContainsKey("videoOn")) target["videoState"] = info.GetBool("videoOn") ? "on" : "off";
        target["rotationStyle"] = old.GetString("rotationStyle") switch
        {
            "none" => "don't rotate",
            "leftRight" => "left-right",
            _ => "all around",
        };

        // Halves go to the even neighbour, so 2.5 becomes 2 and 3.5 becomes 4.
        double Whole(string key) => Math.Round(old.GetFloat(key));
    }

    /// <summary>Stored files name the place in several ways: any two numbers whose keys differ only in X and Y give it.</summary>
    private static string? StemOfPlace(JObject old) => old.ContainsKey("zedavuzX") || old.ContainsKey("zedavuzY")
        ? "zedavuz"
        : old.Properties().Where(x => x.Name.EndsWith('X') && IsNumber(x.Value)).Select(x => x.Name[..^1])
            .FirstOrDefault(stem => IsNumber(old[stem + "Y"]));

    private static bool IsNumber(JToken? value) => value?.Type is JTokenType.Integer or JTokenType.Float;

    private JObject ParseCostume(JObject old, bool isBackdrop)
    {
        int resolution = old.GetInt("bitmapResolution", 1);
        JObject costume = FileRecord(old.GetString("costumeName"), old.GetString("baseLayerMD5"), old["baseLayerID"], PictureFormats);
        if (old.GetString("textLayerMD5") is { Length: > 0 } texts)
            costume["textLayerMD5"] = FileRecord("", texts, old["textLayerID"], PictureFormats)["md5ext"];
        costume[Sb3.ShowsWholeKey] = true;
        costume["bitmapResolution"] = resolution;
        // A backdrop's stored centre is ignored for the middle of the stage. It counts the
        // picture's own pixels, so a resolution of 2 doubles it.
        costume["rotationCenterX"] = isBackdrop ? Rectangle.StageWidth / 2 * resolution : old.GetFloat("rotationCenterX");
        costume["rotationCenterY"] = isBackdrop ? Rectangle.StageHeight / 2 * resolution : old.GetFloat("rotationCenterY");
        return costume;
    }

    private JObject ParseSound(JObject old)
    {
        JObject sound = FileRecord(old.GetString("soundName"), old.GetString("md5"), old["soundID"], SoundFormats);
        sound["format"] = old.GetString("format");
        (sound["rate"], sound["sampleCount"]) = (old.GetInt("rate"), old.GetInt("sampleCount"));
        return sound;
    }

    /// <summary>In an archive, files are named by their numbers; in a store, by their digests.</summary>
    /// <param name="formats">Those of its kind, the usual one first. Pictures and sounds are numbered apart.</param>
    private JObject FileRecord(string name, string md5, JToken? number, string[] formats)
    {
        // For "abc.PNG" with number 3, the archive is asked for 3.png first, then for the other
        // formats. If it has only 3.svg, that name and format win over the stated ones; if it has
        // none, or there is no archive, the record names abc.png.
        string?[] parts = StringUtil.SplitFirst(md5, ".");
        string format = parts[1]?.ToLowerInvariant() ?? formats[0];
        string numbered = number.GetString();
        string? inArchive = formats.Prepend(format).FirstOrDefault(extension => _zip?.Has($"{numbered}.{extension}") == true);
        var (stem, found) = inArchive is null ? (parts[0], format) : (numbered, inArchive);
        return new JObject { ["name"] = name, ["assetId"] = stem, ["dataFormat"] = found, ["md5ext"] = $"{stem}.{found}" };
    }

    /// <summary>Null for a monitor of a block or a sprite that is not known.</summary>
    private JObject? ParseMonitorObject(JObject old, JObject stage)
    {
        bool isList = old.ContainsKey("listName");
        string cmd = isList ? "contentsOfList:" : old.GetString("cmd"), param = old.GetString(isList ? "listName" : "param");
        var scripts = new Sb2Scripts(_variableIds.GenerateVariableIdGetter([]), _messages, isStage: true);
        // Wraps the monitor in a script of one block, so that the table of blocks gives its opcode
        // and fields. The ids made on the way are dropped, as params below take only the first
        // element of each field.
        scripts.ParseScripts([new JArray(0, 0, new JArray { new JArray(cmd, param) })]);
        // A block is written before the shadows of its inputs, so the first one is the monitor's
        // own. There is none when the opcode is unknown.
        if (scripts.Blocks.PropertyValues().FirstOrDefault() is not JObject block)
        {
            EngineLog.Warning($"Could not find monitor block with opcode: ${cmd}");
            return null;
        }

        // For a list the stored target is not read; the last child that declares a list of that
        // name is the owner.
        string owner = !isList ? old.GetString("target") : RecordsOf(stage, "children")
            .LastOrDefault(sprite => RecordsOf(sprite, "lists").Any(list => list.GetString("listName") == param)).GetString("objName");
        // An empty owner, the stage's own name and "Stage" all mean the stage; any other must be
        // the name of a child, or the monitor is dropped.
        bool isOfStage = owner.Length == 0 || owner == stage.GetString("objName") || owner == "Stage";
        if (!isOfStage && !RecordsOf(stage, "children").Any(sprite => NameOf(sprite) == owner))
        {
            EngineLog.Warning("Cannot create monitor for target that cannot be found by name.");
            return null;
        }

        return new JObject
        {
            ["opcode"] = block["opcode"],
            ["params"] = new JObject(block.GetJsonObject("fields").Properties().Select(field => new JProperty(field.Name, field.Value[0]))),
            ["spriteName"] = owner == stage.GetString("objName") ? "" : owner,
            ["mode"] = isList ? "list" : old.GetInt("mode") switch { 2 => "large", 3 => "slider", _ => "default" },
            ["visible"] = old.GetBool("visible"),
            ["x"] = Scaled("x", Sb3.MonitorScaleX),
            ["y"] = Scaled("y", Sb3.MonitorScaleY),
            ["width"] = Scaled("width", Sb3.MonitorScaleX),
            ["height"] = Scaled("height", Sb3.MonitorScaleY),
            ["isDiscrete"] = old.GetBool("isDiscrete", true),
            ["sliderMin"] = old.GetInt("sliderMin"),
            ["sliderMax"] = old.GetInt("sliderMax", 100),
        };

        // What is not a number passes through unscaled, so a missing place stays null and does not
        // become 0.
        JToken? Scaled(string key, double scale) => IsNumber(old[key]) ? old.GetFloat(key) * scale : old[key];
    }

    private static string NameOf(JObject old) => old["all"] is JObject wrapped ? wrapped.GetString("name") : old.GetString("objName");

    private static IEnumerable<JObject> RecordsOf(JObject old, string key) => old.GetJsonArray(key).OfType<JObject>();
}
