/*
 * Keeps the axis values of a font in a dictionary from tag to number and converts them to and from
 * text such as "'wght' 700,'wdth' 87.5". Parsing takes one entry after another from a TextScanner
 * and stores it with addSetting. Sets are combined by copying entries over one another, so the
 * last value given for a tag wins.
 */
namespace Tessary.SvgEngine;

/// <summary>Axis values of a variable font by tag.</summary>
public sealed class CSSFontVariationSettings
{
    public const string NORMAL = "normal";
    public const string VARIATION_WEIGHT = "wght";
    public const string VARIATION_ITALIC = "ital";
    public const string VARIATION_OBLIQUE = "slnt";
    public const string VARIATION_WIDTH = "wdth";
    public const float VARIATION_ITALIC_VALUE_ON = 1;
    public const float VARIATION_OBLIQUE_VALUE_ON = -14;

    private readonly Dictionary<string, float> settings = [];

    private readonly record struct FontVariationEntry(string name, float val);

    public CSSFontVariationSettings() { }

    public CSSFontVariationSettings(CSSFontVariationSettings other) => applySettings(other);

    public void addSetting(string key, float value) => settings[key] = value;

    public void applySettings(CSSFontVariationSettings? variationSet)
    {
        foreach ((string tag, float value) in variationSet?.settings ?? []) settings[tag] = value;
    }

    /// <summary>
    /// The invariant culture keeps the decimal sign a point; a decimal comma would look like the
    /// separator between entries.
    /// </summary>
    public override string ToString() =>
        string.Join(",", settings.Select(entry => FormattableString.Invariant($"'{entry.Key}' {entry.Value:#.##}")));

    /// <summary>Null for "normal" and when any entry is malformed.</summary>
    public static CSSFontVariationSettings? parseFontVariationSettings(string val)
    {
        var scan = new TextScanner(val);
        if (scan.consume(NORMAL)) return null;
        var result = new CSSFontVariationSettings();
        while (!scan.empty())
        {
            // One bad entry discards those already read, whereas empty text gives an empty set,
            // not null.
            if (NextEntry(scan) is not { } entry) return null;
            result.addSetting(entry.name, entry.val);
            scan.skipCommaWhitespace();
        }
        return result;
    }

    private static FontVariationEntry? NextEntry(TextScanner scan)
    {
        // A tag has exactly four characters, so 'wg' is refused before its value is read.
        if (scan.nextQuotedString() is not { Length: 4 } tag) return null;
        scan.skipWhitespace();
        float value = scan.nextFloat();
        return float.IsNaN(value) ? null : new(tag, value);
    }
}
