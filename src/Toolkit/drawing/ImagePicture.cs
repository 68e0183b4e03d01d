using Engine;
using SkiaSharp;

namespace Toolkit;

/// <summary>A pixel picture, or a rectangle cut out of it. Pictures of the same pixels are equal.</summary>
public sealed class ImagePicture : Picture, IEquatable<ImagePicture>
{
    private const int LargestSide = 1024; // of a texture whose small sizes are left to Skia, which soon forgets those of photos
    private const int MostHalvings = 30;

    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    private static readonly SKSamplingOptions Shrinking = new(SKFilterMode.Linear, SKMipmapMode.Nearest);

    [ThreadStatic] private static SKPaint? _paint;
    [ThreadStatic] private static TintedImages? _tintedImages;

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
        SKMatrix matrix = canvas.TotalMatrix;
        float surfaceScale = MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY) * target.width / source.width;
        SKImage drawn = texture == null ? image : ImageFor(texture, surfaceScale);
        // Drawings of lines and curves have more pixels for larger places, photos fewer for smaller ones.
        float detailX = drawn.Width / (texture?.Width ?? (float)drawn.Width);
        float detailY = drawn.Height / (texture?.Height ?? (float)drawn.Height);
        Rect part = source.Offset(_region.position);
        part = new(part.x * detailX, part.y * detailY, part.width * detailX, part.height * detailY);

        SKPaint? paint = null;
        if (tint != SKColors.White)
        {
            SKImage? tinted = (_tintedImages ??= new()).Find(drawn, tint);
            drawn = tinted ?? drawn;
            if (tinted == null)
            {
                paint = _paint ??= new();
                paint.ColorFilter = TintFilters.Of(tint);
            }
        }
        canvas.DrawImage(drawn, part.ToSkia(), target.ToSkia(), surfaceScale < detailX / 2 ? Shrinking : Smooth, paint);
    }

    public bool Equals(ImagePicture? other) => other != null && other._source == _source && other._region == _region;

    public override bool Equals(object? other) => Equals(other as ImagePicture);

    public override int GetHashCode() => HashCode.Combine(_source, _region);

    private static SKImage ImageFor(Texture texture, float scale)
    {
        bool isLarge = texture.Width > LargestSide || texture.Height > LargestSide;
        int halvings = isLarge ? (int)MathF.Min(-MathF.Log2(scale), MostHalvings) : 0;
        return halvings > 0 ? texture.HalvedImage(halvings) : texture.ImageAt(scale);
    }
}
