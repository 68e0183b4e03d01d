/*
 * Makes the menu options that add, remove, delete or duplicate comments, on blocks and on the
 * workspace. Building an option changes nothing; the work sits in its callback, which runs after
 * the menu has closed. Most go through OneStep, which groups the events of the callback.
 */
using System.Numerics;
using static Tessary.Blockwork.Msg.Message;
using static Tessary.Core.Locale;

namespace Tessary.Blockwork;

internal static partial class ContextMenu
{
    public static MenuOption BlockCommentOption(BlockSvg block, LocaleLanguage language)
    {
        if (block.comment != null) return new(Msg.Text(language, REMOVE_COMMENT), () => block.SetCommentText(null), true);
        return OneStep(Msg.Text(language, ADD_COMMENT), () =>
        {
            block.SetCommentText(Msg.Text(language, WORKSPACE_COMMENT_DEFAULT_TEXT));
            block.comment?.Focus();
        });
    }

    public static MenuOption CommentDeleteOption(IComment comment, LocaleLanguage language) =>
        OneStep(Msg.Text(language, DELETE), comment.Dispose);

    public static MenuOption CommentDuplicateOption(WorkspaceComment comment, LocaleLanguage language) =>
        OneStep(Msg.Text(language, DUPLICATE), () => BlockworkStatics.Duplicate(comment));

    /// <param name="position">In the window.</param>
    public static MenuOption WorkspaceCommentOption(WorkspaceSVG workspace, Vector2 position, LocaleLanguage language) =>
        OneStep(Msg.Text(language, ADD_COMMENT), () =>
        {
            WorkspaceCommentSvg comment;
            // Events stay off while the comment is built, placed and selected, so these steps
            // aren't recorded one by one.
            using (Events.Off("context menu WorkspaceCommentOption"))
            {
                float size = WorkspaceCommentSvg.DEFAULT_SIZE;
                comment = new(workspace, Msg.Text(language, WORKSPACE_COMMENT_DEFAULT_TEXT), size, size, false, null);
                // From window to canvas coordinates; without a canvas the window position is taken
                // as it is.
                Vector2 place = Vector2.Round(workspace.GetBubbleCanvas()?.contentContainer?.WorldToLocal(position) ?? position);
                place = workspace.PlaceBesideComments(comment, place);
                comment.MoveTo(place.X, place.Y);
                comment.InitView();
                comment.Select();
                comment.SelectText();
            }

            // Fired after the using block has ended, when the comment already has its final place.
            WorkspaceComment.FireCreateEvent(comment);
        });

    /// <summary>
    /// The group opens when the option is chosen, not when the menu is built.
    /// </summary>
    private static MenuOption OneStep(string? text, Action action) => new(text, () =>
    {
        using (Events.Grouped()) action();
    }, true);
}
