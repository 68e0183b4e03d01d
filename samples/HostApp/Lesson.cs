using Engine;
using Tessary.Framework;

namespace Scripts.Hotfix;

/// <summary>One entry of the list, with the files in which the child's work on it is kept.</summary>
/// <param name="Number">From 1; 0 is the child's own project.</param>
/// <param name="StartFile">Null for the child's own project, which begins as the default one.</param>
public sealed record Lesson(int Number, string? StartFile)
{
    public bool IsFreeWork => StartFile is null;

    public string DraftFile => FileIn("drafts");

    public string HandedInFile => FileIn("handed-in");

    public bool HasDraft => File.Exists(DraftFile);

    public bool IsDone => File.Exists(HandedInFile);

    /// <summary>The strings translate the names of the shipped lessons; any other is shown as it is.</summary>
    public string Title => UIPackage.GetString(StartFile is null ? "freeWork" : ReadName(StartFile).Name);

    /// <summary>The lessons that ship beside the program, and then the child's own project.</summary>
    public static List<Lesson> All() => In(Path.GetFullPath(Path.Combine(ProgramFolders.Assets, "..", "samples", "lessons")));

    public static List<Lesson> In(string folder)
    {
        string[] files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.sb3") : [];
        var inOrder = files.OrderBy(file => ReadName(file).Place).ThenBy(file => file, StringComparer.Ordinal);
        return [.. inOrder.Select((file, index) => new Lesson(index + 1, file)), new(0, null)];
    }

    /// <summary>A file is named like "2 Coins 捡金币". Without a number it comes last, and so does "100 steps", which is a name.</summary>
    private static (int Place, string Name) ReadName(string file)
    {
        string title = Path.GetFileNameWithoutExtension(file);
        return title.Split(' ', 2) is [{ Length: <= 2 } number, var name] && int.TryParse(number, out int place)
            ? (place, name)
            : (int.MaxValue, title);
    }

    private string FileIn(string folder) =>
        Path.Combine(AppEnvironment.Current.UserFolder, folder, Path.GetFileName(StartFile) ?? "My project.sb3");
}
