using Engine;
using SkiaSharp;
using Tessary.SvgEngine;

namespace Tessary.VM;

/// <summary>Turns vector drawings into costume pictures.</summary>
internal static class SpriteTranslater
{
    private const int MaxSide = 8192;
    private const long MaxPixels = 1 << 24; // the file alone says how large it wants to be

    /// <summary>
    /// Works beside the main thread. Null for a drawing that shows nothing or can't be read. The box tells where
    /// the picture lies in the drawing's own coordinates.
    /// </summary>
    public static async Task<(Texture? texture, SKRect viewBox)> GetTexture(string svgXml, string name, CancellationToken cancellation)
    {
        if (cancellation.IsCancellationRequested) return default;
        var (texture, viewBox) = await Task.Run(() => (GetTexture(svgXml, out SKRect box), box));
        if (!cancellation.IsCancellationRequested) return (texture, viewBox);
        texture?.Dispose();
        return default;
    }

    public static Texture? GetTexture(string svgXml, out SKRect viewBox)
    {
        viewBox = default;
        if (SVGBase.getFromString(svgXml) is not { } document || document.getRootElement() is not { } root) return null;
        var picture = document.renderToPicture(out SKSize canvas, out SKRect box);
        var (size, offset) = root.viewBox is null ? FitToDrawing(canvas, ref box) : (Ceiling(canvas), default);
        if (size.Width < 1 || size.Height < 1 || size.Width > MaxSide || size.Height > MaxSide
            || (long)size.Width * size.Height > MaxPixels)
        {
            picture.Dispose();
            return null;
        }
        viewBox = box;
        return new VectorTexture(size.Width, size.Height, picture, offset);
    }

    /// <summary>A drawing that leaves its canvas, or has none, is shown whole, any other with the canvas around it.</summary>
    private static (SKSizeI size, SKPoint offset) FitToDrawing(SKSize canvas, ref SKRect box)
    {
        bool coversWidth = box.Left <= 0 && box.Top <= 0 && box.Right >= canvas.Width;
        if (canvas.IsEmpty || coversWidth || box.Bottom >= canvas.Height) return (Ceiling(box.Size), new SKPoint(-box.Left, -box.Top));
        var size = Ceiling(canvas);
        box = SKRect.Create(size.Width, size.Height);
        return (size, default);
    }

    private static SKSizeI Ceiling(SKSize size) => new((int)MathF.Ceiling(size.Width), (int)MathF.Ceiling(size.Height));
}
