/*
 * Makes the menu options for blocks and for the whole workspace, with the helpers that carry them
 * out. Texts, counts and enabled states are worked out when the menu is built, while the callbacks
 * run on a later click. Deleting relies on the rules in BlockDeletion, and collapsing is spread
 * over timers.
 */
using System.Globalization;
using System.Numerics;
using Tessary.Proxy;
using Toolkit;
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

internal static partial class ContextMenu
{
    private const int CollapseStepMs = 10;

    /// <summary>
    /// The count leaves out the blocks below, as Delete closes them up: for the first of three
    /// plain blocks it is 3 - 2 = 1.
    /// </summary>
    public static MenuOption BlockDeleteOption(BlockSvg block, LocaleLanguage language) =>
        new(
            DeleteText(BlockDeletion.CountAlone(block), language), () => BlockDeletion.Delete(block, withAllBelow: false),
            !IDEProxy.StaticBlock);

    public static MenuOption BlockDuplicateOption(BlockSvg block, PointerDownEvent e, LocaleLanguage language)
    {
        // The callback outlives the press, so it holds the position and not the event.
        Vector2 position = e.position;
        return new(
            Msg.Text(language, DUPLICATE), () => ZedavuzBlocksUtils.DuplicateAndDragCallback(block, position, isMouse: false),
            !IDEProxy.StaticBlock);
    }

    /// <summary>Blocks have no help pages: the option is empty.</summary>
    public static MenuOption BlockHelpOption(BlockSvg block) => default;

    public static MenuOption WsUndoOption(Workspace workspace, LocaleLanguage language) =>
        new(Msg.Text(language, UNDO), () => workspace.Undo(redo: false), workspace.HasUndoStack());

    public static MenuOption WsRedoOption(Workspace workspace, LocaleLanguage language) =>
        new(Msg.Text(language, REDO), () => workspace.Undo(redo: true), workspace.HasRedoStack());

    public static MenuOption WsCleanupOption(WorkspaceSVG workspace, int numTopBlocks, LocaleLanguage language) =>
        new(Msg.Text(language, CLEAN_UP), workspace.CleanUp, numTopBlocks > 1);

    public static MenuOption WsCollapseOption(bool hasExpandedBlocks, List<Block> topBlocks, LocaleLanguage language) =>
        new(null, () => ToggleCollapseFn(topBlocks, shouldCollapse: true), hasExpandedBlocks);

    public static MenuOption WsExpandOption(bool hasCollapsedBlocks, List<Block> topBlocks, LocaleLanguage language) =>
        new(null, () => ToggleCollapseFn(topBlocks, shouldCollapse: false), hasCollapsedBlocks);

    /// <summary>Deletes every script that may be deleted; for more than one block it asks first.</summary>
    public static MenuOption WsDeleteOption(Workspace workspace, LocaleLanguage language)
    {
        // The stacks are collected now, so the count in the text and the blocks deleted later come
        // from the same list.
        List<Block> stacks = BlockDeletion.DeletableStacks(workspace);
        int count = stacks.Sum(BlockDeletion.Count);
        // With 0 the option is disabled, with 1 it deletes at once, from 2 on it asks.
        return new(DeleteText(count, language), count < 2 ? DeleteAll : Ask, count > 0 && !IDEProxy.StaticBlock);

        void Ask() => workspace.DataBridge?.GetUIManager()?.ShowConfirm(Counted(DELETE_ALL_BLOCKS, count, language), true, DeleteAll);

        void DeleteAll()
        {
            // One group around all stacks makes this a single step of undo; the toolbox is
            // refreshed once afterwards, and only if a definition was among them.
            using (Events.Grouped()) stacks.ForEach(Delete);
            if (stacks.Exists(stack => stack.realtype == Constants.PROCEDURES_DEFINITION_BLOCK_TYPE)) workspace.DataBridge?.UpdateToolbox();
        }

        void Delete(Block stack)
        {
            (workspace as WorkspaceSVG)?.Tracker?.Track_BlockRemove();
            stack.Dispose(healStack: false, animate: true, isFromDrag: false, 0, 0);
        }
    }

    /// <summary>One block after the other, down each stack.</summary>
    public static void ToggleCollapseFn(List<Block> topBlocks, bool shouldCollapse)
    {
        // The index runs on across stacks: two stacks of two blocks toggle after 0, 10, 20 and 30
        // ms.
        foreach (var (index, block) in BlocksOfStacks(topBlocks).Index())
        {
            BlockworkStatics.SetTimeout(Toggle, index * CollapseStepMs);

            void Toggle()
            {
                // By the time the timer fires, the block may be gone from the screen or disabled;
                // then it is skipped.
                if (block.GetSvgRoot() is { enabledInHierarchy: true }) block.SetCollapsed(shouldCollapse);
            }
        }
    }

    /// <summary>The top blocks and those below them, without what lies inside.</summary>
    public static IEnumerable<Block> BlocksOfStacks(List<Block> topBlocks)
    {
        foreach (Block top in topBlocks)
        {
            for (Block? block = top; block != null; block = block.GetNextBlock()) yield return block;
        }
    }

    /// <summary>
    /// A count of 1 has a wording of its own; others, 0 included, fill the number into the plural
    /// text.
    /// </summary>
    private static string? DeleteText(int count, LocaleLanguage language) =>
        count == 1 ? Msg.Text(language, DELETE_BLOCK) : Counted(DELETE_X_BLOCKS, count, language);

    private static string Counted(Msg.Message message, int count, LocaleLanguage language) =>
        Msg.Text(language, message).Replace("%1", count.ToString(CultureInfo.InvariantCulture));
}
