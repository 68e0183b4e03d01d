using System.Numerics;
using System.Text.RegularExpressions;

namespace Tessary.Blockwork;

internal partial class BlockSvg
{
    /// <summary>Where the view's corner lies on the canvas, also during a drag; null while the block is not on the screen.</summary>
    public Vector2? ViewPlace => blockView is { panel: not null } view && Canvas?.contentContainer is { } canvas
        ? view.ChangeCoordinatesTo(canvas, Vector2.Zero)
        : null;

    public List<Icon> GetIcons() => comment == null ? [] : [comment];

    /// <summary>Empty without a comment. White space at the ends of lines is left out.</summary>
    public override string GetCommentText() =>
        comment == null ? "" : Regex.Replace(comment.GetText(), @" +\n", "\n").TrimEnd();

    public override void SetCommentText(string? text) => SetCommentText(text, null, float.NaN, float.NaN, false, true);

    /// <summary>Gives the block a comment, or its comment another text. Null takes the comment away.</summary>
    /// <param name="show">Opens the comment.</param>
    public virtual void SetCommentText(string? text, string? commentId, float commentX, float commentY, bool minimized, bool show)
    {
        if (text == null)
        {
            comment?.Dispose();
            return;
        }
        if (comment != null)
        {
            comment.SetText(text);
            return;
        }
        comment = new ZedavuzBlockComment(this, text, commentId, commentX, commentY, minimized);
        SettleComments();
        comment.SetVisible(show);
        ZedavuzBlockComment.FireCreateEvent(comment);
    }

    /// <summary>The right end of the top bar, in units of the canvas from the block's corner.</summary>
    public Vector2 GetCommentIconPos() =>
        (blockView?.UpBar?.layout.size ?? Vector2.Zero) * new Vector2(1, 0.5f) * Constants.BLOCK_SCALE_DEFAULT;

    /// <summary>Anchors the comment at the block as it was last laid out.</summary>
    public void UpdateComment()
    {
        // Slots move clear of the notch after a new block's first layout. A comment anchored before that would move along.
        if (comment is { HasPlace: false }) blockView?.RunAfterLayout(AnchorComment);
        else AnchorComment();
    }

    /// <summary>Anchors the comments in and below this block now, so that they go along with its next move.</summary>
    public void SettleComments()
    {
        if (Workspace is not { topComments.Count: > 0 } || blockView?.panel is not { } panel) return;
        List<BlockSvg> commented = [.. GetDescendants(false).Cast<BlockSvg>().Where(block => block.comment != null)];
        if (commented.Count > 0) panel.SettleLayout();
        foreach (BlockSvg block in commented) block.AnchorComment();
    }

    internal void ForgetComment(ZedavuzBlockComment gone)
    {
        if (comment == gone) comment = null;
    }

    private void AnchorComment()
    {
        if (comment == null || blockView?.UpBar is not { layout.isEmpty: false }) return;
        Vector2 place = GetCommentIconPos();
        comment.RenderIcon(place.X, place.Y);
    }
}
