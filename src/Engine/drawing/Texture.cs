using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A picture whose pixels the program reads and writes. The bottom row comes first: pixel (x, y) counts y upwards
/// and lies at index x + y * Width.
/// </summary>
public class Texture : IDisposable
{
    private readonly Rgba[] _pixels;
    private SKImage? _image;
    private Dictionary<int, SKImage>? _halvedImages;

    public Texture(int width, int height)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(width);
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(height);
        Width = width;
        Height = height;
        _pixels = new Rgba[checked(width * height)];
    }

    /// <summary>What people call the picture; empty when it has no name.</summary>
    public string Name { get; set; } = "";

    public int Width { get; }

    public int Height { get; }

    /// <summary>All pixels, without copying.</summary>
    public ReadOnlySpan<Rgba> Pixels => _pixels;

    public Rgba this[int x, int y]
    {
        get => _pixels[x + y * Width];
        set
        {
            _pixels[x + y * Width] = value;
            DropImage();
        }
    }

    /// <summary>A copy of all pixels.</summary>
    public Rgba[] ReadPixels() => (Rgba[])_pixels.Clone();

    public void WritePixels(ReadOnlySpan<Rgba> pixels)
    {
        if (pixels.Length != _pixels.Length) throw new ArgumentException("The picture has another number of pixels.", nameof(pixels));
        pixels.CopyTo(_pixels);
        DropImage();
    }

    public void WriteRow(int y, ReadOnlySpan<Rgba> pixels)
    {
        if (pixels.Length != Width) throw new ArgumentException("The row has another number of pixels.", nameof(pixels));
        pixels.CopyTo(_pixels.AsSpan(y * Width));
        DropImage();
    }

    /// <summary>The picture for drawing. It belongs to the texture and is made anew only after a change.</summary>
    public SKImage Image => _image ??= MakeImage();

    /// <summary>
    /// The picture for drawing with <paramref name="scale"/> surface pixels for each of its own: a drawing of lines
    /// and curves gives more detail then.
    /// </summary>
    public virtual SKImage ImageAt(float scale) => Image;

    /// <summary>The picture at a half, a quarter and so on of its size. They are kept, and together have a third of its pixels.</summary>
    public SKImage HalvedImage(int times)
    {
        _halvedImages ??= [];
        if (_halvedImages.TryGetValue(times, out SKImage? halved)) return halved;
        var size = new SKSizeI(Math.Max(1, Width >> times), Math.Max(1, Height >> times));
        using var surface = SKSurface.Create(new SKImageInfo(size.Width, size.Height));
        surface.Canvas.DrawImage(Image, SKRect.Create(size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Nearest));
        return _halvedImages[times] = surface.Snapshot();
    }

    /// <summary>For <see cref="CopyTo"/>. Its colours are multiplied by alpha, so that no drawing has to do that.</summary>
    public SKBitmap NewBitmap() => new(Width, Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);

    /// <summary>Does without new memory what <see cref="Image"/> does, for a picture that changes all the time.</summary>
    public unsafe void CopyTo(SKBitmap bitmap)
    {
        if (bitmap.Width != Width || bitmap.Height != Height) throw new ArgumentException("The bitmap has another size.", nameof(bitmap));
        fixed (Rgba* pixels = _pixels)
        {
            using var straight = new SKPixmap(StraightInfo, (nint)pixels, Width * sizeof(Rgba));
            straight.ReadPixels(bitmap.Info, bitmap.GetPixels(), bitmap.RowBytes);
        }

        FlipRows(bitmap.GetPixelSpan(), bitmap.RowBytes);
    }

    /// <summary>Frees the pictures for drawing, whose size the collector does not see. They are made again when next needed.</summary>
    public virtual void ReleaseImages() => DropImage();

    public virtual void Dispose()
    {
        ReleaseImages();
        GC.SuppressFinalize(this);
    }

    /// <summary>Copies a picture whose top row comes first.</summary>
    public static Texture FromPixmap(SKPixmap source)
    {
        var texture = new Texture(source.Width, source.Height);
        texture.ReadFrom(source);
        return texture;
    }

    /// <summary>The copy is still not multiplied by alpha.</summary>
    internal void CopyTopRowFirst(Span<Rgba> copy)
    {
        for (int y = 0; y < Height; y++) _pixels.AsSpan(y * Width, Width).CopyTo(copy[((Height - 1 - y) * Width)..]);
    }

    internal void ReadFrom(SKPixmap source)
    {
        if (source is { ColorType: SKColorType.Bgra8888, AlphaType: SKAlphaType.Premul, ColorSpace: null }) ReadPremultiplied(source);
        else Fill((info, pixels) => source.ReadPixels(info, pixels, info.RowBytes));
    }

    /// <summary>Lets the caller write all pixels, top row first.</summary>
    internal unsafe void Fill(Action<SKImageInfo, nint> write)
    {
        fixed (Rgba* pixels = _pixels) write(StraightInfo, (nint)pixels);
        FlipRows(MemoryMarshal.AsBytes(_pixels.AsSpan()), Width * sizeof(Rgba));
        DropImage();
    }

    internal SKImageInfo StraightInfo => new(Width, Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);

    // Skia divides every pixel by its alpha, though nearly all are clear or opaque: several times slower in PaintBenchmark.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void ReadPremultiplied(SKPixmap source)
    {
        static byte Straight(byte channel, int alpha) => (byte)Math.Min(255, (channel * 255 + alpha / 2) / alpha);
        ReadOnlySpan<byte> bytes = source.GetPixelSpan();
        for (int y = 0; y < Height; y++)
        {
            ReadOnlySpan<SKColor> from = MemoryMarshal.Cast<byte, SKColor>(bytes[((Height - 1 - y) * source.RowBytes)..]);
            Span<Rgba> to = _pixels.AsSpan(y * Width, Width);
            for (int x = 0; x < to.Length; x++)
            {
                var (red, green, blue, alpha) = (from[x].Red, from[x].Green, from[x].Blue, from[x].Alpha);
                to[x] = alpha is 0 or 255
                    ? new(red, green, blue, alpha)
                    : new(Straight(red, alpha), Straight(green, alpha), Straight(blue, alpha), alpha);
            }
        }

        DropImage();
    }

    private SKImage MakeImage()
    {
        using var bitmap = NewBitmap();
        CopyTo(bitmap);
        bitmap.SetImmutable(); // so the image shares its pixels
        return SKImage.FromBitmap(bitmap);
    }

    private static void FlipRows(Span<byte> bytes, int rowBytes)
    {
        var spare = new byte[rowBytes];
        for (int top = 0, bottom = bytes.Length - rowBytes; top < bottom; top += rowBytes, bottom -= rowBytes)
        {
            var upper = bytes.Slice(top, rowBytes);
            var lower = bytes.Slice(bottom, rowBytes);
            upper.CopyTo(spare);
            lower.CopyTo(upper);
            spare.CopyTo(lower);
        }
    }

    private void DropImage()
    {
        _image?.Dispose();
        _image = null;
        if (_halvedImages == null) return;
        foreach (SKImage halved in _halvedImages.Values) halved.Dispose();
        _halvedImages = null;
    }
}
