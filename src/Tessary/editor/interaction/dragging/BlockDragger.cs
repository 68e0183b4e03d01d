using System.Numerics;
using Tessary.Core;
using Tessary.Proxy;
using Toolkit;
using static Tessary.Blockwork.Constants;

namespace Tessary.Blockwork;

/// <summary>Carries a stack from where it is lifted to where it is joined, put down, deleted or taken back.</summary>
internal sealed class BlockDragger : IDisposable
{
    private readonly BlockSvg draggingBlock;
    private readonly WorkspaceSVG workspace;
    private readonly InsertionMarkerManager draggedConnectionManager;
    private readonly List<DraggerIcon> dragIconData;

    /// <summary>The whole drag is one step of undo. Its group is open only while the dragger works.</summary>
    private readonly string _group = string.IsNullOrEmpty(Events.group) ? Uid.GenUid() : Events.group;

    /// <summary>On the root of the screen, where the stack lies while it is dragged.</summary>
    private Vector2 startXY;

    /// <summary>On the canvas.</summary>
    private Vector2 startXYLocal;

    private readonly Vector2 _startScroll;

    private DeleteAreaType deleteArea = DeleteAreaType.DELETE_AREA_NOT_DEFINE;
    private bool wouldDeleteBlock;
    private bool wasOutside;

    public BlockDragger(BlockSvg block, WorkspaceSVG workspace, bool isFromFlyout = false)
    {
        draggingBlock = block;
        this.workspace = workspace;
        this.isFromFlyout = isFromFlyout;
        Before = workspace.MakeCheckpoint();
        startXY = block.blockView is { } view && workspace.IDERoot is { } root ? view.ChangeCoordinatesTo(root, Vector2.Zero) : default;
        startXYLocal = block.Place;
        _startScroll = Scroll;
        dragIconData = InitIconData(block);
        draggedConnectionManager = new InsertionMarkerManager(block);
    }

    public bool isFromFlyout { get; }

    /// <summary>What a drag that is taken back returns to.</summary>
    public Workspace.Checkpoint Before { get; set; }

    private Vector2 Scroll => workspace.RootView?.scrollOffset ?? Vector2.Zero;

    /// <summary>
    /// A copy from the palette takes on the zoom of the scripts: the point by which it was taken stays under the pointer.
    /// </summary>
    public void HoldAt(Vector2 pointer) =>
        startXY = Vector2.Lerp(workspace.IDERoot?.WorldToLocal(pointer) ?? pointer, startXY, workspace.Scale);

    public void StartBlockDrag(Vector2 delta)
    {
        using EventScope step = Events.InGroup(_group);
        workspace.SetResizesEnabled(false);
        if (draggingBlock.GetParent() != null)
        {
            draggingBlock.Unplug(false);
            startXYLocal = draggingBlock.Place;
        }

        draggingBlock.SetDragging(true);
        draggingBlock.MoveToDragSurface();
        draggingBlock.UpdateScaleState();
        draggingBlock.MoveDuringDrag(startXY + delta);
        draggingBlock.blockView?.panel?.SettleLayout(); // the script that it has left has closed up before anything is previewed there
    }

    /// <param name="e">Null when the place of the pointer is unknown, which counts as outside.</param>
    /// <returns>Whether the pointer is outside the blocks area.</returns>
    public bool DragBlock(PointerEvent? e, Vector2 delta, bool updateInsertionMarker)
    {
        draggingBlock.MoveDuringDrag(startXY + delta);
        DragIcons(delta);
        deleteArea = UIHelper.isDeleteArea(e);
        bool isOutside = !UIHelper.isInsideBlocksArea(e);
        if (isOutside) draggedConnectionManager.Withdraw();
        else if (updateInsertionMarker) draggedConnectionManager.Update(delta, deleteArea);
        if (isOutside != wasOutside) FireDragOutsideEvent(wasOutside = isOutside);
        UpdateCursorDuringBlockDrag(isOutside);
        return isOutside;
    }

    /// <summary>The comments of the stack stay on the canvas and follow it there.</summary>
    public void DragIcons(Vector2 delta)
    {
        Vector2 way = (delta + Scroll - _startScroll) / workspace.Scale;
        foreach (DraggerIcon each in dragIconData) each.icon.SetIconLocation(each.location + each.startLocation + way);
    }

    /// <returns>Whether the stack stays among the scripts where it was let go.</returns>
    public bool EndBlockDrag(PointerEvent? e, Vector2 delta)
    {
        bool isOutside = DragBlock(e, delta, updateInsertionMarker: true), isDeleted;
        using (Events.InGroup(_group))
        {
            FireEndDragEvent(isOutside);
            PutOnCanvas();
            isDeleted = !isOutside && MaybeDeleteBlock();
            if (isOutside) TakeBack();
            else if (isDeleted) BlockAnimations.ShowDeletion(workspace, e);
            else Drop();
        }

        VEStaticData.isCreateBlock = false;
        workspace.SetResizesEnabled(true);
        IDEProxy.SendIDENotification(IDEProxy.IDENotification.BlockDraggingStop);
        if (workspace.RootView?.context is { } context) context.DragBlockTimes++;
        return !isOutside && !isDeleted;
    }

    /// <summary>A definition that is still in use goes back to its place instead.</summary>
    public bool MaybeDeleteBlock()
    {
        if (!wouldDeleteBlock) return false;
        if (BlockDeletion.RefusesUsedDefinition(draggingBlock))
        {
            draggingBlock.Translate(startXYLocal);
            return wouldDeleteBlock = false;
        }

        FireMoveEvent();
        workspace.Tracker?.Track_BlockRemove();
        draggingBlock.Dispose(healStack: false, animate: true, isFromDrag: true, startXYLocal.X, startXYLocal.Y);
        if (draggingBlock.realtype == PROCEDURES_DEFINITION_BLOCK_TYPE) workspace.DataBridge?.UpdateToolbox();
        return true;
    }

    public void FireMoveEvent()
    {
        var moved = new EventsBlockMove(draggingBlock) { oldCoordinate = new(startXYLocal.X, startXYLocal.Y) };
        moved.RecordNew();
        Events.Fire(moved);
    }

    public void FireDragOutsideEvent(bool isOutside) => Events.Fire(new EventsDragBlockOutside(draggingBlock) { IsOutside = isOutside });

    public void FireEndDragEvent(bool isOutside) => Events.Fire(new EventsEndBlockDrag(draggingBlock, isOutside));

    public void UpdateCursorDuringBlockDrag(bool isOutside)
    {
        wouldDeleteBlock = !IDEProxy.StaticBlock && draggedConnectionManager.WouldDeleteBlock();
        draggingBlock.SetDeleteStyle(wouldDeleteBlock);
        draggingBlock.SetMouseThroughStyle(isOutside);
    }

    /// <summary>A dragged stack lies on the root of the screen, which has the units of the pointer.</summary>
    public Vector2 PixelsToWorkspaceUnits(Vector2 xy) => xy;

    public void Dispose() => draggedConnectionManager.Dispose();

    private static List<DraggerIcon> InitIconData(BlockSvg block)
    {
        List<DraggerIcon> icons = [];
        foreach (BlockSvg each in block.GetDescendants(false).Cast<BlockSvg>())
        {
            if (each is { comment: { } comment, ViewPlace: { } place }) icons.Add(new(each.GetCommentIconPos(), place, comment));
        }

        return icons;
    }

    private void PutOnCanvas()
    {
        draggingBlock.SetMouseThroughStyle(false);
        draggingBlock.SetDeleteStyle(false);
        draggingBlock.SetDragging(false);
        draggingBlock.MoveOffDragSurface(Vector2.Zero);
        draggingBlock.Translate(Vector2.Round(draggingBlock.Place)); // files keep whole numbers
    }

    private void TakeBack()
    {
        draggingBlock.Translate(startXYLocal);
        draggedConnectionManager.Dispose(); // first, because even markers that go count as a change
        workspace.ReturnTo(Before);
    }

    private void Drop()
    {
        FireMoveEvent();
        if (ConnectWithinLimit()) workspace.PlaySound(VEStaticData.AUDIO_EFFECT_CONNECTION);
        else if (VEStaticData.isCreateBlock) workspace.PlaySound(VEStaticData.AUDIO_EFFECT_DROP);
        draggingBlock.UpdateConnectionPosition();
        workspace.Tracker?.Track_BlockDropIn();
        draggingBlock.ScheduleSnapAndBump();
    }

    /// <summary>A script that grew too long would not be shown again after opening: the stack stays loose instead.</summary>
    private bool ConnectWithinLimit()
    {
        Workspace.Checkpoint loose = workspace.MakeCheckpoint();
        if (!draggedConnectionManager.ApplyConnections(draggingBlock.Id)) return false;
        if (!ScriptLimit.IsPassedBy(draggingBlock.GetRootBlock())) return true;

        workspace.ReturnTo(loose);
        workspace.DataBridge?.GetUIManager()?.ShowConfirm(Msg.Text(workspace.Language, Msg.Message.MAX_BLOCK_LIMIT), false, null);
        return false;
    }

    /// <param name="location">Of the icon in its block.</param>
    /// <param name="startLocation">Of that block on the canvas.</param>
    private readonly record struct DraggerIcon(Vector2 location, Vector2 startLocation, Icon icon);
}
