/*
 * Turns the CSS font-variant, font-feature-settings and font-kerning values into OpenType tags
 * with numbers, and prints them as a feature list. The keyword tables drive the parsing:
 * ParseTokens takes known keywords out of a token list and switches their features in a copy of a
 * group's starting set. ParseAlone uses it for a single property and accepts no leftovers, while
 * parseFontVariant runs it five times over one shared list. Instances can be changed, and the
 * static sets are handed out as they are, so copy one before applying anything to it.
 */
namespace Tessary.SvgEngine;

/// <summary>OpenType features by tag, as the font-variant and font-feature properties ask for them.</summary>
public sealed class CSSFontFeatureSettings
{
    public const string FONT_VARIANT_NORMAL = "normal";
    public const string FONT_VARIANT_AUTO = "auto";
    public const string FONT_VARIANT_NONE = "none";
    public const string FEATURE_ON = "on";
    public const string FEATURE_OFF = "off";
    public const string FEATURE_KERN = "kern";
    public const int VALUE_ON = 1;
    public const int VALUE_OFF = 0;

    /// <summary>
    /// The static sets are shared by whoever gets them from the parsers. Calling applySettings or
    /// applyKerning on one would change it for everybody; the copy constructor gives a set of one's
    /// own.
    /// </summary>
    public static readonly CSSFontFeatureSettings FONT_FEATURE_SETTINGS_NORMAL = makeDefaultSettings();

    /// <summary>Marks keywords that contradict each other.</summary>
    public static readonly CSSFontFeatureSettings ERROR = new();

    /// <summary>
    /// Tags and values alternate, with exactly one blank between them, as SetAll expects.
    /// </summary>
    public static readonly CSSFontFeatureSettings LIGATURES_NORMAL = Make("liga 1 clig 1 dlig 0 hlig 0 calt 1");
    public static readonly CSSFontFeatureSettings LIGATURES_ALL_OFF = ensureLigaturesNone();
    public static readonly CSSFontFeatureSettings POSITION_ALL_OFF = ensurePositionNormal();
    public static readonly CSSFontFeatureSettings CAPS_ALL_OFF = Make("smcp 0 c2sc 0 pcap 0 c2pc 0 unic 0 titl 0");
    public static readonly CSSFontFeatureSettings CAPS_SMALL_CAPS = makeSmallCaps();
    public static readonly CSSFontFeatureSettings NUMERIC_ALL_OFF = Make("lnum 0 onum 0 pnum 0 tnum 0 frac 0 afrc 0 ordn 0 zero 0");
    public static readonly CSSFontFeatureSettings EAST_ASIAN_ALL_OFF =
        Make("jp78 0 jp83 0 jp90 0 jp04 0 smpl 0 trad 0 fwid 0 pwid 0 ruby 0");

    // Keywords of one line exclude each other; each switches the features named behind it.
    private static readonly string[][] Ligatures =
    [
        ["common-ligatures clig 1 liga 1", "no-common-ligatures clig 0 liga 0"],
        ["discretionary-ligatures dlig 1", "no-discretionary-ligatures dlig 0"],
        ["historical-ligatures hlig 1", "no-historical-ligatures hlig 0"],
        ["contextual calt 1", "no-contextual calt 0"],
    ];

    private static readonly string[][] Position = [["sub subs 1", "super sups 1"]];

    /// <summary>
    /// One line, so two of these keywords together are an error. In "all-small-caps smcp 1 c2sc 1"
    /// the first word is the keyword and the rest are pairs for SetAll.
    /// </summary>
    private static readonly string[][] Caps =
    [
        [
            "small-caps smcp 1", "all-small-caps smcp 1 c2sc 1", "petite-caps pcap 1", "all-petite-caps pcap 1 c2pc 1",
            "unicase unic 1", "titling-caps titl 1",
        ],
    ];

    /// <summary>
    /// Keywords of different lines may be combined: "lining-nums tabular-nums" is fine,
    /// "lining-nums oldstyle-nums" is a contradiction.
    /// </summary>
    private static readonly string[][] Numeric =
    [
        ["lining-nums lnum 1", "oldstyle-nums onum 1"],
        ["proportional-nums pnum 1", "tabular-nums tnum 1"],
        ["diagonal-fractions frac 1", "stacked-fractions afrc 1"],
        ["ordinal ordn 1"],
        ["slashed-zero zero 1"],
    ];

    private static readonly string[][] EastAsian =
    [
        ["jis78 jp78 1", "jis83 jp83 1", "jis90 jp90 1", "jis04 jp04 1", "simplified smpl 1", "traditional trad 1"],
        ["full-width fwid 1", "proportional-width pwid 1"],
        ["ruby ruby 1"],
    ];

    /// <summary>
    /// Keeps the order in which tags were first set, which ToString prints. Setting a tag again
    /// changes its value but not its place.
    /// </summary>
    private readonly OrderedDictionary<string, int> settings = [];

    private readonly record struct FontFeatureEntry(string name, int val);

    public CSSFontFeatureSettings() { }

    public CSSFontFeatureSettings(CSSFontFeatureSettings other) => applySettings(other);

    /// <summary>
    /// Later settings win over earlier ones with the same tag; null changes nothing.
    /// </summary>
    public void applySettings(CSSFontFeatureSettings? featureSettings)
    {
        foreach (var (tag, value) in featureSettings?.settings ?? []) settings[tag] = value;
    }

    /// <summary>
    /// Kerning is switched off by none alone; auto, normal and undefine switch it on.
    /// </summary>
    public void applyKerning(Style.FontKerning kern) => settings[FEATURE_KERN] = kern == Style.FontKerning.none ? VALUE_OFF : VALUE_ON;

    public bool hasSettings() => settings.Count > 0;

    /// <summary>
    /// Gives, for example, 'liga' 1,'clig' 0, and an empty text without settings.
    /// </summary>
    public override string ToString() => string.Join(",", settings.Select(entry => $"'{entry.Key}' {entry.Value}"));

    /// <summary>Null when any entry is malformed.</summary>
    public static CSSFontFeatureSettings? parseFontFeatureSettings(string val)
    {
        var result = new CSSFontFeatureSettings();
        var scan = new TextScanner(val);
        while (!scan.empty())
        {
            if (nextFeatureEntry(scan) is not { } entry) return null;
            // A tag that is listed twice keeps its last value.
            result.settings[entry.name] = entry.val;
            scan.skipCommaWhitespace();
        }
        // An empty list counts as malformed too, so a result that isn't null has at least one
        // setting.
        return result.hasSettings() ? result : null;
    }

    /// <summary>
    /// The comparison is exact, including the letter case; unknown words give undefine.
    /// </summary>
    public static Style.FontKerning parseFontKerning(string val) => val switch
    {
        FONT_VARIANT_AUTO => Style.FontKerning.auto,
        FONT_VARIANT_NORMAL => Style.FontKerning.normal,
        FONT_VARIANT_NONE => Style.FontKerning.none,
        _ => Style.FontKerning.undefine,
    };

    public static CSSFontFeatureSettings? parseVariantLigatures(string val) => val switch
    {
        FONT_VARIANT_NORMAL => LIGATURES_NORMAL,
        FONT_VARIANT_NONE => LIGATURES_ALL_OFF,
        _ => ParseAlone(val, LIGATURES_ALL_OFF, Ligatures),
    };

    /// <summary>
    /// For "super" the result is a copy with subs 0 and sups 1; for "normal" it is the shared set
    /// itself.
    /// </summary>
    public static CSSFontFeatureSettings? parseVariantPosition(string val) => ParseAlone(val, POSITION_ALL_OFF, Position);

    public static CSSFontFeatureSettings? parseVariantCaps(string val) => ParseAlone(val, CAPS_ALL_OFF, Caps);

    public static CSSFontFeatureSettings? parseVariantNumeric(string val) => ParseAlone(val, NUMERIC_ALL_OFF, Numeric);

    public static CSSFontFeatureSettings? parseEastAsian(string val) => ParseAlone(val, EAST_ASIAN_ALL_OFF, EastAsian);

    /// <summary>The font-variant shorthand. Contradictory keywords leave the style as it was.</summary>
    public static void parseFontVariant(Style style, string val)
    {
        if (val is FONT_VARIANT_NORMAL or FONT_VARIANT_NONE)
        {
            // The two keywords differ in the ligatures alone; the other four properties are set to
            // the same values.
            style.fontVariantLigatures = val == FONT_VARIANT_NONE ? LIGATURES_ALL_OFF : LIGATURES_NORMAL;
            style.fontVariantPosition = POSITION_ALL_OFF;
            style.fontVariantCaps = CAPS_ALL_OFF;
            style.fontVariantNumeric = NUMERIC_ALL_OFF;
            style.fontVariantEastAsian = EAST_ASIAN_ALL_OFF;
            style.specifiedFlags |= Style.SPECIFIED_FONT_VARIANTS;
            return;
        }

        // The five calls take their keywords out of the same list. No keyword occurs in two
        // tables, so their order doesn't matter. Words that no table knows stay in the list and
        // are ignored here, unlike in ParseAlone.
        List<string> tokens = extractTokensAsList(val);
        CSSFontFeatureSettings? ligatures = ParseTokens(tokens, LIGATURES_ALL_OFF, Ligatures);
        CSSFontFeatureSettings? position = ParseTokens(tokens, POSITION_ALL_OFF, Position);
        CSSFontFeatureSettings? caps = ParseTokens(tokens, CAPS_ALL_OFF, Caps);
        CSSFontFeatureSettings? numeric = ParseTokens(tokens, NUMERIC_ALL_OFF, Numeric);
        CSSFontFeatureSettings? eastAsian = ParseTokens(tokens, EAST_ASIAN_ALL_OFF, EastAsian);
        // Checked before the first assignment, so that a contradiction in one group can't leave
        // the style half changed.
        if (new[] { ligatures, position, caps, numeric, eastAsian }.Contains(ERROR)) return;

        style.SetIfFound(ref style.fontVariantLigatures, ligatures, Style.SPECIFIED_FONT_VARIANT_LIGATURES);
        style.SetIfFound(ref style.fontVariantPosition, position, Style.SPECIFIED_FONT_VARIANT_POSITION);
        style.SetIfFound(ref style.fontVariantCaps, caps, Style.SPECIFIED_FONT_VARIANT_CAPS);
        style.SetIfFound(ref style.fontVariantNumeric, numeric, Style.SPECIFIED_FONT_VARIANT_NUMERIC);
        style.SetIfFound(ref style.fontVariantEastAsian, eastAsian, Style.SPECIFIED_FONT_VARIANT_EAST_ASIAN);
    }

    /// <summary>
    /// Builds a new set on every call, which the caller may change freely.
    /// </summary>
    public static CSSFontFeatureSettings makeDefaultSettings() => Make("rlig 1 liga 1 clig 1 calt 1 locl 1 ccmp 1 mark 1 mkmk 1");

    public static CSSFontFeatureSettings ensureLigaturesNone() => Make("liga 0 clig 0 dlig 0 hlig 0 calt 0");

    public static CSSFontFeatureSettings ensurePositionNormal() => Make("subs 0 sups 0");

    public static CSSFontFeatureSettings makeSmallCaps() => Make("smcp 1 c2sc 0 pcap 0 c2pc 0 unic 0 titl 0");

    private static FontFeatureEntry? nextFeatureEntry(TextScanner scan)
    {
        const int highest = 99;
        // A tag must have exactly four characters; otherwise the entry is malformed, and with it
        // the whole list.
        if (scan.nextQuotedString() is not { Length: 4 } tag) return null;
        scan.skipWhitespace();
        if (scan.consume(FEATURE_OFF)) return new(tag, VALUE_OFF);
        // A tag without a value is switched on: "kern" alone means 1.
        int value = scan.consume(FEATURE_ON) ? VALUE_ON : scan.nextInteger(false) ?? VALUE_ON;
        return value > highest ? null : new(tag, value);
    }

    /// <summary>
    /// Reads one property whose value may hold nothing but "normal" or keywords of its groups. Both
    /// contradictions and unknown words give null, so ERROR doesn't reach the callers.
    /// </summary>
    private static CSSFontFeatureSettings? ParseAlone(string val, CSSFontFeatureSettings normal, string[][] groups)
    {
        if (val == FONT_VARIANT_NORMAL) return normal;
        List<string> tokens = extractTokensAsList(val);
        CSSFontFeatureSettings? result = ParseTokens(tokens, normal, groups);
        // ParseTokens has removed what it knows, so whatever is left is foreign: "small-caps foo"
        // leaves "foo", and "normal small-caps" leaves "normal".
        return result == ERROR || tokens.Count > 0 ? null : result;
    }

    /// <summary>Takes the keywords of the groups out of the list. Null when there are none, ERROR when they contradict.</summary>
    private static CSSFontFeatureSettings? ParseTokens(List<string> tokens, CSSFontFeatureSettings start, string[][] groups)
    {
        CSSFontFeatureSettings? result = null;
        foreach (string[] group in groups)
        {
            // Finds the lines of the group whose keyword is among the tokens, split into the
            // keyword and its pairs.
            string[][] found = [.. group.Select(line => line.Split(' ')).Where(line => tokens.Contains(line[0]))];
            if (found.Length == 0) continue;
            string keyword = found[0][0];
            tokens.Remove(keyword);
            // Remove takes out one occurrence, so a keyword that is still there was written twice:
            // "ruby ruby" is an error, just like two keywords of one group. The list may be partly
            // used up by then.
            if (found.Length > 1 || tokens.Contains(keyword)) return ERROR;
            (result ??= new(start)).SetAll(found[0].AsSpan(1));
        }
        // The starting set is copied at the first hit and shared by later groups: "tabular-nums
        // slashed-zero" gives tnum 1 and zero 1, with the other numeric features at 0.
        return result;
    }

    /// <summary>
    /// A null separator splits at any white space, and runs of it leave no empty tokens.
    /// </summary>
    private static List<string> extractTokensAsList(string val) =>
        [.. val.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)];

    private static CSSFontFeatureSettings Make(string tagsAndValues)
    {
        var result = new CSSFontFeatureSettings();
        result.SetAll(tagsAndValues.Split(' '));
        return result;
    }

    /// <summary>
    /// Needs complete pairs: a tag without a value would read past the end and throw. A value other
    /// than "1" counts as off.
    /// </summary>
    private void SetAll(ReadOnlySpan<string> tagsAndValues)
    {
        for (int i = 0; i < tagsAndValues.Length; i += 2) settings[tagsAndValues[i]] = tagsAndValues[i + 1] == "1" ? VALUE_ON : VALUE_OFF;
    }
}
