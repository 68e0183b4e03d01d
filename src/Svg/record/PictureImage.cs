using System.Runtime.InteropServices;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.SvgEngine;

/// <summary>Makes an image for the model of what a picture shows, no larger than needed.</summary>
internal static class PictureImage
{
    public const float MaxSide = 3000;
    public static readonly SKRect Furthest = new(-1e6f, -1e6f, 1e6f, 1e6f); // beyond, pixels are no longer exact

    private const float Scale = 3; // sharp on a large window too
    private const int FinestCopySide = 1000, SmallCopySide = 400;

    // The default takes several times as long, and somebody waits for the editor.
    private static readonly SKPngEncoderOptions QuickPng = new(SKPngEncoderFilterFlags.Sub, zLibLevel: 1);

    /// <summary>Null for an empty picture.</summary>
    public static SvgImage? Make(SKPicture picture, SKRect pictureArea, float opacity)
    {
        SKRectI area = FindDrawnArea(picture, pictureArea, new(SmallCopySide, SmallCopySide));
        if (area.Width <= 0 || area.Height <= 0) return null;
        float scale = Math.Min(Scale, MaxSide / Math.Max(area.Width, area.Height));
        var size = new SKImageInfo((int)Math.Ceiling(area.Width * scale), (int)Math.Ceiling(area.Height * scale));
        using SKSurface surface = SKSurface.Create(size);
        surface.Canvas.Scale(scale);
        surface.Canvas.Translate(-area.Left, -area.Top);
        surface.Canvas.DrawPicture(picture);
        using SKPixmap pixels = surface.PeekPixels();
        using SKData? bytes = pixels.Encode(QuickPng);
        return bytes == null ? null : new SvgImage(area, bytes.ToArray(), "png") { opacity = opacity };
    }

    /// <summary>Where something is drawn, to a unit unless the picture is very large.</summary>
    public static SKRectI FindDrawnArea(SKPicture picture, SKRect pictureArea)
    {
        pictureArea.Intersect(Furthest);
        SKRectI all = SKRectI.Ceiling(pictureArea, outwards: true), area = FindDrawnArea(picture, all, CopySizeOf(all));
        bool isCoarse = Math.Max(all.Width, all.Height) > FinestCopySide;
        return isCoarse && !area.IsEmpty ? FindDrawnArea(picture, area, CopySizeOf(area)) : area;
    }

    // Never enlarged: a small picture of many shapes would take long to fill a large copy.
    private static SKSizeI CopySizeOf(SKRectI area) =>
        new(Math.Clamp(area.Width, 1, FinestCopySide), Math.Clamp(area.Height, 1, FinestCopySide));

    /// <summary>Looks at a small copy of the picture for where something is drawn.</summary>
    private static SKRectI FindDrawnArea(SKPicture picture, SKRect pictureArea, SKSizeI copySize)
    {
        using var small = new SKBitmap(copySize.Width, copySize.Height);
        (float scaleX, float scaleY) = (copySize.Width / pictureArea.Width, copySize.Height / pictureArea.Height);
        using (var canvas = new SKCanvas(small))
        {
            canvas.Scale(scaleX, scaleY);
            canvas.Translate(-pictureArea.Left, -pictureArea.Top);
            canvas.DrawPicture(picture);
        }
        ReadOnlySpan<uint> pixels = MemoryMarshal.Cast<byte, uint>(small.GetPixelSpan());
        SKRect area = SKRect.Empty;
        for (int y = 0; y < copySize.Height; y++)
        {
            ReadOnlySpan<uint> row = pixels.Slice(y * copySize.Width, copySize.Width);
            int left = row.IndexOfAnyExcept(0u);
            if (left < 0) continue;
            var drawn = new SKRect(left - 1, y - 1, row.LastIndexOfAnyExcept(0u) + 2, y + 2);
            area = area.IsEmpty ? drawn : SKRect.Union(area, drawn);
        }
        if (area.IsEmpty) return SKRectI.Empty;
        var drawnArea = new SKRect(
            pictureArea.Left + area.Left / scaleX, pictureArea.Top + area.Top / scaleY,
            pictureArea.Left + area.Right / scaleX, pictureArea.Top + area.Bottom / scaleY);
        return SKRectI.Ceiling(drawnArea, outwards: true);
    }
}
