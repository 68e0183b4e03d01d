/*
 * Parses CSS text with ExCSS and turns it into the toolkit's own rules. Read gives one rule for
 * each selector it can read, and the selectors of one CSS rule share a block; ReadDeclarations
 * gives only the block for bare declarations. Both go through ReadBlock, which sorts each property
 * into custom values, the picture, or a reader looked up by name. _css holds the text being read,
 * because Warn counts line breaks in it, so it must be set before anything can warn.
 */
using Engine;
using ExCSS;

namespace Toolkit;

/// <summary>Turns CSS text into rules. Whatever it cannot read costs only that line, and a warning.</summary>
internal sealed class StyleSheetReader(string fileName, Func<string, Picture?>? pictures, int firstLine = 1)
{
    // A border is drawn where it has a width and a colour; the style of its line says nothing more.
    private static readonly HashSet<string> Ignored =
        ["border-left-style", "border-top-style", "border-right-style", "border-bottom-style"];

    /// <summary>
    /// Shared by all readers, so each parse holds a lock on it.
    /// </summary>
    private static readonly StylesheetParser Parser = new(
        includeUnknownRules: true, includeUnknownDeclarations: true, tolerateInvalidSelectors: true, tolerateInvalidValues: true,
        preserveDuplicateProperties: true);

    /// <summary>
    /// Never cleared: a second Read on the same reader would add to the same list and go on with
    /// its order numbers.
    /// </summary>
    private readonly List<StyleRule> _rules = [];
    private string _css = "";

    public List<StyleRule> Read(string css)
    {
        _css = css;
        Stylesheet sheet;
        lock (Parser) sheet = Parser.Parse(css);
        foreach (IStyleRule rule in sheet.StyleRules) ReadRule((ExCSS.StyleRule)rule);
        return _rules;
    }

    /// <summary>Reads what stands between the braces of a rule, as in a document's "style" attribute.</summary>
    public StyleBlock ReadDeclarations(string css)
    {
        // The parser wants a whole rule, so the declarations get one; the added text has no line
        // break, which keeps reported lines right.
        _css = "*{" + css + "}";
        Stylesheet sheet;
        lock (Parser) sheet = Parser.Parse(_css);
        return sheet.StyleRules.FirstOrDefault() is ExCSS.StyleRule rule ? ReadBlock(rule, [], 0) : new();
    }

    private void ReadRule(ExCSS.StyleRule rule)
    {
        // Without a source text the subtraction gives null as well, and the start falls back to 0.
        int start = rule.StylesheetText?.Range.Start.Position - 1 ?? 0;
        List<CustomValue> customValues = [];
        StyleBlock block = ReadBlock(rule, customValues, start);
        IEnumerable<ISelector> selectors = rule.Selector is ListSelector list ? list : [rule.Selector];
        foreach (ISelector selector in selectors)
        {
            if (SelectorReader.TryRead(selector, out Selector? read)) _rules.Add(new(read, block, [.. customValues], _rules.Count));
            else Warn($"unknown selector \"{selector.Text.Trim()}\"", "", start);
        }
    }

    private StyleBlock ReadBlock(ExCSS.StyleRule rule, List<CustomValue> customValues, int start)
    {
        StyleBlock block = new();
        foreach (IProperty property in rule.Style)
        {
            string name = property.Name;
            if (Ignored.Contains(name)) continue;
            if (name.StartsWith("--", StringComparison.Ordinal)) customValues.Add(new(name, property.Original));
            else if (name == "background-image") ReadPicture(property, block, start);
            else if (!StyleProperties.ByName.TryGetValue(name, out StyleProperties.Reader? read))
                Warn($"unknown property \"{name}\"", name, start);
            else if (!read(property.Original, block)) Warn($"\"{name}\" cannot be \"{property.Original}\"", name, start);
        }
        return block;
    }

    private void ReadPicture(IProperty property, StyleBlock block, int start)
    {
        string text = property.Original.Trim();
        Picture? picture = null;
        if (text != "none")
        {
            string path = text.StartsWith("url(", StringComparison.Ordinal) ? text[4..^1].Trim().Trim('"', '\'') : text.Trim('"', '\'');
            picture = pictures?.Invoke(path);
            if (picture == null)
            {
                Warn($"no picture \"{path}\"", property.Name, start);
                return;
            }
        }
        block.Values.box.backgroundImage = picture;
        // Also reached for "none": a null picture that is marked as set differs from a property
        // never given.
        block.Set.Add(StyleProperty.BackgroundImage);
    }

    private void Warn(string problem, string near, int start)
    {
        start = Math.Clamp(start, 0, _css.Length);
        int place = Math.Max(start, _css.IndexOf(near, start, StringComparison.Ordinal));
        int line = firstLine + _css.AsSpan(0, place).Count('\n');
        EngineLog.Warning($"{fileName}({line}): {problem}");
    }
}
