/*
 * Builds the workspace's context menu from options made elsewhere and shows it at the pointer; a
 * read-only or palette workspace gets none.
 */
using Toolkit;

namespace Tessary.Blockwork;

internal partial class WorkspaceSVG
{
    public void ShowContextMenu(PointerDownEvent e)
    {
        if (Options.readOnly || IsFlyout) return;
        // Stacks without UI are left out of the clean-up count and of collapsing and expanding.
        List<Block> stacks = GetTopBlocks(ordered: true).FindAll(top => top.IsHaveUI);
        List<ContextMenu.MenuOption> options =
        [
            ContextMenu.WsUndoOption(this, Language),
            ContextMenu.WsRedoOption(this, Language),
            ContextMenu.WsCleanupOption(this, stacks.Count, Language),
        ];
        if (Options.hasCollapse)
        {
            // With one block collapsed and another open, both flags are true; without blocks, both
            // are false.
            List<Block> blocks = [.. ContextMenu.BlocksOfStacks(stacks)];
            options.Add(ContextMenu.WsCollapseOption(blocks.Exists(block => !block.IsCollapsed()), stacks, Language));
            options.Add(ContextMenu.WsExpandOption(blocks.Exists(block => block.IsCollapsed()), stacks, Language));
        }

        options.Add(ContextMenu.WorkspaceCommentOption(this, e.position, Language));
        options.Add(ContextMenu.WsDeleteOption(this, Language));
        ContextMenu.Show(e.position, options, Language);
    }
}
