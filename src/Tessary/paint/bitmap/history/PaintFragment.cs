/*
 * Collects the pixels of one step in a buffer as large as the paper and turns them into a compact
 * history entry. Begin sets the kind of step and empties the buffer, painting fills it, and
 * GetCompactFragment reads it out. IsEraser and IsGradientFill decide what is stored for a colour,
 * so they must be set before the first pixel. Finished fragments can also be merged into the same
 * buffer.
 */
using System.Collections;
using Engine;
using SkiaSharp;

namespace Tessary.ZedavuzPaint;

/// <summary>The record of the step under way, as large as the paper. Untouched pixels are zero.</summary>
internal sealed class PaintFragment(int width, int height) : IBitmapFragment
{
    /// <summary>
    /// Not zero, so the search for touched pixels finds it; its alpha is 0, so Normalize turns it
    /// into plain clear when it is applied.
    /// </summary>
    private const uint MadeClear = 0xFF; // red without alpha

    public PixelBlock Block { get; } = new(new SKRectI(0, 0, width, height));
    public uint[] Pixels => Block.Pixels;
    public bool IsEraser { get; set; }
    public bool IsBaseLayer { get; set; }
    public bool IsGradientFill { get; set; }
    public bool IsBlended { get; set; }
    public PixelBlock? Overhang { get; set; }

    public void Begin(bool isEraser, bool isBaseLayer, bool isGradientFill)
    {
        IsEraser = isEraser;
        IsBaseLayer = isBaseLayer;
        IsGradientFill = isGradientFill;
        // These two are no arguments, so a step that needs them sets them after this call.
        IsBlended = false;
        Overhang = null;
        Clear();
    }

    public void Clear() => Array.Clear(Pixels);

    /// <summary>Whether a stored colour marks a pixel as touched.</summary>
    public bool IsValidColor(uint color) => !Color32Utils.IsClear(color) || IsGradientFill && (byte)color != 0;

    /// <summary>What is stored for a pixel that was painted in a colour.</summary>
    public uint RecordOf(uint color)
    {
        // Only a mark that the pixel was touched: applying an eraser yields clear whatever colour
        // is stored.
        if (IsEraser) return Color32Utils.White;
        if (!Color32Utils.IsClear(color)) return color;
        // Outside a gradient fill a clear colour leaves zero, the same as untouched, so clearing
        // is recorded only with IsEraser set.
        return IsGradientFill ? MadeClear : Color32Utils.Clear;
    }

    public bool IsCoverPixel(int x, int y) => Block.Area.Contains(x, y);

    public uint GetPixel(int x, int y) => IsCoverPixel(x, y) ? Pixels[x + y * width] : Color32Utils.Clear;

    public void SetPixel(int x, int y, uint color)
    {
        if (IsCoverPixel(x, y)) Pixels[x + y * width] = IsValidColor(color) ? color : Color32Utils.Clear;
    }

    public void BlendPixel(int x, int y, uint color) => SetPixel(x, y, Color32Utils.Over(color, GetPixel(x, y)));

    public void SetPixels(ReadOnlySpan<uint> pixels)
    {
        if (pixels.Length != Pixels.Length)
        {
            EngineLog.Error("pixels.Length does not match");
            return;
        }

        uint[] own = Pixels;
        for (int i = 0; i < own.Length; i++) own[i] = IsValidColor(pixels[i]) ? pixels[i] : Color32Utils.Clear;
    }

    public void MergeToPaintFragment(PaintFragment paintFragment, bool forceEraser) =>
        throw new NotImplementedException("A record is compacted before it is merged.");

    /// <summary>The smallest fragment that holds what was recorded.</summary>
    public IBitmapFragment GetCompactFragment()
    {
        SKRectI box = Block.FindContent();
        // A step without touched pixels still yields an entry, and the flags and overhang are
        // passed on to it as well.
        RectFragment fragment = box.IsEmpty ? new BlankRectFragment(0, 0, width, height) : Compact(box);
        (fragment.IsBaseLayer, fragment.IsGradientFill) = (IsBaseLayer, IsGradientFill);
        (fragment.IsBlended, fragment.Overhang) = (IsBlended, Overhang);
        return fragment;
    }

    private RectFragment Compact(SKRectI box)
    {
        // The box is not empty here, so a pixel other than zero exists and the index is not -1.
        uint first = Pixels[Pixels.AsSpan().IndexOfAnyExcept(0u)];
        // True when the buffer holds nothing but zero and that first colour. A box of 10 by 10
        // then needs 100 bits and one colour instead of 100 colours.
        bool isOneColor = !IsGradientFill && !Pixels.AsSpan().ContainsAnyExcept(0u, first);
        if (IsEraser) return new EraserRectFragment(box.Left, box.Top, box.Width, box.Height, MarkTouched(box));
        if (isOneColor) return new SingleColorRectFragment(box.Left, box.Top, box.Width, box.Height, first, MarkTouched(box));
        return new FullColorRectFragment(box.Left, box.Top, box.Width, box.Height, Block.Copy(box).Pixels);
    }

    private BitArray MarkTouched(SKRectI box)
    {
        var bits = new BitArray(box.Width * box.Height);
        for (int y = 0; y < box.Height; y++)
        {
            // Bits are numbered from the box's own corner, row by row, as the fragment's ColorAt
            // expects.
            Span<uint> row = Block.Row(box.Top + y, box);
            for (int x = 0; x < row.Length; x++)
            {
                if (row[x] != 0) bits[x + y * row.Length] = true;
            }
        }

        return bits;
    }
}
