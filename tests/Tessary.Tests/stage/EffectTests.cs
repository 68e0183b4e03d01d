/*
 * Checks graphic effects twice: first that a block's value becomes the right internal value, then
 * that touching and drawing agree on the result. For the second, one pattern, mask and set of
 * values go through EffectShader as a whole and through EffectTransform pixel by pixel. Pixels
 * that differ by more than rounding are counted, and one in a hundred may do so.
 */
using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;
using Tessary.VM;

namespace Tessary.Tests.Stage;

public class EffectTests
{
    /// <summary>
    /// The cases show where values wrap, stop or round: color 200 is back at 0, brightness -500
    /// stops at -1, mosaic 5 and 15 both give 2, and ghost 25 gives the 0.75 that stays visible.
    /// </summary>
    [Theory]
    [InlineData("color", 0, 0)]
    [InlineData("color", 200, 0)]
    [InlineData("color", -50, -0.25)]
    [InlineData("fisheye", -300, 0)]
    [InlineData("whirl", 180, -Math.PI)]
    [InlineData("pixelate", -25, 2.5)]
    [InlineData("mosaic", 5, 2)]
    [InlineData("mosaic", 15, 2)]
    [InlineData("mosaic", 10000, 512)]
    [InlineData("brightness", -500, -1)]
    [InlineData("ghost", 25, 0.75)]
    public void Block_value_becomes(string effect, float value, double expected) =>
        Assert.Equal(expected, EffectsInfos.Infos[effect].converter(value), 1e-6);

    /// <summary>Touching works with the processor's formulas, the eye sees those of the shader.</summary>
    [Theory]
    [InlineData("color 40")]
    [InlineData("color -130")]
    [InlineData("fisheye 90")]
    [InlineData("fisheye -60")]
    [InlineData("whirl 200")]
    [InlineData("pixelate 70")]
    [InlineData("mosaic 20")]
    [InlineData("brightness -35")]
    [InlineData("brightness 60")]
    [InlineData("ghost 45")]
    [InlineData("color 75, brightness 20, ghost 30")]
    [InlineData("mosaic 20, pixelate 30, whirl -90, fisheye 40, color 25, brightness 15, ghost 10")]
    public void Touching_and_drawing_agree(string effects)
    {
        const int Width = 90, Height = 60;
        using var picture = new RenderTarget(Width, Height);
        DrawPattern(picture.Canvas);
        var texture = picture.ReadTexture();
        int mask = 0;
        var values = EffectValues.Neutral;
        foreach (string effect in effects.Split(", "))
        {
            var info = EffectsInfos.Infos[effect.Split(' ')[0]];
            // The masks are joined so that one call handles the whole list. An effect that isn't
            // named keeps its neutral value.
            mask |= info.mask;
            values.Set(info.mask, info.converter(float.Parse(effect.Split(' ')[1])));
        }

        using var drawn = new RenderTarget(Width, Height);
        // Nearest sampling takes one whole pixel, as the array lookup below does. Blended
        // neighbours would differ from it along each border.
        using var shader = EffectShader.Create(
            texture.Image, new(Width, Height), mask, values, new(SKFilterMode.Nearest), SKMatrix.Identity);
        drawn.Canvas.DrawPaint(new SKPaint { Shader = shader });
        var seen = drawn.ReadTexture();

        var pixels = MemoryMarshal.Cast<Rgba, uint>(texture.Pixels);
        int different = 0;
        for (int y = 0; y < Height; y++)
        {
            for (int x = 0; x < Width; x++)
            {
                // Half a pixel is added to ask for its middle, so x = 0 of 90 becomes about
                // 0.0056. An effect can lead outside the picture, hence the clamping to the edge
                // below.
                var (u, v) = EffectTransform.transformPoint(mask, values, Width, Height, (x + 0.5f) / Width, (y + 0.5f) / Height);
                int column = Math.Clamp((int)(u * Width), 0, Width - 1), row = Math.Clamp((int)(v * Height), 0, Height - 1);
                uint felt = EffectTransform.transformColor(mask, values, Premultiply(pixels[column + row * Width]));
                if (!IsNear(felt, Premultiply(MemoryMarshal.Cast<Rgba, uint>(seen.Pixels)[x + y * Width]))) different++;
            }
        }
        // Points on the border of two pixels may fall to either side.
        Assert.InRange(different, 0, Width * Height / 100);
    }

    /// <summary>
    /// Fills the 90 x 60 picture with squares of 10, nine to a row. Steps of 5 through seven
    /// colours reach each of them and give squares that share a side different colours, so a
    /// misplaced point shows.
    /// </summary>
    private static void DrawPattern(SKCanvas canvas)
    {
        SKColor[] colours =
            [SKColors.Red, SKColors.Black, SKColors.Gray, new(20, 200, 90), new(250, 240, 10), new(0, 90, 255, 128), SKColors.Transparent];
        for (int i = 0; i < 54; i++)
        {
            using var paint = new SKPaint { Color = colours[i * 5 % colours.Length] };
            canvas.DrawRect(i % 9 * 10, i / 9 * 10, 10, 10, paint);
        }
    }

    /// <summary>
    /// Both sides are compared with alpha multiplied in, so the hidden colour of a clear pixel
    /// doesn't count. Green 90 at alpha 128 becomes 45; the casts cut off fractions, which IsNear
    /// allows for.
    /// </summary>
    private static uint Premultiply(uint colour)
    {
        float a = Color.Alpha(colour) / 255f;
        return Color.Pack((int)(a * Color.Red(colour)), (int)(a * Color.Green(colour)), (int)(a * Color.Blue(colour)), Color.Alpha(colour));
    }

    private static bool IsNear(uint a, uint b)
    {
        const int Rounding = 5;
        return Math.Abs(Color.Red(a) - Color.Red(b)) <= Rounding && Math.Abs(Color.Green(a) - Color.Green(b)) <= Rounding
            && Math.Abs(Color.Blue(a) - Color.Blue(b)) <= Rounding && Math.Abs(Color.Alpha(a) - Color.Alpha(b)) <= Rounding;
    }
}
