using Engine;
using Newtonsoft.Json.Linq;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    /// <summary>Every block by its id, save for simple values, which stand in the inputs that hold them.</summary>
    /// <param name="extensions">Gets the extensions that the scripts use.</param>
    public static JObject SerializeBlocks(VM.Blocks blocks, ImportedExtensionsInfo extensions)
    {
        var primitives = new Dictionary<string, JArray>();
        var others = new List<BlockSkeleton>();
        foreach (var (id, block) in blocks.blocks)
        {
            extensions.Add(block.Opcode);
            if (SerializePrimitiveBlock(block) is { } primitive) primitives.Add(id, primitive);
            else others.Add(block);
        }

        var records = others.ToDictionary(block => block.id, block => SerializeBlock(block, End));
        var result = new JObject();
        foreach (string id in blocks.blocks.Keys)
        {
            if (records.TryGetValue(id, out var record)) result[id] = record;
            else if (primitives.TryGetValue(id, out var primitive))
            {
                if ((int)primitive[0]! is VAR_PRIMITIVE or LIST_PRIMITIVE) result[id] = primitive;
                else EngineLog.Warning($"Found an unexpected top level primitive with block ID: {id}; deleting it from serialized blocks.");
            }
        }
        return result;

        // What one input has taken is gone for others.
        JToken? End(string? id)
        {
            if (id is null) return null;
            if (primitives.Remove(id, out var primitive)) return primitive;
            if (!blocks.blocks.ContainsKey(id)) EngineLog.Warning($"Input has block id {id} but not in blocks");
            return id;
        }
    }

    /// <param name="getEnd">What to write for the block of that id.</param>
    public static JObject SerializeBlock(BlockSkeleton block, Func<string?, JToken?> getEnd)
    {
        var json = new JObject
        {
            ["opcode"] = block.Opcode,
            ["next"] = IdOrNull(block.next),
            ["parent"] = IdOrNull(block.parent),
            ["inputs"] = SerializeInputs(block.inputs, getEnd),
            ["fields"] = SerializeFields(block.fields),
            ["shadow"] = block.shadow,
            ["topLevel"] = block.topLevel,
        };
        if (block.topLevel) (json["x"], json["y"]) = (block.x, block.y);
        if (block.mutation is { } mutation) json["mutation"] = mutation.ToJson();
        if (block.comment is { } comment) json["comment"] = comment.id;
        UnknownKeys.Add(json, block.unknownKeys);
        return json;
    }

    /// <summary>Null for a block that needs a record of its own.</summary>
    public static JArray? SerializePrimitiveBlock(BlockSkeleton block)
    {
        if (!primitiveOpcodeInfoMap.TryGetValue(block.Opcode, out var info) || !block.fields.TryGetValue(info.Field, out var field))
            return null;
        // A short list has no room for these.
        if (block.comment is not null || block.unknownKeys is not null || block.next is not null) return null;
        var primitive = new JArray(info.Code, field.fieldData);
        if (info.Code >= BROADCAST_PRIMITIVE) primitive.Add(field.fieldId);
        if (info.Code < VAR_PRIMITIVE || !block.topLevel) return primitive;
        primitive.Add(block.x);
        primitive.Add(block.y);
        return primitive;
    }

    public static JObject SerializeInputs(OrderedDictionary<string, Input> inputs, Func<string?, JToken?> getEnd)
    {
        var result = new JObject();
        foreach (var (name, (_, block, shadow)) in inputs)
        {
            result[name] = shadow == block ? ArrayOf(INPUT_SAME_BLOCK_SHADOW, getEnd(shadow))
                : shadow is null ? ArrayOf(INPUT_BLOCK_NO_SHADOW, getEnd(block))
                : ArrayOf(INPUT_DIFF_BLOCK_SHADOW, getEnd(block), getEnd(shadow));
        }
        return result;
    }

    public static JObject SerializeFields(OrderedDictionary<string, Field> fields)
    {
        var result = new JObject();
        foreach (var (name, field) in fields)
        {
            // Extension blocks show the icon of their category in a field.
            if (name is "" or "icon") continue;
            result[name] = field.fieldId is null ? new JArray(field.fieldData) : new JArray(field.fieldData, field.fieldId);
        }
        return result;
    }

    private static JArray ArrayOf(params ReadOnlySpan<JToken?> items)
    {
        var array = new JArray();
        foreach (var item in items) array.Add(item ?? JValue.CreateNull());
        return array;
    }

    private static string? IdOrNull(string? id) => string.IsNullOrWhiteSpace(id) ? null : id;
}
