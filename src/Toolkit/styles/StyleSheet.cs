namespace Toolkit;

/// <summary>Rules for the looks of elements, read from CSS text. Attach it with <see cref="VisualElement.styleSheets"/>.</summary>
public sealed class StyleSheet
{
    private readonly Dictionary<int, List<StyleRule>> _rulesByKey = [];

    private StyleSheet(List<StyleRule> rules)
    {
        foreach (StyleRule rule in rules)
        {
            int key = rule.Selector.Parts[0].Key;
            if (!_rulesByKey.TryGetValue(key, out List<StyleRule>? filed)) _rulesByKey[key] = filed = [];
            filed.Add(rule);
        }
        StyleReach.Learn(rules.Select(rule => rule.Selector));
    }

    /// <summary>Reads a sheet. What it cannot read is reported with file and line and left out; the rest holds.</summary>
    /// <param name="fileName">For reports only.</param>
    /// <param name="pictures">Finds the pictures the sheet names; null leaves them out.</param>
    public static StyleSheet Parse(string css, string fileName = "style sheet", Func<string, Picture?>? pictures = null) =>
        new(new StyleSheetReader(fileName, pictures).Read(css));

    internal void CollectMatches(VisualElement element, int sheet, List<(StyleRule, int)> matches)
    {
        Collect(0);
        if (element.NameId != 0) Collect(element.NameId);
        foreach (int id in element.ClassIds) Collect(id);
        foreach (int id in element.Kind.TypeNameIds) Collect(id);

        void Collect(int key)
        {
            if (!_rulesByKey.TryGetValue(key, out List<StyleRule>? rules)) return;
            foreach (StyleRule rule in rules)
            {
                if (rule.Selector.Matches(element)) matches.Add((rule, sheet));
            }
        }
    }
}
