using Engine;
using SkiaSharp;

namespace Tessary.VM;

/// <summary>
/// A vector costume. Its pixels are those of one pixel a unit, which touching, bounds and size limits read;
/// for a larger stage it is drawn afresh, so it stays sharp.
/// </summary>
internal sealed class VectorTexture : Texture
{
    private const int MaxSide = 4096;
    private const long MaxSharpBytes = 256 << 20; // of all costumes together

    // Each thread has its own, so that tests can run side by side. Costumes of closed projects must not stay.
    [ThreadStatic] private static List<WeakReference<VectorTexture>>? s_sharp;
    [ThreadStatic] private static long s_uses;

    private readonly SKPicture _picture;
    private readonly SKPoint _offset;
    private SKImage? _sharpImage;
    private int _sharpScale;
    private long _lastUse;

    /// <summary>Takes over the picture, which is drawn with its origin moved by the offset.</summary>
    public VectorTexture(int width, int height, SKPicture picture, SKPoint offset) : base(width, height)
    {
        _picture = picture;
        _offset = offset;
        using var plain = new RenderTarget(width, height);
        plain.Canvas.DrawPicture(picture, offset);
        plain.ReadInto(this);
    }

    public override SKImage ImageAt(float scale)
    {
        if (scale <= 1.01f) return Image;
        // Powers of two, so that a growing sprite is not drawn afresh at every step.
        int wanted = 1;
        while (wanted < scale && Math.Max(Width, Height) * wanted * 2 <= MaxSide) wanted *= 2;
        if (wanted == 1) return Image;
        _lastUse = ++s_uses;
        if (_sharpImage is not null && _sharpScale >= wanted) return _sharpImage;
        DropSharpImage();
        MakeRoom(SizeAt(wanted));
        _sharpScale = wanted;
        s_sharp!.Add(new(this)); // made by MakeRoom
        return _sharpImage = Draw(_picture, _offset, Width, Height, wanted);
    }

    public override void ReleaseImages()
    {
        base.ReleaseImages();
        DropSharpImage();
    }

    public override void Dispose()
    {
        base.Dispose();
        _picture.Dispose();
    }

    private long SizeAt(int scale) => 4L * Width * Height * scale * scale;

    /// <summary>Costumes that were not drawn for the longest time are drawn afresh when they are next seen.</summary>
    private static void MakeRoom(long bytes)
    {
        var sharp = new List<VectorTexture>();
        foreach (var reference in s_sharp ??= [])
            if (reference.TryGetTarget(out var texture) && texture._sharpImage is not null) sharp.Add(texture);
        s_sharp.Clear();
        foreach (var texture in sharp.OrderByDescending(texture => texture._lastUse))
        {
            bytes += texture.SizeAt(texture._sharpScale);
            if (bytes > MaxSharpBytes) texture.DropSharpImage();
            else s_sharp.Add(new(texture));
        }
    }

    private void DropSharpImage()
    {
        _sharpImage?.Dispose();
        _sharpImage = null;
    }

    private static SKImage Draw(SKPicture picture, SKPoint offset, int width, int height, int scale)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width * scale, height * scale));
        surface.Canvas.Scale(scale);
        surface.Canvas.DrawPicture(picture, offset);
        return surface.Snapshot();
    }
}
