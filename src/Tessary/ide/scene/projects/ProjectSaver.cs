using System.Collections;
using System.IO.Compression;
using System.Text;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Host;
using Tessary.Projects;

namespace Tessary.Scenes;

/// <summary>Makes a project file of the open project.</summary>
internal static class ProjectSaver
{
    /// <summary>What is saved last must also be written last.</summary>
    public static TaskGate Turn => ProgramState.Of<State>().Turn;

    /// <summary>
    /// Saves the project as it is at the call; what changes later is for the next time. A file is replaced as a whole or
    /// not at all.
    /// </summary>
    /// <param name="fileName">Null to get only the bytes.</param>
    /// <exception cref="IOException">The file could not be written.</exception>
    /// <exception cref="ProjectException">The project is too large to be opened again.</exception>
    /// <exception cref="UnauthorizedAccessException">The file may not be written.</exception>
    public static async Task<byte[]> SaveProjectSb3(Context context, string? fileName)
    {
        context.editorPanels.StoreOpenDrawing();
        context.editorPanels.StoreOpenComment();
        BlockworkStatics.currentWorkspace?.currentGesture?.NoteSave();
        var assets = SerializeAssets.SerializeAll(context);
        var document = Sb3.Serialize(context);
        var (extras, hasGrid) = (context.projectExtras, context.targetManager.Stage is { IsChessboardMode: true });
        var texts = new[]
        {
            ("project.xml", extras.WhiteList),
            context.zedavuzTester.GetTesterFile(),
            ("challengeMap.json", hasGrid ? extras.GridMap ?? context.stageGrid.ToJson().ToString() : null),
        };
        return await Turn.Run(() => Task.Run(() =>
        {
            byte[] file = Pack(document, assets, texts);
            if (fileName is not null) SafeFile.Write(fileName, file);
            return file;
        }));
    }

    /// <summary>For all work that a host gets. Of a lesson whose draft has no known address, it is the draft from now on.</summary>
    /// <inheritdoc cref="SaveProjectSb3"/>
    public static async Task<byte[]> SaveForHost(Context context)
    {
        byte[] file = await SaveProjectSb3(context, null);
        if (!context.Chapter.HasDraftUrl && !context.isV3OvuredMode) context.Chapter.handedOver = file;
        return file;
    }

    /// <inheritdoc cref="SaveProjectSb3"/>
    public static Task SaveProject(Context context, string fileName)
    {
        EngineLog.Info($"Save Project to {fileName}");
        return SaveProjectSb3(context, fileName);
    }

    /// <summary>A routine that takes one frame and writes nothing: a document is saved only together with its files.</summary>
    public static IEnumerator SaveProjectJsonOnly(Context context)
    {
        yield return null;
    }

    private static byte[] Pack(JObject document, List<SerializeAssets.SerialezedAssets> assets, (string Name, string? Text)[] texts)
    {
        List<(string Name, byte[] Content)> files =
        [
            ("project.json", ToBytes(document)),
            .. assets.Select(asset => (asset.fileName, asset.fileContent)),
        ];
        foreach (var (name, text) in texts)
            if (text is not null) files.Add((name, Encoding.UTF8.GetBytes(text)));
        CheckSize(files.ConvertAll(each => (long)each.Content.Length), assets);

        using var file = new MemoryStream();
        using (var zip = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
        {
            foreach (var (name, content) in files) Add(zip, name, content);
        }
        return file.ToArray();
    }

    /// <summary>Without making one long text of it first, which takes several times as much memory.</summary>
    private static byte[] ToBytes(JObject document)
    {
        using var bytes = new MemoryStream();
        // Half an emoji, which a script can make, is replaced; the usual encoding would refuse it.
        var text = new StreamWriter(bytes, new UTF8Encoding(encoderShouldEmitUTF8Identifier: false));
        using (var writer = new JsonTextWriter(text) { Formatting = Formatting.Indented }) document.WriteTo(writer);
        return bytes.ToArray();
    }

    /// <summary>A file that could not be opened again must not take the place of one that can.</summary>
    private static void CheckSize(List<long> fileSizes, List<SerializeAssets.SerialezedAssets> assets)
    {
        long bytesLeft = ProjectArchive.MostBytes - fileSizes.Sum();
        Parallel.ForEach(assets, new() { MaxDegreeOfParallelism = Environment.ProcessorCount },
            asset => ProjectArchive.Weigh(asset.fileName, asset.fileContent, bytes => Interlocked.Add(ref bytesLeft, -bytes) >= 0));
        if (bytesLeft < 0 || fileSizes.Max() > ProjectArchive.MostFileBytes) throw new ProjectException(ProjectFault.TooLarge);
    }

    private static void Add(ZipArchive zip, string name, byte[] content)
    {
        // These are compressed already.
        bool isPacked = Path.GetExtension(name) is ".png" or ".jpg" or ".mp3" or ".gif";
        using var entry = zip.CreateEntry(name, isPacked ? CompressionLevel.NoCompression : CompressionLevel.Optimal).Open();
        entry.Write(content);
    }

    private sealed class State
    {
        public TaskGate Turn { get; } = new(places: 1);
    }
}
