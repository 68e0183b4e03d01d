/*
 * Judges project archives by whether a script depends on a click, a key, the mouse, an answer or
 * the loudness. ClassifySb3 goes through a local folder and logs both groups;
 * ClassifySb3IEnumerator downloads a list of projects and writes the groups to files. Both end in
 * Classify, which opens an archive and searches the blocks of its targets. They differ on failure:
 * the local run lets a ProjectException out, while the download run counts such a project as
 * needing a person.
 */
using System.Collections;
using System.Text.RegularExpressions;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.Lessons;

/// <summary>Sorts lessons into those that can be judged without a person and those whose scripts wait for the user.</summary>
internal static class AutoClassify
{
    /// <summary>
    /// Case matters, and the ending must be the last thing in the path: "a.sb3" fits, "a.SB3" and
    /// "a.sb3.bak" do not.
    /// </summary>
    public const string SB3_REGEX = @".*\.sb3$";

    private static readonly HashSet<string> AsksTheUser =
    [
        "event_whenthisspriteclicked", "event_whenstageclicked", "event_whenkeypressed", "sensing_keypressed",
        "sensing_mousedown", "sensing_mousex", "sensing_mousey", "sensing_askandwait",
    ];

    /// <summary>
    /// Looks only in the folder itself, not in those below it, and gives full paths.
    /// </summary>
    public static List<string> GetSb3Files(string path) =>
        [.. Directory.EnumerateFiles(Path.GetFullPath(path)).Where(file => Regex.IsMatch(file, SB3_REGEX))];

    public static bool NeedSupervised(JObject project) => project.GetJsonArray("targets").OfType<JObject>()
        .Any(target => Sb3.DeserializeBlocks(target.GetJsonObject("blocks")).Exists(NeedSupervised));

    /// <summary>
    /// The type alone is not enough: a menu block is of a harmless type, yet its field may hold
    /// "_mouse_". One hit anywhere among the nested children settles it.
    /// </summary>
    public static bool NeedSupervised(BlockSkeleton block) =>
        AsksTheUser.Contains(block.Opcode)
        || block.fields.Values.Any(field => field.fieldData is "LOUDNESS" or "_mouse_")
        || block.children.Exists(NeedSupervised);

    /// <summary>Logs the two groups of the projects in a folder.</summary>
    /// <exception cref="ProjectException">One of them is damaged.</exception>
    public static void ClassifySb3(string sb3Dir)
    {
        List<string> supervised = [], automatic = [];
        foreach (string path in GetSb3Files(sb3Dir))
        {
            EngineLog.Info($"has sb3 file {path}");
            // An archive without a project gives null and lands in neither group.
            if (Classify(File.ReadAllBytes(path)) is { } needsPerson) (needsPerson ? supervised : automatic).Add(path);
        }

        foreach (string path in supervised) EngineLog.Info($"need supervised sb3 {path}");
        foreach (string path in automatic) EngineLog.Info($"could audo sb3 {path}");
    }

    /// <summary>A routine that sorts the addresses in the folder's "answerurl.txt" into two files beside it.</summary>
    public static IEnumerator ClassifySb3IEnumerator(string sb3ListFileDir)
    {
        List<string> supervised = [], automatic = [];
        foreach (var (index, line) in File.ReadAllLines(sb3ListFileDir + "/answerurl.txt").Index())
        {
            // Each line must begin with the two slashes that follow the scheme. The index counts
            // from 0 and names the saved copy.
            IEnumerator one = ClassifyWebSb3("https:" + line, index, $"{sb3ListFileDir}/online_{index}.sb3");
            // Hands each value of the inner routine on to the caller, so that it can wait for the
            // download, and keeps the last one, which is the verdict.
            object? last = null;
            while (one.MoveNext()) yield return last = one.Current;
            (last is true ? supervised : automatic).Add(line);
        }

        // Written only when the caller has run the routine to its end. The lines go out as they
        // were read, without the scheme.
        File.WriteAllLines(sb3ListFileDir + "/supervised_sb3.txt", supervised);
        File.WriteAllLines(sb3ListFileDir + "/auto_sb3.txt", automatic);
    }

    /// <summary>A routine whose last value tells whether the project needs a person. One that can't be had or read does.</summary>
    public static IEnumerator ClassifyWebSb3(string url, int index, string? outputFile)
    {
        EngineLog.Info($"{index} begin down load {url}");
        var transfer = HttpTransfer.Start(new HttpRequest(url));
        // The caller must resume only once this has completed, since the outcome is read right
        // after.
        yield return transfer.Completion;
        EngineLog.Info($"{index} finish down load {url}");
        if (transfer.Outcome != HttpOutcome.Success)
        {
            EngineLog.Warning($"down load {url} has error {transfer.Error} return true");
            yield return true;
            // Ends here so that true stays the last value.
            yield break;
        }

        // Saved before it is judged, so a download that can't be read is kept too.
        if (outputFile is not null) File.WriteAllBytes(outputFile, transfer.Body);
        yield return ClassifyDownload(url, transfer.Body);
    }

    /// <summary>
    /// A method of its own because C# allows no yield return inside a try block that has a catch. A
    /// damaged project and an archive without one both end at the last warning and give true.
    /// </summary>
    private static bool ClassifyDownload(string url, byte[] file)
    {
        try
        {
            if (Classify(file) is { } needsPerson)
            {
                EngineLog.Info($"{url} need superivised {needsPerson}");
                return needsPerson;
            }
        }
        catch (Exception e) when (e is ProjectException or JsonException)
        {
            EngineLog.Warning($"{url}: {e.Message}");
        }

        EngineLog.Warning($"{url} get project entry faile return true");
        return true;
    }

    /// <summary>Null for an archive without a project.</summary>
    private static bool? Classify(byte[] file)
    {
        using var archive = new ProjectArchive(file);
        return archive.ReadText("project.json") is { } text ? NeedSupervised(JsonExtension.Parse(text) as JObject ?? []) : null;
    }
}
