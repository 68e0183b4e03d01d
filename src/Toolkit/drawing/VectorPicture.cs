/*
 * Plays a recording through a clip and a transform that fits the source rectangle to the target,
 * tinted by a colour filter.
 */
using SkiaSharp;

namespace Toolkit;

/// <summary>A recorded drawing, sharp at every size.</summary>
public sealed class VectorPicture(SKPicture drawing, float width, float height) : Picture
{
    private static readonly SKPaint TintPaint = new();

    public override float width { get; } = width;
    public override float height { get; } = height;

    public override void Draw(SKCanvas canvas, in Rect source, in Rect target, SKColor tint)
    {
        canvas.Save();
        canvas.ClipRect(target.ToSkia());
        // The last call applies to points first: with source x 10, width 20 and target x 100,
        // width 40, x 15 becomes 5, then 10, then 110.
        canvas.Translate(target.x, target.y);
        canvas.Scale(target.width / source.width, target.height / source.height);
        canvas.Translate(-source.x, -source.y);
        TintPaint.ColorFilter = TintFilters.Of(tint);
        // White yields no filter, so no paint is needed.
        if (TintPaint.ColorFilter == null) canvas.DrawPicture(drawing);
        else canvas.DrawPicture(drawing, TintPaint);
        canvas.Restore();
    }
}
