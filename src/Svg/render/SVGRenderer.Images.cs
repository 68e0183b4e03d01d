/*
 * Draws images that are embedded in the drawing as base64 data. The data URL is decoded on first
 * use and kept for later ones, then the picture's place is worked out, clipped, recorded if a node
 * is given, and painted through a matrix from pixels to that place. Decoding is held back by the
 * limit on pixels and by the optional reservation of memory, both asked before the pixels are
 * unpacked. Whatever can't be decoded is left out and the rest of the drawing goes on.
 */
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

public sealed partial class SVGRenderer
{
    private const string ImageDataPrefix = "data:image/";
    private static readonly SKSamplingOptions ImageSampling = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>
    /// Bytes holds the data as it stood in the URL, still compressed and without an end marker
    /// added for decoding.
    /// </summary>
    private sealed record EmbeddedImage(SKImage Bitmap, byte[] Bytes, string Type);

    // An image is decoded once, however often it is used.
    private readonly Dictionary<Image, EmbeddedImage?> _images = new(ReferenceEqualityComparer.Instance);

    private void render(Image image, SvgNode? node)
    {
        if (image.width?.isZero() == true || image.height?.isZero() == true || image.href == null) return;
        updateStyleForElement(state, image);
        if (!display() || !visible()) return;
        // A failure is kept as null too, so a bad URL is not decoded or reported again.
        if (!_images.TryGetValue(image, out var embedded)) _images[image] = embedded = checkForImageDataURL(image.href);
        if (embedded is not var (bitmap, bytes, imageType)) return;

        Concat(image.transform);
        Box place = PlaceOf(image, bitmap);
        state.viewPort = place;
        // Without a reason to clip, the edges of a turned image stay smooth.
        bool mayLeavePlace = image.preserveAspectRatio?.scale == PreserveAspectRatio.Scale.slice
            || state.style.viewportFill != null || state.style.clip != null;
        if (mayLeavePlace && !state.style.overflow) setClipRect(place.minX, place.minY, place.width, place.height);
        // The box must be set before the clip path is looked up, which may be given in fractions
        // of it.
        image.boundingBox = place;
        updateParentBoundingBox(image);

        checkForClipPath(image);
        var pixels = new Box(0, 0, bitmap.Width, bitmap.Height);
        PreserveAspectRatio positioning = image.preserveAspectRatio ?? PreserveAspectRatio.LETTERBOX;
        SKMatrix pixelsToPlace = calculateViewBoxTransform(place, pixels, positioning);
        if (node != null) Recorder.Add(node, new DrawnImage(bytes, imageType, pixels, place, positioning, pixelsToPlace), CurrentPlacement);
        bool hasLayer = pushLayer();
        viewportFill();
        // The pixel matrix is undone before popLayer, because a mask is drawn there in the image's
        // own units.
        canvas.Save();
        Concat(pixelsToPlace);
        using var smooth = new SKPaint { IsAntialias = true };
        canvas.DrawImage(bitmap, 0, 0, ImageSampling, smooth);
        canvas.Restore();
        if (hasLayer) popLayer(image);
    }

    /// <summary>A side that is not given follows from the picture's own size.</summary>
    private Box PlaceOf(Image image, SKImage bitmap)
    {
        // A bitmap of 200 by 100 has the aspect 2: a height of 50 alone gives a width of 100, a
        // width of 50 alone a height of 25, and with neither it keeps 200 by 100.
        float aspect = (float)bitmap.Width / bitmap.Height;
        float? height = image.height?.floatValueY(this);
        float width = image.width?.floatValueX(this) ?? height * aspect ?? bitmap.Width;
        return new Box(image.x?.floatValueX(this) ?? 0, image.y?.floatValueY(this) ?? 0, width, height ?? width / aspect);
    }

    /// <summary>Decodes an image written into the drawing itself. Nothing is ever loaded from elsewhere.</summary>
    private EmbeddedImage? checkForImageDataURL(string url)
    {
        int comma = url.IndexOf(',');
        if (comma < 0 || !url.StartsWith("data:", StringComparison.Ordinal)) return null;
        string head = url[..comma];
        // The seven characters of this ending are cut off again to get the type:
        // "data:image/jpeg;base64" leaves "jpeg".
        if (!head.EndsWith(";base64", StringComparison.Ordinal)) return null;
        // Some programs name no type at all; the bytes tell it anyway.
        string imageType = head.StartsWith(ImageDataPrefix, StringComparison.Ordinal) ? head[ImageDataPrefix.Length..^7] : "png";
        try
        {
            byte[] data = Convert.FromBase64String(url[(comma + 1)..]);
            SKImage? image = Decode(data);
            // Some JPEG files are cut before their end marker.
            if (image == null && imageType.EndsWith("jpg", StringComparison.Ordinal)) image = Decode([.. data, 0xFF, 0xD9]);
            return image == null ? null : new(image, data, imageType);
        }
        catch (FormatException e)
        {
            SvgLog.Error("Could not decode bad Data URL: " + e);
            return null;
        }
    }

    private SKImage? Decode(byte[] bytes)
    {
        SKImageInfo info = SKBitmap.DecodeBounds(bytes);
        // Multiplied as long, since 65536 by 65536 would overflow an int to 0 and pass the limit.
        // A picture of 4000 by 3000 counts 12,000,000 pixels and asks for 48,000,000 bytes;
        // without a reservation callback only the pixel limit counts.
        long pixels = (long)info.Width * info.Height;
        if (info.IsEmpty || !_limits.TryDecode(pixels) || _tryReserve?.Invoke(pixels * sizeof(uint)) == false) return null;
        using SKBitmap? bitmap = SKBitmap.Decode(bytes);
        if (bitmap == null) return null;
        bitmap.SetImmutable(); // so that the image shares its pixels
        return SKImage.FromBitmap(bitmap);
    }
}
