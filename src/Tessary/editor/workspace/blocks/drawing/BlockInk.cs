using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Chooses the colour of the words on a block: white with a shadow, or dark where the block is light.</summary>
internal static class BlockInk
{
    // Between the green of operators and the orange of control.
    private const float LightFrom = 0.44f;
    private const float ShadowDrop = 4; // view units

    /// <summary>Gives a row the colour and shadow that its texts inherit.</summary>
    public static void Apply(VisualElement row, SKColorF ground)
    {
        bool isLight = Luminance(ground) >= LightFrom;
        row.style.color = On(ground);
        row.style.textShadow = isLight ? default : new TextShadow(0, ShadowDrop, 0, Shade(ground, 0.72f).WithAlpha(150));
    }

    /// <summary>Greys the texts in an element, or lets them follow their row again.</summary>
    public static void SetGreyed(VisualElement element, bool isGreyed)
    {
        SKColorF ink = element.parent?.style.color ?? SKColors.White;
        element.style.color = isGreyed ? ColorUtil.GetBlackColor(ink).ToColor32() : null;
        element.style.textShadow = isGreyed ? default(TextShadow) : null;
    }

    /// <summary>White, but dark on a light ground.</summary>
    public static SKColor On(SKColorF ground) => Luminance(ground) >= LightFrom ? Shade(ground, 0.26f) : SKColors.White;

    /// <summary>The colour itself, or its greyed shade.</summary>
    public static SKColorF GreyedIf(this SKColorF colour, bool isGreyed) => isGreyed ? ColorUtil.GetBlackColor(colour) : colour;

    /// <summary>The darker shades of a block are made by scaling all four channels; nothing may shine through them.</summary>
    public static SKColorF Solid(this SKColorF colour) => colour.WithAlpha(1);

    private static SKColor Shade(SKColorF colour, float factor) => colour.Times(factor).Solid().ToColor32();

    private static float Luminance(SKColorF colour) =>
        0.2126f * Linear(colour.Red) + 0.7152f * Linear(colour.Green) + 0.0722f * Linear(colour.Blue);

    private static float Linear(float channel) => MathF.Pow((channel + 0.055f) / 1.055f, 2.4f);
}
