using System.Numerics;
using Tessary.Framework;
using Toolkit;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>Where the block and its connections lie, and how it moves.</summary>
internal partial class BlockSvg
{
    private Action? _placeScript;

    /// <summary>Of a top block on the canvas.</summary>
    public Vector2 Place => xy;

    /// <summary>Where it lies on the canvas. Only a top block keeps its place; one inside a script is where it is seen.</summary>
    public Vector2 Corner => parentBlock != null && ViewPlace is { } seen ? Vector2.Round(seen) : Place;

    /// <summary>Where a connection lies on the canvas as last laid out, also during a drag; null while the block is not shown.</summary>
    public Vector2I? PlaceOf(RenderedConnection connection)
    {
        if (blockView is not { panel: not null } view || Canvas?.contentContainer is not { } canvas) return null;
        (VisualElement? part, Vector2 point) = connection.Type switch
        {
            OUTPUT_VALUE => (view, Vector2.Zero),
            PREVIOUS_STATEMENT => (view, new Vector2(NOTCH_WIDTH, 0)),
            INPUT_VALUE => (connection.dummyView, connection.dummyView?.Origin ?? Vector2.Zero),
            _ when connection == nextConnection => (view, new Vector2(NOTCH_WIDTH, view.BodyRect.height)),
            _ => (connection == GetFirstStatementConnection() ? view.MidChildPoint : view.SecondChildPoint, new Vector2(NOTCH_WIDTH, 0)),
        };
        Vector2 place = Vector2.Round((part ?? view).ChangeCoordinatesTo(canvas, point));
        return new((int)place.X, (int)place.Y);
    }

    /// <summary>Has the connections of the whole script placed anew, once, when the layout of this frame has settled.</summary>
    public void UpdateConnectionPosition()
    {
        if (GetRootBlock() is BlockSvg { blockView: { } view } root) view.RunAfterLayout(root._placeScript ??= root.PlaceScript);
    }

    /// <summary>Lists the block's own connections where they are seen now.</summary>
    public void RenderMoveConnections()
    {
        Move(outputConnection);
        Move(previousConnection);
        Move(nextConnection);
        foreach (Input input in inputList) Move(input.connection);

        void Move(Connection? connection)
        {
            if (connection is not RenderedConnection shown || PlaceOf(shown) is not var (x, y)) return;
            if (!shown.inDB || (x, y) != (shown.x, shown.y)) shown.moveTo(x, y);
        }
    }

    public override void MoveConnections(float dx, float dy) => UpdateConnectionPosition();

    /// <summary>A mouth whose stack ends in a cap has no notch at its foot.</summary>
    public void UpdateCEModeFlat()
    {
        if (blockView is not { } view || !view.IsCEMode()) return;
        for (int i = 0; GetStatementConnectionByIndex(i) is { } mouth; i++)
            view.SetMidContainerToFlat(i, EndsInCap(mouth));
    }

    public override void MoveBy(float dx, float dy)
    {
        base.MoveBy(dx, dy);
        Translate(Place);
        (Workspace as WorkspaceSVG)?.ResizeContents();
    }

    public void Translate(float x, float y) => Translate(new Vector2(x, y));

    /// <summary>Raises no event.</summary>
    public void Translate(Vector2 place)
    {
        xy = new(place.X, place.Y);
        if (parentBlock != null || blockView is not { } view) return;
        view.SetRelativePos(place);
        UpdateConnectionPosition();
    }

    public override void SetDragging(bool adding)
    {
        BlockworkStatics.draggingConnections = adding ? [.. GetDescendants(false).SelectMany(block => block.GetConnections())] : [];
        base.SetDragging(adding);
        blockView?.EnableInClassList("blockworkDragging", adding);
    }

    /// <summary>Lifts the view onto the root of the screen, over everything else.</summary>
    public void MoveToDragSurface()
    {
        if (Workspace is WorkspaceSVG { IDERoot: { } root }) blockView?.MoveToTarget(root, 2);
        else BlockLog.Warn("WorkspaceSVG is null.");
    }

    /// <summary>Puts the view back on the canvas where it is seen now.</summary>
    /// <param name="newXY">Has no effect.</param>
    public void MoveOffDragSurface(Vector2 newXY)
    {
        if (Canvas is not { } canvas || blockView is not { } view) return;
        view.MoveToTarget(canvas, 2);
        Translate(view.relativePos);
    }

    /// <param name="newLoc">On the root of the screen.</param>
    public void MoveDuringDrag(Vector2 newLoc) => blockView?.SetRelativePos(newLoc);

    /// <summary>Off the canvas the view has to bring the zoom along itself.</summary>
    public void UpdateScaleState()
    {
        if (blockView != null && Workspace is WorkspaceSVG workspace) blockView.scale = new Vector2(workspace.Scale * BLOCK_SCALE_DEFAULT);
    }

    public void BringToFront() => blockView?.BringToFront();

    public void TopBlockBringToFront() => (GetRootBlock() as BlockSvg)?.BringToFront();

    public void SnapToGrid()
    {
        if (Workspace is not WorkspaceSVG { grid: { } grid } workspace || !grid.ShouldSnap() || workspace.IsDragging()) return;
        if (parentBlock != null || isInFlyout) return;
        float spacing = grid.GetSpacing();
        Vector2 half = new(spacing / 2);
        Vector2 way = Vector2.Round(Vector2.Round((Place - half) / spacing) * spacing + half - Place);
        if (way != Vector2.Zero) MoveBy(way.X, way.Y);
    }

    /// <summary>Pushes apart what looks joined to this block, or to one in or below it, but is not.</summary>
    public override void BumpNeighbours()
    {
        if (Workspace is not WorkspaceSVG workspace || workspace.IsDragging() || isInFlyout || blockView?.panel is not { } panel) return;
        panel.SettleLayout();
        Block root = GetRootBlock();
        foreach (Connection own in GetDescendants(false).SelectMany(block => block.GetConnections()))
        {
            foreach (Connection near in own.Neighbours(SNAP_RADIUS))
            {
                if (own.IsConnected() && near.IsConnected() || near.GetSourceBlock()?.GetRootBlock() == root) continue;
                if (ConnectionDB.Distance(own, near) >= SNAP_RADIUS) continue; // it has been pushed already
                if (own.IsSuperior()) near.BumpAwayFrom(own);
                else own.BumpAwayFrom(near);
                panel.SettleLayout();
            }
        }
    }

    /// <summary>Shortly after a drop, as part of its step of undo.</summary>
    public void ScheduleSnapAndBump()
    {
        string? group = Events.group;
        BlockworkStatics.SetTimeout(Settle, BUMP_DELAY);

        void Settle()
        {
            using EventScope step = Events.InGroup(group);
            SnapToGrid();
            BumpNeighbours();
        }
    }

    private static bool EndsInCap(Connection mouth) => mouth.TargetBlock() is { } first && first.LastConnectionInStack() == null;

    private void PlaceScript()
    {
        if (Workspace is not WorkspaceSVG workspace || parentBlock != null) return;
        List<Block> blocks = GetDescendants(false);

        // Connections keep the places that they have without a preview, which pushes blocks away.
        bool isPreviewed = blocks.Exists(block => block.IsInsertionMarker());
        foreach (BlockSvg block in blocks.Cast<BlockSvg>())
        {
            block.UpdateCEModeFlat();
            block.ShowGlowOf(this);
            block.UpdateComment();
            if (block.blockView?.MeasureBars() == true) block.MeasureRows();
            if (!isInFlyout && !Dragging && !isPreviewed) block.RenderMoveConnections();
        }

        workspace.ResizeContents();
    }
}
