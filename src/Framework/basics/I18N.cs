using Tessary.Core;

namespace Tessary.Framework;

/// <summary>One text of the app around the editor. Whoever holds it sees it change with the language.</summary>
public sealed class I18N
{
    private I18N(string id, string value) => (ID, Value) = (id, value);

    public static string Language => ProgramState.Of<State>().Language;

    public string ID { get; }

    public string Value { get; set; }

    private static Dictionary<string, I18N> s_data => ProgramState.Of<State>().Texts;

    /// <summary>Null without an id. A text that is not there yet reads as its id.</summary>
    public static I18N? Str(string? id)
    {
        if (string.IsNullOrEmpty(id)) return null;
        if (!s_data.TryGetValue(id, out I18N? text)) s_data[id] = text = new I18N(id, id);
        return text;
    }

    public static void InitLanguage(string language, IEnumerable<KeyValuePair<string, string>> data)
    {
        ProgramState.Of<State>().Language = language;
        foreach (var (id, text) in data)
        {
            if (s_data.TryGetValue(id, out I18N? entry)) entry.Value = text;
            else s_data[id] = new I18N(id, text);
        }
    }

    public static implicit operator string(I18N text) => text.Value;

    public string Format(params ReadOnlySpan<object?> args) => string.Format(Value, args);

    public override string ToString() => Value;

    private sealed class State
    {
        public Dictionary<string, I18N> Texts { get; } = [];

        public string Language { get; set; } = "unknown";
    }
}
