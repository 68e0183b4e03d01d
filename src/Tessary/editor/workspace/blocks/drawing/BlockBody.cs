using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Draws the bars and arms of a block as one shape, in the tint of its top bar.</summary>
internal sealed class BlockBody(BlockView view) : BlockViewAbsoluteLayer
{
    // The edge lies on the outline and is a whole pixel wide, also when zoomed far out.
    private const float EdgeReach = 16;

    protected override Rect OwnDrawnBounds
    {
        get
        {
            Rect body = view.BodyRect;
            return (body with { height = body.height + BlockOutline.NotchDepth }).Inflate(EdgeReach);
        }
    }

    protected override void Draw(SKCanvas canvas)
    {
        // In a long stack the blocks above the window are visited too.
        if (view.UpBar is not { } bar || canvas.QuickReject(OwnDrawnBounds.ToSkia())) return;
        PixelGrid grid = new(canvas.TotalMatrix);
        SKColor edge = view.borderColor.GreyedIf(view.isBleak).ToColor32();
        BlockPainter.Shared.DrawStackBlock(canvas, grid, view.OutlineOn(grid), bar.resolvedStyle.backgroundTint, edge);
    }
}
