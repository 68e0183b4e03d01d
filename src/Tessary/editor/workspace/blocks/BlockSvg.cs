namespace Tessary.Blockwork;

/// <summary>The block of a workspace, with a view or without.</summary>
internal partial class BlockSvg : Block
{
    public BlockSvg(WorkspaceSVG workspace, string? prototypeName, string? optId, bool isInsertionMarker, bool hasView)
        : base(workspace, prototypeName, optId, hasView) => SetInsertionMarker(isInsertionMarker);

    public ZedavuzBlockComment? comment { get; private set; }

    /// <summary>The block belongs to an extension of the language.</summary>
    public bool isZedavuzExtension { get; set; }

    protected override Connection MakeConnection(int type) => new RenderedConnection(this, type);

    /// <param name="all">False: only those that can be seen and joined.</param>
    public List<Connection> GetConnections(bool all) =>
        all || rendered ? GetConnections() : []; // a collapsed block stays open on the screen

    public override void SetRunningStatus(bool isRunning, bool delay)
    {
        if (Workspace is not { } workspace || !IsHaveUI) return;
        Block at = this;
        for (; at.GetParent() is { } parent; at = parent) at.isRunning = isRunning;
        if (at.isRunning != isRunning) workspace.FlagDirtyBlock(at, isRunning, delay);
        at.isRunning = isRunning;
    }

    protected override void OnDisposing()
    {
        rendered = false;
        if (ContextMenu.currentBlock == this) ContextMenu.Hide();
        if (parentBlock == null && blockView != null) (Workspace as WorkspaceSVG)?.ResizeContents();
        blockView?.RemoveFromHierarchy(); // first, so that the rest goes without a layout
    }

    protected override void OnDisposed()
    {
        comment?.Dispose(); // the block's delete event holds its comment too
        DisposeView();
    }
}
