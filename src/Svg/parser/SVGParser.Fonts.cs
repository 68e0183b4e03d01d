/*
 * Turns the text of font properties into the values that Style stores. The nested keyword classes
 * hold the fixed names, each single reader handles one property and returns its result, and
 * parseFont combines them and writes into the Style it is given. Weight and stretch report
 * unreadable text as NaN, style reports it as undefine, and a family list without names comes back
 * as null. Keywords are compared exactly, so case counts.
 */
using System.Collections.Frozen;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

public sealed partial class SVGParser
{
    /// <summary>
    /// The bars at both ends let a lookup of "|menu|" match only a whole name, never a piece of one
    /// such as "bar".
    /// </summary>
    private const string SystemFonts = "|caption|icon|menu|message-box|small-caption|status-bar|";

    /// <summary>The absolute sizes step by 1.2; the relative ones are taken of the inherited size.</summary>
    public static class FontSizeKeywords
    {
        /// <summary>
        /// Medium at 12pt is the anchor: 12 × 1.2 gives 14.4 for large and 12 / 1.2 gives 10 for
        /// small. In the same way smaller is 100 / 1.2, or 83.33 percent.
        /// </summary>
        private static readonly FrozenDictionary<string, Length> Sizes = new Dictionary<string, Length>
        {
            ["xx-small"] = new(6.94f, Unit.pt),
            ["x-small"] = new(8.33f, Unit.pt),
            ["small"] = new(10, Unit.pt),
            ["medium"] = new(12, Unit.pt),
            ["large"] = new(14.4f, Unit.pt),
            ["x-large"] = new(17.3f, Unit.pt),
            ["xx-large"] = new(20.7f, Unit.pt),
            ["smaller"] = new(83.33f, Unit.percent),
            ["larger"] = new(120, Unit.percent),
        }.ToFrozenDictionary();

        public static Length? get(string name) => Sizes.GetValueOrDefault(name);
    }

    /// <summary>
    /// NaN means "no such keyword" here and in FontStretchKeywords. Both contains methods rest on
    /// that, so no keyword may map to NaN.
    /// </summary>
    public static class FontWeightKeywords
    {
        public static float get(string name) => name switch
        {
            "normal" => Style.FONT_WEIGHT_NORMAL,
            "bold" => Style.FONT_WEIGHT_BOLD,
            "bolder" => Style.FONT_WEIGHT_BOLDER,
            "lighter" => Style.FONT_WEIGHT_LIGHTER,
            _ => float.NaN,
        };

        public static bool contains(string name) => !float.IsNaN(get(name));
    }

    public static class FontStretchKeywords
    {
        public static float get(string name) => name switch
        {
            "ultra-condensed" => 50,
            "extra-condensed" => 62.5f,
            "condensed" => 75,
            "semi-condensed" => 87.5f,
            "normal" => Style.FONT_STRETCH_NORMAL,
            "semi-expanded" => 112.5f,
            "expanded" => 125,
            "extra-expanded" => 150,
            "ultra-expanded" => 200,
            _ => float.NaN,
        };

        public static bool contains(string name) => !float.IsNaN(get(name));
    }

    /// <summary>The font shorthand. When any part cannot be read, nothing is set.</summary>
    public static void parseFont(Style style, string value)
    {
        // A system font name leaves the style untouched. The test for '|' comes first because a
        // value like "icon|menu" would otherwise match across two entries.
        if (!value.Contains('|') && SystemFonts.Contains($"|{value}|")) return;

        // NaN, null and false mean "not seen yet", which also limits each part to one keyword. In
        // "bold bolder 12px serif" the second weight matches no branch and is tried as the size.
        float weight = float.NaN, stretch = float.NaN;
        Style.FontStyle? fontStyle = null;
        bool hasSmallCaps = false;
        var scan = new TextScanner(value);
        string? size;
        while (true)
        {
            // The token also ends at a slash, so "12px/14px" yields "12px" and leaves the slash
            // for the line height check below.
            size = scan.nextToken('/');
            scan.skipWhitespace();
            if (size == null) return;
            if (!float.IsNaN(weight) && fontStyle != null) break;
            if (size == "normal") continue; // could be any of the four
            if (float.IsNaN(weight) && FontWeightKeywords.contains(size)) weight = FontWeightKeywords.get(size);
            else if (fontStyle == null && size is "italic" or "oblique") fontStyle = parseFontStyle(size);
            else if (!hasSmallCaps && size == "small-caps") hasSmallCaps = true;
            else if (float.IsNaN(stretch) && FontStretchKeywords.contains(size)) stretch = FontStretchKeywords.get(size);
            else break;
        }

        if (parseFontSize(size) is not { } fontSize) return;
        if (scan.consume('/'))
        {
            // The line height is checked but not stored. If one is present it must read as a
            // length, or the whole shorthand is dropped.
            scan.skipWhitespace();
            if (scan.nextToken() is { } lineHeight && TryParseLength(lineHeight) == null) return;
            scan.skipWhitespace();
        }

        // Assignments start only here, after the last early return, so a rejected value can't
        // leave the style half changed.
        style.fontFamily = parseFontFamily(scan.restOfText() ?? "");
        style.fontSize = fontSize;
        // Parts left out are reset rather than kept: "italic 12px serif" also sets the weight back
        // to normal.
        style.fontWeight = float.IsNaN(weight) ? Style.FONT_WEIGHT_NORMAL : weight;
        style.fontStyle = fontStyle ?? Style.FontStyle.normal;
        style.fontStretch = float.IsNaN(stretch) ? Style.FONT_STRETCH_NORMAL : stretch;
        style.fontKerning = Style.FontKerning.auto;
        style.fontVariantLigatures = CSSFontFeatureSettings.LIGATURES_NORMAL;
        style.fontVariantPosition = CSSFontFeatureSettings.POSITION_ALL_OFF;
        style.fontVariantCaps = hasSmallCaps ? CSSFontFeatureSettings.CAPS_SMALL_CAPS : CSSFontFeatureSettings.CAPS_ALL_OFF;
        style.fontVariantNumeric = CSSFontFeatureSettings.NUMERIC_ALL_OFF;
        style.fontVariantEastAsian = CSSFontFeatureSettings.EAST_ASIAN_ALL_OFF;
        style.fontFeatureSettings = CSSFontFeatureSettings.FONT_FEATURE_SETTINGS_NORMAL;
        style.fontVariationSettings = null;
        // The flags mark the fields above as specified. A field added to the shorthand needs its
        // flag here too; the five variant fields share one.
        style.specifiedFlags |= Style.SPECIFIED_FONT_FAMILY | Style.SPECIFIED_FONT_SIZE | Style.SPECIFIED_FONT_WEIGHT
            | Style.SPECIFIED_FONT_STYLE | Style.SPECIFIED_FONT_STRETCH | Style.SPECIFIED_FONT_KERNING | Style.SPECIFIED_FONT_VARIANTS
            | Style.SPECIFIED_FONT_FEATURE_SETTINGS | Style.SPECIFIED_FONT_VARIATION_SETTINGS;
    }

    /// <summary>
    /// A quoted name is tried first so that a comma inside the quotes doesn't split it; an unquoted
    /// name may contain spaces and ends at the comma. The list is created with the first name,
    /// hence null when there is none.
    /// </summary>
    public static List<string>? parseFontFamily(string value)
    {
        List<string>? names = null;
        var scan = new TextScanner(value);
        while ((scan.nextQuotedString() ?? scan.nextTokenWithWhitespace(',')) is { } name)
        {
            (names ??= []).Add(name);
            scan.skipCommaWhitespace();
        }
        return names;
    }

    /// <summary>
    /// The keyword table takes precedence; the text is read as a length only if the lookup gives
    /// null.
    /// </summary>
    public static Length? parseFontSize(string value) => FontSizeKeywords.get(value) ?? TryParseLength(value);

    /// <summary>
    /// Keywords return at once, without the range check. A number must fill the whole text and lie
    /// within the limits, both included, so "700px" gives NaN because "px" is left over.
    /// </summary>
    public static float parseFontWeight(string value)
    {
        if (FontWeightKeywords.contains(value)) return FontWeightKeywords.get(value);
        var scan = new TextScanner(value);
        float weight = scan.nextFloat();
        return scan.empty() && weight is >= Style.FONT_WEIGHT_MIN and <= Style.FONT_WEIGHT_MAX ? weight : float.NaN;
    }

    public static Style.FontStyle parseFontStyle(string value) => value switch
    {
        "normal" => Style.FontStyle.normal,
        "italic" => Style.FontStyle.italic,
        "oblique" => Style.FontStyle.oblique,
        _ => Style.FontStyle.undefine,
    };

    /// <summary>
    /// A number needs its percent sign: "75%" gives 75, the same as "condensed", while a bare "75"
    /// gives NaN. Only a lower limit applies.
    /// </summary>
    public static float parseFontStretch(string value)
    {
        if (FontStretchKeywords.contains(value)) return FontStretchKeywords.get(value);
        var scan = new TextScanner(value);
        float stretch = scan.nextFloat();
        return scan.consume('%') && scan.empty() && stretch >= Style.FONT_STRETCH_MIN ? stretch : float.NaN;
    }
}
