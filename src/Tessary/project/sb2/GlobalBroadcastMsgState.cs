using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Projects;

/// <summary>Collects the messages of one older project, which has them only as names in its blocks.</summary>
internal sealed class GlobalBroadcastMsgState
{
    private const string IdPrefix = "broadcastMsgId-";

    private readonly OrderedDictionary<string, string> globalBroadcastMsgs = [];
    private readonly List<JArray> _unnamedFields = [];

    /// <summary>The field that names a message. Names that differ only in case are one message.</summary>
    public JArray BroadcastMsgMapUpdater(string name)
    {
        string key = name.ToLowerInvariant();
        if (!globalBroadcastMsgs.TryGetValue(key, out string? id)) globalBroadcastMsgs[key] = id = NewId(key);
        var field = new JArray(key, id);
        if (key.Length == 0) _unnamedFields.Add(field);
        return field;
    }

    /// <summary>All messages by id, once all scripts are read. One without a name gets the first free one.</summary>
    public JObject CollectMessages()
    {
        if (globalBroadcastMsgs.Remove("", out string? id))
        {
            string name = Enumerable.Range(1, int.MaxValue).Select(number => $"message{number}")
                .First(free => !globalBroadcastMsgs.ContainsKey(free));
            globalBroadcastMsgs[name] = id;
            foreach (JArray field in _unnamedFields) field[0] = name;
        }

        return new JObject(globalBroadcastMsgs.Select(message => new JProperty(message.Value, message.Key)));
    }

    /// <summary>Making a name safe may give the id of another name.</summary>
    private string NewId(string name)
    {
        string id = IdPrefix + StringUtil.ReplaceUnsafeChars(name);
        return name.Length == 0 || globalBroadcastMsgs.ContainsValue(id) ? IdPrefix + Uid.GenUid() : id;
    }
}
