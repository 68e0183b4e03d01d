using System.Globalization;
using System.Text.Json;

namespace Engine;

/// <summary>
/// Small values that outlive the program, by key. <see cref="Save"/> writes them, and so does disposing. Several windows of the program
/// share a file: each writes only what it has set or deleted itself.
/// </summary>
public sealed class Preferences : IDisposable
{
    private readonly string? _file;
    private readonly Dictionary<string, string?> _changes = []; // since the last save; null for what was deleted
    private Dictionary<string, string> _saved = []; // what the file held when it was last read

    /// <summary>Reads the file when there is one; one that can't be read is logged and kept beside the new one.</summary>
    /// <param name="file">Null for values that end with the program.</param>
    public Preferences(string? file = null)
    {
        _file = file;
        if (!File.Exists(file)) return;
        try
        {
            _saved = Read(file);
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(failure, "The preferences can't be read and start afresh");
            KeepAside(file);
        }
    }

    public bool Has(string key) => Find(key) is not null;

    public string GetString(string key, string fallback = "") => Find(key) ?? fallback;

    public int GetInt(string key, int fallback = 0) =>
        int.TryParse(GetString(key), NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public float GetFloat(string key, float fallback = 0) =>
        float.TryParse(GetString(key), NumberStyles.Float, CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public void Set(string key, string value) => _changes[key] = value;

    public void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public void Delete(string key) => _changes[key] = null;

    public void DeleteAll()
    {
        Refresh();
        foreach (string key in _saved.Keys.Union(_changes.Keys).ToList()) Delete(key);
    }

    /// <summary>Reads what other windows of the program have saved since. What this one has not saved yet stays.</summary>
    public void Refresh()
    {
        if (!File.Exists(_file)) return;
        try
        {
            _saved = Read(_file);
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(failure, "The preferences can't be read again and stay as they were");
        }
    }

    /// <summary>False when the disk refuses; the old file is then unharmed.</summary>
    public bool Save()
    {
        if (_file is null || _changes.Count == 0) return true;
        Refresh();
        try
        {
            if (_changes.Any(change => _saved.GetValueOrDefault(change.Key) != change.Value)) Write(_file);
            _changes.Clear();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error(failure, "The preferences could not be saved");
            return false;
        }
    }

    public void Dispose() => Save();

    private static Dictionary<string, string> Read(string file) =>
        JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)) ?? [];

    private void Write(string file)
    {
        var values = new Dictionary<string, string>(_saved);
        foreach (var (key, value) in _changes)
        {
            if (value is null) values.Remove(key);
            else values[key] = value;
        }
        SafeFile.Write(file, JsonSerializer.SerializeToUtf8Bytes(values));
        _saved = values;
    }

    private string? Find(string key) => _changes.TryGetValue(key, out string? changed) ? changed : _saved.GetValueOrDefault(key);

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
