using System.Diagnostics.CodeAnalysis;
using SkiaSharp;

namespace Engine;

/// <summary>Reads and writes picture files.</summary>
public static class ImageCodec
{
    // Larger pictures than this are damaged or meant to exhaust the memory.
    private const long MostPixels = 1 << 26;

    /// <summary>Reads PNG, JPEG, GIF (its first picture), BMP and WebP.</summary>
    /// <param name="problem">Why it failed, for the log.</param>
    public static bool TryDecode(
        ReadOnlySpan<byte> file, [NotNullWhen(true)] out Texture? texture, [NotNullWhen(false)] out string? problem)
    {
        texture = null;
        using var data = SKData.CreateCopy(file);
        using var codec = SKCodec.Create(data);
        if (codec == null)
        {
            problem = "This is no picture of a known kind.";
            return false;
        }

        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul);
        if (info.Width <= 0 || info.Height <= 0 || (long)info.Width * info.Height > MostPixels)
        {
            problem = $"A picture of {info.Width} x {info.Height} pixels can't be read.";
            return false;
        }

        using var bitmap = new SKBitmap(info);
        var result = codec.GetPixels(info, bitmap.GetPixels());
        if (result != SKCodecResult.Success)
        {
            problem = $"The picture is damaged ({result}).";
            return false;
        }

        using var pixels = bitmap.PeekPixels();
        texture = Texture.FromPixmap(pixels);
        problem = null;
        return true;
    }

    public static byte[] EncodePng(Texture texture) => Encode(texture, SKEncodedImageFormat.Png, 100);

    /// <param name="quality">From 0 to 100.</param>
    public static byte[] EncodeJpeg(Texture texture, int quality = 90) => Encode(texture, SKEncodedImageFormat.Jpeg, quality);

    private static byte[] Encode(Texture texture, SKEncodedImageFormat format, int quality)
    {
        using var pixels = texture.CopyTopRowFirst();
        using var picture = new SKPixmap(texture.StraightInfo, pixels.Data, texture.StraightInfo.RowBytes);
        using var file = picture.Encode(format, quality)
            ?? throw new NotSupportedException($"A picture of {texture.Width} x {texture.Height} pixels can't be written as {format}.");
        return file.ToArray();
    }
}
