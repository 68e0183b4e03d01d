using System.Numerics;
using Tessary.Framework;

namespace Tessary.Blockwork;

/// <summary>A connection that knows its place on the canvas, where it can be found to snap to.</summary>
internal sealed class RenderedConnection(BlockSvg block, int type) : Connection(block, type)
{
    /// <summary>Relative to the top left corner of the block's view.</summary>
    public Vector2 offsetInBlock;

    /// <summary>What stands for a value input in its row; null for other connections and while the block is not shown.</summary>
    public BlockDummyView? dummyView { get; set; }

    public void setOffsetInBlock(float x, float y) => offsetInBlock = new(x, y);

    /// <summary>Null while the block is not shown.</summary>
    public Vector2I? PlaceOnCanvas() => (sourceBlock as BlockSvg)?.PlaceOf(this);

    /// <summary>Lists the connection at its place. One of a block that is not shown stays unlisted.</summary>
    public void moveTo(int x, int y)
    {
        Unlist();
        if (sourceBlock is not { Workspace: not null, IsHaveUI: true }) return;
        (this.x, this.y) = PlaceOnCanvas() ?? new(x, y);
        if (!hidden && !sourceBlock.IsInsertionMarker()) db?.AddConnection(this);
    }

    public override void MoveBy(int dx, int dy) => moveTo(x + dx, y + dy);

    public void moveToOffset(Vector2 blockTL) =>
        moveTo((int)(blockTL.X + offsetInBlock.X), (int)(blockTL.Y + offsetInBlock.Y));

    /// <summary>Sets the place without listing the connection.</summary>
    public void InitPos(float x, float y) => (this.x, this.y) = ((int)x, (int)y);

    /// <summary>Pulls the attached block to this connection.</summary>
    public void tighten()
    {
        if (targetConnection is not { } target) return;
        var (dx, dy) = (target.x - x, target.y - y);
        if (dx == 0 && dy == 0) return;
        if (TargetBlock() is { IsHaveUI: true } attached) attached.MoveConnections(-dx, -dy);
        else BlockLog.Warn("block is not rendered.");
    }

    public float distanceFrom(Connection other) => ConnectionDB.Distance(this, other);

    /// <summary>From the place where this connection is seen at present.</summary>
    public float AccurateDistanceFrom(Connection other)
    {
        var (placeX, placeY) = PlaceOnCanvas() ?? new(x, y);
        double dx = placeX - (double)other.x, dy = placeY - (double)other.y;
        return (float)Math.Sqrt(dx * dx + dy * dy);
    }

    public ConnectionDB.ClosestConnection closest(float maxLimit, Vector2 dxy, RenderedConnection? from = null) =>
        dbOpposite?.SearchForClosest(this, maxLimit, dxy, from) ?? new(null, maxLimit);

    public bool isConnectionAllowed(Connection candidate, float maxRadius) =>
        distanceFrom(candidate) <= maxRadius && IsConnectionAllowed(candidate);

    public override List<Connection> Neighbours(float maxLimit) => dbOpposite?.GetNeighbours(this, maxLimit) ?? [];

    public void setHidden(bool hidden)
    {
        this.hidden = hidden;
        if (hidden) Unlist();
        else if (!inDB) db?.AddConnection(this);
    }

    public override List<Block> UnhideAll() => unhideAll();

    public override void HideAll() => hideAll();

    /// <returns>The blocks that have to be drawn again.</returns>
    public List<Block> unhideAll()
    {
        setHidden(false);
        if (!IsSuperior() || TargetBlock() is not BlockSvg child) return [];
        var connections = child.IsCollapsed()
            ? new[] { child.outputConnection, child.nextConnection, child.previousConnection }.OfType<Connection>()
            : child.GetConnections(true);
        var found = connections.SelectMany(connection => connection.UnhideAll()).ToList();
        return found.Count > 0 ? found : [child];
    }

    public void hideAll()
    {
        setHidden(true);
        if (!IsSuperior()) return;
        foreach (var block in TargetBlock()?.GetDescendants(false) ?? [])
            foreach (var connection in block.GetConnections())
                ((RenderedConnection)connection).setHidden(true);
    }

    public void bumpAwayFrom(Connection staticConnection) => BumpAwayFrom(staticConnection);

    /// <summary>Parts the two blocks and brings their views up to date.</summary>
    public void disconnectInternal(Block parentBlock, Block childBlock)
    {
        DisconnectInternal(childBlock, willConnectLater: false);
        if (parentBlock is BlockSvg { rendered: true } parent) parent.Render(true);
        if (childBlock is BlockSvg { rendered: true } child) child.Render(true);
    }

    /// <summary>
    /// Unplugs a block that fits no longer and moves it out of the way. Nothing in the program calls this:
    /// <see cref="Connection.SetCheck"/> unplugs such a block, and leaves it where it is.
    /// </summary>
    public void onCheckChanged()
    {
        if (targetConnection == null || CheckType(targetConnection)) return;
        OnCheckChanged();
        sourceBlock?.BumpNeighbours();
    }

    /// <summary>Does nothing: disconnecting brings the shadow back.</summary>
    public void respawnShadow() { }

    /// <summary>Does nothing: the insertion marker shows where a block would join.</summary>
    public void highlight() { }

    /// <inheritdoc cref="highlight"/>
    public void unhighlight() { }
}
