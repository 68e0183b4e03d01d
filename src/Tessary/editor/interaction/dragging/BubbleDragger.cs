using System.Numerics;
using Tessary.Proxy;
using Toolkit;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>Carries a comment to where it is put down or deleted.</summary>
internal sealed class BubbleDragger : IDisposable
{
    private readonly IBubble draggingBubble;
    private readonly WorkspaceSVG workspace;

    /// <summary>
    /// Lies on the root of the screen and has the coordinates of the canvas, so the comment's place stays true all the way.
    /// </summary>
    private readonly VisualElement _carrier = new() { pickingMode = PickingMode.IgnoreSubtree, style = { position = Position.Absolute } };

    /// <summary>The bubble's corner in the window.</summary>
    private readonly Vector2 startXY;

    /// <summary>The bubble's corner on the canvas.</summary>
    private readonly Vector2 startXYLocal;

    private DeleteAreaType deleteArea = DeleteAreaType.DELETE_AREA_NOT_DEFINE;
    private bool wouldDeleteBubble;

    public BubbleDragger(IBubble bubble, WorkspaceSVG workspace)
    {
        (draggingBubble, this.workspace) = (bubble, workspace);
        startXYLocal = bubble.GetRelativeToSurfaceXY();
        startXY = Layer?.LocalToWorld(startXYLocal) ?? startXYLocal;
    }

    private VisualElement? Layer => workspace.GetBubbleCanvas()?.contentContainer;

    public void StartBubbleDrag()
    {
        workspace.SetResizesEnabled(false);
        draggingBubble.SetAutoLayout(false);
        MoveToDragSurface();
        draggingBubble.SetDragging(true);
    }

    public void DragBubble(PointerEvent? e, Vector2 delta)
    {
        AlignCarrier(); // the wheel may have scrolled the canvas
        draggingBubble.MoveDuringDrag(null, startXY + delta);
        if (!draggingBubble.IsDeletable()) return;
        deleteArea = UIHelper.isDeleteArea(e);
        UpdateCursorDuringBubbleDrag();
    }

    /// <summary>Outside the blocks area nobody would see the comment again, so it goes back.</summary>
    /// <param name="e">Null when the place of the pointer is unknown, which counts as outside.</param>
    /// <returns>False when the bubble was deleted.</returns>
    public bool EndBubbleDrag(PointerEvent? e, Vector2 delta)
    {
        DragBubble(e, UIHelper.isInsideBlocksArea(e) ? delta : Vector2.Zero);
        PutOnCanvas();
        bool isDeleted;
        using (Events.Grouped())
        {
            isDeleted = MaybeDeleteBubble();
            if (isDeleted) BlockAnimations.ShowDeletion(workspace, e);
            else FireMoveEvent();
        }

        workspace.SetResizesEnabled(true);
        IDEProxy.SendIDENotification(IDEProxy.IDENotification.BlockDraggingStop);
        return !isDeleted;
    }

    public void UpdateCursorDuringBubbleDrag()
    {
        if (IDEProxy.StaticBlock) return;
        wouldDeleteBubble = deleteArea != DeleteAreaType.DELETE_AREA_NONE;
        draggingBubble.SetDeleteStyle(wouldDeleteBubble);
    }

    public bool MaybeDeleteBubble()
    {
        if (!wouldDeleteBubble) return false;
        FireMoveEvent();
        ((IDisposable?)draggingBubble.Comment ?? draggingBubble).Dispose();
        return true;
    }

    public void FireMoveEvent()
    {
        if (draggingBubble.Comment is not { } comment) return;
        var moved = new EventsCommentMove(comment);
        moved.SetOldCoordinate(new(startXYLocal.X, startXYLocal.Y));
        moved.RecordNew();
        Events.Fire(moved);
    }

    public Vector2 PixelsToWorkspaceUnits(Vector2 xy) => xy / workspace.Scale;

    /// <summary>Lifts the bubble over everything else.</summary>
    public void MoveToDragSurface()
    {
        if (workspace.IDERoot is not { } root || Layer == null || draggingBubble.GetViewRoot() is not { } view) return;
        _carrier.style.left = _carrier.style.top = 0;
        AlignCarrier();
        root.Add(_carrier);
        _carrier.Add(view);
    }

    public void Dispose() => _carrier.RemoveFromHierarchy();

    private void AlignCarrier()
    {
        if (workspace.IDERoot is not { } root || Layer is not { } layer) return;
        _carrier.translate = layer.ChangeCoordinatesTo(root, Vector2.Zero);
        _carrier.scale = new(workspace.Scale);
    }

    private void PutOnCanvas()
    {
        if (draggingBubble.GetViewRoot() is { parent: not null } view) Layer?.Add(view);
        Vector2 place = Vector2.Round(draggingBubble.GetRelativeToSurfaceXY()); // files keep whole numbers
        draggingBubble.MoveTo(place.X, place.Y);
        draggingBubble.SetDragging(false);
    }
}
