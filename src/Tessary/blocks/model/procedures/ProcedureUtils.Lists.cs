using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tessary.Blockwork;

internal abstract partial class ProcedureUtils
{
    public static string ListToJsonString(IEnumerable<string?> list) => JsonConvert.SerializeObject(list, Formatting.None);

    /// <summary>Null when there is no list. Throws when the text is no JSON array.</summary>
    public static List<string?>? JsonStringToList(string? text) =>
        string.IsNullOrEmpty(text) ? null : ReadArray(text).Select(TextOf).ToList();

    private static JArray ReadArray(string text)
    {
        // A name that looks like a date must stay as it was typed.
        using var reader = new JsonTextReader(new StringReader(text)) { DateParseHandling = DateParseHandling.None };
        return JArray.Load(reader);
    }

    private static string? TextOf(JToken item) =>
        item.Type is JTokenType.Null or JTokenType.String ? (string?)item : item.ToString(Formatting.None);
}
