using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

internal partial class WorkspaceSVG
{
    /// <summary>Greys all scripts and comments, or gives them their colours back.</summary>
    public void BlockChangeToBleak(bool toBleak)
    {
        foreach (Block block in topBlocks) block.BlockChangeToBleak(toBleak);
        foreach (WorkspaceComment comment in topComments.OfType<WorkspaceComment>()) comment.ChangeToBleak(toBleak);
    }

    /// <summary>Moves the place of a new comment on until it leaves the bars of all others in sight.</summary>
    public Vector2 PlaceBesideComments(IComment comment, Vector2 place)
    {
        float bar = ZedavuzBubbleView.TopBarSize;
        while (topComments.Exists(other => other != comment && Hides(other.GetXY()))) place += new Vector2(bar);
        return place;

        bool Hides(Vector2<float> corner) => Math.Abs(corner.x - place.X) < bar / 2 && Math.Abs(corner.y - place.Y) < bar / 2;
    }

    private void UpdateCommentLines(Rect canvasSize)
    {
        foreach (IComment comment in topComments)
        {
            (comment as ZedavuzBlockComment)?.UpdateLineWidth();
            (comment as WorkspaceCommentSvg)?.UpdateLineWidth();
        }
    }
}
