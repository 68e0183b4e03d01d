using SkiaSharp;
using Tessary.Core;
using Tessary.SvgEngine.SimpleSvg;
using Tessary.VM;

namespace Tessary.ZedavuzPaint;

/// <summary>Colours of the paint editor, packed as r | g &lt;&lt; 8 | b &lt;&lt; 16 | a &lt;&lt; 24 and not multiplied by alpha.</summary>
internal static class Color32Utils
{
    private const uint Opaque = 0xFF000000;

    public static uint Yellow => Pack(255, 235, 4);
    public static uint Clear => 0;
    public static uint Grey => Pack(128, 128, 128);
    public static uint Gray => Grey;
    public static uint Magenta => Pack(255, 0, 255);
    public static uint Cyan => Pack(0, 255, 255);
    public static uint Red => Pack(255, 0, 0);
    public static uint Black => Opaque;
    public static uint White => uint.MaxValue;
    public static uint Blue => Pack(0, 0, 255);
    public static uint Green => Pack(0, 255, 0);
    public static uint HalfTransparent => Pack(255, 255, 255, 100);
    public static SKColor GraphicsClear => SKColors.Empty;

    public static uint Pack(int r, int g, int b, int a = 255) => Color.Pack(r, g, b, a);

    public static uint Pack(SKColorF color) => PackedColour.Pack(color.ToColor32());

    public static SKColor ToGraphicsColor(uint color) => PackedColour.Unpack(color);

    public static SKColorF ToFloats(uint color) =>
        new((byte)color / 255f, (byte)(color >> 8) / 255f, (byte)(color >> 16) / 255f, (color >> 24) / 255f);

    /// <param name="hue">In degrees; the other two run from 0 to 1.</param>
    public static SKColorF FromHsv(double hue, double saturation, double value)
    {
        var (r, g, b) = Color.MixHue(hue / 60, saturation, value);
        return new((float)r, (float)g, (float)b);
    }

    public static bool IsEqual(uint color1, uint color2) => color1 == color2;

    public static bool IsClear(uint color) => PackedColour.IsTransparent(color);

    /// <summary>One value for all that can't be seen, so that a fill takes such pixels for one area.</summary>
    public static uint Normalize(uint color) => IsClear(color) ? Clear : color;

    /// <summary>Weighs all four bytes by the source's alpha, the alpha too. To lay a colour over another use <see cref="Over"/>.</summary>
    public static uint Blend(uint src, uint dest) => Mix(src, src >> 24, dest, 255 - (src >> 24));

    /// <summary>What is seen of a colour that lies over another. Soft edges stay as they are, however often it is done.</summary>
    public static uint Over(uint src, uint dest)
    {
        if (IsClear(src)) return dest;
        if (src >= Opaque || IsClear(dest)) return src;
        uint shown = src >> 24, showingThrough = (dest >> 24) * (255 - shown) / 255;
        return Mix(src, shown, dest, showingThrough) & ~Opaque | shown + showingThrough << 24;
    }

    /// <summary>The colour a part of the way between two, each byte cut to a whole number.</summary>
    public static uint Lerp(uint from, uint to, float part)
    {
        part = Math.Clamp(part, 0, 1);
        uint result = 0;
        for (int shift = 0; shift < 32; shift += 8)
        {
            int start = (byte)(from >> shift), end = (byte)(to >> shift);
            result |= (uint)(int)(start + part * (end - start)) << shift;
        }

        return result;
    }

    private static uint Mix(uint first, uint firstWeight, uint second, uint secondWeight)
    {
        uint result = 0;
        for (int shift = 0; shift < 32; shift += 8)
        {
            uint sum = (first >> shift & 255) * firstWeight + (second >> shift & 255) * secondWeight;
            result |= sum / (firstWeight + secondWeight) << shift;
        }

        return result;
    }
}
