using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.Lessons;

/// <summary>Reads the scripts that a lesson expects. The file is JSON whose key "answer" holds a second JSON text.</summary>
internal static partial class AnswerFile
{
    private const string DeletedKey = "deleted";

    /// <summary>The scripts by the name of their target; null when the file names no answer.</summary>
    /// <exception cref="Newtonsoft.Json.JsonException">A text is no JSON.</exception>
    /// <exception cref="InvalidDataException">A record is of the wrong kind.</exception>
    public static Dictionary<string, ExpectedScripts>? Read(string text, bool isTeacherMode)
    {
        if (AsRecord(JsonExtension.Parse(text)).GetString("answer") is not { Length: > 0 } inner) return null;
        var answer = new Dictionary<string, ExpectedScripts>();
        foreach (var (name, value) in AsRecord(JsonExtension.Parse(inner)))
        {
            JObject target = AsRecord(value);
            var store = new Blocks(isTeacherMode);
            store.Load(target.GetJsonObject("blocks").Properties().Select(block => ReadBlock(block.Name, AsRecord(block.Value))));
            answer[name] = new(store.blocks, target.GetBool(DeletedKey));
        }

        return answer;
    }

    private static BlockSkeleton ReadBlock(string id, JObject json)
    {
        var block = new BlockSkeleton
        {
            id = id,
            Opcode = json.GetString("opcode"),
            next = json.GetString("next", null),
            parent = json.GetString("parent", null),
            shadow = json.GetBool("shadow"),
            topLevel = json.GetBool("topLevel"),
            x = json.GetInt("x"),
            y = json.GetInt("y"),
            mutation = json["mutation"] is JObject mutation ? Sb3.DeserializeMutation(mutation) : null,
        };
        foreach (var (name, input) in ByName(json, "inputs"))
            block.inputs[name] = new Input(name, input.GetString("block", null), input.GetString("shadow", null));
        foreach (var (name, field) in ByName(json, "fields"))
            block.fields[name] = new Field(name, field.GetString("id"), field.GetString("value"), variableType: null);
        return block;
    }

    private static Dictionary<string, JObject> ByName(JObject block, string key)
    {
        var records = new Dictionary<string, JObject>();
        foreach (var record in block.GetJsonObject(key).PropertyValues().Select(AsRecord))
        {
            string name = record.GetString("name");
            if (!records.TryAdd(name, record)) throw new InvalidDataException($"A block has two {key} named {name}.");
        }

        return records;
    }

    private static JObject AsRecord(JToken? token) =>
        token.IsNullOrUndefined() ? [] : token as JObject ?? throw new InvalidDataException($"{token?.Path} is no record.");
}

/// <param name="IsOfDeleted">
/// The student has deleted the target that should have them. Scripts of a target that the lesson never had are expected of nobody.
/// </param>
internal sealed record ExpectedScripts(IReadOnlyDictionary<string, BlockSkeleton> Scripts, bool IsOfDeleted);
