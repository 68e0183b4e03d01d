using System.Numerics;
using System.Runtime.InteropServices;
using Engine;
using SkiaSharp;
using Tessary.VM;

namespace Tessary.ZedavuzPaint;

internal enum GradientType { Solid, Horizontal, Vertical, Radial }

/// <summary>What the fill tool pours: one colour, or two that run into each other.</summary>
internal sealed class Gradient
{
    private const int SwatchSide = 64;

    public GradientType type;
    public uint color1;
    public uint color2;

    /// <summary>A small sample; null until a gradient of two colours was updated.</summary>
    public Texture? GradientTex { get; private set; }

    public bool IsTransparent => Color32Utils.IsClear(color1) && (type == GradientType.Solid || Color32Utils.IsClear(color2));

    public bool IsHalfTransparent => type != GradientType.Solid && Color32Utils.IsClear(color1) != Color32Utils.IsClear(color2);

    /// <summary>The colours to run between. A clear end takes the hue of the other, so that it fades out without turning dark.</summary>
    public (uint Start, uint End) Ends
    {
        get
        {
            const uint withoutAlpha = 0xFFFFFF;
            if (!IsHalfTransparent) return (color1, color2);
            return Color32Utils.IsClear(color1) ? (color2 & withoutAlpha, color2) : (color1, color1 & withoutAlpha);
        }
    }

    /// <summary>A colour that goes well with the first and is easy to tell from it.</summary>
    public static SKColorF GenerateSecondaryColor(uint firstColor)
    {
        if (Color32Utils.IsClear(firstColor)) return Color32Utils.FromHsv(0.72 * 360, 0.6, 1);
        var (hue, saturation, value) = Color.rgbToHsv(firstColor);
        bool isGrey = saturation <= 0.15;
        if (isGrey) return Color32Utils.FromHsv(hue, saturation, value < 0.55 ? 1 : 0.1);
        return Color32Utils.FromHsv((hue + 0.8 * 360) % 360, saturation, value <= 0.4 ? 1 : value);
    }

    public void UpdateGradientTex()
    {
        if (type == GradientType.Solid) return;
        var (start, end) = Ends;
        Span<uint> pixels = stackalloc uint[SwatchSide * SwatchSide];
        for (int i = 0; i < pixels.Length; i++)
        {
            Vector2 place = new Vector2(i % SwatchSide + 0.5f, i / SwatchSide + 0.5f) / SwatchSide;
            pixels[i] = Color32Utils.Lerp(start, end, type switch
            {
                GradientType.Radial => 2 * Vector2.Distance(place, new(0.5f)),
                GradientType.Vertical => 1 - place.Y,
                _ => place.X,
            });
        }

        (GradientTex ??= new(SwatchSide, SwatchSide)).WritePixels(MemoryMarshal.Cast<uint, Rgba>(pixels));
    }
}
