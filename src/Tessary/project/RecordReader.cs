using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Projects;

/// <summary>
/// Reads a record of the document and notes what it is asked for. The rest was stored by other programs, which get it back with the next
/// save. Were a key both read and kept as one of theirs, its old value would return once the program has none to write.
/// </summary>
internal sealed class RecordReader(JObject json)
{
    private readonly List<string> _asked = new(16); // more than most records have

    public JToken? this[string key] => Ask(key)[key];

    public bool ContainsKey(string key) => Ask(key).ContainsKey(key);

    public string GetString(string key) => Ask(key).GetString(key);

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public string? GetString(string key, string? defaultValue) => Ask(key).GetString(key, defaultValue);

    public bool GetBool(string key) => Ask(key).GetBool(key);

    public int GetInt(string key) => Ask(key).GetInt(key);

    public double GetDouble(string key) => Ask(key).GetValue<double>(key, 0);

    public JObject GetJsonObject(string key) => Ask(key).GetJsonObject(key);

    public JArray GetJsonArray(string key) => Ask(key).GetJsonArray(key);

    /// <summary>For keys that are read elsewhere, or whose values are not worth keeping.</summary>
    public RecordReader Skip(params ReadOnlySpan<string> keys)
    {
        _asked.AddRange(keys);
        return this;
    }

    /// <summary>The members that nobody has asked for; null when there are none. To be called last.</summary>
    public JObject? TakeRest()
    {
        JObject? rest = null;
        foreach (var (key, value) in json)
            if (!_asked.Contains(key)) (rest ??= [])[key] = value?.DeepClone();
        return rest;
    }

    private JObject Ask(string key)
    {
        _asked.Add(key);
        return json;
    }
}
