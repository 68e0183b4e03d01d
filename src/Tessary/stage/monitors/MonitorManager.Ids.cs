namespace Tessary.VM;

internal sealed partial class MonitorManager
{
    /// <summary>Reporters whose monitor is found by its block alone; the palette gives their blocks the same ids.</summary>
    public static readonly Dictionary<string, Func<string, string>> monitorBlockInfo = new()
    {
        ["motion_xposition"] = targetId => targetId + "_xposition",
        ["motion_yposition"] = targetId => targetId + "_yposition",
        ["motion_direction"] = targetId => targetId + "_direction",
        ["looks_size"] = targetId => targetId + "_size",
        ["sound_volume"] = targetId => targetId + "_volume",
        ["sensing_answer"] = _ => "answer",
        ["sensing_loudness"] = _ => "loudness",
        ["sensing_timer"] = _ => "timer",
        ["sensing_username"] = _ => "sensing_username",
        ["music_getTempo"] = _ => "music_getTempo",
    };

    /// <summary>Reporters of which every sprite has a monitor of its own.</summary>
    public static readonly HashSet<string> targetIdFilters =
    [
        "motion_xposition", "motion_yposition", "motion_direction", "looks_size", "looks_costumenumbername",
        "sound_volume", "sound_tempo", "challenge_attribute",
    ];

    /// <summary>
    /// The id of any other monitor, as its block's fields choose it; null when they choose none. Where each sprite has
    /// a monitor of its own this is the view id, see <see cref="GetIdOnTarget"/>.
    /// </summary>
    public static string? getMonitorId(string opcode, IReadOnlyDictionary<string, string>? parameters, Target? target)
    {
        switch (opcode)
        {
            case "data_variable": return target?.GetVariable(Get("VARIABLE"), Variable.SCALAR_TYPE)?.id;
            case "data_listcontents": return IdOfList(Get("LIST"));
            case "looks_costumenumbername": return OneOf("NUMBER_NAME", "looks_costume", "number", "name");
            case "looks_backdropnumbername": return OneOf("NUMBER_NAME", "looks_backdrop", "number", "name");
            case "sensing_current":
                return OneOf("CURRENTMENU", "sensing_current_", "year", "month", "date", "dayofweek", "hour", "minute", "second");
            case "challenge_attribute":
                return OneOf("ATTRIBUTE", "challenge_attribute_", "Overlap", "Passable", "Pickable", "Attackable");
            default:
                ScriptLog.Error($"Not supported block type {opcode}");
                return null;
        }

        string Get(string field) => parameters?.GetValueOrDefault(field) ?? "";

        string? IdOfList(string name)
        {
            if (target?.GetVariable(name, Variable.LIST_TYPE) is { } list) return list.id;
            ScriptLog.Warn(target is null ? "Block value not correct." : $"monitor list with name {name} get null variable");
            return null;
        }

        string? OneOf(string field, string prefix, params string[] values)
        {
            if (Array.Find(values, value => value.Equals(Get(field), StringComparison.OrdinalIgnoreCase)) is { } known)
                return prefix + known;
            ScriptLog.Error($"Block value {Get(field)} in field {field} not correct for type {opcode}.");
            return null;
        }
    }

    /// <summary>The id of a monitor whose view id alone would be the same for every sprite.</summary>
    public static string GetIdOnTarget(string opcode, string viewId, string targetId) =>
        opcode is "looks_costumenumbername" or "challenge_attribute" ? $"{targetId}_{viewId}" : viewId;
}
