using System.Runtime.InteropServices;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.SvgEngine;

/// <summary>Makes an image for the model of what a picture shows, no larger than needed.</summary>
internal static class PictureImage
{
    public const float MaxSide = 3000;
    private const float Scale = 3; // sharp on a large window too
    private const int FinestCopySide = 1000, SmallCopySide = 400;

    // The default takes several times as long, and somebody waits for the editor.
    private static readonly SKPngEncoderOptions QuickPng = new(SKPngEncoderFilterFlags.Sub, zLibLevel: 1);

    /// <summary>Null for an empty picture.</summary>
    public static SvgImage? Make(SKPicture picture, SKRect pictureArea, float opacity)
    {
        SKRectI area = FindDrawnArea(picture, pictureArea, SmallCopySide);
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
        SKRectI area = FindDrawnArea(picture, pictureArea, FinestCopySide);
        return area.IsEmpty ? area : FindDrawnArea(picture, area, FinestCopySide);
    }

    /// <summary>Looks at a small copy of the picture for where something is drawn.</summary>
    private static SKRectI FindDrawnArea(SKPicture picture, SKRect pictureArea, int copySide)
    {
        using var small = new SKBitmap(copySide, copySide);
        (float scaleX, float scaleY) = (copySide / pictureArea.Width, copySide / pictureArea.Height);
        using (var canvas = new SKCanvas(small))
        {
            canvas.Scale(scaleX, scaleY);
            canvas.Translate(-pictureArea.Left, -pictureArea.Top);
            canvas.DrawPicture(picture);
        }
        ReadOnlySpan<uint> pixels = MemoryMarshal.Cast<byte, uint>(small.GetPixelSpan());
        SKRect area = SKRect.Empty;
        for (int y = 0; y < copySide; y++)
        {
            ReadOnlySpan<uint> row = pixels.Slice(y * copySide, copySide);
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
