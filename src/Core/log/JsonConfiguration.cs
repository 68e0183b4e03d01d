/*
 * Builds the log's configuration from JSON. Initialize reads the targets first, then the rules,
 * which refer to targets by name. ReadTarget and ReadRule fetch single values through Get, which
 * checks presence and kind. LogDir has to be set at construction, because file targets take their
 * folder from it.
 */
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tessary.Core;

public sealed class JsonConfiguration(params Assembly[] assemblies) : Configuration(assemblies)
{
    /// <summary>The folder of the log files.</summary>
    public string LogDir { get; init; } = "";

    /// <summary>
    /// Reads <c>{ "targets": [{ "type", "name", "layout", ... }], "rules": [{ "name", "writeTo", ... }] }</c>. Further keys
    /// of a target are its properties. Throws a <see cref="FormatException"/> that names the first mistake.
    /// </summary>
    public void Initialize(string json)
    {
        // A mistake midway leaves the targets added so far, so the caller has to clear the
        // configuration, as LogManager does.
        try
        {
            JToken document = JsonExtension.Parse(json);
            foreach (JToken target in Get<JArray>(document, "targets")) Add(ReadTarget(target));
            foreach (JToken rule in Get<JArray>(document, "rules")) Rules.Add(ReadRule(rule));
        }
        catch (Exception e) when (e is JsonException or ArgumentException)
        {
            throw new FormatException(e.Message, e);
        }
    }

    private LoggerTarget ReadTarget(JToken record)
    {
        LoggerTarget target = Factory.Targets.CreateInstance(Get<string>(record, "type"));
        target.Layout = GetLayout(Get<string>(record, "layout"));
        var file = target as FileTarget;
        file?.LogDir = LogDir;
        foreach (JProperty property in record.Children<JProperty>().Where(property => property.Name is not ("type" or "layout")))
            PropertyHelper.SetPropertyFromString(target, property.Name, property.Value.ToString());
        // Checked after the loop, since the properties can change FileName and LogDir: with the
        // folder /logs, the name "../a" gives /a.log and is refused.
        if (file?.LiesWithin(LogDir) == false) throw new FormatException($"\"{file.FileName}\" lies outside the folder of the log files");
        return target;
    }

    private LoggerRule ReadRule(JToken record)
    {
        string writeTo = Get(record, "writeTo", "");
        var rule = new LoggerRule(Get<string>(record, "name")) { Final = Get(record, "final", false) };
        string[] levels = Get(record, "levels", "").SplitAndTrimTokens(',');
        foreach (string level in levels) rule.EnableLevel(ReadLevel(level));
        // Single levels outrank the range, which counts only when none are listed: minLevel "warn"
        // alone gives Warn, Error and Fatal.
        if (levels.Length == 0) rule.EnableLevels(ReadLevel(Get(record, "minLevel", "trace")), ReadLevel(Get(record, "maxLevel", "fatal")));
        // Splitting an empty text would give one empty name to look up, hence the check.
        foreach (string name in writeTo.Length == 0 ? [] : writeTo.Split(','))
            rule.Targets.Add(GetTarget(name) ?? throw new FormatException($"Parse Rule error:[{writeTo}]'s '{name}' is invalid"));
        return rule;
    }

    /// <summary>
    /// The index serves as the value, so the levels must run from 0 without gaps: "warn" is found
    /// at 3, which is Warn.
    /// </summary>
    private static LogLevel ReadLevel(string name) =>
        Array.FindIndex(Enum.GetNames<LogLevel>(), known => known.Equals(name, StringComparison.OrdinalIgnoreCase)) is >= 0 and var level
            ? (LogLevel)level
            : throw new FormatException($"Unknown log level: {name}");

    /// <summary>
    /// A reference type without a default makes the key required. An explicit null is an error even
    /// with a default, as the token itself exists.
    /// </summary>
    private static T Get<T>(JToken record, string key, T? defaultValue = default)
    {
        JToken? value = record is JObject table ? table[key] : null;
        if (value == null && defaultValue != null) return defaultValue;
        object? found = value is JValue single ? single.Value : value;
        return found is T wanted ? wanted : throw new FormatException($"\"{key}\" is missing or of a wrong kind");
    }
}
