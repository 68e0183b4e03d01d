using System.Globalization;
using SkiaSharp;
using Tessary.Blockwork;

namespace Tessary.Core;

/// <summary>Colour texts of block definitions and colour fields.</summary>
internal static class ColorUtil
{
    private static readonly SKColorF White = new(1, 1, 1);

    /// <summary>Reads "#4C97FF" or a hexadecimal hue; anything else is white and not recognised. No text is plain white.</summary>
    public static (SKColorF Colour, bool Recognised) makeColour(string? colourStr)
    {
        if (string.IsNullOrEmpty(colourStr)) return (White, true);
        if (int.TryParse(colourStr, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out int hue))
        {
            return (SKColor.Parse("#" + BlockworkStatics.HueToRgb(hue)), true);
        }

        if (colourStr.Length == 7 && colourStr[0] == '#' && colourStr.AsSpan(1).IndexOfAnyExcept(HexDigits) < 0)
        {
            return (SKColor.Parse(colourStr), true);
        }

        BlockLog.Warn($"Invalid colour: {colourStr}");
        return (White, false);
    }

    /// <summary>The darker shade of disabled fields and blocks.</summary>
    public static SKColorF GetBlackColor(SKColorF colour) =>
        new(Darken(colour.Red), Darken(colour.Green), Darken(colour.Blue), colour.Alpha);

    private static readonly System.Buffers.SearchValues<char> HexDigits = System.Buffers.SearchValues.Create("0123456789abcdefABCDEF");

    private static float Darken(float value) => value * 0.5f + 0.05f;
}
