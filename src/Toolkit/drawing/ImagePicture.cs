using SkiaSharp;

namespace Toolkit;

/// <summary>A pixel image, or a rectangle cut out of it.</summary>
public sealed class ImagePicture : Picture
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    private readonly Rect _region;

    public ImagePicture(SKImage image) : this(image, new Rect(0, 0, image.Width, image.Height)) { }

    public ImagePicture(SKImage image, Rect region)
    {
        this.image = image;
        _region = region;
    }

    public SKImage image { get; }
    public override float width => _region.width;
    public override float height => _region.height;

    public override void Draw(SKCanvas canvas, in Rect source, in Rect target, SKPaint paint) =>
        canvas.DrawImage(image, source.Offset(_region.position).ToSkia(), target.ToSkia(), Smooth, paint);
}
