using Tessary.Host;

namespace Tessary.Blockwork;

/// <summary>Reports what is done with comments. A workspace that lies in no script area reports nothing.</summary>
internal static class CommentTracking
{
    public static void Folded(IComment comment)
    {
        if (comment.IsMinimized()) TrackerOf(comment)?.Track_CommentFoldClick(KindOf(comment), comment.Id);
        else TrackerOf(comment)?.Track_CommentUnFoldClick(KindOf(comment), comment.Id);
    }

    public static void Deleted(IComment comment) => TrackerOf(comment)?.Track_CommentDeleteClick(KindOf(comment), comment.Id);

    private static EventTracker? TrackerOf(IComment comment) => (comment.GetWorkspace() as WorkspaceSVG)?.RootView?.context?.tracker;

    private static Host.CommentType KindOf(IComment comment) =>
        comment is WorkspaceComment ? Host.CommentType.Workspace : Host.CommentType.Block;
}
