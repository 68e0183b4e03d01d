using Newtonsoft.Json.Linq;

namespace Tessary.Framework;

/// <summary>Small values of one user and module, by key. A value of another type counts as missing.</summary>
public sealed class UserCacheUtil(string userId, string module)
{
    public const string PrefsFile = CacheFolder.PrefsFile;

    private readonly CacheFolder _folder = new("userdata", userId, module);

    public int GetInt(string key, int defaultValue = 0) =>
        Get(key) is JValue { Value: long and >= int.MinValue and <= int.MaxValue } value ? (int)value : defaultValue;

    public string? GetString(string key, string? defaultValue = null) => Get(key) is JValue { Value: string text } ? text : defaultValue;

    public bool GetBool(string key, bool defaultValue = false) => Get(key) is JValue { Value: bool value } ? value : defaultValue;

    public JObject? GetJson(string key) => Get(key) as JObject;

    public void SetInt(string key, int value) => Set(key, value);

    public void SetString(string key, string value) => Set(key, value);

    public void SetBool(string key, bool value) => Set(key, value);

    public void SetJson(string key, JObject value) => Set(key, value);

    /// <summary>The whole of a file; empty when there is none.</summary>
    public string Read(string fileName) => _folder.Read(fileName) ?? "";

    public void Save(string fileName, string json)
    {
        if (string.IsNullOrEmpty(fileName) || string.IsNullOrEmpty(json)) Log.Error("Invalid fileName or json");
        else _folder.Write(fileName, json);
    }

    private JToken? Get(string key) => _folder.ReadPrefs()?[key];

    private void Set(string key, JToken value)
    {
        if (_folder.ReadPrefs() is not { } prefs) return; // writing one value would drop all others
        prefs[key] = value;
        _folder.WritePrefs(prefs);
    }
}
