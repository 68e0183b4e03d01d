namespace Toolkit;

/// <summary>
/// Knows for every class, name and state which elements a change of it can restyle, over all sheets loaded so far.
/// </summary>
internal static class StyleReach
{
    private static readonly Lock Writing = new();
    private static Dictionary<int, Reach> _reaches = [];

    public static void Learn(IEnumerable<Selector> selectors)
    {
        lock (Writing)
        {
            Dictionary<int, Reach> reaches = new(_reaches); // readers keep the old one
            foreach (Selector selector in selectors)
            {
                for (int i = 0; i < selector.Parts.Length; i++)
                {
                    foreach (int id in selector.Parts[i].Ids())
                    {
                        Reach reach = reaches.GetValueOrDefault(id) ?? new(false, []);
                        reaches[id] = i == 0
                            ? reach with { Itself = true }
                            : reach with { DescendantKeys = [.. reach.DescendantKeys, selector.Parts[0].Key] };
                    }
                }
            }
            _reaches = reaches;
        }
    }

    /// <summary>Requests a new match where the change of <paramref name="id"/> on the element can matter.</summary>
    public static void Apply(VisualElement element, int id)
    {
        if (!_reaches.TryGetValue(id, out Reach? reach)) return;
        if (reach.Itself) element.RequestStyle(StyleNeed.Match);
        if (reach.DescendantKeys.Count > 0) ApplyBelow(element, reach.DescendantKeys);
    }

    private static void ApplyBelow(VisualElement element, HashSet<int> keys)
    {
        foreach (VisualElement child in element.OwnChildren)
        {
            if (HasKey(child, keys)) child.RequestStyle(StyleNeed.Match);
            ApplyBelow(child, keys);
        }
    }

    private static bool HasKey(VisualElement element, HashSet<int> keys)
    {
        if (keys.Contains(0) || (element.NameId != 0 && keys.Contains(element.NameId))) return true;
        foreach (int id in element.ClassIds)
        {
            if (keys.Contains(id)) return true;
        }
        foreach (int id in element.Kind.TypeNameIds)
        {
            if (keys.Contains(id)) return true;
        }
        return false;
    }

    private sealed record Reach(bool Itself, HashSet<int> DescendantKeys);
}
