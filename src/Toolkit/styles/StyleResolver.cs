/*
 * Matches sheet rules to elements and computes their styles, parents before children because text
 * values are inherited. Resolve walks down a subtree and skips branches that need nothing; Ensure
 * updates just one element and the ancestors it depends on. Both collect the style sheets from the
 * outermost ancestor inwards and pass each stale element to ResolveOne, which matches if needed
 * and then applies the rules. The lists are reused on each thread, so one run must end before
 * another starts there.
 */
namespace Toolkit;

/// <summary>Works out which rules match which elements, and what follows from them.</summary>
internal static class StyleResolver
{
    /// <summary>
    /// An initializer would run for one thread only, so each of these is created at first use.
    /// </summary>
    [ThreadStatic] private static List<StyleSheet>? _sheets;
    [ThreadStatic] private static List<(StyleRule Rule, int Sheet)>? _matches;
    [ThreadStatic] private static StyleRule[]? _lastMatched;

    /// <summary>Brings a subtree up to date. Elements that were resolved are added to <paramref name="resolved"/>.</summary>
    public static void Resolve(VisualElement root, List<VisualElement> resolved)
    {
        if (root.StyleNeed == StyleNeed.None && !root.DescendantsNeedStyle) return;
        List<StyleSheet> sheets = TakeSheetsAbove(root);
        Visit(root, sheets, false, resolved);
    }

    /// <summary>Brings one element up to date before its next turn, with the ancestors it inherits from.</summary>
    public static void Ensure(VisualElement element)
    {
        if (element.panel is { NeedsUpdate: false }) return;
        VisualElement? top = null;
        for (VisualElement? above = element; above != null; above = above.OwnParent)
        {
            // The loop goes on to the root, because an ancestor further up may be stale too.
            if (above.StyleNeed != StyleNeed.None) top = above;
        }
        if (top == null) return;
        List<StyleSheet> sheets = TakeSheetsAbove(top);
        EnsureFrom(top, element, sheets);
    }

    private static void EnsureFrom(VisualElement top, VisualElement element, List<StyleSheet> sheets)
    {
        if (element != top) EnsureFrom(top, element.OwnParent!, sheets); // top is an ancestor
        // Added even when this element is up to date, since the elements below it need these
        // sheets.
        if (element.OwnStyleSheets != null) sheets.AddRange(element.OwnStyleSheets);
        if (element.StyleNeed == StyleNeed.None) return;
        // Read now, because ResolveOne clears the need.
        bool matchesBelow = element.StyleNeed == StyleNeed.MatchSubtree;
        bool isInheritanceNew = ResolveOne(element, element.StyleNeed, sheets);
        element.panel?.ResolvedEarly.Add(element);
        if (!matchesBelow && !isInheritanceNew) return;
        foreach (VisualElement child in element.OwnChildren)
        {
            // All children are marked, not just the one on the path; the others wait for a later
            // walk.
            child.RequestStyle(matchesBelow ? StyleNeed.MatchSubtree : StyleNeed.Apply);
        }
    }

    private static void Visit(
        VisualElement element, List<StyleSheet> sheets, bool matchAll, List<VisualElement> resolved)
    {
        matchAll |= element.StyleNeed == StyleNeed.MatchSubtree;
        StyleNeed need = matchAll ? StyleNeed.Match : element.StyleNeed;
        if (need == StyleNeed.None && !element.DescendantsNeedStyle) return;

        int outerSheets = sheets.Count;
        if (element.OwnStyleSheets != null) sheets.AddRange(element.OwnStyleSheets);
        bool isInheritanceNew = false;
        if (need != StyleNeed.None)
        {
            isInheritanceNew = ResolveOne(element, need, sheets);
            resolved.Add(element);
        }
        element.DescendantsNeedStyle = false;
        List<VisualElement> children = element.OwnChildren;
        for (int i = 0; i < children.Count; i++)
        {
            // A stronger need is left alone, since matching ends in applying anyway.
            if (isInheritanceNew && children[i].StyleNeed == StyleNeed.None) children[i].StyleNeed = StyleNeed.Apply;
            Visit(children[i], sheets, matchAll, resolved);
        }
        // Takes this element's own sheets off again, so that its siblings do not match against
        // them.
        sheets.RemoveRange(outerSheets, sheets.Count - outerSheets);
    }

    private static bool ResolveOne(VisualElement element, StyleNeed need, List<StyleSheet> sheets)
    {
        element.StyleNeed = StyleNeed.None;
        if (need != StyleNeed.Apply) element.MatchedRules = Match(element, sheets);

        // Starting from the defaults each time leaves no trace of rules that no longer match.
        ComputedStyle values = ComputedStyle.Default;
        if (element.OwnParent != null) values.text = element.OwnParent.Computed.text;
        foreach (StyleRule rule in element.MatchedRules) rule.Block.ApplyTo(ref values);
        // Applied last, so it beats each rule whatever its weight.
        element.InlineBlock?.ApplyTo(ref values);
        return element.SetComputed(values);
    }

    /// <summary>All rules that match, the strongest last.</summary>
    private static StyleRule[] Match(VisualElement element, List<StyleSheet> sheets)
    {
        List<(StyleRule Rule, int Sheet)> matches = _matches ??= [];
        matches.Clear();
        for (int i = 0; i < sheets.Count; i++) sheets[i].CollectMatches(element, i, matches);
        if (matches.Count == 0) return [];
        // Weight counts first, then the sheet nearer to the element, then the order of the rules.
        // List.Sort is not stable, so ties must be settled here: weight 101 from sheet 0 still
        // beats weight 100 from sheet 3.
        matches.Sort(static (a, b) =>
        {
            int byWeight = a.Rule.Selector.Weight.CompareTo(b.Rule.Selector.Weight);
            int bySheet = byWeight != 0 ? byWeight : a.Sheet.CompareTo(b.Sheet);
            return bySheet != 0 ? bySheet : a.Rule.Order.CompareTo(b.Rule.Order);
        });
        if (AreSame(element.MatchedRules, matches)) return element.MatchedRules;
        // Neighbours often match the same rules.
        if (!AreSame(_lastMatched ??= [], matches)) _lastMatched = [.. matches.Select(match => match.Rule)];
        // Several elements may share this array, so it must not be changed in place.
        return _lastMatched;
    }

    private static bool AreSame(StyleRule[] rules, List<(StyleRule Rule, int Sheet)> matches)
    {
        if (rules.Length != matches.Count) return false;
        for (int i = 0; i < rules.Length; i++)
        {
            if (rules[i] != matches[i].Rule) return false;
        }
        return true;
    }

    private static List<StyleSheet> TakeSheetsAbove(VisualElement element)
    {
        List<StyleSheet> sheets = _sheets ??= [];
        sheets.Clear();
        AddFrom(element.OwnParent);
        return sheets;

        void AddFrom(VisualElement? above)
        {
            if (above == null) return;
            // Going up before adding puts outer sheets first, so a higher index means a nearer
            // sheet.
            AddFrom(above.OwnParent);
            if (above.OwnStyleSheets != null) sheets.AddRange(above.OwnStyleSheets);
        }
    }
}
