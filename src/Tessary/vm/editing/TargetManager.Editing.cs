using Engine;
using Tessary.Blockwork;
using Tessary.Projects;

namespace Tessary.VM;

internal sealed partial class TargetManager
{
    private const double SelectionMargin = 5; // stage units between a sprite and the frame around it
    private const int SettleMs = 500; // for the scripts of a new project to be laid out

    /// <summary>Makes a sprite the edited one: the screen shows its scripts, its attributes and the blocks for it.</summary>
    /// <param name="targetsListChanged">Sprites have come or gone, which changes the project.</param>
    /// <param name="showFrameAnim">The attributes come in with a movement.</param>
    /// <param name="showOutlineAnim">Its model in the 3D scene lights up.</param>
    public void ChangeTarget(Sprite? sprite, bool targetsListChanged, bool showFrameAnim, bool showOutlineAnim = true)
    {
        if (sprite?.clones is not [var target, ..]) return;
        bool isShown = IsEdited(sprite);
        CurrentTarget = target;
        if (isShown && !targetsListChanged) return;
        if (showOutlineAnim) context.stageWorld?.OutlineCurrentTarget();

        var screen = context.screen;
        try
        {
            // Looking at another sprite changes nothing of the project.
            screen.preventToGreen = !targetsListChanged;
            ShowTarget(sprite, target, targetsListChanged, showFrameAnim);
            context.toolbox.KeepCategory();
            RefreshToolbox(showFlyout: true, languageChanged: false);
            if (targetsListChanged) TargetDataChange();
        }
        finally
        {
            screen.preventToGreen = false;
        }
    }

    /// <summary>Like <see cref="ChangeTarget"/>, for a project that is being opened: the palette is filled over several frames.</summary>
    public async Task ChangeTargetAsync(Sprite sprite, bool targetsListChanged)
    {
        CheckTargetHasBlock(sprite);
        await Wait.Delay(SettleMs);
        if (sprite.clones is not [var target, ..]) return;
        bool isShown = IsEdited(sprite);
        CurrentTarget = target;
        if (isShown) return;

        ShowTarget(sprite, target, targetsListChanged, showFrameAnim: true);
        await RefreshToolboxAsync(target, showFlyout: true, languageChanged: false);
        if (targetsListChanged) TargetDataChange();
    }

    /// <summary>Puts these sprites in a new order. The others keep their places, and no layer changes.</summary>
    public void Arrange(IEnumerable<Sprite> sprites)
    {
        List<RenderedTarget> arranged = [.. sprites.Select(sprite => sprite.clones[0])];
        int next = 0;
        for (int place = 0; place < targets.Count; place++)
        {
            if (arranged.Contains(targets[place])) targets[place] = arranged[next++];
        }

        TargetDataChange();
    }

    /// <summary>A model was pressed in the 3D scene.</summary>
    public void OnSelectChangedAction(RenderedTarget3D target)
    {
        if (target != CurrentTarget) ChangeTarget(target.Sprite, targetsListChanged: false, showFrameAnim: true, showOutlineAnim: false);
    }

    /// <summary>Shows for a moment which sprite was chosen.</summary>
    public void ShowTargetSelectedFrame(RenderedTarget? target)
    {
        if (target is null or { isStage: true }) return;
        targetSelectedFrame ??= new TargetSelectedFrame(context);
        Rectangle bounds = target.getBounds();
        targetSelectedFrame.Position = new((float)((bounds.left + bounds.right) / 2), (float)((bounds.bottom + bounds.top) / 2));
        targetSelectedFrame.SetSize((float)(bounds.width + 2 * SelectionMargin), (float)(bounds.height + 2 * SelectionMargin));
        targetSelectedFrame.FadeOut();
        OnLookChanged();
    }

    /// <summary>A sprite gets its workspace, with its scripts in it, when it is first edited. Null for a sprite that is gone.</summary>
    /// <param name="loading">The sprite's project, when that is not the open one.</param>
    public WorkspaceSVG? CheckTargetHasBlock(Sprite sprite, ImportedProject? loading = null)
    {
        if (sprite.workspace is WorkspaceSVG known) return known;
        if (sprite.clones is not [var target, ..]) return null;
        var bridge = new StageDataProvider(target, loading?.GetTargetForStage() ?? Stage);
        if (!targets.Contains(target)) bridge.CacheTargets = loading?.targets;
        WorkspaceSVG workspace = context.editorPanels.MakeWorkspace(bridge);
        workspace.Language = context.currentLanguage;
        sprite.workspace = workspace;
        if (target.blocks is not { } scripts) return workspace;
        if (scripts.scripts.Count > 0) EngineLog.Info("没有Block 创建Block");
        if (!scripts.CanBeShown())
        {
            ScriptLog.Error("超过最大代码块嵌套限制,无法加载");
            workspace.HideScripts();
            context.screen.ShowConfirm(Msg.Text(context.currentLanguage, Msg.Message.MAX_BLOCK_LIMIT), bothButtons: false, null);
            return workspace;
        }

        ShowScripts(target, scripts, workspace);
        return workspace;
    }

    private bool IsEdited(Sprite sprite) =>
        CurrentTarget?.Sprite == sprite && sprite.workspace != null && BlockworkStatics.currentWorkspace == sprite.workspace;

    private void ShowTarget(Sprite sprite, RenderedTarget target, bool targetsListChanged, bool showFrameAnim)
    {
        // What is being dragged or typed belongs to the sprite that was edited until now.
        BlockworkStatics.currentWorkspace?.CancelCrurrentGesture();
        BlockworkStatics.HideChaff();
        WorkspaceSVG workspace = CheckTargetHasBlock(sprite)!; // the sprite has a target
        if (targetsListChanged) context.editorPanels.Refresh(sprite);
        context.editorPanels.ShowWorkspaceView(workspace);
        context.editorPanels.SetData(new SpriteObjectBaseData(target), showFrameAnim);
        BlockworkStatics.selected?.UnSelect(); // else a key would delete what is out of sight
        workspace.ClearUndo();
        BlockworkStatics.currentWorkspace = workspace;
        if (target.blocks is { } scripts) Stage?.UpdateVariableDeleted(scripts);
    }

    /// <summary>What cannot be shown stays in the project, and the user is told.</summary>
    private void ShowScripts(RenderedTarget target, Blocks scripts, WorkspaceSVG workspace)
    {
        try
        {
            using EventScope quiet = Events.Off("target CheckTargetHasBlock");
            Xml.DomToWorkspace(Xml.TextToDom(Sb3.ProjectToXml(target)), workspace, shouldPositionToStart: true);
        }
        catch (Exception e) when (e is InvalidDataException or InvalidOperationException or FormatException or ArgumentException)
        {
            ScriptLog.Error($"Scripts of {target.GetName()} cannot be shown: {e.Message}");
        }

        if (scripts.scripts.Count(id => scripts.getBlock(id) is { shadow: false }) <= workspace.topBlocks.Count) return;
        context.screen.ShowConfirm(context.Text(Texts.UnknownBlocks, target.GetName()), bothButtons: false, null);
    }
}
