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
    private bool inMediaRule;

    public CSSParser() : this(MediaType.screen, Source.Document) { }

    public CSSParser(Source source) : this(MediaType.screen, source) { }

    /// <summary>Never fails: a mistake ends the sheet, and the rules before it stay.</summary>
    public Ruleset parse(string sheet)
    {
        var scan = new CSSTextScanner(sheet);
        scan.skipWhitespace();
        return parseRuleset(scan);
    }

    public static bool mediaMatches(string mediaListStr, MediaType rendererMediaType)
    {
        var scan = new CSSTextScanner(mediaListStr);
        scan.skipWhitespace();
        return mediaMatches(parseMediaList(scan), rendererMediaType);
    }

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

    private Ruleset parseRuleset(CSSTextScanner scan)
    {
        var rules = new Ruleset();
        try
        {
            while (!scan.empty())
            {
                if (scan.consume("<!--") || scan.consume("-->")) continue;
                if (scan.consume('@')) parseAtRule(rules, scan);
                else if (!parseRule(rules, scan)) break;
            }
        }
        catch (CSSParseException e)
        {
            SvgLog.Error("CSS parser terminated early due to error: " + e.Message);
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
            skipAtRule(scan);
        }
        scan.skipWhitespace();
    }

    private void parseMedia(Ruleset rules, CSSTextScanner scan)
    {
        List<MediaType> media = parseMediaList(scan);
        if (!scan.consume('{')) throw new CSSParseException("Invalid @media rule: missing rule set");
        scan.skipWhitespace();
        if (mediaMatches(media, deviceMediaType))
        {
            inMediaRule = true;
            rules.addAll(parseRuleset(scan));
            inMediaRule = false;
        }
        else parseRuleset(scan);

        if (!scan.empty() && !scan.consume('}'))
            throw new CSSParseException("Invalid @media rule: expected '}' at end of rule set");
    }

    // Nothing outside the document is ever loaded.
    private static void parseImport(CSSTextScanner scan)
    {
        if ((scan.nextURL() ?? scan.nextCSSString()) == null)
            throw new CSSParseException("Invalid @import rule: expected string or url()");
        scan.skipWhitespace();
        parseMediaList(scan);
        if (!scan.empty() && !scan.consume(';')) throw new CSSParseException("Invalid @import rule: expected ';'");
    }

    private static void skipAtRule(CSSTextScanner scan)
    {
        int depth = 0;
        while (!scan.empty())
        {
            int c = scan.nextChar();
            if (c == ';' && depth == 0) return;
            if (c == '{') depth++;
            else if (c == '}' && depth > 0 && --depth == 0) return;
        }
    }

    private bool parseRule(Ruleset rules, CSSTextScanner scan)
    {
        if (scan.nextSelectorGroup() is not { Count: > 0 } selectors) return false;
        if (!scan.consume('{')) throw new CSSParseException("Malformed rule block: expected '{'");
        scan.skipWhitespace();
        Style style = parseDeclarations(scan);
        scan.skipWhitespace();
        foreach (Selector selector in selectors) rules.add(new Rule(selector, style, source));
        return true;
    }

    private static Style parseDeclarations(CSSTextScanner scan)
    {
        var style = new Style();
        for (; !scan.empty() && !scan.consume('}'); scan.skipWhitespace())
        {
            if (scan.consume(';')) continue;
            string? name = scan.nextIdentifier();
            scan.skipWhitespace();
            if (!scan.consume(':')) throw new CSSParseException("Expected ':'");
            scan.skipWhitespace();
            if (scan.nextPropertyValue() is { } value) Style.processStyleProperty(style, name, value, false);
            scan.skipImportant();
        }
        return style;
    }
}
