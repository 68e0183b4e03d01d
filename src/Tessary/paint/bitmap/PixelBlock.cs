using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;

namespace Tessary.ZedavuzPaint;

/// <summary>
/// A rectangle of pixels at a place of the paper, which it may overlap or leave. Like the paper it counts rows from the
/// bottom: the "top" of <see cref="Area"/> is its lowest row.
/// </summary>
internal sealed class PixelBlock(SKRectI area, uint[] pixels)
{
    public PixelBlock(SKRectI area) : this(area, new uint[area.Width * area.Height]) { }

    public SKRectI Area => area;

    public uint[] Pixels => pixels;

    public static PixelBlock Of(Texture texture, int column, int row)
    {
        var block = new PixelBlock(SKRectI.Create(column, row, texture.Width, texture.Height));
        ReadOnlySpan<uint> source = PixelsOf(texture);
        for (int i = 0; i < source.Length; i++) block.Pixels[i] = Color32Utils.Normalize(source[i]);
        return block;
    }

    public static ReadOnlySpan<uint> PixelsOf(Texture texture) => MemoryMarshal.Cast<Rgba, uint>(texture.Pixels);

    /// <summary>The pixels of one row between the left and right edge of <paramref name="part"/>.</summary>
    public Span<uint> Row(int row, SKRectI part) => pixels.AsSpan((row - area.Top) * area.Width + part.Left - area.Left, part.Width);

    /// <summary>Encloses the pixels that are not zero; empty when there are none.</summary>
    public SKRectI FindContent()
    {
        int left = area.Width, right = 0, first = -1, last = -1;
        for (int row = 0; row < area.Height; row++)
        {
            ReadOnlySpan<uint> line = pixels.AsSpan(row * area.Width, area.Width);
            int start = line.IndexOfAnyExcept(0u);
            if (start < 0) continue;
            (left, right) = (Math.Min(left, start), Math.Max(right, line.LastIndexOfAnyExcept(0u) + 1));
            if (first < 0) first = row;
            last = row;
        }

        return first < 0 ? SKRectI.Empty : SKRectI.Create(area.Left + left, area.Top + first, right - left, last - first + 1);
    }

    /// <summary>A copy of a part; what the block does not cover is clear.</summary>
    public PixelBlock Copy(SKRectI part)
    {
        var copy = new PixelBlock(part);
        CopyTo(copy);
        return copy;
    }

    /// <summary>Replaces the pixels of another block where both lie.</summary>
    public void CopyTo(PixelBlock other)
    {
        SKRectI both = SKRectI.Intersect(area, other.Area);
        for (int row = both.Top; row < both.Bottom; row++) Row(row, both).CopyTo(other.Row(row, both));
    }

    /// <summary>The mirror image about the middle of a paper, left to right or top to bottom.</summary>
    public PixelBlock Mirror(SKRectI paper, bool isSideways)
    {
        var mirrored = new PixelBlock(isSideways
            ? SKRectI.Create(paper.Width - area.Right, area.Top, area.Width, area.Height)
            : SKRectI.Create(area.Left, paper.Height - area.Bottom, area.Width, area.Height));
        for (int row = area.Top; row < area.Bottom; row++)
        {
            Span<uint> target = mirrored.Row(isSideways ? row : paper.Height - 1 - row, mirrored.Area);
            Row(row, area).CopyTo(target);
            if (isSideways) target.Reverse();
        }

        return mirrored;
    }

    /// <param name="part">Lies within the block.</param>
    public Texture ToTexture(SKRectI part)
    {
        var texture = new Texture(part.Width, part.Height);
        for (int y = 0; y < part.Height; y++) texture.WriteRow(y, MemoryMarshal.Cast<uint, Rgba>(Row(part.Top + y, part)));
        return texture;
    }
}
