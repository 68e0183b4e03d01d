/*
 * Checks how Texture stores pixels and how they reach a Skia canvas and a PNG file. Textures count
 * rows from the bottom and Skia from the top, so drawing has to turn them over and reading a
 * render target has to turn them back.
 */
using SkiaSharp;

namespace Engine.Tests;

public class TextureTests
{
    private static readonly Rgba Red = new(255, 0, 0);
    /// <summary>
    /// With an alpha of 3, premultiplied bytes would ruin the colour: 200 becomes 2, and 2 turns
    /// back into 170.
    /// </summary>
    private static readonly Rgba FaintBlue = new(10, 20, 200, 3);

    [Fact]
    public void The_bottom_row_comes_first_and_pictures_stand_upright()
    {
        using var texture = new Texture(2, 3);
        texture[0, 0] = Red;
        Assert.Equal(Red, texture.Pixels[0]);

        using var target = new RenderTarget(2, 3);
        target.Canvas.DrawImage(texture.Image, 0, 0, SKSamplingOptions.Default);
        using var drawn = target.Snapshot();
        using var bitmap = SKBitmap.FromImage(drawn);
        // Skia's y of 2 is the lowest of three rows, where texture row 0 belongs.
        Assert.Equal(SKColors.Red, bitmap.GetPixel(0, 2));
        Assert.Equal(texture.ReadPixels(), target.ReadTexture().ReadPixels());
    }

    [Fact]
    public void A_change_is_drawn_even_after_the_picture_was_drawn_before()
    {
        using var texture = new Texture(1, 1);
        using var target = new RenderTarget(1, 1);
        // Drawing once first makes the texture hand out its image, so an image kept from before
        // the write would show up in the second drawing.
        target.Canvas.DrawImage(texture.Image, 0, 0, SKSamplingOptions.Default);
        texture.WritePixels([Red]);
        target.Canvas.DrawImage(texture.Image, 0, 0, SKSamplingOptions.Default);
        Assert.Equal(Red, target.ReadTexture()[0, 0]);
    }

    [Fact]
    public void Png_keeps_every_pixel_even_where_it_is_almost_transparent()
    {
        using var texture = new Texture(3, 2);
        texture.WritePixels([Red, FaintBlue, default, new(1, 2, 3, 4), new(9, 9, 9, 128), Red]);
        Assert.True(ImageCodec.TryDecode(ImageCodec.EncodePng(texture), out var read, out _));
        Assert.Equal(texture.ReadPixels(), read.ReadPixels());
    }
}
