using System.Xml;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>
/// A point where blocks join. Of two joined connections the superior one, a socket or the lower edge of a block,
/// belongs to the parent.
/// </summary>
internal partial class Connection
{
    /// <summary>The connection joined to this one.</summary>
    public Connection? targetConnection;

    /// <summary>What a partner must offer; null accepts everything.</summary>
    public List<string>? check;

    /// <summary>The shadow that comes back when the connection is emptied.</summary>
    private XmlNode? shadowDom;

    // The place on the canvas, kept where blocks are shown.
    public int x;
    public int y;

    /// <summary>Listed among the connections that can be found by place.</summary>
    public bool inDB;

    public ConnectionDB? db;
    public ConnectionDB? dbOpposite;
    public bool hidden;
    protected Block? sourceBlock;

    public Connection(Block source, int type)
    {
        sourceBlock = source;
        Type = type;
        if (source.Workspace?.ConnectionDBList is not { } databases)
        {
            BlockLog.Warn("In build connection but source workspace connection db list is null !!!");
            return;
        }
        db = databases.GetValueOrDefault(type);
        dbOpposite = databases.GetValueOrDefault(OPPOSITE_TYPE[type]);
        hidden = db == null;
    }

    /// <summary>INPUT_VALUE, OUTPUT_VALUE, NEXT_STATEMENT or PREVIOUS_STATEMENT.</summary>
    public int Type { get; }

    /// <summary>Its block, for operations that a disposed connection cannot do.</summary>
    private Block Owner => sourceBlock ?? throw new ObjectDisposedException(nameof(Connection));

    /// <summary>Null once disposed.</summary>
    public Block? GetSourceBlock() => sourceBlock;

    public bool IsSuperior() => Type is INPUT_VALUE or NEXT_STATEMENT;

    public bool IsConnected() => targetConnection != null;

    public Block? TargetBlock() => targetConnection?.sourceBlock;

    public bool IsConnectedToNonInsertionMarker() => TargetBlock() is { } block && !block.IsInsertionMarker();

    public XmlNode? GetShadowDom() => shadowDom;

    public void SetShadowDom(XmlNode? shadow) => shadowDom = shadow;

    /// <summary>Joins two connections. Blocks in the way make room, shadows disappear. Throws when the two don't fit.</summary>
    /// <param name="isOutputConnection">A reporter is plugged in.</param>
    public void Connect(Connection otherConnection, bool isOutputConnection)
    {
        if (otherConnection == targetConnection) return;
        CheckConnection(otherConnection);
        if (IsSuperior()) Connect_(otherConnection, isOutputConnection);
        else otherConnection.Connect_(this, isOutputConnection);
    }

    protected virtual void Connect_(Connection childConnection, bool isOutputConnection)
    {
        var parentBlock = Owner;
        var childBlock = childConnection.Owner;
        var mouth = MouthNumber();

        Connection? formerPartner = null;
        if (childConnection.IsConnected())
        {
            if (mouth > 0) formerPartner = childConnection.targetConnection;
            childConnection.Disconnect(true);
        }
        if (targetConnection != null) Displace(targetConnection.Owner, childBlock);
        // A C-shaped block that takes a stack into its mouth also takes that stack's place.
        if (formerPartner != null && parentBlock.previousConnection is { } top && formerPartner.CanConnectWithReason(top) == CAN_CONNECT)
            formerPartner.Connect(top, false);

        var moved = Events.IsEnabled() ? new EventsBlockMove(childBlock) : null;
        ConnectReciprocally(this, childConnection);
        const int InValueInput = 3;
        var parentType = mouth == 0 && isOutputConnection ? InValueInput : mouth;
        childBlock.SetParent(parentBlock, parentType, this, updateViewHierarchy: true);
        if (moved == null) return;
        moved.RecordNew();
        Events.Fire(moved);
    }

    /// <summary>1 or 2 for the first or second mouth of a C-shaped block, else 0.</summary>
    private int MouthNumber()
    {
        if (Owner.GetStatementConnectionByIndex(0) == this) return 1;
        return Owner.GetStatementConnectionByIndex(1) == this ? 2 : 0;
    }

    private static void ConnectReciprocally(Connection first, Connection second)
    {
        first.targetConnection = second;
        second.targetConnection = first;
    }

    /// <summary>Empties the connection for another block. What held it moves to the end of the new stack, or out.</summary>
    private void Displace(Block displaced, Block newChild)
    {
        // Kept out of reach so that it doesn't come back in between.
        var shadow = shadowDom;
        shadowDom = null;
        if (displaced.IsShadow())
        {
            shadow = Xml.BlockToDom(displaced);
            displaced.Dispose();
        }
        else
        {
            Disconnect(false);
            if (!JoinBelow(newChild, displaced)) BumpLater(displaced);
        }
        shadowDom = shadow;
    }

    private bool JoinBelow(Block newChild, Block displaced)
    {
        if (Type != NEXT_STATEMENT) return false;
        if (displaced.previousConnection is not { } top)
        {
            BlockLog.Warn("Orphan block does not have a previous connection.");
            return false;
        }
        var end = newChild;
        while (end.GetNextBlock() is { } next && !next.IsShadow()) end = next;
        if (end.nextConnection is not { } free || !free.CheckType(top)) return false;
        free.Connect(top, false);
        return true;
    }

    /// <summary>A block that lost its place moves aside, as part of the same step of undo.</summary>
    private void BumpLater(Block displaced)
    {
        if (!Events.recordUndo) return;
        var group = Events.group;
        BlockworkStatics.SetTimeout(() =>
        {
            if (displaced is not BlockSvg { rendered: true, Workspace: not null } shown || displaced.GetParent() != null) return;
            using var together = Events.InGroup(group);
            (displaced.outputConnection ?? displaced.previousConnection)?.BumpAwayFrom(this);
            shown.BringToFront(); // the drop has put the script that it was in over it
        }, BUMP_DELAY);
    }

    /// <param name="willConnectLater">The child goes straight to another place.</param>
    public void Disconnect(bool willConnectLater)
    {
        if (targetConnection == null) return;
        var (parent, child) = IsSuperior() ? (this, targetConnection) : (targetConnection, this);
        // A replayed event may delete the shadow next: its value has to come back with it.
        if (!Events.recordUndo && child.Owner.IsShadow()) parent.shadowDom = Xml.BlockToDom(child.Owner);
        DisconnectInternal(child.Owner, willConnectLater && child == this);
        parent.RespawnShadow();
    }

    protected void DisconnectInternal(Block childBlock, bool willConnectLater)
    {
        if (targetConnection == null) throw new InvalidOperationException($"{this} is not connected.");
        var moved = Events.IsEnabled() ? new EventsBlockMove(childBlock) : null;
        targetConnection.targetConnection = null;
        targetConnection = null;
        childBlock.SetParent(null, 0, null, !willConnectLater);
        if (moved == null) return;
        moved.RecordNew();
        Events.Fire(moved);
    }

    private void RespawnShadow()
    {
        if (shadowDom == null || sourceBlock?.Workspace is not { } workspace || !Events.recordUndo) return;
        var shadow = Xml.DomToBlock(shadowDom, workspace);
        if (shadow.outputConnection != null) Connect(shadow.outputConnection, true);
        else if (shadow.previousConnection != null) Connect(shadow.previousConnection, false);
        else throw new InvalidOperationException("Child block does not have output or previous statement.");
    }

    /// <summary>Null accepts everything. A block that fits no longer is unplugged.</summary>
    public Connection SetCheck(Variant<List<string>?, string>? check)
    {
        this.check = check?.Get() is string type ? [type] : check?.Get<List<string>?>();
        if (this.check != null) OnCheckChanged();
        return this;
    }

    protected void OnCheckChanged()
    {
        if (targetConnection == null || CheckType(targetConnection)) return;
        var child = IsSuperior() ? targetConnection.Owner : Owner;
        child.Unplug(false);
    }

    /// <summary>The shape of a reporter that the check asks for.</summary>
    public int GetOutputShape() => check switch
    {
        null => OUTPUT_SHAPE_ROUND,
        _ when check.Contains("Boolean") => OUTPUT_SHAPE_HEXAGONAL,
        _ when check.Contains("Number") => OUTPUT_SHAPE_ROUND,
        _ when check.Contains("String") => OUTPUT_SHAPE_SQUARE,
        _ => OUTPUT_SHAPE_ROUND,
    };

    /// <summary>The connections close by that it could join.</summary>
    public virtual List<Connection> Neighbours(float maxLimit) => [];

    public virtual void SetHidden(bool hidden) { }

    public virtual void HideAll() { }

    /// <returns>The blocks that have to be drawn again.</returns>
    public virtual List<Block> UnhideAll() => [];

    public virtual void MoveBy(int dx, int dy) { }

    /// <summary>Moves this connection's stack a little away from the other; where it cannot move, the other goes.</summary>
    public virtual void BumpAwayFrom(Connection staticConnection)
    {
        if (sourceBlock?.Workspace is WorkspaceSVG dragged && dragged.IsDragging() || sourceBlock?.GetRootBlock() is not { } root) return;
        if (root.isInFlyout) return;
        if (root.IsMovable())
            root.MoveBy(staticConnection.x - x + SNAP_RADIUS, staticConnection.y - y + SNAP_RADIUS);
        else if (staticConnection.sourceBlock?.GetRootBlock() is { } other && other.IsMovable())
            other.MoveBy(SNAP_RADIUS, -SNAP_RADIUS);
    }

    public void Dispose()
    {
        if (IsConnected()) BlockLog.Warn("Disconnect connection before disposing of it.");
        Unlist();
        sourceBlock = null;
        db = null;
        dbOpposite = null;
    }

    /// <summary>Takes the connection out of those that can be found by place.</summary>
    protected void Unlist()
    {
        if (inDB) db!.RemoveConnection(this); // it is only ever listed in its own database
    }

    public override string ToString()
    {
        if (sourceBlock is not { } block) return "Orphan Connection";
        if (this == block.outputConnection) return "Output Connection of " + block.ToDevString();
        if (this == block.previousConnection) return "Previous Connection of " + block.ToDevString();
        if (this == block.nextConnection) return "Next Connection of " + block.ToDevString();
        if (block.GetInputWithConnection(this) is { } input) return $"Input \"{input.name}\" connection on " + block.ToDevString();
        BlockLog.Warn("Connection not actually connected to sourceBlock_");
        return "Orphan Connection";
    }
}
