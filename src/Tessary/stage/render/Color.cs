using System.Globalization;
using System.Text.RegularExpressions;

namespace Tessary.VM;

/// <summary>Hue in degrees with <see cref="Color"/>; saturation and value from 0 to 1.</summary>
internal readonly record struct HSV(double h, double s, double v);

/// <summary>
/// Colour conversions and comparisons. A packed colour is r | g &lt;&lt; 8 | b &lt;&lt; 16 | a &lt;&lt; 24;
/// a "decimal" colour is the number that blocks and project files hold, r * 65536 + g * 256 + b.
/// </summary>
internal static partial class Color
{
    public const uint Black = 0xFF000000;
    public const uint White = 0xFFFFFFFF;

    public static uint Pack(int r, int g, int b, int a = 255) =>
        (byte)r | (uint)(byte)g << 8 | (uint)(byte)b << 16 | (uint)(byte)a << 24;

    public static int Red(uint colour) => (byte)colour;
    public static int Green(uint colour) => (byte)(colour >> 8);
    public static int Blue(uint colour) => (byte)(colour >> 16);
    public static int Alpha(uint colour) => (byte)(colour >> 24);

    public static string DecimalToHex(int value) => "#" + (value < 0 ? value + 0x1000000 : value).ToString("X6");

    public static uint decimalToRgb(int value)
    {
        int alpha = value >> 24 & 255;
        return Pack(value >> 16, value >> 8, value, alpha == 0 ? 255 : alpha);
    }

    public static int rgbToDecimal(uint colour) => Red(colour) << 16 | Green(colour) << 8 | Blue(colour);

    public static string rgbToHex(uint colour) => DecimalToHex(rgbToDecimal(colour));

    public static int hexToDecimal(string text) => rgbToDecimal(hexToRgb(text));

    /// <summary>Reads "#abc" and "#aabbcc", with or without "#"; anything else is black.</summary>
    public static uint hexToRgb(string text)
    {
        if (!HexColour().IsMatch(text)) return Black;
        string digits = text.TrimStart('#');
        if (digits.Length == 3) digits = string.Concat(digits.Select(digit => new string(digit, 2)));
        return decimalToRgb(int.Parse(digits, NumberStyles.HexNumber, CultureInfo.InvariantCulture));
    }

    [GeneratedRegex(@"^#?([a-f\d]{3}|[a-f\d]{6})\z", RegexOptions.IgnoreCase | RegexOptions.ECMAScript)]
    private static partial Regex HexColour();

    public static string randomHtmlColour() => DecimalToHex((int)MathUtil.LongRandom(0, 0x1000000));

    public static uint colorfToColorBytes(float r, float g, float b, float a) =>
        Pack((int)(r * 255 + 0.5f), (int)(g * 255 + 0.5f), (int)(b * 255 + 0.5f), (int)(a * 255 + 0.5f));

    public static uint hsvToRgb(HSV hsv)
    {
        double h = hsv.h % 360;
        if (h < 0) h += 360;
        var (r, g, b) = MixHue(h / 60, Math.Clamp(hsv.s, 0, 1), Math.Clamp(hsv.v, 0, 1));
        return Pack((int)(r * 255), (int)(g * 255), (int)(b * 255));
    }

    /// <param name="sixths">The hue in sixths of a turn; a full turn is red again.</param>
    public static (double r, double g, double b) MixHue(double sixths, double s, double v)
    {
        int sector = (int)MathF.Floor((float)sixths);
        double f = sixths - sector;
        double p = v * (1 - s), q = v * (1 - s * f), t = v * (1 - s * (1 - f));
        return sector switch
        {
            1 => (q, v, p),
            2 => (p, v, t),
            3 => (p, q, v),
            4 => (t, p, v),
            5 => (v, p, q),
            _ => (v, t, p),
        };
    }

    public static HSV rgbToHsv(uint colour)
    {
        double r = Red(colour) / 255.0, g = Green(colour) / 255.0, b = Blue(colour) / 255.0;
        double min = Math.Min(Math.Min(r, g), b), max = Math.Max(Math.Max(r, g), b);
        if (min == max) return new(0, 0, max);
        var (f, i) = r == min ? (g - b, 3) : g == min ? (b - r, 5) : (r - g, 1);
        return new((i - f / (max - min)) * 60 % 360, (max - min) / max, max);
    }

    public static uint mixRgb(uint colour0, uint colour1, double fraction1)
    {
        if (fraction1 <= 0) return colour0;
        if (fraction1 >= 1) return colour1;
        int Mix(int c0, int c1) => (int)((1 - fraction1) * c0 + fraction1 * c1);
        return Pack(Mix(Red(colour0), Red(colour1)), Mix(Green(colour0), Green(colour1)), Mix(Blue(colour0), Blue(colour1)));
    }

    /// <summary>What "touching colour" calls equal: the low bits, which smoothing disturbs, don't count.</summary>
    public static bool colorMatches(uint a, uint b) => ((a ^ b) & 0xF0F8F8) == 0;

    /// <summary>Whether a sampled pixel has the colour that was named as the sprite's own.</summary>
    public static bool maskMatches(uint sample, uint mask) => Alpha(sample) != 0 && colorMatches2(sample, mask);

    /// <summary>Red, green and blue each differ by 7 at most.</summary>
    public static bool colorMatches2(uint a, uint b) =>
        Math.Abs(Red(a) - Red(b)) <= 7 && Math.Abs(Green(a) - Green(b)) <= 7 && Math.Abs(Blue(a) - Blue(b)) <= 7;
}
