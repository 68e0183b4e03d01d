using System.IO.Compression;
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Lessons;
using Tessary.Projects;
using Tessary.Proxy;
using Tessary.VM;

namespace Tessary.Scenes;

/// <summary>
/// Opens projects in a scene. Call it on the main thread. A project that cannot be read leaves the open one as it was.
/// </summary>
internal static partial class ProjectLoader
{
    private const string DocumentName = "project.json";
    private const long LargeDocument = 32 << 20;
    private const string NoDocument = "Load project with zip archive but do not have project.json";

    // The older format nests blocks as arrays, two levels for each, and the editor shows scripts that are 300 deep.
    private const int MostDocumentDepth = 640;

    /// <summary>Opens a project file of this machine.</summary>
    /// <returns>On failure a project whose errorMsg tells the user why.</returns>
    public static Task<(bool success, ImportedProject project)> LoadProject(string path, Context context) =>
        Load(() => new ProjectArchive(File.ReadAllBytes(path)), context);

    /// <inheritdoc cref="LoadProject(string, Context)"/>
    public static Task<(bool success, ImportedProject project)> LoadProject(byte[] projectDatas, Context context) =>
        Load(() => new ProjectArchive(projectDatas), context);

    /// <inheritdoc cref="LoadProject(string, Context)"/>
    /// <param name="input">Opened for reading; the caller closes it afterwards.</param>
    public static Task<(bool success, ImportedProject project)> LoadProject(ZipArchive input, Context context) =>
        Load(() => new ProjectArchive(input), context);

    /// <summary>Downloads a project file and opens it.</summary>
    /// <returns>Whether the file arrived, even if it cannot be opened.</returns>
    public static async Task<bool> LoadProjectUrl(string url, Context context)
    {
        EngineLog.Info($"Start download {url}");
        var transfer = await HttpTransfer.Start(new HttpRequest(url)).Completion;
        if (transfer.Outcome != HttpOutcome.Success)
        {
            EngineLog.Warning($"download {url} error {transfer.Outcome}.");
            return false;
        }
        EngineLog.Info($"download {url} sucess data length = {transfer.Body.Length}");
        await LoadProject(transfer.Body, context);
        return true;
    }

    public static async Task LoadDefaultProject(Context context)
    {
        var (_, project) = await new DefaultProject().LoadDefaultProject(context);
        LoadImportedProject(context, project);
    }

    /// <summary>Opens a document whose pictures and sounds are all in storage.</summary>
    /// <exception cref="ProjectException">The document holds no target.</exception>
    public static async Task LoadProjectSb3(JObject input, Context context)
    {
        var (success, project) = await Sb3.Deserialize(input, context, null);
        if (!success) throw new ProjectException(ProjectFault.NoTargets);
        LoadImportedProject(context, project);
    }

    /// <summary>Adds a sprite in the older format to the open project, and selects it.</summary>
    /// <returns>A project without targets when none of its costumes could be had.</returns>
    public static async Task<ImportedProject> LoadProjectSb2(JObject input, Context context)
    {
        using IDisposable waiting = context.editorPanels.ShowLoading();
        var (success, project) = await Sb2.Deserialize(input, context, optForceSprite: true, zip: null);
        bool isStillOpen = context.targetManager.Stage is not null;
        if (!success || !isStillOpen || project.GetDefaultTarget() is not { CostumeCount: > 0 } sprite) return new ImportedProject();
        // What the store did not deliver was never the child's, so the saved file should not name it.
        sprite.lostCostumes.Clear();
        sprite.lostSounds.Clear();
        sprite.LayerOrder = context.targetManager.SortingOrderForInit;
        ProcessTargets(context, project.targets, resetTargets: false);
        return project;
    }

    public static Task<(bool success, ImportedProject project)> DeserializeProject(
        JObject project, ProjectArchive? zip, Context context, int projectVersion) =>
        projectVersion == 2 ? Sb2.Deserialize(project, context, optForceSprite: false, zip) : Sb3.Deserialize(project, context, zip);

    /// <summary>Only the document of a project file.</summary>
    /// <exception cref="ProjectException">The file is damaged or no project.</exception>
    public static Task<JObject> GetJsonObjectByData(byte[] projectDatas) => Task.Run(() =>
    {
        using var archive = new ProjectArchive(projectDatas);
        return ParseDocument(archive);
    });

    /// <summary>Puts places, looks and values of a document back onto the open project.</summary>
    public static Task UpdateTargetFromJson(JObject input, Context context) => Sb3.DeserializeAndUpdateTargetStatus(input, context);

    /// <summary>Puts a project into the scene, in place of the one that is there.</summary>
    public static void LoadImportedProject(Context context, ImportedProject project)
    {
        context.blockRunner.StopAll();
        context.drawingboard.Clear();
        context.projectExtras = project.extras;
        context.cloudDataManager = project.cloudData;
        ProcessToolboxWhiteList(context, project.toolboxWhiteList, project.toolboxWhiteListXml, project.extensionsInfo);
        context.zedavuzTester.SetTesterFile(Tester.FileName, project.answerFile);
        ProcessGrid(context, project);
        AddTargets(context, project.targets, resetTargets: true);
        ProcessMonitors(context, project.monitors, resetMonitors: true);
        context.targetManager.AddPenRenderTarget(new PenRenderedTarget(context, context.drawingboard));
        Select(context, FirstEdited(context, project.targets)); // last, so that the palette knows the monitors
        ForgetUnusedAssets(context);
    }

    /// <summary>Adds targets and selects the first that the lesson doesn't hide.</summary>
    public static void ProcessTargets(Context context, IReadOnlyList<RenderedTarget> targets, bool resetTargets)
    {
        AddTargets(context, targets, resetTargets);
        Select(context, targets.FirstOrDefault(target => target.targetStatus == Target.TargetStatus.SHOW));
    }

    /// <summary>Adds targets and selects the first sprite, else the stage, without holding up a frame for its palette.</summary>
    public static async Task ProcessTargetsAsync(Context context, IReadOnlyList<RenderedTarget> targets, bool resetTargets)
    {
        AddTargets(context, targets, resetTargets);
        if (FirstEdited(context, targets)?.Sprite is { } sprite)
            await context.targetManager.ChangeTargetAsync(sprite, targetsListChanged: true);
    }

    private static void AddTargets(Context context, IReadOnlyList<RenderedTarget> targets, bool resetTargets)
    {
        var manager = context.targetManager;
        if (resetTargets)
        {
            manager.Clear();
        }
        else
        {
            // A sprite that joins a project is named as if its name had been typed.
            foreach (var sprite in targets.Select(target => target.Sprite).OfType<Sprite>())
                sprite.name = manager.FindFreeName(sprite.name, sprite);
        }
        manager.Add([.. targets]);
        manager.MakeNamesUnique();
        context.stageGrid.SetStage(manager.Stage);
        foreach (var target in targets) target.LoadReady();
    }

    /// <summary>The first sprite that the user may see, else the stage.</summary>
    private static RenderedTarget? FirstEdited(Context context, IReadOnlyList<RenderedTarget> targets) =>
        targets.FirstOrDefault(target => !target.isStage && (context.isTeacherMode || target.targetStatus == Target.TargetStatus.SHOW))
        ?? targets.FirstOrDefault();

    /// <summary>Where nothing is edited, the target gets no workspace.</summary>
    private static void Select(Context context, RenderedTarget? target)
    {
        if (target is null) return;
        if (context.editorPanels is NoScreen) context.targetManager.CurrentTarget = target;
        else context.targetManager.ChangeTarget(target.Sprite, targetsListChanged: true, showFrameAnim: true);
    }

    /// <summary>Lays the grid on which the project is played, if it has one. The targets find their cells in it.</summary>
    private static void ProcessGrid(Context context, ImportedProject project)
    {
        if (project.GetTargetForStage() is not { IsChessboardMode: true }) return;
        context.stageGrid.SetChessboardMode(project.extras.GridSide);
        if (project.extras.GridMap is null) EngineLog.Warning("is chess board mode but do not have map json");
        // A map that does not fit the grid stays in the file as it is.
        if (project.gridMap is { } map && context.stageGrid.ParseJson(map)) project.extras.GridMap = null;
    }

    public static void ProcessMonitors(Context context, IReadOnlyList<MonitorRecord> monitors, bool resetMonitors)
    {
        var manager = context.monitorManager;
        if (resetMonitors) manager.RemoveAllMonitor();
        foreach (var record in monitors)
        {
            MonitorManager.CheckMonitorPosition(record);
            manager.AddMonitorData(record);
            if (record.visible) manager.requestAddMonitor(record, isManualReCreate: false);
        }
    }

    private static async Task<(bool success, ImportedProject project)> Load(Func<ProjectArchive> open, Context context)
    {
        string source = "byte[]";
        try
        {
            using var archive = await Task.Run(open);
            source = "ZipArchive";
            var project = await Read(archive, context);
            context.Log("IDELife: End Parse Sb3");
            context.Log("IDELife: Begin Load Blocks");
            LoadImportedProject(context, project);
            context.Log("IDELife: End Load Blocks");
            context.tracker.Track_OpenProject(true);
            return (true, project);
        }
        catch (Exception e)
        {
            EngineLog.Error($"LoadProject from {source} has exception {e.Message}\n with stack: \n {e}");
            IDEProxy.SendNotification("IDE_PROJECT_LOAD_FAIL", e.ToString());
            ForgetUnusedAssets(context);
            var fault = e as ProjectException ?? new ProjectException(ProjectFault.Unreadable, e);
            context.tracker.Track_OpenProject(false, e.InnerException?.Message == NoDocument ? NoDocument : "Load project file failed.");
            return (false, new ImportedProject { errorMsg = fault.GetText(context.currentLanguage) });
        }
    }

    private static void ForgetUnusedAssets(Context context)
    {
        var used = new HashSet<string>();
        foreach (var target in context.targetManager.targets ?? [])
        {
            used.UnionWith(target.getCostumes().Select(costume => costume.assetId));
            used.UnionWith(target.getSounds().Select(sound => sound.assetId));
        }
        context.storage.builtinHelper.KeepOnly(used);
    }

    private static async Task<ImportedProject> Read(ProjectArchive archive, Context context)
    {
        var document = await Task.Run(() => ParseDocument(archive, json => Sb3.ReadDocument(json, withScripts: true)));
        var (success, project) = await DeserializeProject(document, archive, context, Sb2.IsOlderFormat(document) ? 2 : 3);
        if (!success) throw new ProjectException(ProjectFault.NoTargets);
        await Task.Run(() =>
        {
            project.extras.WhiteList = ReadLessonFile(archive, "project.xml");
            project.answerFile = ReadLessonFile(archive, Tester.FileName);
            project.extras.GridMap = ReadLessonFile(archive, "challengeMap.json");
            ReadToolboxWhiteList(project.extras.WhiteList ?? "", project);
            project.gridMap = ParseMap(project.extras.GridMap);
        });
        return project;
    }

    /// <exception cref="ProjectException">The archive has no document, or a damaged one.</exception>
    public static JObject ParseDocument(ProjectArchive archive) => ParseDocument(archive, JToken.ReadFrom);

    private static JObject ParseDocument(ProjectArchive archive, Func<JsonReader, JToken> read)
    {
        // Garbage from saving such a project would add to the memory that reading it takes.
        if (archive.LengthOf(DocumentName) > LargeDocument) GC.Collect();
        using TextReader text = archive.OpenText(DocumentName)
            ?? throw new ProjectException(ProjectFault.NoProject, new InvalidDataException(NoDocument));
        try
        {
            using JsonTextReader json = JsonExtension.Open(text, MostDocumentDepth);
            return read(json) as JObject ?? throw new ProjectException(ProjectFault.Damaged);
        }
        catch (JsonException e)
        {
            throw new ProjectException(ProjectFault.Damaged, e);
        }
    }

    /// <summary>The project opens without a file that cannot be unpacked.</summary>
    private static string? ReadLessonFile(ProjectArchive archive, string name)
    {
        try
        {
            return archive.ReadText(name);
        }
        catch (ProjectException e)
        {
            EngineLog.Error(e, $"The lesson's {name} can't be read");
            return null;
        }
    }

    /// <summary>Null for a damaged map, without which the project still opens.</summary>
    private static JToken? ParseMap(string? text)
    {
        try
        {
            return text is null ? null : JsonExtension.Parse(text);
        }
        catch (JsonException e)
        {
            EngineLog.Error(e, "The map of the grid can't be read");
            return null;
        }
    }
}
