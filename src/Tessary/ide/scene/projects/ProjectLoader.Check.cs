using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Projects;

namespace Tessary.Scenes;

internal static partial class ProjectLoader
{
    /// <summary>Looks into a file without opening it, so that the open project is given up only for one that is whole.</summary>
    /// <returns>Null when nothing speaks against the file.</returns>
    public static Task<ProjectException?> FindFault(string path) => Task.Run(() =>
    {
        try
        {
            using var archive = new ProjectArchive(File.ReadAllBytes(path));
            JObject document = ParseDocument(archive, json => Sb3.ReadDocument(json, withScripts: false));
            if (Sb2.IsOlderFormat(document)) document = Sb2.Convert(document, archive);
            var targets = document.GetJsonArray("targets").OfType<JObject>().Where(each => each.ContainsKey("name")).ToList();
            foreach (string name in (string[])["project.xml", "autoTest.json", "challengeMap.json"]) archive.ReadText(name);
            if (archive.ClaimsTooMuch) return new ProjectException(ProjectFault.TooLarge);
            WeighAssets(archive, targets);
            return targets.Count > 0 ? null : new ProjectException(ProjectFault.NoTargets);
        }
        catch (Exception e)
        {
            EngineLog.Warning($"load local file {path} has error {e.Message}");
            return e as ProjectException ?? new ProjectException(ProjectFault.Unreadable, e);
        }
    });

    /// <exception cref="ProjectException">The pictures and sounds would fill the memory once they are decoded.</exception>
    private static void WeighAssets(ProjectArchive archive, List<JObject> targets)
    {
        var records = targets.SelectMany(target => target.GetJsonArray("costumes").Concat(target.GetJsonArray("sounds"))).OfType<JObject>();
        var names = records
            .Select(record => ($"{record["md5ext"] ?? $"{record["assetId"]}.{record["dataFormat"]}"}", record.GetBool(Sb3.ShowsWholeKey)))
            .Concat(records.Select(record => (record.GetString("textLayerMD5"), false))).Distinct().ToList();
        Parallel.ForEach(names, new() { MaxDegreeOfParallelism = Environment.ProcessorCount }, each =>
        {
            try
            {
                var (name, showsWhole) = each;
                if (!archive.IsTooLarge && archive.ReadBytes(name) is { } file)
                    ProjectArchive.Weigh(name, file, archive.TryReserve, showsWhole);
            }
            catch (ProjectException)
            {
                // The project opens without a damaged picture or sound.
            }
        });
        if (archive.IsTooLarge) throw new ProjectException(ProjectFault.TooLarge);
    }
}
