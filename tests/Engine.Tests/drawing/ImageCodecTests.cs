/*
 * Checks that ImageCodec turns picture files into upright textures, refuses damaged ones with a
 * reason, and on request keeps the readable part of a file cut short. The tests draw a picture
 * with MakePicture, encode it, often alter the bytes, and decode them again. Texture rows count
 * from the bottom, so a high y is near the top of the picture.
 */
using System.Text;
using SkiaSharp;

namespace Engine.Tests;

public class ImageCodecTests
{
    [Theory]
    [InlineData(1, 32, 16, "top left")]
    [InlineData(2, 32, 16, "top right")]
    [InlineData(3, 32, 16, "bottom right")]
    [InlineData(4, 32, 16, "bottom left")]
    [InlineData(5, 16, 32, "top left")]
    [InlineData(6, 16, 32, "top right")]
    [InlineData(7, 16, 32, "bottom right")]
    [InlineData(8, 16, 32, "bottom left")]
    public void Photos_come_upright(byte orientation, int width, int height, string darkCorner)
    {
        // The dark quarter is the top left one, since y from 8 up is the upper half. Where it ends
        // up after decoding tells which turn or mirroring was applied.
        using var stored = MakePicture(32, 16, (x, y) => x < 16 && y >= 8 ? default : new Rgba(255, 255, 255));
        var photo = AddOrientation(ImageCodec.EncodeJpeg(stored), orientation);

        Assert.True(ImageCodec.TryDecode(photo, out var upright, out _));
        Assert.Equal((width, height), (upright.Width, upright.Height));
        // The point lies a few pixels inside the corner. For "bottom right" at 32 by 16 it is (28,
        // 3), and the opposite point checked below is (3, 12).
        var x = darkCorner.EndsWith("left") ? 3 : width - 4;
        var y = darkCorner.StartsWith("bottom") ? 3 : height - 4;
        Assert.True(upright[x, y].G < 30);
        Assert.True(upright[width - 1 - x, height - 1 - y].G > 225);
    }

    [Fact]
    public void What_is_no_whole_picture_is_refused_with_a_reason()
    {
        var whole = ImageCodec.EncodePng(MakePicture(40, 40, (x, y) => new Rgba((byte)(x * y), (byte)x, (byte)y)));
        // Nothing at all, a kind of picture that is not decoded, and a PNG cut in half, which is
        // refused here because acceptsPart is not set.
        byte[][] files = [[], Encoding.UTF8.GetBytes("<svg/>"), whole[..(whole.Length / 2)]];
        foreach (var file in files)
        {
            Assert.False(ImageCodec.TryDecode(file, out _, out var problem));
            Assert.NotEmpty(problem);
        }
    }

    [Theory]
    [InlineData(SKEncodedImageFormat.Png)]
    [InlineData(SKEncodedImageFormat.Jpeg)]
    [InlineData(SKEncodedImageFormat.Webp)]
    public void A_photo_without_its_end_gives_what_comes_before(SKEncodedImageFormat format)
    {
        // Noise compresses about evenly over the whole height, so half of the file holds roughly
        // the upper half of the picture. The fixed seed gives the same file on each run.
        var random = new Random(3);
        using var picture = MakePicture(200, 200, (_, _) => new Rgba((byte)random.Next(200, 256), 0, 0));
        using var pixels = SKBitmap.FromImage(picture.Image);
        var file = pixels.Encode(format, 90).ToArray();

        Assert.True(ImageCodec.TryDecode(file.AsSpan(..(file.Length / 2)), out var part, out _, acceptsPart: true));
        Assert.InRange(part[100, 180].R, 150, 255); // near the top
        // Rows that the file no longer holds stay at the default colour, fully transparent.
        Assert.Equal(default, part[100, 5]);
    }

    [Fact]
    public void A_photo_without_the_mark_at_its_end_is_whole()
    {
        var photo = ImageCodec.EncodeJpeg(MakePicture(60, 40, (_, y) => new Rgba((byte)(y < 20 ? 200 : 0), 0, 0)));
        // A JPEG closes with a two-byte end marker. All pixels come before it, so the picture must
        // be accepted even without acceptsPart.
        Assert.True(ImageCodec.TryDecode(photo.AsSpan(..^2), out var read, out _));
        Assert.InRange(read[59, 0].R, 180, 220);
    }

    [Fact]
    public void A_thousand_damaged_pictures_do_no_harm()
    {
        using var picture = MakePicture(64, 48, (x, y) => new Rgba((byte)(x * 4), (byte)(y * 5), (byte)(x * y), (byte)(255 - x)));
        using var pixels = SKBitmap.FromImage(picture.Image);
        byte[][] wholeFiles =
        [
            ImageCodec.EncodePng(picture),
            ImageCodec.EncodeJpeg(picture),
            pixels.Encode(SKEncodedImageFormat.Webp, 80).ToArray(),
            Gif,
        ];
        // With a fixed seed a failure can be repeated. The four formats take turns, 250 files
        // each.
        var random = new Random(7);
        var refused = 0;
        for (var i = 0; i < 1000; i++)
        {
            var file = Damage(wholeFiles[i % wholeFiles.Length], random);
            if (!ImageCodec.TryDecode(file, out var texture, out var problem))
            {
                Assert.NotEmpty(problem);
                refused++;
            }

            // Runs after a refusal as well, so a texture handed out in either case is released.
            texture?.Dispose();
        }

        // Both ends matter: too few refusals would mean that the damage hardly bites, and 1000
        // that no damaged file gets through decoding.
        Assert.InRange(refused, 200, 999);
    }

    // Two by two pixels.
    private static byte[] Gif => Convert.FromBase64String("R0lGODdhAgACAIAAAP8AAP///ywAAAAAAgACAAACA0QCBQA7");

    /// <summary>
    /// The caller owns the texture. Colours are asked for row by row from the bottom, which fixes
    /// the order in which a random source is used.
    /// </summary>
    private static Texture MakePicture(int width, int height, Func<int, int, Rgba> color)
    {
        var picture = new Texture(width, height);
        for (var y = 0; y < height; y++)
        {
            for (var x = 0; x < width; x++) picture[x, y] = color(x, y);
        }

        return picture;
    }

    /// <summary>
    /// Puts an Exif segment right behind the two bytes that open a JPEG. Its length of 34 counts
    /// the two length bytes, the 6 of the Exif mark and 26 of big-endian TIFF data: a header of 8,
    /// one entry with the orientation tag 0x0112, and an empty link to a next directory.
    /// </summary>
    private static byte[] AddOrientation(byte[] jpeg, byte orientation)
    {
        byte[] exif =
        [
            0xFF, 0xE1, 0, 34, .. "Exif\0\0MM\0*"u8, 0, 0, 0, 8,
            0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0, orientation, 0, 0, 0, 0, 0, 0,
        ];
        return [.. jpeg[..2], .. exif, .. jpeg[2..]];
    }

    /// <summary>
    /// One file in four is cut at a random length, which may be 0, hence the check of the length in
    /// the loop. Then 1 to 11 bytes are overwritten. Both ways make a copy, so the whole files can
    /// be used again.
    /// </summary>
    private static byte[] Damage(byte[] whole, Random random)
    {
        var file = random.Next(4) == 0 ? whole[..random.Next(whole.Length)] : (byte[])whole.Clone();
        for (var changes = random.Next(1, 12); changes > 0 && file.Length > 0; changes--)
        {
            file[random.Next(file.Length)] = (byte)random.Next(256);
        }

        return file;
    }
}
