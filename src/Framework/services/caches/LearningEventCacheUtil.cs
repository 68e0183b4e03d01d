using Newtonsoft.Json.Linq;

namespace Tessary.Framework;

/// <summary>A queue of events that are not delivered yet, kept in a file. When it is full, the oldest one gives way.</summary>
public sealed class LearningEventCacheUtil(string userId, string module)
{
    public const string PrefsFile = CacheFolder.PrefsFile;

    /// <summary>So many can wait. The ring has one slot more, to tell full from empty.</summary>
    public const int MaxCount = 10000;

    private readonly CacheFolder _folder = new("learningevent", userId, module);

    public JObject DataCache => field ??= _folder.ReadPrefs() ?? [];

    public int NextReadIndex { get => GetInt("nextReadIndex"); set => SetInt("nextReadIndex", value > MaxCount ? 0 : value); }

    public int NextWriteIndex { get => GetInt("nextWriteIndex"); set => SetInt("nextWriteIndex", value > MaxCount ? 0 : value); }

    public static string BuildKey(int index) => $"i_{index}";

    public void PushNewData(string learningEventData)
    {
        SetString(BuildKey(NextWriteIndex++), learningEventData);
        if (NextWriteIndex == NextReadIndex) NextReadIndex++;
        Save();
    }

    /// <summary>The oldest event, which stays; null when none waits.</summary>
    public string? GetNextData() => NextReadIndex == NextWriteIndex ? null : GetString(BuildKey(NextReadIndex));

    public void PopData()
    {
        if (NextReadIndex == NextWriteIndex) return;
        Delete(BuildKey(NextReadIndex++));
        Save();
    }

    public int GetInt(string key, int defaultValue = 0) =>
        DataCache[key] is JValue { Value: long and >= int.MinValue and <= int.MaxValue } value ? (int)value : defaultValue;

    public void SetInt(string key, int value) => DataCache[key] = (long)value;

    public string GetString(string key, string defaultValue = "") => DataCache[key] is JValue { Value: string text } ? text : defaultValue;

    public void SetString(string key, string value) => DataCache[key] = value;

    public void Delete(string key) => DataCache.Remove(key);

    public void Save() => _folder.WritePrefs(DataCache);
}
