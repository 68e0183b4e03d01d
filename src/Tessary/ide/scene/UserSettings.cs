using Engine;
using static Tessary.Core.Locale;

namespace Tessary.Scenes;

/// <summary>What the user has chosen. It outlives scenes and, where the store has a file, the program.</summary>
internal sealed class UserSettings(Preferences store) : Component
{
    private const string LanguageKey = "language", FolderKey = "projectFolder", LessonKey = "lesson of ";

    private string _lastFolder = store.GetString(FolderKey);

    public UserSettings() : this(new Preferences())
    {
    }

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
    } = Enum.TryParse(store.GetString(LanguageKey), out LocaleLanguage stored) && Enum.IsDefined(stored) ? stored : null;

    /// <summary>Where a project was last saved or opened; at first the user's documents.</summary>
    public string ProjectFolder
    {
        get => Directory.Exists(_lastFolder) ? _lastFolder : ProgramFolders.Documents;
        set => Store(FolderKey, _lastFolder = value);
    }

    /// <summary>Whether a hint that is given once on a device has been given.</summary>
    public bool WasShown(string hintKey) => store.GetInt(hintKey) == 1;

    public void NoteShown(string hintKey) => Store(hintKey, "1");

    /// <summary>
    /// The lesson that a student's saved work began with: a file or an https address. Null when no student saved it, or when there was
    /// no lesson to begin with.
    /// </summary>
    public string? LessonOf(string file)
    {
        store.Refresh(); // it may have been saved in another window
        return store.GetString(KeyOf(file)) is { Length: > 0 } lesson ? lesson : null;
    }

    /// <param name="lesson">Null when the file is no longer a student's work.</param>
    public void NoteLesson(string file, string? lesson)
    {
        if (lesson is null) store.Delete(KeyOf(file));
        else store.Set(KeyOf(file), lesson);
        store.Save();
    }

    // Elsewhere, paths that differ in case lead to the same file.
    private static string KeyOf(string file) =>
        LessonKey + (OperatingSystem.IsLinux() ? WithoutLinks(file) : WithoutLinks(file).ToUpperInvariant());

    /// <summary>A shell starts the program in the folder that a link leads to, while file dialogs keep the link.</summary>
    private static string WithoutLinks(string file)
    {
        string path = Path.GetFullPath(file);
        if (Path.GetDirectoryName(path) is not { } folder) return path;
        path = Path.Combine(WithoutLinks(folder), Path.GetFileName(path));
        try
        {
            return File.ResolveLinkTarget(path, returnFinalTarget: true) is { } target ? WithoutLinks(target.FullName) : path;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return path;
        }
    }

    private void Store(string key, string value)
    {
        store.Set(key, value);
        store.Save();
    }
}
