using System.Text.RegularExpressions;

namespace Tessary.Blockwork;

internal partial class BlockSvg
{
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
        WorkspaceComment.FireCreateEvent(comment);
    }

    internal void ForgetComment(ZedavuzBlockComment gone)
    {
        if (comment == gone) comment = null;
    }
}
