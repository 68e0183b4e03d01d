using SkiaSharp;

namespace Toolkit;

/// <summary>
/// Small pictures multiplied with a colour once instead of at every drawing, where a filter costs more than all the
/// rest. Blocks of one category share theirs.
/// </summary>
internal sealed class TintedImages
{
    private const int LargestSide = 256;
    private const int Most = 128; // colours in motion would fill the memory

    private readonly Dictionary<(SKImage Image, SKColor Tint), SKImage> _images = [];

    /// <summary>Null when the picture is too large to keep copies of.</summary>
    public SKImage? Find(SKImage image, SKColor tint)
    {
        if (image.Width > LargestSide || image.Height > LargestSide) return null;
        if (_images.TryGetValue((image, tint), out SKImage? tinted)) return tinted;
        if (_images.Count == Most)
        {
            foreach (SKImage old in _images.Values) old.Dispose();
            _images.Clear();
        }
        using SKSurface? surface = SKSurface.Create(
            new SKImageInfo(image.Width, image.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul));
        if (surface == null) return null;
        using SKPaint paint = new() { ColorFilter = TintFilters.Of(tint) };
        surface.Canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default, paint);
        return _images[(image, tint)] = surface.Snapshot();
    }
}
