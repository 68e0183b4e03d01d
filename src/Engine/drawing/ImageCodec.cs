using System.Buffers;
using System.Diagnostics.CodeAnalysis;
using SkiaSharp;

namespace Engine;

/// <summary>Reads and writes picture files.</summary>
public static class ImageCodec
{
    // Larger pictures than this are damaged or meant to exhaust the memory.
    private const long MostPixels = 1 << 26;

    private static ReadOnlySpan<byte> EndOfPhoto => [0xFF, 0xD9];

    /// <summary>Reads PNG, JPEG, GIF (its first picture), BMP and WebP. Photos come upright.</summary>
    /// <param name="problem">Why it failed, for the log.</param>
    /// <param name="acceptsPart">Whether a file whose end is missing or damaged gives what comes before; the rest stays clear.</param>
    public static bool TryDecode(ReadOnlySpan<byte> file, [NotNullWhen(true)] out Texture? texture,
        [NotNullWhen(false)] out string? problem, bool acceptsPart = false)
    {
        texture = null;
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec == null)
        {
            problem = "This is no picture of a known kind.";
            return false;
        }

        var (width, height) = (codec.Info.Width, codec.Info.Height);
        if (width <= 0 || height <= 0 || (long)width * height > MostPixels)
        {
            problem = $"A picture of {width} x {height} pixels can't be read.";
            return false;
        }

        var stored = new Texture(width, height);
        var result = SKCodecResult.Success;
        stored.Fill((info, pixels) => result = codec.GetPixels(info, pixels));
        if (result == SKCodecResult.IncompleteInput && LacksOnlyItsEnd(file, stored))
            return TryDecode([.. file, .. EndOfPhoto], out texture, out problem, acceptsPart);

        bool isPart = result is SKCodecResult.IncompleteInput or SKCodecResult.ErrorInInput;
        if (result != SKCodecResult.Success && !(isPart && acceptsPart))
        {
            problem = $"The picture is damaged ({result}).";
            return false;
        }

        texture = TurnUpright(stored, codec.EncodedOrigin);
        problem = null;
        return true;
    }

    /// <summary>How many pixels decoding would give, without decoding; 0 for a file that can't be read.</summary>
    public static long CountPixels(byte[] file)
    {
        using var codec = SKCodec.Create(new MemoryStream(file, writable: false));
        long pixels = codec == null ? 0 : (long)codec.Info.Width * codec.Info.Height;
        return pixels is > 0 and <= MostPixels ? pixels : 0;
    }

    public static byte[] EncodePng(Texture texture) => Encode(texture, SKEncodedImageFormat.Png, 100);

    /// <summary>A somewhat larger file in a fraction of the time, for when somebody waits.</summary>
    public static byte[] EncodePngQuickly(Texture texture) =>
        Encode(texture, picture => picture.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Sub, zLibLevel: 1)));

    /// <param name="quality">From 0 to 100.</param>
    public static byte[] EncodeJpeg(Texture texture, int quality = 90) => Encode(texture, SKEncodedImageFormat.Jpeg, quality);

    private static byte[] Encode(Texture texture, SKEncodedImageFormat format, int quality) =>
        Encode(texture, picture => picture.Encode(format, quality));

    private static unsafe byte[] Encode(Texture texture, Func<SKPixmap, SKData?> encode)
    {
        // Rented: in PaintBenchmark, filling fresh memory took as long as the encoding.
        Rgba[] rows = ArrayPool<Rgba>.Shared.Rent(texture.Pixels.Length);
        try
        {
            texture.CopyTopRowFirst(rows);
            fixed (Rgba* pixels = rows)
            {
                using var picture = new SKPixmap(texture.StraightInfo, (nint)pixels, texture.StraightInfo.RowBytes);
                using var file = encode(picture)
                    ?? throw new NotSupportedException($"A picture of {texture.Width} x {texture.Height} pixels can't be written.");
                return file.ToArray();
            }
        }
        finally
        {
            ArrayPool<Rgba>.Shared.Return(rows);
        }
    }

    // Some programs leave out the mark at the end of a photo, and without it the last row of its squares isn't decoded.
    private static bool LacksOnlyItsEnd(ReadOnlySpan<byte> file, Texture decoded)
    {
        const int largestSquare = 16;
        bool isPhoto = file is [0xFF, 0xD8, ..] && !file.EndsWith(EndOfPhoto);
        return isPhoto && (decoded.Height <= largestSquare || decoded[0, largestSquare].A > 0);
    }

    // Cameras store what their sensor saw and note how it was held.
    private static Texture TurnUpright(Texture stored, SKEncodedOrigin origin)
    {
        if (origin == SKEncodedOrigin.TopLeft) return stored;
        var (right, top) = (stored.Width - 1, stored.Height - 1);
        return origin switch
        {
            SKEncodedOrigin.TopRight => Rearrange(stored, false, (x, y) => (right - x, y)),
            SKEncodedOrigin.BottomRight => Rearrange(stored, false, (x, y) => (right - x, top - y)),
            SKEncodedOrigin.BottomLeft => Rearrange(stored, false, (x, y) => (x, top - y)),
            SKEncodedOrigin.LeftTop => Rearrange(stored, true, (x, y) => (right - y, top - x)),
            SKEncodedOrigin.RightTop => Rearrange(stored, true, (x, y) => (right - y, x)),
            SKEncodedOrigin.RightBottom => Rearrange(stored, true, (x, y) => (y, x)),
            SKEncodedOrigin.LeftBottom => Rearrange(stored, true, (x, y) => (y, top - x)),
            _ => stored,
        };
    }

    private static Texture Rearrange(Texture stored, bool isSideways, Func<int, int, (int X, int Y)> from)
    {
        var upright = isSideways ? new Texture(stored.Height, stored.Width) : new Texture(stored.Width, stored.Height);
        for (var y = 0; y < upright.Height; y++)
        {
            for (var x = 0; x < upright.Width; x++)
            {
                var (fromX, fromY) = from(x, y);
                upright[x, y] = stored[fromX, fromY];
            }
        }

        return upright;
    }
}
