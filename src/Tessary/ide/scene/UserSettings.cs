using Engine;
using static Tessary.Core.Locale;

namespace Tessary.Scenes;

/// <summary>What the user has chosen. It outlives scenes and, with a store, the program.</summary>
internal sealed class UserSettings(Preferences? store = null) : Component
{
    private const string LanguageKey = "language", FolderKey = "projectFolder";

    private readonly HashSet<string> _shownHints = [];
    private string _lastFolder = store?.GetString(FolderKey) ?? "";

    public event Action<LocaleLanguage>? LanguageChosen;

    /// <summary>Null until the user has switched the language.</summary>
    public LocaleLanguage? Language
    {
        get;
        set
        {
            field = value;
            Store(LanguageKey, value.ToString() ?? "");
            if (value is { } chosen) LanguageChosen?.Invoke(chosen);
        }
    } = Enum.TryParse(store?.GetString(LanguageKey), out LocaleLanguage stored) && Enum.IsDefined(stored) ? stored : null;

    /// <summary>Where a project was last saved or opened; at first the user's documents.</summary>
    public string ProjectFolder
    {
        get => Directory.Exists(_lastFolder) ? _lastFolder : ProgramFolders.Documents;
        set => Store(FolderKey, _lastFolder = value);
    }

    /// <summary>Whether a hint that is given once on a device has been given.</summary>
    public bool WasShown(string hintKey) => _shownHints.Contains(hintKey) || store?.GetInt(hintKey) == 1;

    public void NoteShown(string hintKey)
    {
        _shownHints.Add(hintKey);
        Store(hintKey, "1");
    }

    private void Store(string key, string value)
    {
        store?.Set(key, value);
        store?.Save();
    }
}
