/*
 * Answers the questions of block menus and variable code for one target, falling back on the stage
 * for what sprites share. Name lists come from the targets of the open project, or from
 * CacheTargets while another project is being read. Nearly everything is reached through the
 * target, so after Dispose the answers are null, empty or defaults instead of exceptions.
 */
using Tessary.Blockwork;
using Tessary.Lessons;

namespace Tessary.VM;

/// <summary>Shows the editor one target together with the stage.</summary>
internal sealed partial class StageDataProvider : DataBridge
{
    private RenderedTarget? target;
    private RenderedTarget? stageTarget;

    /// <param name="stageTarget">Null to take the stage of the open project.</param>
    public StageDataProvider(RenderedTarget target, RenderedTarget? stageTarget)
    {
        this.target = target;
        this.stageTarget = stageTarget;
        if (stageTarget is { isStage: false })
            ScriptLog.Warn($"Build StageDataProvider for target {target.GetName()} set stage {stageTarget.GetName()} but is not stage");
    }

    /// <summary>Null while the project has none.</summary>
    public RenderedTarget? StageTarget
    {
        // A target that is itself the stage wins over the one handed in. Without either, the open
        // project's stage is looked up at each call.
        get => target is { isStage: true } ? target : stageTarget ?? target?.context.targetManager.Stage;
        set => stageTarget = value;
    }

    /// <summary>The targets of a project that is still being read, the stage first. Null takes those of the open project.</summary>
    public IReadOnlyList<RenderedTarget>? CacheTargets { get; set; }

    public string[]? GetCostumes() => CostumesOf(target);

    /// <summary>
    /// A loading project with an empty list gives null here, not the backdrops of the open project.
    /// </summary>
    public string[]? GetBackdrops() => CostumesOf(CacheTargets is { } loading ? loading.FirstOrDefault() : StageTarget);

    public string[]? GetSounds() => target?.Sprite?.sounds.ConvertAll(sound => sound.name).ToArray();

    public string[] GetAllTargetSpriteNames(bool includeCurTarget, bool includeStage) =>
        NamesOf(includeCurTarget, includeStage, _ => true);

    public string[] GetChallengeGameTargetSpriteNames(bool includeCurTarget, bool includeStage) =>
        NamesOf(includeCurTarget, includeStage, other =>
            !other.disabled && other.targetStatus != Target.TargetStatus.HIDE && GameConsts.CanShowInDropdown(other.GetName()));

    public IUIManager GetUIManager() => target?.context.screen ?? Scenes.NoScreen.Instance;

    /// <summary>
    /// Builds the palette for the manager's current target, which need not be this one, and does
    /// nothing but log while another build is under way.
    /// </summary>
    public void UpdateToolbox() => target?.context.targetManager.RefreshToolbox(showFlyout: true, languageChanged: false);

    public MonitorManager? GetMonitorManager() => target?.context.monitorManager;

    public bool IsStage() => target is { isStage: true };

    public bool TeacherMode() => target?.context.isTeacherMode ?? false;

    public string GetFakeOpcode(string opcode) => target?.GetFakeOpcode(opcode) ?? "";

    public IScriptTarget? GetTarget() => target;

    public void Dispose() => (target, stageTarget, CacheTargets) = (null, null, null);

    private string[] NamesOf(bool includeCurTarget, bool includeStage, Predicate<RenderedTarget> isMeant)
    {
        // Null matches no name, so nobody is left out when the current target is included.
        string? ownName = includeCurTarget ? null : target?.GetName();
        var names = new List<string>();
        foreach (RenderedTarget other in CacheTargets ?? target?.context.targetManager.targets ?? [])
        {
            // Clones are skipped, so a sprite with three clones is listed once. The current target
            // is told apart by its name, not by reference.
            if (other.isOriginal && (includeStage || !other.isStage) && other.GetName() != ownName && isMeant(other))
                names.Add(other.GetName());
        }

        return [.. names];
    }

    private static string[]? CostumesOf(RenderedTarget? target) =>
        target?.Sprite?.getCostumes().ConvertAll(costume => costume.name).ToArray();
}
