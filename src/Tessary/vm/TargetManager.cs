using Tessary.Blockwork;
using Tessary.Lessons;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>Every target of the open project, their order on the stage and the questions of touching.</summary>
internal sealed partial class TargetManager(Context context) : IDisposable
{
    private RenderedTarget? currentTarget;
    private int currentTargetIndex = -1;

    /// <summary>The stage first, then the sprites, then the clones as they are made.</summary>
    public List<RenderedTarget> targets { get; private set; } = [];

    /// <summary>Null while the project has none.</summary>
    public RenderedTarget? Stage => targets.Count > 0 && targets[0].isStage ? targets[0] : null;

    /// <summary>Null until a sprite is first chosen.</summary>
    public TargetSelectedFrame? targetSelectedFrame { get; set; }

    public int Count => targets.Count;

    /// <summary>The target being edited. Only one of <see cref="targets"/> is taken.</summary>
    public RenderedTarget? CurrentTarget
    {
        get => currentTarget;
        set
        {
            if (value is null || !targets.Contains(value)) return;
            currentTarget = value;
            value.workspace?.UpdateBlockRunningStatus(true);
        }
    }

    /// <summary>
    /// Chooses the edited target by its place in <see cref="targets"/>; -1 until then. Other numbers are ignored. Nothing in the
    /// program uses it: <see cref="CurrentTarget"/> is set instead, which leaves this number as it is.
    /// </summary>
    public int CurrentTargetIndex
    {
        get => currentTargetIndex;
        set
        {
            if (value >= 0 && value < Count) (currentTargetIndex, currentTarget) = (value, targets[value]);
        }
    }

    /// <summary>Takes any target, and leaves the screen as it is.</summary>
    public void SetCurrent(RenderedTarget? target) => currentTarget = target;

    /// <summary>Marks the project as changed.</summary>
    public void TargetDataChange() => context.screen.Sb3Changed = true;

    /// <summary>Puts a target on the stage, in front of all others.</summary>
    public void Add(RenderedTarget target)
    {
        targets.Add(target);
        targetsLayerOrder.Add(target);
        RefreshSortingOrder();
        if (targetsLayerOrder is [{ isStage: false }]) ScriptLog.Warn("Target Manager's first target must be stage.");
        if (target.isOriginal) context.editorPanels.AddTarget(target);
        Settle(target);
    }

    /// <summary>Puts the targets of a loaded project on the stage, ordered by the layers that they were saved with.</summary>
    public void Add(RenderedTarget[] loaded)
    {
        targets.AddRange(loaded);
        targetsLayerOrder.AddRange(loaded.OrderBy(target => target.LayerOrder));
        RefreshSortingOrder();
        foreach (var target in loaded)
        {
            if (target.targetStatus == Target.TargetStatus.SHOW || context.isTeacherMode) context.editorPanels.AddTarget(target);
            Settle(target);
        }
    }

    /// <summary>False when the target was not there. It is disposed in either case.</summary>
    public bool Remove(RenderedTarget target, bool isQuit = false)
    {
        context.blockRunner.StopAll(target);
        if (target.isOriginal)
        {
            context.editorPanels.RemoveTarget(target);
            context.toolbox.RequestRefresh();
            context.monitorManager.TargetRemoved(target.id);
        }

        if (target == currentTarget) currentTarget = null;
        bool removed = targets.Remove(target);
        targetsLayerOrder.Remove(target);
        target.Dispose();
        return removed;
    }

    public void Clear(bool isQuit = false)
    {
        context.editorPanels.ClearList();
        while (targets.Count > 0) Remove(targets[0], isQuit);
        targetsLayerOrder.Clear();
        SortingOrderForInit = 0;
        (currentTarget, currentTargetIndex) = (null, -1);
    }

    public void Dispose()
    {
        Clear(isQuit: true);
        targetSelectedFrame = null;
    }

    /// <summary>Stops every target and removes the clones.</summary>
    /// <param name="dispose">The project is being closed, so the rest need not be quiet.</param>
    /// <param name="restart">The project starts anew.</param>
    public void stopAll(bool dispose, bool restart)
    {
        if (!dispose) context.musicPlayManager.StopAll();
        var running = targets;
        targets = [.. running.Where(target => target.isOriginal)];
        foreach (var target in running)
        {
            if (restart) target.MoveCount = 0;
            if (!dispose) target.onStopAll(false);
            target.ShowStatus(TargetStatus3D.Idle);
            if (target.isOriginal) continue;
            targetsLayerOrder.Remove(target);
            target.Dispose();
        }
    }

    public RenderedTarget? GetTargetById(string id) => targets.Find(target => target.id == id);

    /// <summary>Never a clone.</summary>
    public RenderedTarget? GetTargetByName(string name, bool skipStage = false)
    {
        foreach (var target in targets)
            if (target.isOriginal && !(skipStage && target.isStage) && target.GetName() == name) return target;
        return null;
    }

    public RenderedTarget? getSpriteTargetByName(string name)
    {
        foreach (var target in targets)
            if (!target.isStage && target.Sprite?.name == name) return target;
        return null;
    }

    /// <summary>The palette's workspace belongs to the edited target.</summary>
    public RenderedTarget? GetTargetByWorkspace(Workspace workspace) =>
        targets.Find(target => target.workspace == workspace) ?? (workspace is WorkspaceSVG { IsFlyout: true } ? currentTarget : null);

    /// <summary>The target that is drawn as the quad.</summary>
    public RenderedTarget? GetTargetByEngineObject(CostumeQuad quad) => targets.Find(target => target.costumeObject == quad);

    public List<RenderedTarget> GetTargetsExcept(string id) => targets.FindAll(target => target.id != id);

    private static void Settle(RenderedTarget target)
    {
        target.setVisible(target.visible);
        if (target.workspace?.DataBridge is StageDataProvider provider) provider.CacheTargets = null;
        target.setXY(target.X, target.Y, false);
        target.setDirection(target.Direction);
        if (target.Grid != null) target.UpdateGrid();
        (target as RenderedTarget3D)?.OnModelChanged();
    }
}
