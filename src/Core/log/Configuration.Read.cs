/*
 * Builds a Configuration from JSON text. Read creates the targets first and then the rules, which
 * look targets up by name. ReadTarget picks a class by its type key and sets the remaining keys
 * through reflection, while ReadRule works out levels and targets. Get fetches single values and
 * checks their kind, so a mistake surfaces as a FormatException at the first bad entry and no
 * half-read configuration is returned.
 */
using System.Globalization;
using System.Reflection;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tessary.Core;

public sealed partial class Configuration
{
    private static readonly ObjectFactory<LoggerTarget, TargetAttribute> Targets = new();

    /// <summary>
    /// Runs before the first use of the class, so the table is filled when ReadTarget asks it for a
    /// type.
    /// </summary>
    static Configuration() => Targets.RegisterTypes([typeof(ConsoleTarget), typeof(FileTarget), typeof(MemoryTarget), typeof(EngineLogTarget)]);

    /// <summary>
    /// Reads <c>{ "targets": [{ "type", "name", "layout", ... }], "rules": [{ "name", "writeTo", ... }] }</c>. Further keys
    /// of a target are its properties. Throws a <see cref="FormatException"/> that names the first mistake.
    /// </summary>
    public static Configuration Read(string json, string logDir)
    {
        var configuration = new Configuration();
        try
        {
            JToken document = JsonExtension.Parse(json);
            // Must come before the rules: ReadRule fails on a target name that isn't in mTargets
            // yet.
            foreach (JToken target in Get<JArray>(document, "targets")) configuration.Add(ReadTarget(target, logDir));
            foreach (JToken rule in Get<JArray>(document, "rules")) configuration.Rules.Add(configuration.ReadRule(rule));
            return configuration;
        }
        catch (Exception e) when (e is JsonException or ArgumentException)
        {
            // Gives parser and argument errors the promised type; a FormatException from the
            // helpers passes through unchanged.
            throw new FormatException(e.Message, e);
        }
    }

    private static LoggerTarget ReadTarget(JToken record, string logDir)
    {
        LoggerTarget target = Targets.CreateInstance(Get<string>(record, "type"));
        target.Layout = new SimpleLayout(Get<string>(record, "layout"));
        if (target is FileTarget file) file.LogDir = logDir;
        foreach (JProperty property in ((JObject)record).Properties()) // it has a type
        {
            // The first two keys were used above. The name isn't exempt, as it is set here like
            // other properties.
            if (property.Name is "type" or "layout" || TrySetProperty(target, property.Name, property.Value.ToString())) continue;
            throw new FormatException($"Parameter {property.Name} not supported on {target.GetType().Name}");
        }

        // Checked only after the loop, which is what sets the name.
        if (target.Name.Length == 0) throw new FormatException("A target has no name");
        return target;
    }

    private LoggerRule ReadRule(JToken record)
    {
        string writeTo = Get(record, "writeTo", "");
        string[] names = Get(record, "levels", "").SplitAndTrimTokens(',');
        // A list of levels wins, and minLevel and maxLevel are then not read. With none of the
        // three, the range is trace to fatal.
        HashSet<LogLevel> levels = names.Length > 0
            ? [.. names.Select(ReadLevel)]
            : LevelsFrom(ReadLevel(Get(record, "minLevel", "trace")), ReadLevel(Get(record, "maxLevel", "fatal")));
        // An empty writeTo gives a rule without targets.
        LoggerTarget[] targets = writeTo.Length == 0 ? [] : [.. writeTo.Split(',').Select(name => mTargets.GetValueOrDefault(name)
            ?? throw new FormatException($"Parse Rule error:[{writeTo}]'s '{name}' is invalid"))];
        return new LoggerRule(Get<string>(record, "name"), levels, targets, Get(record, "final", false));
    }

    /// <summary>
    /// The position among the names becomes the value, so LogLevel must count up from 0 without
    /// gaps. Digits such as "3" are refused, which Enum.Parse would accept.
    /// </summary>
    private static LogLevel ReadLevel(string name) =>
        Array.FindIndex(Enum.GetNames<LogLevel>(), known => known.Equals(name, StringComparison.OrdinalIgnoreCase)) is >= 0 and var level
            ? (LogLevel)level
            : throw new FormatException($"Unknown log level: {name}");

    /// <summary>Sets a public property by its name in any letter case; false when there is none.</summary>
    public static bool TrySetProperty(object target, string propertyName, string value)
    {
        const BindingFlags anyCase = BindingFlags.Public | BindingFlags.Instance | BindingFlags.IgnoreCase;
        // A read-only property counts as missing, and ReadTarget then reports it as not supported.
        if (target.GetType().GetProperty(propertyName, anyCase) is not { CanWrite: true } property) return false;
        try
        {
            // The invariant culture makes "1.5" mean the same on machines with other decimal
            // signs.
            object converted = Convert.ChangeType(value, property.PropertyType, CultureInfo.InvariantCulture);
            // Without this flag an exception from the setter would arrive wrapped in a
            // TargetInvocationException and slip past the filter below.
            property.SetValue(target, converted, BindingFlags.DoNotWrapExceptions, null, null, null);
            return true;
        }
        catch (Exception e) when (e is InvalidCastException or OverflowException or FormatException)
        {
            throw new FormatException($"{propertyName} can't be \"{value}\"", e);
        }
    }

    private static T Get<T>(JToken record, string key, T? defaultValue = default)
    {
        JToken? value = record is JObject table ? table[key] : null;
        // The default stands in only for an absent key; an explicit null goes on and throws.
        if (value == null && defaultValue != null) return defaultValue;
        // Unwraps simple values to their .NET type, while an array stays a JArray. Nothing is
        // converted, so "final": "true" in quotes isn't a bool and throws.
        object? found = value is JValue single ? single.Value : value;
        return found is T wanted ? wanted : throw new FormatException($"\"{key}\" is missing or of a wrong kind");
    }
}
