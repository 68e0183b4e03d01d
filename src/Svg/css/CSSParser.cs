/*
 * Turns CSS text into a Ruleset and tells whether a media list covers a medium. For a sheet, parse
 * runs parseRuleset over a CSSTextScanner, and each rule goes to parseAtRule or parseRule; the
 * scanner's position is the state they share. A media block runs parseRuleset again, with
 * inMediaRule telling it that a closing brace is its end. A rule that cannot be read throws
 * CSSParseException, which parseRuleset catches, logs and follows by skipping the rest of that
 * rule. Because inMediaRule changes during parsing, an instance must not parse on two threads at
 * once.
 */
namespace Tessary.SvgEngine;

/// <summary>Reads the style sheets of a drawing into rules, and tells which elements a rule is for.</summary>
public sealed partial class CSSParser(CSSParser.MediaType rendererMediaType, CSSParser.Source source)
{
    public const string CSS_MIME_TYPE = "text/css";
    public const string ID = "id";
    public const string CLASS = "class";
    public const int SPECIFICITY_ID_ATTRIBUTE = 1000000;
    public const int SPECIFICITY_ATTRIBUTE_OR_PSEUDOCLASS = 1000;
    public const int SPECIFICITY_ELEMENT_OR_PSEUDOELEMENT = 1;

    private readonly MediaType deviceMediaType = rendererMediaType;
    private readonly Source source = source;
    /// <summary>
    /// True while the inner run of parseRuleset reads a media block; it also makes parseAtRule
    /// ignore a media rule nested in another.
    /// </summary>
    private bool inMediaRule;

    public CSSParser() : this(MediaType.screen, Source.Document) { }

    public CSSParser(Source source) : this(MediaType.screen, source) { }

    /// <summary>Never fails: a rule that can't be read is skipped.</summary>
    public Ruleset parse(string sheet) => parseRuleset(new CSSTextScanner(sheet));

    public static bool mediaMatches(string mediaListStr, MediaType rendererMediaType)
    {
        var scan = new CSSTextScanner(mediaListStr);
        scan.skipWhitespace();
        return mediaMatches(parseMediaList(scan), rendererMediaType);
    }

    /// <summary>
    /// Gives null, not an empty list, when there is no name.
    /// </summary>
    public static List<string>? parseClassAttribute(string val)
    {
        var scan = new CSSTextScanner(val);
        List<string>? names = null;
        while (scan.nextToken() is { } name)
        {
            (names ??= []).Add(name);
            scan.skipWhitespace();
        }
        return names;
    }

    private static void warn(string format, params object[] args) => SvgLog.Warning(string.Format(format, args));

    private static bool mediaMatches(List<MediaType> list, MediaType medium) =>
        list.Count == 0 || list.Contains(MediaType.all) || list.Contains(medium);

    private static List<MediaType> parseMediaList(CSSTextScanner scan)
    {
        var media = new List<MediaType>();
        while (scan.nextWord() is { } word)
        {
            if (Enum.TryParse(word, out MediaType type)) media.Add(type);
            if (!scan.skipCommaWhitespace()) break;
        }
        return media;
    }

    /// <summary>Reads up to the end of the sheet, or to the closing brace of the media rule that is being read.</summary>
    private Ruleset parseRuleset(CSSTextScanner scan)
    {
        var rules = new Ruleset();
        for (scan.skipWhitespace(); !scan.empty(); scan.skipWhitespace())
        {
            // Only the marks are passed over; the rules between them are read as usual.
            if (scan.consume("<!--") || scan.consume("-->")) continue;
            if (scan.consume('}'))
            {
                // Outside a media block a stray brace is dropped, which also keeps the loop moving
                // when SkipRule has stopped in front of one.
                if (inMediaRule) break;
                continue;
            }
            try
            {
                if (scan.consume('@')) parseAtRule(rules, scan);
                else parseRule(rules, scan);
            }
            catch (CSSParseException e)
            {
                SvgLog.Warning("CSS rule skipped due to error: " + e.Message);
                // The scanner stands where the error arose, so this passes only what remains of
                // the rule.
                scan.SkipRule();
            }
        }
        return rules;
    }

    private void parseAtRule(Ruleset rules, CSSTextScanner scan)
    {
        string name = scan.nextIdentifier() ?? throw new CSSParseException("Invalid '@' rule");
        scan.skipWhitespace();
        if (!inMediaRule && name == "media") parseMedia(rules, scan);
        else if (!inMediaRule && name == "import") parseImport(scan);
        else
        {
            warn("Ignoring @{0} rule", name);
            scan.SkipRule();
        }
    }

    private void parseMedia(Ruleset rules, CSSTextScanner scan)
    {
        List<MediaType> media = parseMediaList(scan);
        if (!scan.consume('{')) throw new CSSParseException("Invalid @media rule: missing rule set");
        inMediaRule = true;
        // The block is read even for another medium, because reading it is what moves the scanner
        // past it; only then are its rules kept or dropped.
        Ruleset inner = parseRuleset(scan);
        inMediaRule = false;
        if (mediaMatches(media, deviceMediaType)) rules.addAll(inner);
    }

    // Nothing outside the document is ever loaded.
    private static void parseImport(CSSTextScanner scan)
    {
        if ((scan.nextURL() ?? scan.nextCSSString()) == null)
            throw new CSSParseException("Invalid @import rule: expected string or url()");
        scan.skipWhitespace();
        // The media are read only to reach the semicolon, for which the end of the text will do as
        // well.
        parseMediaList(scan);
        if (!scan.empty() && !scan.consume(';')) throw new CSSParseException("Invalid @import rule: expected ';'");
    }

    private void parseRule(Ruleset rules, CSSTextScanner scan)
    {
        // The pattern covers both null, at the end of the text, and an empty group, where no
        // selector could be read.
        if (scan.nextSelectorGroup() is not { Count: > 0 } selectors || !scan.consume('{'))
            throw new CSSParseException("Malformed rule block: expected '{'");
        var style = new Style();
        scan.ReadDeclarations(style);
        // The selectors of a group share one Style object, so a change made through one rule shows
        // in the others.
        foreach (Selector selector in selectors) rules.add(new Rule(selector, style, source));
    }
}
