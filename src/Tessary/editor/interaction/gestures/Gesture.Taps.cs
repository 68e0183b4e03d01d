using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Presses that stay where they began.</summary>
internal sealed partial class Gesture
{
    public bool IsFieldClick() => startField?.isCurrentlyEditable() == true && !hasExceededDragRadius;

    public bool IsBlockClick() => startBlock != null && !hasExceededDragRadius;

    public bool IsBubbleClick() => startBubble != null && !hasExceededDragRadius;

    /// <summary>The controls of a bubble take their taps themselves.</summary>
    public void DoBubbleClick() { }

    public bool IsWorkspaceClick() => startBlock == null && startBubble == null && startField == null && !hasExceededDragRadius;

    /// <summary>The palette has closed under the pointer.</summary>
    public bool ShouldNotHandleClick() => startWorkspace is { IsFlyout: true } && UIHelper.ToolboxListPanel is { flyoutIsShowing: false };

    public void DoWorkspaceClick()
    {
        if (UIHelper.ToolboxListPanel is not { flyoutIsShowing: true } tabs) return;
        tabs.ShowFlyout(false, showAnim: true);
        _closedPalette = true; // a press on a note comes here, too, and may become a drag
    }

    /// <summary>Opens the menu of what was pressed, which ends the gesture.</summary>
    public void HandleRightClick(PointerDownEvent e)
    {
        BlockworkStatics.HideChaff();
        BringBlockToFront();
        if (targetBlock != null) creatorWorkspace.Tracker?.Track_BlockLongClick();
        if (targetBlock != null) targetBlock.ShowContextMenu(e);
        else if (startBubble != null) startBubble.ShowContextMenu(e);
        else if (flyout == null) startWorkspace?.ShowContextMenu(e);
        Consume(e);

        // A child who hesitates on a block that has no menu can still drag it.
        bool isStillHeld = pointerId != PointerId.Invalid;
        if (ContextMenu.IsOpen || !isStillHeld) Dispose();
    }

    private void Tap(PointerEvent e)
    {
        if (ShouldNotHandleClick() || IsBubbleClick()) return; // the controls of a bubble take their taps themselves
        if (IsFieldClick()) DoFieldClick();
        else if (IsBlockClick()) DoBlockClick(isRepeated: e.clickCount > 1);
        else if (IsWorkspaceClick()) DoWorkspaceClick();
    }

    private void DoFieldClick()
    {
        BringBlockToFront();
        startField?.ShowEditor();
    }

    /// <param name="isRepeated">The tap follows another so quickly that it belongs to a double click, which must not undo itself.</param>
    private void DoBlockClick(bool isRepeated)
    {
        if (targetBlock is not { Workspace: not null } block) return;
        if (block.IsWhiteListEdit())
        {
            if (!isRepeated) block.BlockChangeToBleak(!block.isBleak);
            return;
        }

        BringBlockToFront();
        Block script = block.GetRootBlock();
        if (isRepeated && (script.isRunning || Shared.hasStopped)) return; // a short script that has ended runs again
        Shared.hasStopped = script.isRunning;
        creatorWorkspace.Tracker?.Track_BlockSimuClick();
        Shared.blockRunner?.RunOrStop(script);
    }

    private void BringBlockToFront()
    {
        if (flyout == null && targetBlock is { Workspace: not null } block && !block.IsWhiteListEdit()) block.TopBlockBringToFront();
    }
}
