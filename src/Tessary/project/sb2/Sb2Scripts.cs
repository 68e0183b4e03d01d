/*
 * Flattens the nested scripts of one older target into Blocks, a table by id in which blocks point
 * at each other through parent, next and inputs. ParseScripts gives each stack to ParseBlockList,
 * which links the blocks that ParseBlock makes; ParseBlock reads arguments through ParseInput,
 * which goes back to ParseBlockList for the blocks inside. Reading also records the order of the
 * blocks, which ParseComments needs afterwards. The messages object is passed in, so that several
 * instances can add to the same one.
 */
using System.Text.RegularExpressions;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Projects;

/// <summary>
/// Writes the scripts and comments of one older target as the present format has them. A block there is [opcode, arguments…].
/// </summary>
internal sealed partial class Sb2Scripts(VariableIdGetter getVariableId, GlobalBroadcastMsgState messages, bool isStage)
{
    /// <summary>Blocks have grown since, so scripts move apart by so much.</summary>
    public const double WORKSPACE_X_SCALE = 1.5, WORKSPACE_Y_SCALE = 2.2;

    // What the older opcode alone said, a field says now.
    private static readonly Dictionary<string, (string Field, string Value)> FixedFields = new()
    {
        ["comeToFront"] = ("FRONT_BACK", "front"),
        ["goBackByLayers:"] = ("FORWARD_BACKWARD", "backward"),
        ["backgroundIndex"] = ("NUMBER_NAME", "number"),
        ["sceneName"] = ("NUMBER_NAME", "name"),
        ["costumeIndex"] = ("NUMBER_NAME", "number"),
        ["costumeName"] = ("NUMBER_NAME", "name"),
    };

    // Comments name their block by its place among all, counted depth first. Null for one that was left out.
    private readonly List<string?> _idsInOrder = [];

    public JObject Blocks { get; } = [];

    public void ParseScripts(JArray scripts)
    {
        foreach (JArray script in scripts.OfType<JArray>())
        {
            // A script is [x, y, stack]; any other shape, or a stack with no known block, is
            // passed over.
            if (script is not [_, _, JArray stack, ..] || ParseBlockList(stack, parent: null, default) is not { } first) continue;
            JToken top = Blocks[first]!; // just written
            top["topLevel"] = true;
            top["x"] = (int)(script[0].GetFloat() * WORKSPACE_X_SCALE);
            top["y"] = (int)(script[1].GetFloat() * WORKSPACE_Y_SCALE);
        }
    }

    /// <summary>Call it after the scripts. Of several comments on one block, the last one stays there.</summary>
    public JObject ParseComments(JArray comments)
    {
        var result = new JObject();
        var onBlock = new Dictionary<string, JObject>();
        foreach (JArray old in comments.OfType<JArray>().Where(comment => comment.Count >= 7))
        {
            int index = old[5].GetInt();
            string? blockId = _idsInOrder.ElementAtOrDefault(index);
            // A negative index means a free comment, which keeps its place. One whose block was
            // left out, or whose index is past the end, becomes free too but goes to 0, 0.
            bool hasPlace = index < 0 || blockId is not null;
            var comment = new JObject
            {
                ["x"] = hasPlace ? (int)(old[0].GetFloat() * WORKSPACE_X_SCALE) : 0,
                ["y"] = hasPlace ? (int)(old[1].GetFloat() * WORKSPACE_Y_SCALE) : 0,
                ["width"] = (int)(old.GetInt(2, 151) * WORKSPACE_X_SCALE),
                ["height"] = (int)(old.GetInt(3, 201) * WORKSPACE_Y_SCALE),
                ["minimized"] = !old.GetBool(4, true),
                ["text"] = old[6].GetString(),
            };
            result[Uid.GenUid()] = comment;
            if (blockId is not null) onBlock[blockId] = comment;
        }

        // Set only now, so that a comment replaced in onBlock stays in the result as a free one.
        foreach (var (blockId, comment) in onBlock) comment["blockId"] = blockId;
        return result;
    }

    /// <summary>Null, with a warning, for an opcode that is not known.</summary>
    public static SB2SpecMapBlockInfo? SpecMapBlock(JArray sb2block)
    {
        // Nested blocks become empty texts, which keeps each argument at its position for the
        // table's conditions and the patterns in ParseBlock.
        string[] elements = [.. sb2block.Select(element => element is JValue ? element.GetString() : "")];
        if (Sb2SpecMap.GetMapBlockInfo(elements.FirstOrDefault()) is { } entry) return entry.Execute(elements);
        EngineLog.Warning($"Couldn't find SB2 block: ${elements.FirstOrDefault()}");
        return null;
    }

    /// <summary>The first entry stands for the code itself.</summary>
    public static SB2SpecMapArgInfo[] ParseProcedureArgMap(string procCode) =>
    [
        default,
        .. Parameter().Matches(procCode).Select((match, i) =>
            new SB2SpecMapArgInfo("input", match.Value switch { "%n" => "math_number", "%s" => "text", _ => "boolean" }, $"input{i}")),
    ];

    /// <summary>
    /// Leaves out the entry for the code. A call stores its inputs under these same names, so the
    /// two stay matched: "jump %n %b" gives input0 and input1.
    /// </summary>
    public static IEnumerable<string?> ParseProcedureArgIds(string procCode) =>
        ParseProcedureArgMap(procCode)[1..].Select(arg => arg.inputName);

    /// <summary>The id of the first block that is known; the chain joins those that are.</summary>
    private string? ParseBlockList(IEnumerable<JToken> stack, string? parent, SB2SpecMapArgInfo expectedArg)
    {
        string? first = null, last = null;
        foreach (JArray block in stack.OfType<JArray>())
        {
            // An unknown block is bridged: of A, unknown, B, A gets B as next and B gets A as
            // parent. The first known one gets the parent passed in.
            if (ParseBlock(block, last ?? parent, expectedArg) is not { } id) continue;
            if (last is not null) Blocks[last]!["next"] = id; // written in the round before
            (first, last) = (first ?? id, id);
        }

        return first;
    }

    private string? ParseBlock(JArray old, string? parent, SB2SpecMapArgInfo expectedArg)
    {
        SB2SpecMapBlockInfo? info = SpecMapBlock(old);
        string? id = info is null ? null : Uid.GenUid();
        // Added before the arguments are read, so that an outer block counts before those inside
        // it. An unknown one still takes its place, as null.
        _idsInOrder.Add(id);
        if (info is null || id is null) return null;

        var (inputs, fields) = (new JObject(), new JObject());
        JObject block = Add(id, info.opCode, parent, inputs, fields);
        // A custom block's parameters stand in its code, not in the table. Zip pairs the empty
        // first entry with the code, which is skipped, and stops at the shorter side: ["call",
        // "jump %n", 5] gives input0 alone.
        SB2SpecMapArgInfo[] argMap = info.exeParams is ["call", var code, ..] ? ParseProcedureArgMap(code) : info.argMap;
        foreach (var (arg, value) in argMap.Zip(old.Skip(1)))
        {
            if (arg.inputName is { } input) inputs[input] = ParseInput(arg, value, id);
            else if (arg.fieldName is { } field) fields[field] = MakeField(field, value.GetString());
        }

        if (FixedFields.TryGetValue(info.exeParams[0], out var known)) fields[known.Field] = new JArray(known.Value);
        switch (info.exeParams)
        {
            case ["whenClicked", ..] when isStage:
                block["opcode"] = "event_whenstageclicked";
                break;
            case ["stopScripts", "other scripts in sprite" or "other scripts in stage", ..]:
                fields["STOP_OPTION"] = new JArray("other scripts in sprite");
                block["mutation"] = Mutation(new JProperty("hasnext", "true"));
                break;
            case ["getParam", _, var kind, ..] when kind == "b" || expectedArg.inputOp == "boolean":
                block["opcode"] = "argument_reporter_boolean";
                break;
            case ["call", var procCode, ..]:
                block["mutation"] = CustomBlock(procCode);
                break;
            case ["procDef", var procCode, _, _, _, ..]:
                inputs["custom_block"] = new JArray(1, AddPrototype(old, procCode, id));
                break;
        }

        return id;
    }

    private JArray ParseInput(SB2SpecMapArgInfo arg, JToken value, string parent)
    {
        // A list that starts with a list is a stack; otherwise it is one block, wrapped here to be
        // read the same way.
        string? inner = value is JArray list ? ParseBlockList(list is [JArray, ..] ? list : [list], parent, arg) : null;
        // In an input, 1 marks a shadow alone, 2 a block without a shadow and 3 a block over its
        // shadow. Boolean and stack slots have no shadow, and inner is null when they hold no
        // known block.
        if (arg is not { inputOp: { } type and not ("boolean" or "substack"), inputName: { } name }) return [2, inner];

        bool isCovered = value is JArray;
        string typed = isCovered ? "" : value.GetString();
        // A shadow under a block gets a default, such as 10 for a number, and is all that remains
        // if that block is unknown. A colour keeps its low 24 bits: -65536 becomes #ff0000, and
        // 255 is padded to #0000ff.
        var (field, text) = type switch
        {
            _ when type.StartsWith("math_", StringComparison.Ordinal) => ("NUM", isCovered ? "10" : typed),
            "text" => ("TEXT", typed),
            "colour_picker" => ("COLOUR", isCovered ? "#990000" : $"#{JsonExtension.GetValue(value, 0L) & 0xFFFFFF:x6}"),
            "event_broadcast_menu" => ("BROADCAST_OPTION", typed),
            "sensing_of_object_menu" => (name, isCovered || typed == "Stage" ? "_stage_" : typed),
            "note" => (name, isCovered ? "60" : typed),
            "music_menu_DRUM" or "music_menu_INSTRUMENT" => (name, isCovered ? "1" : typed),
            _ => (name, typed),
        };
        string shadow = Uid.GenUid();
        Add(shadow, type, parent, [], new JObject { [field] = MakeField(field, text) })["shadow"] = true;
        return inner is null ? new JArray(1, shadow) : new JArray(3, inner, shadow);
    }

    /// <summary>
    /// Variables, lists and messages carry a name and an id. The message field must go into the
    /// block uncopied, because CollectMessages may still write a name into it. Menu texts lose
    /// their spaces and become capitals: "day of week" gives DAYOFWEEK.
    /// </summary>
    private JArray MakeField(string name, string text) => name switch
    {
        "VARIABLE" => [text, getVariableId(text, Variable.SCALAR_TYPE)],
        "LIST" => [text, getVariableId(text, Variable.LIST_TYPE)],
        "BROADCAST_OPTION" => messages.BroadcastMsgMapUpdater(text),
        "CURRENTMENU" or "EFFECT" or "WHENGREATERTHANMENU" => [text.Replace(" ", "").ToUpperInvariant()],
        _ => [text],
    };

    private string AddPrototype(JArray definition, string procCode, string parent)
    {
        string id = Uid.GenUid();
        JObject prototype = Add(id, "procedures_prototype", parent, [], []), mutation = CustomBlock(procCode);
        // Names and defaults are stored as JSON inside a text, and warp as a word. ParseBlock's
        // pattern has made sure that the elements read here exist.
        mutation["argumentnames"] = AsText(definition[2].Select(name => name.GetString()));
        mutation["argumentdefaults"] = AsText(definition[3].Select(value => value.GetString()));
        mutation["warp"] = definition[4].GetBool() ? "true" : "false";
        (prototype["shadow"], prototype["mutation"]) = (true, mutation);
        return id;
    }

    private JObject Add(string id, string opcode, string? parent, JObject inputs, JObject fields)
    {
        // Json.NET attaches tokens without a parent uncopied, so callers can go on filling the
        // block, its inputs and its fields after this.
        var block = new JObject { ["opcode"] = opcode, ["parent"] = parent, ["inputs"] = inputs, ["fields"] = fields };
        Blocks[id] = block;
        return block;
    }

    private static JObject CustomBlock(string procCode) =>
        Mutation(new("proccode", procCode), new("argumentids", AsText(ParseProcedureArgIds(procCode))));

    private static JObject Mutation(params JProperty[] members) => new(members) { ["tagName"] = "mutation" };

    private static string AsText(IEnumerable<string?> texts) => new JArray(texts).ToString(Formatting.None);

    /// <summary>
    /// A percent sign after a backslash is plain text, so "50\%n" has no parameter.
    /// </summary>
    [GeneratedRegex(@"(?<!\\)%[nbs]")]
    private static partial Regex Parameter();
}
