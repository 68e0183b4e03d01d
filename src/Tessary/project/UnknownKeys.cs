using Newtonsoft.Json.Linq;

namespace Tessary.Projects;

/// <summary>Other programs store more than this one knows. What they stored comes back to them.</summary>
internal static class UnknownKeys
{
    /// <summary>The members with other names; null when there are none.</summary>
    public static JObject? Of(JObject record, IReadOnlySet<string> known)
    {
        JObject? unknown = null;
        foreach (var (key, value) in record)
            if (!known.Contains(key)) (unknown ??= [])[key] = value?.DeepClone();
        return unknown;
    }

    public static void Add(JObject record, JObject? unknown)
    {
        if (unknown is null) return;
        foreach (var (key, value) in unknown) record.TryAdd(key, value?.DeepClone());
    }
}
