using Engine;
using SkiaSharp;

namespace Toolkit;

/// <summary>A pixel picture, or a rectangle cut out of it. Pictures of the same pixels are equal.</summary>
public sealed class ImagePicture : Picture, IEquatable<ImagePicture>
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    [ThreadStatic] private static SKPaint? _paint;

    private readonly object _source;
    private readonly Rect _region;

    public ImagePicture(SKImage image) : this(image, new Rect(0, 0, image.Width, image.Height)) { }

    /// <param name="region">In pixels from the top left.</param>
    public ImagePicture(SKImage image, Rect region) => (_source, _region) = (image, region);

    /// <summary>Shows the texture as it is at each drawing.</summary>
    public ImagePicture(Texture texture) : this(texture, new Rect(0, 0, texture.Width, texture.Height)) { }

    /// <param name="region">In pixels from the top left.</param>
    public ImagePicture(Texture texture, Rect region) => (_source, _region) = (texture, region);

    /// <summary>Null when the picture was made from an image.</summary>
    public Texture? texture => _source as Texture;

    public SKImage image => _source as SKImage ?? ((Texture)_source).Image;

    public override float width => _region.width;
    public override float height => _region.height;

    public override void Draw(SKCanvas canvas, in Rect source, in Rect target, SKColor tint)
    {
        SKPaint paint = _paint ??= new();
        paint.ColorFilter = TintFilters.Of(tint);
        Rect part = source.Offset(_region.position);
        SKImage drawn = image;
        if (texture != null)
        {
            // Drawings of lines and curves have more detail for larger places.
            SKMatrix matrix = canvas.TotalMatrix;
            float surfacePixels = MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY) * target.width;
            drawn = texture.ImageAt(surfacePixels / source.width);
            float detail = (float)drawn.Width / texture.Width;
            part = new(part.x * detail, part.y * detail, part.width * detail, part.height * detail);
        }
        canvas.DrawImage(drawn, part.ToSkia(), target.ToSkia(), Smooth, paint);
    }

    public override void DrawSliced(SKCanvas canvas, in Slices slices, in Rect target, SKColor tint)
    {
        bool isWhole = _region.x == 0 && _region.y == 0 && _region.width == image.Width && _region.height == image.Height;
        bool fits = (slices.left + slices.right) * slices.scale <= target.width
            && (slices.top + slices.bottom) * slices.scale <= target.height;
        if (!isWhole || !fits || slices.scale != 1)
        {
            base.DrawSliced(canvas, slices, target, tint);
            return;
        }
        SKPaint paint = _paint ??= new();
        paint.ColorFilter = TintFilters.Of(tint);
        SKRectI middle = new(
            (int)slices.left, (int)slices.top, (int)(width - slices.right), (int)(height - slices.bottom));
        canvas.DrawImageNinePatch(image, middle, target.ToSkia(), SKFilterMode.Linear, paint);
    }

    public bool Equals(ImagePicture? other) => other != null && other._source == _source && other._region == _region;

    public override bool Equals(object? other) => Equals(other as ImagePicture);

    public override int GetHashCode() => HashCode.Combine(_source, _region);
}
