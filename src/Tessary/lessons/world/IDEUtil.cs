using Engine;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Host;
using Tessary.Lessons;
using Tessary.Projects;
using Tessary.Scenes;

namespace Tessary.Simulation3D;

/// <summary>Finds out which scene a lesson plays in, before its project is opened.</summary>
internal static class IDEUtil
{
    /// <summary>Empty when the project names none. Throws for a file that can't be read.</summary>
    public static string GetStageName(string sbFilePath) => LoadSb3File(sbFilePath);

    public static string LoadSb3File(string sbFilePath) => GetStageNameByConfig(File.OpenRead(sbFilePath));

    /// <summary>Closes the stream.</summary>
    public static string GetStageNameByConfig(Stream stream)
    {
        using var file = new MemoryStream();
        using (stream) stream.CopyTo(file);
        using var archive = new ProjectArchive(file.ToArray());
        if (archive.ReadText("project.json") is not { } document)
        {
            EngineLog.Error("projectEntry == null");
            return "";
        }

        return JsonExtension.Parse(document).GetJsonArray("targets")
            .Where(target => target.GetBool("isStage"))
            .SelectMany(stage => stage.GetJsonObject("variables").PropertyValues().OfType<JArray>())
            .FirstOrDefault(variable => variable.GetString(0) == GameConsts.StageID)?.GetString(1) ?? "";
    }

    /// <summary>Null when the project can't be had or read.</summary>
    /// <param name="fileUrl">Not read: the chapter knows its addresses, and keeps the bytes for the editor.</param>
    public static async Task<string?> LoadSB3FileByUrl(string fileUrl)
    {
        try
        {
            DataChapter chapter = DataManager.Instance.dataChapter;
            bool startsAnew = Context.isRedo || !chapter.HasDraft;
            var download = await (startsAnew ? chapter.GetOriginProjectData() : chapter.GetLastSaveProjectData());
            if (download.IsMissing && !startsAnew) download = await chapter.GetOriginProjectData();
            return download.result ? GetStageNameByConfig(new MemoryStream(download.data)) : null;
        }
        catch (Exception e)
        {
            EngineLog.Warning($"The scene of {fileUrl}, or of the saved work on it, is not known: {e.Message}");
            return null;
        }
    }

    public static void SetLayerRecursive(Node3D? transform, int layer)
    {
        foreach (var node in transform?.Descendants() ?? []) node.Layer = layer;
    }
}
