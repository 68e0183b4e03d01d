using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>Small values that outlive the program, by key. <see cref="Save"/> writes them, and so does disposing.</summary>
public sealed class Preferences : IDisposable
{
    private readonly string _file;
    private readonly Dictionary<string, string> _values = [];
    private bool _isChanged;

    /// <summary>Reads the file when there is one; one that can't be read is logged and kept beside the new one.</summary>
    public Preferences(string file)
    {
        _file = file;
        if (!File.Exists(file)) return;
        try
        {
            _values = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)) ?? [];
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(failure, "The preferences can't be read and start afresh");
            KeepAside(file);
        }
    }

    public bool Has(string key) => _values.ContainsKey(key);

    public string GetString(string key, string fallback = "") => _values.GetValueOrDefault(key, fallback);

    public int GetInt(string key, int fallback = 0) =>
        int.TryParse(GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public float GetFloat(string key, float fallback = 0) =>
        float.TryParse(GetString(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public void Set(string key, string value)
    {
        if (_values.TryGetValue(key, out var old) && old == value) return;
        _values[key] = value;
        _isChanged = true;
    }

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void Delete(string key) => _isChanged |= _values.Remove(key);

    public void DeleteAll()
    {
        _isChanged |= _values.Count > 0;
        _values.Clear();
    }

    /// <summary>False when the disk refuses; the old file is then unharmed.</summary>
    public bool Save()
    {
        if (!_isChanged) return true;
        try
        {
            SafeFile.Write(_file, JsonSerializer.SerializeToUtf8Bytes(_values));
            _isChanged = false;
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(failure, "The preferences could not be saved");
            return false;
        }
    }

    public void Dispose() => Save();

    private static void KeepAside(string file)
    {
        try
        {
            File.Move(file, file + ".damaged", overwrite: true);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // In a folder that is closed to the program it stays as it is.
        }
    }
}
