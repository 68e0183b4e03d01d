/*
 * Adds to Block what a workspace needs while a user works with it: selecting, dragging, moving and
 * the marks of a running script. The selected element and the connections being dragged are kept
 * in BlockworkStatics, not in the block, so the methods here replace state that all blocks share.
 * Running marks travel up through the parents in SetRunningStatus and down through the descendants
 * in UpdateGlowingStack.
 */
namespace Tessary.Blockwork;

/// <summary>The block of a workspace, with a view or without.</summary>
internal partial class BlockSvg : Block
{
    public BlockSvg(WorkspaceSVG workspace, string? prototypeName, string? optId, bool isInsertionMarker, bool hasView)
        : base(workspace, prototypeName, optId, hasView) { }

    public ZedavuzBlockComment? comment { get; private set; }

    /// <summary>The block belongs to an extension of the language.</summary>
    public bool isZedavuzExtension { get; set; }

    protected override Connection MakeConnection(int type) => new RenderedConnection(this, type);

    /// <param name="all">False: only those that can be seen and joined.</param>
    public List<Connection> GetConnections(bool all) =>
        all ? GetConnections()
        : !rendered ? []
        : IsCollapsed() ? GetConnections().Where(connection => GetInputWithConnection(connection) == null).ToList()
        : GetConnections();

    /// <summary>Where a connection lies on the canvas; null while the block is not shown.</summary>
    public (int x, int y)? PlaceOf(RenderedConnection connection) => null;

    public override void MoveBy(float dx, float dy)
    {
        // The move comes first, so that the workspace measures its contents with the block in its
        // new place.
        base.MoveBy(dx, dy);
        (Workspace as WorkspaceSVG)?.ResizeContents();
    }

    public void Translate(float x, float y) => xy = new(x, y);

    public override void SetDragging(bool adding)
    {
        // The whole list is replaced at the start of a drag and emptied at its end, so it
        // describes one drag at a time.
        BlockworkStatics.draggingConnections = adding ? [.. GetDescendants(false).SelectMany(block => block.GetConnections())] : [];
        base.SetDragging(adding);
    }

    public override void Select()
    {
        if (IsShadow() && GetParent() is { } parent)
        {
            // A shadow block passes the selection on until a block that is no shadow, or has no
            // parent, takes it.
            parent.Select();
            return;
        }
        if (BlockworkStatics.selected == this) return;
        var before = BlockworkStatics.selected;
        // UnSelect would fire an event of its own. With events off, going from A to B gives one
        // event that names both, not two.
        using (Events.Off("block override select")) before?.UnSelect();
        BlockworkStatics.selected = this;
        Events.Fire(new EventsUI(null, "selected", before?.Id, Id) { WorkspaceId = Workspace!.Id });
        AddSelect();
    }

    public override void UnSelect()
    {
        if (BlockworkStatics.selected != this) return;
        BlockworkStatics.selected = null;
        Events.Fire(new EventsUI(null, "selected", Id, null) { WorkspaceId = Workspace?.Id ?? "" });
        RemoveSelect();
    }

    public override void SetRunningStatus(bool isRunning, bool delay)
    {
        if (Workspace is not { } workspace || !IsHaveUI) return;
        Block at = this;
        // Marks this block and each parent below the topmost; at then holds the topmost, which may
        // be this block itself.
        for (; at.GetParent() is { } parent; at = parent) at.isRunning = isRunning;
        // The comparison needs the old mark, so it comes before the assignment. Only a real change
        // of the topmost block is reported to the workspace.
        if (at.isRunning != isRunning) workspace.FlagDirtyBlock(at, isRunning, delay);
        at.isRunning = isRunning;
    }

    public override void UpdateGlowingStack(bool isGlowing)
    {
        if (Workspace == null || !IsHaveUI) return;
        foreach (var block in GetDescendants(false)) block.isRunning = isGlowing;
    }

    /// <summary>
    /// From here on GetConnections(false) gives an empty list.
    /// </summary>
    protected override void OnDisposing() => rendered = false;

    // The deletion of the block tells of its comment too.
    protected override void OnDisposed() => comment?.Dispose();
}
