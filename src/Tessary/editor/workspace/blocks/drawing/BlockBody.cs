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
        SKColor fill = bar.resolvedStyle.backgroundTint;
        BlockOutline outline = view.OutlineOn(grid);
        grid.Enter(canvas);
        FillBehindCorners(canvas, outline, outline.First, view.MidChildPoint, edge);
        FillBehindCorners(canvas, outline, outline.Second, view.SecondChildPoint, edge);
        BlockPainter.Shared.DrawStackBlock(canvas, grid, outline, fill, edge);
    }

    /// <summary>Else the canvas would shine through beside the arm, between the round corners of the blocks in a mouth.</summary>
    private static void FillBehindCorners(SKCanvas canvas, in BlockOutline outline, Mouth mouth, VisualElement? stack, SKColor colour)
    {
        if (!mouth.Exists || stack is not { childCount: > 0 }) return;
        BlockPainter.Shared.Fill(canvas, new SKRect(outline.Arm, mouth.Top, outline.Arm + outline.Radius, mouth.Bottom), colour);
    }
}
