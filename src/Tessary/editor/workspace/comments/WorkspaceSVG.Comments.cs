namespace Tessary.Blockwork;

internal partial class WorkspaceSVG
{
    /// <summary>Greys all scripts and comments, or gives them their colours back.</summary>
    public void BlockChangeToBleak(bool toBleak)
    {
        foreach (Block block in topBlocks) block.BlockChangeToBleak(toBleak);
        foreach (WorkspaceComment comment in topComments.OfType<WorkspaceComment>()) comment.ChangeToBleak(toBleak);
    }

    private void UpdateCommentLines(Toolkit.Rect canvasSize)
    {
        foreach (IComment comment in topComments)
        {
            (comment as ZedavuzBlockComment)?.UpdateLineWidth();
            (comment as WorkspaceCommentSvg)?.UpdateLineWidth();
        }
    }
}
