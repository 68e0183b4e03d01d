using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.VM;

namespace Tessary.Projects;

internal static partial class Sb3
{
    /// <summary>
    /// Reads a document for <see cref="Deserialize"/>, or to look into it. Scripts become blocks at once, because as JSON they take
    /// several times the memory. Any thread may call it.
    /// </summary>
    /// <param name="withScripts">False leaves them out.</param>
    /// <exception cref="JsonException">The text is damaged.</exception>
    public static JToken ReadDocument(JsonReader json, bool withScripts)
    {
        Next(json);
        return ReadObject(json, name => name == "targets" ? ReadList(json, ReadTarget) : JToken.ReadFrom(json));

        JToken ReadTarget() => ReadObject(json, name => name == "blocks" ? ReadScripts(json, withScripts) : JToken.ReadFrom(json));
    }

    private static JToken ReadScripts(JsonReader json, bool withScripts)
    {
        if (json.TokenType != JsonToken.StartObject) return JToken.ReadFrom(json);
        var rest = new JObject();
        if (!withScripts)
        {
            json.Skip();
            return rest;
        }

        List<BlockSkeleton> blocks = [], primitives = [];
        while (Next(json) != JsonToken.EndObject)
        {
            string id = (string)json.Value!; // a property's name
            Next(json);
            JToken record = JToken.ReadFrom(json);
            DeserializeRecord(id, record, blocks, primitives);
            if (record is JObject block && block.ContainsKey("comment")) rest[id] = block; // comments need the records of their blocks
        }
        rest.AddAnnotation(new ReadBlocks([.. blocks, .. primitives]));
        return rest;
    }

    private static JToken ReadObject(JsonReader json, Func<string, JToken> readValue)
    {
        if (json.TokenType != JsonToken.StartObject) return JToken.ReadFrom(json);
        var result = new JObject();
        while (Next(json) != JsonToken.EndObject)
        {
            string name = (string)json.Value!;
            Next(json);
            result[name] = readValue(name);
        }
        return result;
    }

    private static JToken ReadList(JsonReader json, Func<JToken> readItem)
    {
        if (json.TokenType != JsonToken.StartArray) return JToken.ReadFrom(json);
        var result = new JArray();
        while (Next(json) != JsonToken.EndArray) result.Add(readItem());
        return result;
    }

    private static JsonToken Next(JsonReader json)
    {
        do
        {
            if (!json.Read()) throw new JsonReaderException("The document ends too early.");
        }
        while (json.TokenType == JsonToken.Comment);
        return json.TokenType;
    }

    /// <summary>Annotates the record from which the blocks were read.</summary>
    private sealed record ReadBlocks(List<BlockSkeleton> Blocks);
}
