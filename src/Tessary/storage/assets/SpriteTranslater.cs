using Engine;
using SkiaSharp;
using Tessary.SvgEngine;

namespace Tessary.VM;

/// <summary>Turns vector drawings into costume pictures.</summary>
internal static class SpriteTranslater
{
    private const int MaxSide = 8192;
    private const long MaxPixels = 1 << 24; // the file alone says how large it wants to be

    // While it is drawn, a picture takes twice its memory.
    private const long LargePixels = 1 << 22;
    private static readonly Lock OneLargeAtATime = new();

    /// <summary>
    /// Works beside the main thread. Null for a drawing that shows nothing or can't be read. The box tells where
    /// the picture lies in the drawing's own coordinates.
    /// </summary>
    /// <param name="tryReserve">Asked, on any thread, before that many bytes are taken.</param>
    public static async Task<(Texture? texture, SKRect viewBox)> GetTexture(
        string svgXml, string name, CancellationToken cancellation, Predicate<long>? tryReserve = null)
    {
        if (cancellation.IsCancellationRequested) return default;
        var (texture, viewBox) = await Task.Run(() => (GetTexture(svgXml, out SKRect box, tryReserve), box));
        if (!cancellation.IsCancellationRequested) return (texture, viewBox);
        texture?.Dispose();
        return default;
    }

    public static Texture? GetTexture(string svgXml, out SKRect viewBox, Predicate<long>? tryReserve = null)
    {
        viewBox = default;
        if (Record(svgXml, tryReserve) is not var (picture, box, size, offset)) return null;
        viewBox = box;
        if ((long)size.Width * size.Height < LargePixels) return new VectorTexture(size.Width, size.Height, picture, offset);
        lock (OneLargeAtATime) return new VectorTexture(size.Width, size.Height, picture, offset);
    }

    /// <summary>Asks for the same memory as making the picture would, without making it.</summary>
    /// <param name="showsWhole">See <see cref="ShowWhole"/>.</param>
    public static void Weigh(string svgXml, Predicate<long> tryReserve, bool showsWhole)
    {
        var asStored = Record(svgXml, tryReserve);
        asStored?.Picture.Dispose();
        if (showsWhole && ShowWhole(svgXml, asStored?.Box ?? SKRect.Empty, isBackdrop: false, tryReserve) is { } whole)
            Record(whole, tryReserve)?.Picture.Dispose();
    }

    /// <inheritdoc cref="SVGBase.ShowWhole"/>
    /// <param name="isBackdrop">Nothing around the stage matters.</param>
    public static string? ShowWhole(string svgXml, SKRect shown, bool isBackdrop, Predicate<long>? tryReserve) => SVGBase.ShowWhole(
        svgXml, shown, isBackdrop ? SKRect.Create(Rectangle.StageWidth, Rectangle.StageHeight) : null, tryReserve);

    private static (SKPicture Picture, SKRect Box, SKSizeI Size, SKPoint Offset)? Record(string svgXml, Predicate<long>? tryReserve)
    {
        if (SVGBase.getFromString(svgXml) is not { } document || document.getRootElement() is not { } root) return null;
        document.TryReserve = tryReserve;
        var picture = document.renderToPicture(out SKSize canvas, out SKRect box);
        var (size, offset) = root.viewBox is null ? FitToDrawing(canvas, ref box) : (Ceiling(canvas), default);
        long pixels = (long)size.Width * size.Height;
        bool hasUsableSize = size is { Width: >= 1 and <= MaxSide, Height: >= 1 and <= MaxSide } && pixels <= MaxPixels;
        if (hasUsableSize && tryReserve?.Invoke(pixels * sizeof(uint)) != false) return (picture, box, size, offset);
        picture.Dispose();
        return null;
    }

    /// <summary>A drawing that leaves its canvas, or has none, is shown whole, any other with the canvas around it.</summary>
    private static (SKSizeI size, SKPoint offset) FitToDrawing(SKSize canvas, ref SKRect box)
    {
        bool coversWidth = box.Left <= 0 && box.Top <= 0 && box.Right >= canvas.Width;
        bool isBeside = !box.IsEmpty && !box.IntersectsWith(SKRect.Create(canvas));
        if (canvas.IsEmpty || coversWidth || isBeside || box.Bottom >= canvas.Height)
            return (Ceiling(box.Size), new SKPoint(-box.Left, -box.Top));
        var size = Ceiling(canvas);
        box = SKRect.Create(size.Width, size.Height);
        return (size, default);
    }

    private static SKSizeI Ceiling(SKSize size) => new((int)MathF.Ceiling(size.Width), (int)MathF.Ceiling(size.Height));
}
