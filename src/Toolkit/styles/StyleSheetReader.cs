using ExCSS;

namespace Toolkit;

/// <summary>Turns CSS text into rules. Whatever it cannot read costs only that line, and a warning.</summary>
internal sealed class StyleSheetReader(string fileName, Func<string, Picture?>? pictures)
{
    // A border is drawn where it has a width and a colour; the style of its line says nothing more.
    private static readonly HashSet<string> Ignored =
        ["border-left-style", "border-top-style", "border-right-style", "border-bottom-style"];

    private static readonly StylesheetParser Parser = new(
        includeUnknownRules: true, includeUnknownDeclarations: true, tolerateInvalidSelectors: true, tolerateInvalidValues: true);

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

    private void ReadRule(ExCSS.StyleRule rule)
    {
        int start = rule.StylesheetText?.Range.Start.Position - 1 ?? 0;
        StyleBlock block = new();
        List<CustomValue> customValues = [];
        foreach (IProperty property in rule.Style)
        {
            if (Ignored.Contains(property.Name)) continue;
            if (property.Name.StartsWith("--", StringComparison.Ordinal)) customValues.Add(new(property.Name, property.Original));
            else if (property.Name == "background-image") ReadPicture(property, block, start);
            else if (!StyleProperties.ByName.TryGetValue(property.Name, out StyleProperties.Reader? read)) Warn($"unknown property \"{property.Name}\"", property.Name, start);
            else if (!read(property.Original, block)) Warn($"\"{property.Name}\" cannot be \"{property.Original}\"", property.Name, start);
        }
        IEnumerable<ISelector> selectors = rule.Selector is ListSelector list ? list : [rule.Selector];
        foreach (ISelector selector in selectors)
        {
            if (SelectorReader.TryRead(selector, out Selector? read)) _rules.Add(new(read, block, [.. customValues], _rules.Count));
            else Warn($"unknown selector \"{selector.Text.Trim()}\"", "", start);
        }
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
        block.Set.Add(StyleProperty.BackgroundImage);
    }

    private void Warn(string problem, string near, int start)
    {
        start = Math.Clamp(start, 0, _css.Length);
        int place = Math.Max(start, _css.IndexOf(near, start, StringComparison.Ordinal));
        int line = 1 + _css.AsSpan(0, place).Count('\n');
        Faults.Warn($"{fileName}({line}): {problem}");
    }
}
