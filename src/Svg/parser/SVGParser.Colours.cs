/*
 * Turns the colour and paint texts of SVG and CSS into SvgPaint values. parsePaintSpecifier is the
 * widest entry: it takes url(...) references apart and leaves the rest to parseColourSpecifer,
 * which picks out none and currentColor and passes on to parseColour. That method chooses between
 * hex digits, the rgb and hsl functions and the keyword table by how the text begins. Colours are
 * packed as 0xAARRGGBB, and a text that fits no form ends as opaque black rather than as an
 * exception. The code keeps no state beyond its constant tables.
 */
using System.Collections.Frozen;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

public sealed partial class SVGParser
{
    /// <summary>The colour names of CSS, as 0xAARRGGBB.</summary>
    public static class ColourKeywords
    {
        /// <summary>
        /// Keys are lower case and compared exactly, so a name must be lowered before the lookup,
        /// as parseColour does. Each value carries its alpha in the top byte; "transparent" is the
        /// one entry where that is zero.
        /// </summary>
        private static readonly FrozenDictionary<string, uint> Colours = new Dictionary<string, uint>
        {
            ["aliceblue"] = 0xFFF0F8FF, ["antiquewhite"] = 0xFFFAEBD7, ["aqua"] = 0xFF00FFFF, ["aquamarine"] = 0xFF7FFFD4,
            ["azure"] = 0xFFF0FFFF, ["beige"] = 0xFFF5F5DC, ["bisque"] = 0xFFFFE4C4, ["black"] = 0xFF000000,
            ["blanchedalmond"] = 0xFFFFEBCD, ["blue"] = 0xFF0000FF, ["blueviolet"] = 0xFF8A2BE2, ["brown"] = 0xFFA52A2A,
            ["burlywood"] = 0xFFDEB887, ["cadetblue"] = 0xFF5F9EA0, ["chartreuse"] = 0xFF7FFF00, ["chocolate"] = 0xFFD2691E,
            ["coral"] = 0xFFFF7F50, ["cornflowerblue"] = 0xFF6495ED, ["cornsilk"] = 0xFFFFF8DC, ["crimson"] = 0xFFDC143C,
            ["cyan"] = 0xFF00FFFF, ["darkblue"] = 0xFF00008B, ["darkcyan"] = 0xFF008B8B, ["darkgoldenrod"] = 0xFFB8860B,
            ["darkgray"] = 0xFFA9A9A9, ["darkgreen"] = 0xFF006400, ["darkgrey"] = 0xFFA9A9A9, ["darkkhaki"] = 0xFFBDB76B,
            ["darkmagenta"] = 0xFF8B008B, ["darkolivegreen"] = 0xFF556B2F, ["darkorange"] = 0xFFFF8C00,
            ["darkorchid"] = 0xFF9932CC, ["darkred"] = 0xFF8B0000, ["darksalmon"] = 0xFFE9967A,
            ["darkseagreen"] = 0xFF8FBC8F, ["darkslateblue"] = 0xFF483D8B, ["darkslategray"] = 0xFF2F4F4F,
            ["darkslategrey"] = 0xFF2F4F4F, ["darkturquoise"] = 0xFF00CED1, ["darkviolet"] = 0xFF9400D3,
            ["deeppink"] = 0xFFFF1493, ["deepskyblue"] = 0xFF00BFFF, ["dimgray"] = 0xFF696969, ["dimgrey"] = 0xFF696969,
            ["dodgerblue"] = 0xFF1E90FF, ["firebrick"] = 0xFFB22222, ["floralwhite"] = 0xFFFFFAF0,
            ["forestgreen"] = 0xFF228B22, ["fuchsia"] = 0xFFFF00FF, ["gainsboro"] = 0xFFDCDCDC, ["ghostwhite"] = 0xFFF8F8FF,
            ["gold"] = 0xFFFFD700, ["goldenrod"] = 0xFFDAA520, ["gray"] = 0xFF808080, ["green"] = 0xFF008000,
            ["greenyellow"] = 0xFFADFF2F, ["grey"] = 0xFF808080, ["honeydew"] = 0xFFF0FFF0, ["hotpink"] = 0xFFFF69B4,
            ["indianred"] = 0xFFCD5C5C, ["indigo"] = 0xFF4B0082, ["ivory"] = 0xFFFFFFF0, ["khaki"] = 0xFFF0E68C,
            ["lavender"] = 0xFFE6E6FA, ["lavenderblush"] = 0xFFFFF0F5, ["lawngreen"] = 0xFF7CFC00,
            ["lemonchiffon"] = 0xFFFFFACD, ["lightblue"] = 0xFFADD8E6, ["lightcoral"] = 0xFFF08080,
            ["lightcyan"] = 0xFFE0FFFF, ["lightgoldenrodyellow"] = 0xFFFAFAD2, ["lightgray"] = 0xFFD3D3D3,
            ["lightgreen"] = 0xFF90EE90, ["lightgrey"] = 0xFFD3D3D3, ["lightpink"] = 0xFFFFB6C1,
            ["lightsalmon"] = 0xFFFFA07A, ["lightseagreen"] = 0xFF20B2AA, ["lightskyblue"] = 0xFF87CEFA,
            ["lightslategray"] = 0xFF778899, ["lightslategrey"] = 0xFF778899, ["lightsteelblue"] = 0xFFB0C4DE,
            ["lightyellow"] = 0xFFFFFFE0, ["lime"] = 0xFF00FF00, ["limegreen"] = 0xFF32CD32, ["linen"] = 0xFFFAF0E6,
            ["magenta"] = 0xFFFF00FF, ["maroon"] = 0xFF800000, ["mediumaquamarine"] = 0xFF66CDAA,
            ["mediumblue"] = 0xFF0000CD, ["mediumorchid"] = 0xFFBA55D3, ["mediumpurple"] = 0xFF9370DB,
            ["mediumseagreen"] = 0xFF3CB371, ["mediumslateblue"] = 0xFF7B68EE, ["mediumspringgreen"] = 0xFF00FA9A,
            ["mediumturquoise"] = 0xFF48D1CC, ["mediumvioletred"] = 0xFFC71585, ["midnightblue"] = 0xFF191970,
            ["mintcream"] = 0xFFF5FFFA, ["mistyrose"] = 0xFFFFE4E1, ["moccasin"] = 0xFFFFE4B5, ["navajowhite"] = 0xFFFFDEAD,
            ["navy"] = 0xFF000080, ["oldlace"] = 0xFFFDF5E6, ["olive"] = 0xFF808000, ["olivedrab"] = 0xFF6B8E23,
            ["orange"] = 0xFFFFA500, ["orangered"] = 0xFFFF4500, ["orchid"] = 0xFFDA70D6, ["palegoldenrod"] = 0xFFEEE8AA,
            ["palegreen"] = 0xFF98FB98, ["paleturquoise"] = 0xFFAFEEEE, ["palevioletred"] = 0xFFDB7093,
            ["papayawhip"] = 0xFFFFEFD5, ["peachpuff"] = 0xFFFFDAB9, ["peru"] = 0xFFCD853F, ["pink"] = 0xFFFFC0CB,
            ["plum"] = 0xFFDDA0DD, ["powderblue"] = 0xFFB0E0E6, ["purple"] = 0xFF800080, ["rebeccapurple"] = 0xFF663399,
            ["red"] = 0xFFFF0000, ["rosybrown"] = 0xFFBC8F8F, ["royalblue"] = 0xFF4169E1, ["saddlebrown"] = 0xFF8B4513,
            ["salmon"] = 0xFFFA8072, ["sandybrown"] = 0xFFF4A460, ["seagreen"] = 0xFF2E8B57, ["seashell"] = 0xFFFFF5EE,
            ["sienna"] = 0xFFA0522D, ["silver"] = 0xFFC0C0C0, ["skyblue"] = 0xFF87CEEB, ["slateblue"] = 0xFF6A5ACD,
            ["slategray"] = 0xFF708090, ["slategrey"] = 0xFF708090, ["snow"] = 0xFFFFFAFA, ["springgreen"] = 0xFF00FF7F,
            ["steelblue"] = 0xFF4682B4, ["tan"] = 0xFFD2B48C, ["teal"] = 0xFF008080, ["thistle"] = 0xFFD8BFD8,
            ["tomato"] = 0xFFFF6347, ["turquoise"] = 0xFF40E0D0, ["violet"] = 0xFFEE82EE, ["wheat"] = 0xFFF5DEB3,
            ["white"] = 0xFFFFFFFF, ["whitesmoke"] = 0xFFF5F5F5, ["yellow"] = 0xFFFFFF00, ["yellowgreen"] = 0xFF9ACD32,
            ["transparent"] = 0,
        }.ToFrozenDictionary();

        /// <summary>
        /// An unknown name gives opaque black, which can't be told apart from "black" itself.
        /// </summary>
        public static uint get(string name) => Colours.GetValueOrDefault(name, 0xFF000000);
    }

    /// <summary>
    /// For "url(#a) red" the reference is "#a" and the fallback is red. The fallback is null if
    /// nothing follows the bracket, whereas a written "none" gives a transparent colour, so the two
    /// cases stay distinct.
    /// </summary>
    public static SvgPaint parsePaintSpecifier(string value)
    {
        if (!value.StartsWith("url(", StringComparison.OrdinalIgnoreCase)) return parseColourSpecifer(value);
        int close = value.IndexOf(')');
        // Without a closing bracket all the remaining text is taken as the reference.
        if (close < 0) return new PaintReference(value[4..].Trim(), null);
        string fallback = value[(close + 1)..].Trim();
        return new PaintReference(value[4..close].Trim(), fallback == "" ? null : parseColourSpecifer(fallback));
    }

    /// <summary>
    /// currentColor is returned as a marker object, not as a colour, because its value isn't known
    /// while parsing.
    /// </summary>
    public static SvgPaint parseColourSpecifer(string value)
    {
        if (value.Equals("none", StringComparison.OrdinalIgnoreCase)) return Colour.TRANSPARENT;
        return IsCurrentColor(value) ? CurrentColor.instance : parseColour(value);
    }

    public static bool IsCurrentColor(string value) => value.Equals("currentColor", StringComparison.OrdinalIgnoreCase);

    /// <summary>A malformed colour is black.</summary>
    public static Colour parseColour(string value)
    {
        // Needs at least one character, so callers must keep empty texts away, as
        // parsePaintSpecifier does for an empty fallback.
        if (value[0] == '#') return ParseHexColour(value);
        string lower = value.ToLowerInvariant();
        bool isHsl = lower.StartsWith("hsl", StringComparison.Ordinal);
        foreach (string head in isHsl ? HslHeads : RgbHeads)
        {
            // Once a head matches, the text is never tried as a keyword: broken arguments give
            // null and so black. A text such as "hsl" without its bracket matches no head and goes
            // on to the keywords.
            if (lower.StartsWith(head, StringComparison.Ordinal)) return ParseColourFunction(value[head.Length..], isHsl) ?? Colour.BLACK;
        }
        return parseColourKeyword(lower);
    }

    public static Colour parseColourKeyword(string nameLowerCase) => new(ColourKeywords.get(nameLowerCase));

    /// <summary>
    /// Clamps before the cast to int, so large and infinite values end at 0 or 255. NaN would pass
    /// through the clamp, which is why ParseColourFunction turns it away first.
    /// </summary>
    public static int clamp255(float value) => (int)Math.Round(Math.Clamp((double)value, 0, 255));

    /// <summary>0x00RRGGBB from degrees and two percentages.</summary>
    public static int hslToRgb(float hue, float saturation, float lightness)
    {
        // The remainder keeps the sign of the hue, so -30 becomes -30 and then 330. Dividing by 60
        // gives the position on a circle of six parts, here 5.5.
        float h = hue % 360;
        if (hue < 0) h += 360;
        h /= 60;
        float s = Math.Clamp(saturation / 100, 0, 1);
        float l = Math.Clamp(lightness / 100, 0, 1);
        // t2 is the highest channel and t1 the lowest. For hsl(120, 100%, 50%), h is 2, t2 is 1
        // and t1 is 0; red is taken at 4 and gives 0, green at 2 gives 1, blue at 0 gives 0, so
        // the result is 0x00FF00.
        float t2 = l <= 0.5f ? l * (s + 1) : l + s - l * s;
        float t1 = 2 * l - t2;
        return clamp255(hueToRgb(t1, t2, h + 2) * 256) << 16
            | clamp255(hueToRgb(t1, t2, h) * 256) << 8
            | clamp255(hueToRgb(t1, t2, h - 2) * 256);
    }

    private static readonly string[] RgbHeads = ["rgba(", "rgb("];
    private static readonly string[] HslHeads = ["hsla(", "hsl("];

    private static float hueToRgb(float t1, float t2, float hue)
    {
        // The callers shift a hue of 0 to 6 by at most 2, so one turn in either direction is
        // enough. Over the circle a channel rises during the first part, stays at t2 for two,
        // falls during the fourth and stays at t1 for the last two.
        if (hue < 0) hue += 6;
        if (hue >= 6) hue -= 6;
        if (hue < 1) return t1 + (t2 - t1) * hue;
        if (hue < 3) return t2;
        return hue < 4 ? t1 + (t2 - t1) * (4 - hue) : t1;
    }

    private static Colour ParseHexColour(string value)
    {
        if (IntegerParser.parseHex(value, 1, value.Length) is not { } parsed) return Colour.BLACK;
        uint n = (uint)parsed.Value;
        // The number of digits, without the '#', decides the layout. Reading stops at the first
        // character that isn't a hex digit, so what follows a valid count is ignored, while "#12"
        // with its two digits is black.
        return (parsed.getEndPos() - 1) switch
        {
            3 => new(0xFF000000 | Doubled(n >> 8) << 16 | Doubled(n >> 4) << 8 | Doubled(n)),
            4 => new(Doubled(n) << 24 | Doubled(n >> 12) << 16 | Doubled(n >> 8) << 8 | Doubled(n >> 4)),
            6 => new(0xFF000000 | n),
            8 => new(n << 24 | n >> 8),
            _ => Colour.BLACK,
        };
    }

    /// <summary>
    /// Repeats one hex digit: A is 10, and 10 * 17 is 170 or AA. The mask drops the higher digits,
    /// so callers need only shift. With alpha written last, #F008 becomes 0x88FF0000.
    /// </summary>
    private static uint Doubled(uint digit) => (digit & 15) * 17;

    // The arguments of rgb() and hsl(), separated by commas or, in the newer form, by spaces and a slash.
    private static Colour? ParseColourFunction(string arguments, bool isHsl)
    {
        var scan = new TextScanner(arguments);
        Span<float> channel = stackalloc float[3];
        bool hasCommas = false;
        for (int i = 0; i < 3; i++)
        {
            // The first separator settles the form and the second must agree, so "1, 2 3" is
            // refused.
            if (i == 1) hasCommas = scan.skipCommaWhitespace();
            else if (i == 2 && scan.skipCommaWhitespace() != hasCommas) return null;
            channel[i] = scan.nextFloat();
            if (float.IsNaN(channel[i])) return null;
            // A hue may carry "deg", while saturation and lightness must have a percent sign. For
            // rgb the sign is optional in each channel: 50% becomes 128, and 100% becomes 256,
            // which clamp255 later brings to 255.
            if (isHsl && i == 0) scan.consume("deg");
            else if (scan.consume('%')) channel[i] = isHsl ? channel[i] : channel[i] * 256 / 100;
            else if (isHsl) return null;
        }

        scan.skipWhitespace();
        uint alpha = 0xFF;
        // Alpha must use the separator of its form: a comma after commas, otherwise a slash. The
        // wrong one is left unread and fails at the closing bracket.
        if (scan.consume(hasCommas ? ',' : '/'))
        {
            scan.skipWhitespace();
            float opacity = scan.nextFloat();
            if (scan.consume('%')) opacity /= 100;
            // An opacity that can't be read leaves the colour opaque. 0.5 gives 128, or 0x80.
            if (!float.IsNaN(opacity)) alpha = (uint)clamp255(opacity * 256);
            scan.skipWhitespace();
        }
        if (!scan.consume(')')) return null;

        int rgb = isHsl
            ? hslToRgb(channel[0], channel[1], channel[2])
            : clamp255(channel[0]) << 16 | clamp255(channel[1]) << 8 | clamp255(channel[2]);
        return new(alpha << 24 | (uint)rgb);
    }
}
