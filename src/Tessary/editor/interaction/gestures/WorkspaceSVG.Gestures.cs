using Tessary.Host;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A workspace has at most one gesture; a palette shares that of the workspace which it serves.</summary>
internal partial class WorkspaceSVG
{
    public Gesture? currentGesture { get; private set; }

    /// <summary>Whether a press on blocks or the canvas may start a gesture.</summary>
    public static bool TakesPress(PointerDownEvent e) =>
        !VEStaticData.blockIsBleak && !VEStaticData.isRunning && e.pointerType != PointerType.Mouse;

    /// <summary>The gesture that the event belongs to; a press begins one. A second press cancels one that doesn't drag yet.</summary>
    public Gesture? GetGesture(EventBase e)
    {
        WorkspaceSVG owner = TargetWorkspace as WorkspaceSVG ?? this;
        if (owner.currentGesture is not { } gesture)
            return e is PointerDownEvent { button: <= 1 } press ? owner.currentGesture = new Gesture(press, owner) : null;
        if (gesture.IsDragging()) return null;
        if (e is not PointerDownEvent || !gesture.HasStarted()) return gesture;

        gesture.Cancel();
        e.StopPropagation(); // else the next element on its way would begin a new one
        return null;
    }

    public void ClearGesture() => currentGesture = null;

    public void CancelCrurrentGesture() => currentGesture?.Cancel();

    public bool IsDragging() => currentGesture?.IsDragging() == true;

    public bool IsDraggable() => true;

    /// <summary>The block follows the pointer of the event from now on.</summary>
    public void StartDragWithFakeEvent(PointerDownEvent fakeEvent, BlockSvg block)
    {
        if (fakeEvent.pointerType == PointerType.Mouse) return;
        (block.Workspace as WorkspaceSVG)?.GetGesture(fakeEvent)?.ForceStartBlockDrag(fakeEvent, block);
    }

    /// <summary>Null for a workspace that lies in no script area. A palette reports through the scripts beside it.</summary>
    public EventTracker? Tracker => RootView?.context?.tracker ?? (TargetWorkspace as WorkspaceSVG)?.RootView?.context?.tracker;

    /// <summary>Silent for a workspace that lies in no script area.</summary>
    public void PlaySound(string path) => RootView?.context?.audioManager.PlayAudio(path);

    partial void OnMouseDown(PointerDownEvent e)
    {
        if (!TakesPress(e) || GetGesture(e) is not { } gesture) return;
        if (BlockworkStatics.selected is WorkspaceComment comment) comment.UnSelect();
        if (!IsWhiteListEditor) gesture.DoWorkspaceClick();
        gesture.HandleWsStart(e, this);
    }
}
