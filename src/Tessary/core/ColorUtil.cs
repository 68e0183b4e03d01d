using System.Globalization;
using SkiaSharp;
using Tessary.Blockwork;

namespace Tessary.Core;

/// <summary>Reads and changes colours whose channels run from 0 to 1.</summary>
internal static class ColorUtil
{
    private static readonly SKColorF White = new(1, 1, 1);

    /// <summary>Reads "#4C97FF" or a hexadecimal hue; anything else is white and not recognised. No text is plain white.</summary>
    public static (SKColorF Colour, bool Recognised) makeColour(string? colourStr)
    {
        if (string.IsNullOrEmpty(colourStr)) return (White, true);
        if (int.TryParse(colourStr, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int hue))
        {
            return (BlockworkStatics.HueToRgbColor(hue).ToColor32(), true);
        }

        SKColorF colour = Colours.ColorFromHtmlString(colourStr);
        if (colour.Alpha > 0) return (colour, true);
        BlockLog.Warn($"Invalid colour: {colourStr}");
        return (White, false);
    }

    /// <summary>The darker shade of disabled fields and blocks.</summary>
    public static SKColorF GetBlackColor(SKColorF colour) =>
        new(Darken(colour.Red), Darken(colour.Green), Darken(colour.Blue), colour.Alpha);

    /// <summary>Scales all four channels, alpha included.</summary>
    public static SKColorF Times(this SKColorF colour, float factor) =>
        new(colour.Red * factor, colour.Green * factor, colour.Blue * factor, colour.Alpha * factor);

    /// <summary>The colour in whole steps, as vertices, styles and pixels have it.</summary>
    public static SKColor ToColor32(this SKColorF color) =>
        new(ToByte(color.Red), ToByte(color.Green), ToByte(color.Blue), ToByte(color.Alpha));

    private static float Darken(float value) => value * 0.5f + 0.05f;

    private static byte ToByte(float channel) => (byte)MathF.Round(Math.Clamp(channel, 0, 1) * 255); // halves to even
}
