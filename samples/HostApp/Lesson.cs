using Engine;
using Tessary.Core;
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

    /// <summary>The lessons' files are named like "2 Coins 捡金币".</summary>
    public string Title => Path.GetFileNameWithoutExtension(StartFile)?.Split(' ') is [_, .. var english, var chinese]
        ? new Phrase(string.Join(' ', english), chinese).In(AppEnvironment.Current.Language)
        : UIPackage.GetString("freeWork");

    /// <summary>The lessons that ship beside the program, and then the child's own project.</summary>
    public static List<Lesson> All()
    {
        string folder = Path.GetFullPath(Path.Combine(ProgramFolders.Assets, "..", "samples", "lessons"));
        string[] files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.sb3") : [];
        return [.. files.Order(StringComparer.Ordinal).Select((file, index) => new Lesson(index + 1, file)), new(0, null)];
    }

    private string FileIn(string folder) =>
        Path.Combine(AppEnvironment.Current.UserFolder, folder, Path.GetFileName(StartFile) ?? "My project.sb3");
}
