using System.Globalization;
using SkiaSharp;

namespace Tessary.Core;

/// <summary>Reads and changes colours whose channels run from 0 to 1.</summary>
public static class ColorUtil
{
    /// <summary>Of all colours that are given by their hue alone.</summary>
    public const float HueSaturation = 0.45f, HueValue = 0.65f;

    private static readonly SKColorF White = new(1, 1, 1);

    /// <summary>Reads "#4C97FF" or a hexadecimal hue; anything else is white and not recognised. No text is plain white.</summary>
    public static (SKColorF Colour, bool Recognised) makeColour(string? colourStr)
    {
        if (string.IsNullOrEmpty(colourStr)) return (White, true);
        if (int.TryParse(colourStr, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int hue))
        {
            return (FromHue(hue).ToColor32(), true);
        }

        SKColorF colour = FromHtml(colourStr);
        if (colour.Alpha > 0) return (colour, true);
        LogManager.GetLogger("Blocks").Warn($"Invalid colour: {colourStr}");
        return (White, false);
    }

    /// <summary>Transparent black for a text that is no "#RRGGBB" colour.</summary>
    public static SKColorF FromHtml(string? text) =>
        text is { Length: 7 } && text[0] == '#'
        && uint.TryParse(text.AsSpan(1), NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var rgb)
            ? new SKColorF((rgb >> 16) / 255f, (rgb >> 8 & 0xFF) / 255f, (rgb & 0xFF) / 255f)
            : default;

    public static SKColorF FromHue(int hue)
    {
        var degrees = (hue % 360 + 360) % 360;
        return new SKColorF(Channel(5), Channel(3), Channel(1));

        float Channel(int offset)
        {
            var k = (offset + degrees / 60f) % 6;
            return HueValue * (1 - HueSaturation * Math.Clamp(Math.Min(k, 4 - k), 0, 1));
        }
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
