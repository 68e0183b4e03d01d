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
            bool hasTarget = ParseDocument(archive).GetJsonArray("targets").OfType<JObject>().Any(target => target.ContainsKey("name"));
            foreach (string name in (string[])["project.xml", "autoTest.json", "challengeMap.json"]) archive.ReadText(name);
            if (archive.ClaimsTooMuch) return new ProjectException(ProjectFault.TooLarge);
            return hasTarget ? null : new ProjectException(ProjectFault.NoTargets);
        }
        catch (Exception e)
        {
            EngineLog.Warning($"load local file {path} has error {e.Message}");
            return e as ProjectException ?? new ProjectException(ProjectFault.Unreadable, e);
        }
    });
}
