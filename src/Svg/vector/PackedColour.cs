using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>The editable model's colours are numbers: r | g &lt;&lt; 8 | b &lt;&lt; 16 | a &lt;&lt; 24.</summary>
public static class PackedColour
{
    public static uint Pack(SKColor colour) =>
        colour.Red | (uint)colour.Green << 8 | (uint)colour.Blue << 16 | (uint)colour.Alpha << 24;

    public static SKColor Unpack(uint colour) => new((byte)colour, (byte)(colour >> 8), (byte)(colour >> 16), (byte)(colour >> 24));

    public static bool IsTransparent(uint colour) => colour <= 0xFFFFFF;

    /// <summary>With the alpha times <paramref name="opacity"/>, cut to a whole number.</summary>
    public static SKColor Unpack(uint colour, float opacity) =>
        Unpack(colour).WithAlpha((byte)((colour >> 24) * Math.Clamp(opacity, 0, 1)));
}
