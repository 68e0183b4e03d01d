/*
 * Turns the bytes of a project archive into an ImportedProject and puts that into a scene's
 * context. LoadProject finishes reading before LoadImportedProject clears anything, which is why
 * an unreadable file costs the user nothing. Opening the archive, parsing and reading texts run on
 * the thread pool, while the managers are changed on the caller's thread. ParseDocument also
 * serves FindFault, so both judge project.json alike.
 */
using Engine;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Projects;
using Tessary.VM;

namespace Tessary.Scenes;

/// <summary>
/// Opens projects in a scene. Call it on the main thread. A project that cannot be read leaves the open one as it was.
/// </summary>
internal static partial class ProjectLoader
{
    private const string DocumentName = "project.json";

    /// <summary>Opens a project file.</summary>
    /// <returns>On failure a project whose errorMsg tells the user why.</returns>
    public static async Task<(bool success, ImportedProject project)> LoadProject(byte[] projectDatas, Context context)
    {
        try
        {
            using var archive = await Task.Run(() => new ProjectArchive(projectDatas));
            var project = await Read(archive, context);
            await LoadImportedProject(context, project);
            return (true, project);
        }
        catch (Exception e)
        {
            EngineLog.Error(e, "LoadProject from byte[] has exception");
            // A ProjectException keeps its own fault, such as NoProject; any other exception is
            // reported as Unreadable with the cause inside.
            var fault = e as ProjectException ?? new ProjectException(ProjectFault.Unreadable, e);
            return (false, new ImportedProject { errorMsg = fault.GetText(context.currentLanguage) });
        }
    }

    /// <summary>
    /// Exceptions reach the caller here, whereas LoadProject turns them into a result.
    /// </summary>
    public static async Task LoadDefaultProject(Context context)
    {
        var (_, project) = await new DefaultProject().LoadDefaultProject(context);
        await LoadImportedProject(context, project);
    }

    /// <summary>Puts a project into the scene, in place of the one that is there.</summary>
    public static async Task LoadImportedProject(Context context, ImportedProject project)
    {
        context.drawingboard?.Clear();
        // Set before the targets, so that whatever they read from the context while loading
        // belongs to the new project.
        context.projectExtras = project.extras;
        context.cloudDataManager = project.cloudData;
        ProcessTargets(context, project.targets, resetTargets: true);
        ProcessMonitors(context, project.monitors, resetMonitors: true);
        // Comes after ProcessTargets, whose reset clears the target manager.
        if (context.drawingboard is { } board) context.targetManager?.AddPenRenderTarget(new PenRenderedTarget(context, board));
        await Wait.NextFrame();
    }

    /// <summary>Adds targets and selects one.</summary>
    public static void ProcessTargets(Context context, IReadOnlyList<RenderedTarget> targets, bool resetTargets)
    {
        if (context.targetManager is not { } manager) throw new InvalidOperationException("The scene has no target manager.");
        if (resetTargets) manager.Clear();
        manager.Add([.. targets]);
        foreach (var target in targets)
        {
            manager.renameSprite(target.id, target.GetName());
            target.LoadReady();
        }
        bool isShown(RenderedTarget target) => context.isTeacherMode || target.targetStatus == Target.TargetStatus.SHOW;
        // Takes the first shown target that isn't the stage. Given the stage, a hidden cat and a
        // shown dog, a child gets the dog and a teacher the cat. If none qualifies, a reset falls
        // back to the first target, so its list must not be empty; otherwise the selection becomes
        // null.
        manager.CurrentTarget = targets.FirstOrDefault(target => !target.isStage && isShown(target)) ?? (resetTargets ? targets[0] : null);
    }

    public static void ProcessMonitors(Context context, IReadOnlyList<MonitorRecord> monitors, bool resetMonitors)
    {
        if (context.monitorManager is not { } manager) return;
        if (resetMonitors) manager.RemoveAllMonitor();
        foreach (var record in monitors)
        {
            MonitorManager.CheckMonitorPosition(record);
            manager.AddMonitorData(record);
            // Hidden monitors are still recorded above, but no view is requested for them.
            if (record.visible) manager.requestAddMonitor(record, isManualReCreate: false);
        }
    }

    private static async Task<ImportedProject> Read(ProjectArchive archive, Context context)
    {
        var document = await Task.Run(() => ParseDocument(archive));
        var (success, project) = await Sb3.Deserialize(document, context, archive);
        if (!success) throw new ProjectException(ProjectFault.NoTargets);
        await Task.Run(() =>
        {
            // These texts are optional: a null is stored as it is, while a null for project.json
            // ends the loading.
            project.extras.WhiteList = archive.ReadText("project.xml");
            project.extras.Answer = archive.ReadText("autoTest.json");
            project.extras.GridMap = archive.ReadText("challengeMap.json");
        });
        return project;
    }

    private static JObject ParseDocument(ProjectArchive archive)
    {
        string text = archive.ReadText(DocumentName) ?? throw new ProjectException(ProjectFault.NoProject);
        try
        {
            // Valid JSON whose root is no object, such as [1], makes the cast null and counts as
            // Damaged, like text that doesn't parse.
            return JsonExtension.Parse(text) as JObject ?? throw new ProjectException(ProjectFault.Damaged);
        }
        catch (JsonException e)
        {
            throw new ProjectException(ProjectFault.Damaged, e);
        }
    }
}
