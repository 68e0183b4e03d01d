using Tessary.Host;
using Tessary.Proxy;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Decides, once, what a drag moves, and passes the pointer on to the dragger for that.</summary>
internal sealed partial class Gesture
{
    private BlockDragger? blockDragger;
    private BubbleDragger? bubbleDragger;
    private WorkspaceDragger? workspaceDragger;

    /// <summary>The gesture has closed the palette, which opens again after a drag.</summary>
    private bool _closedPalette;

    public bool IsDragging() => blockDragger != null || bubbleDragger != null || workspaceDragger != null;

    /// <summary>Drags a block at once, as if the pointer had been pressed on it and moved.</summary>
    public void ForceStartBlockDrag(PointerDownEvent fakeEvent, BlockSvg block)
    {
        if (block.Workspace is not WorkspaceSVG workspace) return;
        HandleBlockStart(fakeEvent, block);
        HandleWsStart(fakeEvent, workspace);
        hasExceededDragRadius = true;
        UpdateIsDraggingBlock();
    }

    /// <summary>The project is saved as the drag has left it: to take the drag back is a change from now on.</summary>
    public void NoteSave()
    {
        if (blockDragger is { } dragger) dragger.Before = dragger.Before with { WasChanged = true };
    }

    private void UpdateIsDragging()
    {
        if (startBubble != null && (startBubble as IWorkspaceElement)?.IsMovable() != false) StartDraggingBubble(startBubble);
        else if (!UpdateIsDraggingBlock()) UpdateIsDraggingWorkspace();
        if (workspaceDragger == null) creatorWorkspace.RootView?.ScrollInteractiveEvent += OnScrolled;
    }

    /// <summary>The wheel moves the scripts under what is held. The event is raised before they have moved.</summary>
    private void OnScrolled() => creatorWorkspace.RootView?.RunAfterLayout(() => ContinueDrag());

    private void StartDraggingBubble(IBubble bubble)
    {
        bubbleDragger = new BubbleDragger(bubble, creatorWorkspace);
        bubbleDragger.StartBubbleDrag();
        OfferDeleting();
    }

    /// <summary>Shows the tabs as the place to delete things, which closes the palette.</summary>
    private void OfferDeleting()
    {
        _closedPalette |= UIHelper.ToolboxListPanel is { flyoutIsShowing: true };
        Shared.deleteAreaView?.SetHighlight(true);
    }

    private bool UpdateIsDraggingBlock()
    {
        if (targetBlock is not { Workspace: not null } block) return false;
        bool canDrag = flyout == null
            ? block.IsMovable() || shouldDuplicateOnDrag
            : !block.disabled && !IDEProxy.StaticBlock && (_hasWheel || flyout.IsDragTowardWorkspace(currentDragDeltaXY));
        if (canDrag) StartDraggingBlocks(block);
        return canDrag;
    }

    private void StartDraggingBlocks(BlockSvg block)
    {
        // The copy that a drag begins with belongs to it: one step of undo, and gone when the drag is taken back.
        Workspace.Checkpoint before = creatorWorkspace.MakeCheckpoint();
        using EventScope step = Events.Grouped();
        if (flyout != null) block = TakeFromFlyout(flyout, block);
        else if (shouldDuplicateOnDrag) block = DuplicateOnDrag(block);
        (startBlock, targetBlock) = (null, block);
        block.Select();
        creatorWorkspace.Tracker?.Track_BlockDrag(flyout != null ? BlockDragAreaType.Toolbox : BlockDragAreaType.Workspace);
        IDEProxy.TrackDragBlock(block.rawType ?? "");

        blockDragger = new BlockDragger(block, creatorWorkspace, isFromFlyout: flyout != null) { Before = before };
        if (flyout != null) blockDragger.HoldAt(mouseDownXY);
        blockDragger.StartBlockDrag(currentDragDeltaXY);
        blockDragger.DragBlock(mostRecentEvent, currentDragDeltaXY, updateInsertionMarker: false);
        OfferDeleting();
    }

    private BlockSvg TakeFromFlyout(Flyout palette, BlockSvg original)
    {
        startWorkspace = creatorWorkspace;
        BlockSvg copy = palette.CreateBlock(original);
        creatorWorkspace.PlaySound(VEStaticData.AUDIO_EFFECT_CREATE);
        VEStaticData.isCreateBlock = true;
        return copy;
    }

    /// <summary>An argument of a custom block stays in its definition; the drag takes a copy.</summary>
    private BlockSvg DuplicateOnDrag(BlockSvg argument)
    {
        BlockSvg copy;
        using (Events.Off("gesture DuplicateOnDrag"))
        {
            creatorWorkspace.SetResizesEnabled(false); // until the drag ends
            copy = ZedavuzBlocksUtils.CopyOver(argument, creatorWorkspace);
        }

        Events.Fire(new EventsBlockCreate(copy));
        return copy;
    }

    private void UpdateIsDraggingWorkspace()
    {
        if (flyout != null) workspaceDragger = new FlyoutDragger(flyout);
        else if (startWorkspace != null) workspaceDragger = new WorkspaceDragger(startWorkspace);
        workspaceDragger?.StartDrag();
    }

    /// <returns>False while a stack is held outside the blocks area: the elements there may see the pointer.</returns>
    private bool ContinueDrag()
    {
        workspaceDragger?.Drag(currentDragDeltaXY);
        bubbleDragger?.DragBubble(mostRecentEvent, currentDragDeltaXY);
        return blockDragger?.DragBlock(mostRecentEvent, currentDragDeltaXY, updateInsertionMarker: true) != true;
    }

    private void EndDrag(PointerEvent? e)
    {
        if (workspaceDragger != null)
        {
            workspaceDragger.EndDrag(currentDragDeltaXY);
            return;
        }

        VisualElement? dropped = null;
        try
        {
            if (bubbleDragger?.EndBubbleDrag(e, currentDragDeltaXY) == true) dropped = startBubble?.GetViewRoot();
            if (blockDragger?.EndBlockDrag(e, currentDragDeltaXY) == true) dropped = targetBlock?.blockView;
        }
        finally
        {
            Shared.deleteAreaView?.SetHighlight(false);
        }

        if (_closedPalette) UIHelper.ToolboxListPanel?.ReopenBeside(dropped);
    }

    private void DisposeDraggers()
    {
        creatorWorkspace.RootView?.ScrollInteractiveEvent -= OnScrolled;
        blockDragger?.Dispose();
        workspaceDragger?.Dispose();
        bubbleDragger?.Dispose();
        (blockDragger, bubbleDragger, workspaceDragger) = (null, null, null);
    }
}
