using System.Globalization;
using System.Text.RegularExpressions;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Projects;
using static Tessary.Core.Locale;

namespace Tessary.Scenes;

/// <summary>A lesson in the program's own folder. Another file that is put there is another lesson.</summary>
/// <param name="Number">The number or letter in front of the name; empty without one.</param>
/// <param name="PicturePath">The picture is missing for a lesson that was merely put there.</param>
internal sealed partial record ShippedLesson(string File, string Number, Phrase Name, bool IsGuided, string PicturePath)
{
    private const string GuidedFolder = "guided";

    public static IReadOnlyList<ShippedLesson> All => In(IDELauncher.SampleLessons);

    /// <summary>Finds a lesson again after the program, or a newer one, has been put into another folder.</summary>
    public static ShippedLesson? Named(string fileName) => All.FirstOrDefault(lesson => Path.GetFileName(lesson.File) == fileName);

    /// <summary>In the order in which a child meets them. What only teachers use lies in a folder of its own.</summary>
    public static IReadOnlyList<ShippedLesson> In(string folder) =>
        [.. ReadFolder(Path.Combine(folder, GuidedFolder), isGuided: true), .. ReadFolder(folder, isGuided: false)];

    /// <returns>Null for the last lesson and for a file from elsewhere.</returns>
    public static ShippedLesson? After(string? file) =>
        file is null ? null : All.SkipWhile(lesson => !lesson.IsAt(file)).ElementAtOrDefault(1);

    /// <summary>
    /// A name for the user's own copy: the file's name, of which a shipped lesson's has a half for each language. A guided one's lacks
    /// the id at its end, which would start the guide again.
    /// </summary>
    public static string TitleIn(LocaleLanguage language, string file)
    {
        ShippedLesson lesson = Read(file, isGuided: false);
        return $"{lesson.Number} {lesson.Name.In(language)}".TrimStart();
    }

    /// <summary>
    /// Whether it has neither a grid nor a white list with the category for grids, which a challenge would then show whole.
    /// False also for a file that can't be read: the editor tells why.
    /// </summary>
    public static bool IsCourse(string file)
    {
        try
        {
            using var archive = new ProjectArchive(System.IO.File.ReadAllBytes(file));
            if (Read("project.xml").JsonContainsKey(ProjectLoader.ChallengeCategory)) return false;
            return !Read("project.json").GetJsonArray("targets").Any(target => Sb3.HasGrid(target, out _));

            JToken Read(string name) => JsonExtension.Parse(archive.ReadText(name) ?? "{}");
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or ProjectException or JsonException)
        {
            EngineLog.Warning($"{file} is entered as a challenge: {e.Message}");
            return false;
        }
    }

    /// <summary>Whether the file is this lesson, here or in the folder of another version of the program, where a child began it.</summary>
    private bool IsAt(string file)
    {
        int root = Path.GetDirectoryName(ProgramFolders.Assets)!.Length;
        string place = File[root..], assets = ProgramFolders.Assets[root..];
        return file.EndsWith(place, StringComparison.OrdinalIgnoreCase) && Directory.Exists(file[..^place.Length] + assets);
    }

    private static IEnumerable<ShippedLesson> ReadFolder(string folder, bool isGuided)
    {
        if (!Directory.Exists(folder)) return [];
        return Directory.GetFiles(folder, "*.sb3").Select(file => Read(file, isGuided))
            .OrderBy(lesson => int.TryParse(lesson.Number, CultureInfo.InvariantCulture, out int number) ? number : int.MaxValue)
            .ThenBy(lesson => lesson.File, StringComparer.Ordinal);
    }

    private static ShippedLesson Read(string file, bool isGuided)
    {
        string title = Path.GetFileName(file);
        foreach (string id in IDE.classId) title = title.Replace(" " + id, ".sb3");
        title = Path.GetFileNameWithoutExtension(title);
        Match numbered = NumberedName().Match(title);
        string name = numbered.Success ? numbered.Groups["name"].Value : title;
        Phrase phrase = Texts.LessonNames.FirstOrDefault(known => name == $"{known.English} {known.Chinese}", new Phrase(name, name));
        return new(file, numbered.Groups["number"].Value, phrase, isGuided, $"Icons/Lessons/{title}");
    }

    [GeneratedRegex(@"^(?<number>\d{1,2}|[A-Z]) (?<name>.+)$")]
    private static partial Regex NumberedName();
}
