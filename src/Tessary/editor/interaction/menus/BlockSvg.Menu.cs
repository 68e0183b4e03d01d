/*
 * Builds the option list for a block and hands it to ContextMenu, which shows it.
 */
using Toolkit;

namespace Tessary.Blockwork;

internal partial class BlockSvg
{
    public void ShowContextMenu(PointerDownEvent e)
    {
        if (Workspace is not { Options.readOnly: false } workspace || contextMenu) return;
        var options = new List<ContextMenu.MenuOption>();
        if (IsEditable() && IsMovable() && !isInFlyout)
        {
            options.Add(ContextMenu.BlockDuplicateOption(this, e, CurrentLanguage));
            if (workspace.Options.hasComments) options.Add(ContextMenu.BlockCommentOption(this, CurrentLanguage));
            options.Add(ContextMenu.BlockDeleteOption(this, CurrentLanguage));
        }
        else if (IsShadow() && GetParent() is BlockSvg parent)
        {
            // A shadow offers no options of its own, so the press climbs to its parent, through
            // nested shadows if need be.
            parent.ShowContextMenu(e);
            return;
        }

        customContextMenu?.Invoke(this, options);
        ContextMenu.Show(e.position, options, CurrentLanguage);
        // Set after Show, which starts with Hide and so clears currentBlock.
        if (ContextMenu.IsOpen) ContextMenu.currentBlock = this;
    }
}
