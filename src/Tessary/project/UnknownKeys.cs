using Newtonsoft.Json.Linq;

namespace Tessary.Projects;

/// <summary>
/// Other programs store more than this one knows. What they stored comes back to them; <see cref="RecordReader"/> finds it.
/// </summary>
internal static class UnknownKeys
{
    public static void Add(JObject record, JObject? unknown)
    {
        if (unknown is null) return;
        foreach (var (key, value) in unknown) record.TryAdd(key, value?.DeepClone());
    }
}
