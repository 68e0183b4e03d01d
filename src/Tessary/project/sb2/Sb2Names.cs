using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Projects;

/// <summary>Gives ids to the variables, lists and messages of one older project, which knows them by name only.</summary>
internal sealed class Sb2Names
{
    private readonly Dictionary<(object? Owner, string Name, string Type), string> _variables = [];
    private readonly OrderedDictionary<string, string> _messages = [];
    private readonly List<JArray> _unnamedFields = [];

    /// <param name="owner">The sprite; null for the stage.</param>
    public string Declare(object? owner, string name, string type) =>
        _variables.TryGetValue((owner, name, type), out string? id) ? id : _variables[(owner, name, type)] = Uid.GenUid();

    /// <summary>The sprite's own, else that of the stage.</summary>
    public string VariableIdGetter(object? owner, string name, string type) =>
        _variables.GetValueOrDefault((owner, name, type)) ?? Declare(null, name, type);

    /// <summary>The field that names a message. Names that differ only in case are one message.</summary>
    public JArray BroadcastMsgMapUpdater(string name)
    {
        string key = name.ToLowerInvariant();
        if (!_messages.TryGetValue(key, out string? id)) _messages[key] = id = Uid.GenUid();
        var field = new JArray(key, id);
        if (key.Length == 0) _unnamedFields.Add(field);
        return field;
    }

    /// <summary>All messages by id, once all scripts are read. One without a name gets the first free one.</summary>
    public JObject CollectMessages()
    {
        if (_messages.Remove("", out string? id))
        {
            string name = Enumerable.Range(1, int.MaxValue).Select(number => $"message{number}")
                .First(free => !_messages.ContainsKey(free));
            _messages[name] = id;
            foreach (JArray field in _unnamedFields) field[0] = name;
        }

        return new JObject(_messages.Select(message => new JProperty(message.Value, message.Key)));
    }
}
