using SkiaSharp;

namespace Tessary.OVGUI;

internal static class VertexColor
{
    /// <summary>The colour in whole steps, as vertices and styles take it.</summary>
    public static SKColor ToColor32(this SKColorF color) =>
        new(ToByte(color.Red), ToByte(color.Green), ToByte(color.Blue), ToByte(color.Alpha));

    private static byte ToByte(float channel) => (byte)MathF.Round(Math.Clamp(channel, 0, 1) * 255); // halves to even
}
