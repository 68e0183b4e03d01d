using System.Numerics;
using Toolkit;

namespace Tessary.Blockwork;

internal static partial class ZedavuzBlocksUtils
{
    /// <summary>Copies a block with all that is in and below it.</summary>
    /// <param name="isMouse">The copy follows the pointer from <paramref name="position"/>; else it is laid beside the block.</param>
    public static void DuplicateAndDragCallback(BlockSvg? oldBlock, Vector2 position, bool isMouse)
    {
        if (oldBlock?.Workspace is not WorkspaceSVG workspace) return;
        using EventScope step = Events.Grouped();
        BlockSvg copy;
        using (Events.Off("blocks utils DuplicateAndDragCallback"))
        {
            Vector2 bar = oldBlock.blockView?.UpBar?.worldBound.size / workspace.Scale ?? Vector2.Zero;
            copy = CopyOver(oldBlock, workspace, isMouse ? Vector2.Zero : bar * new Vector2(0.5f, 1.5f));
        }

        Events.Fire(new EventsBlockCreate(copy));
        copy.Select();
        if (isMouse) workspace.StartDragWithFakeEvent(new PointerDownEvent { position = position, pointerType = PointerType.Touch }, copy);
    }

    /// <summary>A loose copy with new ids, lying on the screen where the block lies. The block may be of another workspace.</summary>
    /// <param name="offset">From that place, on the canvas.</param>
    public static BlockSvg CopyOver(BlockSvg block, WorkspaceSVG workspace, Vector2 offset = default)
    {
        var copy = (BlockSvg)Xml.DomToBlock(Xml.BlockToDom(block, optNoId: true), workspace);
        copy.SetShadow(false);
        Vector2 place = block.blockView is { } view && workspace.GetCanvas()?.contentContainer is { } canvas
            ? view.ChangeCoordinatesTo(canvas, Vector2.Zero)
            : block.Place;
        place = Vector2.Round(place);
        copy.MoveBy(place.X, place.Y);
        copy.SettleComments(); // they lie on those of the original
        copy.MoveBy(MathF.Round(offset.X), MathF.Round(offset.Y));
        copy.blockView?.UpdateLayout();
        return copy;
    }
}
