/*
 * Turns the "blocks" record of a target into a flat list of BlockSkeleton, linked by ids. A block
 * is written either as an object or, for simple values and variables, as a short list that has no
 * id. Such lists can lie inside inputs, so the list named primitives is passed down through the
 * calls and collects a block for each, while the input keeps only the new id. No state is shared
 * between calls, which lets Deserialize read several targets at the same time.
 */
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    /// <summary>The blocks in the order of the document, then those that it holds as short lists.</summary>
    public static List<BlockSkeleton> DeserializeBlocks(JObject blocks)
    {
        // ReadScripts has then already made the blocks and left only the records with comments in
        // this object, so reading it again would lose the others. The caller gets the annotated
        // list itself, not a copy.
        if (blocks.Annotation<ReadBlocks>() is { } read) return read.Blocks;
        var result = new List<BlockSkeleton>(blocks.Count);
        var primitives = new List<BlockSkeleton>();
        foreach (var (id, value) in blocks) DeserializeRecord(id, value, result, primitives);
        result.AddRange(primitives);
        return result;
    }

    private static void DeserializeRecord(string id, JToken? value, List<BlockSkeleton> blocks, List<BlockSkeleton> primitives)
    {
        // A list at this level is a block on the workspace, hence no parent and no shadow. Its new
        // id is dropped, as no input refers to it. Values of other kinds are passed over.
        if (value is JArray list) DeserializeInputDesc(list, null, false, primitives);
        else if (value is JObject block) blocks.Add(DeserializeBlock(id, block, primitives));
    }

    /// <param name="primitives">Gets the blocks that the inputs hold as short lists.</param>
    public static PartTable<Input> DeserializeInputs(JObject inputs, string parentId, List<BlockSkeleton> primitives)
    {
        var result = new PartTable<Input>(inputs.Count);
        foreach (var (name, value) in inputs)
        {
            // An input is a list of its kind, its block and perhaps a shadow; with fewer than two
            // items it names no block and is left out.
            if (value is not JArray { Count: > 1 } input) continue;
            int kind = input.GetInt(0);
            string? block = DeserializeInputDesc(input[1], parentId, kind == INPUT_SAME_BLOCK_SHADOW, primitives);
            // When block and shadow are the same, the id is reused. Reading the description a
            // second time would make a second block with another id.
            string? shadow = kind switch
            {
                INPUT_SAME_BLOCK_SHADOW => block,
                INPUT_BLOCK_NO_SHADOW => null,
                _ => DeserializeInputDesc(input.ElementAtOrDefault(2), parentId, true, primitives),
            };
            if (block is not null || shadow is not null) result[name] = new Input(name, block, shadow);
        }
        return result;
    }

    /// <summary>The id of the block at one end of an input; null when it is empty.</summary>
    /// <param name="parentId">Null for a block that lies on the workspace.</param>
    public static string? DeserializeInputDesc(JToken? inputDescOrId, string? parentId, bool isShadow, List<BlockSkeleton> primitives)
    {
        // A string is the id of a block that has its own record, so nothing is made here.
        if (inputDescOrId.IsString()) return inputDescOrId.GetString();
        if (inputDescOrId is not JArray list) return null;
        int code = list.GetInt(0);
        // A code that the map doesn't have yields a null opcode; the input's end then counts as
        // empty, and the rest of the target is still read.
        var (opcode, (_, fieldName)) = primitiveOpcodeInfoMap.FirstOrDefault(entry => entry.Value.Code == code);
        if (opcode is null)
        {
            EngineLog.Warning($"Found unknown primitive type {code} during deserialization: {list.ToString(Formatting.None)}");
            return null;
        }
        // Only fields that name a variable or the like have a type, and only for them is the third
        // item read as an id.
        string? type = GetVariableType(fieldName);
        string? fieldId = type is null ? null : ReadVariableId(list.GetString(2));
        var block = new BlockSkeleton { id = Uid.GenUid(), Opcode = opcode, parent = parentId, shadow = isShadow };
        block.fields[fieldName] = new Field(fieldName, fieldId, list.GetString(1), type);
        // Items four and five are a place on the workspace: a list of code, "score", "id1", 120,
        // 80 becomes a top-level block at 120, 80. With three items the block stays where its
        // input holds it.
        if (code >= VAR_PRIMITIVE && list.Count > 3) (block.topLevel, block.x, block.y) = (true, list.GetInt(3), list.GetInt(4));
        primitives.Add(block);
        return block.id;
    }

    public static PartTable<Field> DeserializeFields(JObject fields)
    {
        // An object with value "a" and id "b" gives the same field as the list "a", "b"; a bare
        // "a" gives the text without an id.
        var result = new PartTable<Field>(fields.Count);
        foreach (var (name, value) in fields)
        {
            string? type = GetVariableType(name);
            // Some programs write a field as an object or as the value alone.
            var (text, id) = value switch
            {
                JObject field => (field["value"], field["id"]),
                JArray field => (field.FirstOrDefault(), field.ElementAtOrDefault(1)),
                _ => (value, null),
            };
            // An empty id becomes null, so that it counts as absent.
            string? fieldId = id.GetString() is { Length: > 0 } given ? given : null;
            if (fieldId is not null && type is not null) fieldId = ReadVariableId(fieldId);
            result[name] = new Field(name, fieldId, text.GetString(), type);
        }
        return result;
    }

    public static Mutation DeserializeMutation(JObject mutationJson)
    {
        var json = new RecordReader(mutationJson);
        // Nested mutations are read by the same method, each with unknown keys of its own. The
        // text of warp is compared without regard to case, so "TRUE" counts as true and a missing
        // one as false.
        return new Mutation
        {
            tagName = json.GetString("tagName"),
            proccode = json.GetString("proccode", null),
            warp = json.GetString("warp").Equals("true", StringComparison.OrdinalIgnoreCase),
            hasnext = json.GetString("hasnext", null),
            argumentnames = ReadList(json["argumentnames"]),
            argumentids = ReadList(json["argumentids"]),
            argumentdefaults = ReadList(json["argumentdefaults"]),
            children = [.. json.GetJsonArray("children").OfType<JObject>().Select(DeserializeMutation)],
            unknownKeys = json.TakeRest(),
        };
    }

    private static BlockSkeleton DeserializeBlock(string id, JObject record, List<BlockSkeleton> primitives)
    {
        var json = new RecordReader(record).Skip("comment"); // see ReadComments
        // Reading the inputs also fills primitives, with this block's id as their parent. TakeRest
        // must stay the last initializer, or keys read after it would be kept as unknown too.
        return new BlockSkeleton
        {
            id = id,
            Opcode = json.GetString("opcode"),
            next = json.GetString("next", null),
            parent = json.GetString("parent", null),
            inputs = DeserializeInputs(json.GetJsonObject("inputs"), id, primitives),
            fields = DeserializeFields(json.GetJsonObject("fields")),
            shadow = json.GetBool("shadow"),
            topLevel = json.GetBool("topLevel"),
            x = ReadPlace(json, "x"),
            y = ReadPlace(json, "y"),
            mutation = json["mutation"] is JObject mutation ? DeserializeMutation(mutation) : null,
            unknownKeys = json.TakeRest(),
        };
    }

    /// <summary>The text of a JSON array; some programs write the array itself.</summary>
    private static List<string?>? ReadList(JToken? value)
    {
        try
        {
            // An array is turned back into text so that both forms pass through the same parser.
            return Blockwork.ProcedureUtils.JsonStringToList(value is JArray ? value.ToString(Formatting.None) : value.GetString());
        }
        catch (JsonException e)
        {
            EngineLog.Warning($"The arguments {value} of a custom block can't be read: {e.Message}");
            // Only this list is given up; the mutation and its block are still read.
            return null;
        }
    }

    /// <summary>Places are whole; other programs also write fractions.</summary>
    private static int ReadPlace(RecordReader json, string key) => (int)Math.Round(ReadNumber(json, key));
}
