using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    /// <summary>Every block by its id, save for simple values, which stand in the inputs that hold them.</summary>
    /// <param name="extensions">Gets the extensions that the scripts use.</param>
    public static JObject SerializeBlocks(VM.Blocks blocks, ImportedExtensionsInfo extensions)
    {
        var records = new Dictionary<string, JToken>();
        foreach (var (id, block) in blocks.blocks)
        {
            extensions.Add(block.Opcode);
            records[id] = SerializePrimitiveBlock(block) ?? (JToken)SerializeBlock(block);
        }
        foreach (var record in records.Values.OfType<JObject>().ToList()) CompressInputTree(record, records);

        var result = new JObject();
        foreach (string id in OrderForFile(blocks).Where(records.ContainsKey))
        {
            if (records[id] is not JArray primitive || primitive.GetInt(0) is VAR_PRIMITIVE or LIST_PRIMITIVE) result[id] = records[id];
            else EngineLog.Warning($"Found an unexpected top level primitive with block ID: {id}; deleting it from serialized blocks.");
        }
        return result;
    }

    /// <summary>Moves the simple values that a block's inputs name out of <paramref name="blocks"/> and into these inputs.</summary>
    public static void CompressInputTree(JObject block, Dictionary<string, JToken> blocks)
    {
        foreach (var input in block.GetJsonObject("inputs").PropertyValues().OfType<JArray>())
        {
            for (int i = 1; i < input.Count; i++)
            {
                if ((string?)input[i] is not { } id) continue;
                if (!blocks.TryGetValue(id, out var held)) EngineLog.Warning($"Input has block id {id} but not in blocks");
                else if (held is JArray && blocks.Remove(id)) input[i] = held;
            }
        }
    }

    /// <summary>Its inputs hold ids only.</summary>
    public static JObject SerializeBlock(BlockSkeleton block)
    {
        var json = new JObject
        {
            ["opcode"] = block.Opcode,
            ["next"] = IdOrNull(block.next),
            ["parent"] = IdOrNull(block.parent),
            ["inputs"] = SerializeInputs(block.inputs),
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

    public static JObject SerializeInputs(PartTable<Input> inputs)
    {
        var result = new JObject();
        foreach (var (name, (_, block, shadow)) in inputs)
        {
            result[name] = shadow == block ? ArrayOf(INPUT_SAME_BLOCK_SHADOW, shadow)
                : shadow is null ? ArrayOf(INPUT_BLOCK_NO_SHADOW, block)
                : ArrayOf(INPUT_DIFF_BLOCK_SHADOW, block, shadow);
        }
        return result;
    }

    public static JObject SerializeFields(PartTable<Field> fields)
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

    /// <summary>
    /// All ids in the order of the store, but those of scripts in the order in which the scripts start. Reading a file restores that
    /// order from it, while in the store new blocks fill the gaps of deleted ones.
    /// </summary>
    private static IEnumerable<string> OrderForFile(VM.Blocks blocks)
    {
        var waiting = new Queue<string>(blocks.scripts.Where(blocks.blocks.ContainsKey));
        var scripts = waiting.ToHashSet();
        foreach (string id in blocks.blocks.Keys) yield return scripts.Contains(id) ? waiting.Dequeue() : id;
    }

    private static JArray ArrayOf(params ReadOnlySpan<JToken?> items)
    {
        var array = new JArray();
        foreach (var item in items) array.Add(item ?? JValue.CreateNull());
        return array;
    }

    private static string? IdOrNull(string? id) => string.IsNullOrWhiteSpace(id) ? null : id;
}
