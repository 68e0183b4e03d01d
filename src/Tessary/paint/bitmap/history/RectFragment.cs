/*
 * Stores a step as a rectangle and leaves to each subclass how a pixel's colour is kept: not at
 * all, as one bit with a shared colour, or in full. The base class turns paper positions into an
 * index for ColorAt, and merging applies each stored colour to the record's pixel, skipping clear
 * ones as untouched.
 */
using System.Collections;
using SkiaSharp;

namespace Tessary.ZedavuzPaint;

/// <summary>A fragment that is stored as the rectangle around what was touched.</summary>
internal abstract class RectFragment(int offsetX, int offsetY, int width, int height) : IBitmapFragment
{
    public SKRectI Area { get; } = SKRectI.Create(offsetX, offsetY, width, height);
    public virtual bool IsEraser => false;
    public bool IsBaseLayer { get; set; }
    public bool IsGradientFill { get; set; }
    public bool IsBlended { get; set; }
    public PixelBlock? Overhang { get; set; }

    public bool IsCoverPixel(int x, int y) => Area.Contains(x, y);

    /// <summary>
    /// With offset (3, 2) and width 5, pixel (4, 3) has index 1 + 1 * 5 = 6.
    /// </summary>
    public uint GetPixel(int x, int y) => IsCoverPixel(x, y) ? ColorAt(x - offsetX + (y - offsetY) * width) : Color32Utils.Clear;

    public virtual void MergeToPaintFragment(PaintFragment paintFragment, bool forceEraser)
    {
        // Apply is a sealed member of the interface and can be called only through it.
        IBitmapFragment self = this;
        SKRectI both = SKRectI.Intersect(Area, paintFragment.Block.Area);
        for (int y = both.Top; y < both.Bottom; y++)
        {
            Span<uint> row = paintFragment.Block.Row(y, both);
            // Index of the row's first shared pixel; it skips the columns that the intersection
            // cut off at the left.
            int first = both.Left - offsetX + (y - offsetY) * width;
            for (int x = 0; x < row.Length; x++)
            {
                uint stored = ColorAt(first + x);
                if (stored != Color32Utils.Clear) row[x] = forceEraser ? Color32Utils.Clear : self.Apply(stored, row[x]);
            }
        }
    }

    protected abstract uint ColorAt(int index);
}

internal sealed class BlankRectFragment(int x, int y, int width, int height) : RectFragment(x, y, width, height)
{
    /// <summary>
    /// Holds no pixel, so there is nothing to apply, even when erasing is forced.
    /// </summary>
    public override void MergeToPaintFragment(PaintFragment paintFragment, bool forceEraser) { }

    protected override uint ColorAt(int index) => Color32Utils.Clear;
}

/// <summary>One bit for each pixel: enough for a stroke or a plain fill.</summary>
internal class SingleColorRectFragment(int x, int y, int width, int height, uint color, BitArray bitArray)
    : RectFragment(x, y, width, height)
{
    protected override uint ColorAt(int index) => bitArray[index] ? color : Color32Utils.Clear;
}

/// <summary>
/// White only fills the colour's place; it must differ from clear, or the touched pixels would be
/// skipped.
/// </summary>
internal sealed class EraserRectFragment(int x, int y, int width, int height, BitArray bitArray)
    : SingleColorRectFragment(x, y, width, height, Color32Utils.White, bitArray)
{
    public override bool IsEraser => true;
}

/// <summary>
/// The array holds width * height colours, row by row from the rectangle's corner.
/// </summary>
internal sealed class FullColorRectFragment(int x, int y, int width, int height, uint[] pixels) : RectFragment(x, y, width, height)
{
    protected override uint ColorAt(int index) => pixels[index];
}
