namespace Toolkit;

/// <summary>
/// Knows for every class, name and state which elements a change of it can restyle, over all sheets loaded so far.
/// </summary>
internal static class StyleReach
{
    private static readonly Lock Writing = new();
    private static Dictionary<int, Reach[]> _reaches = [];

    public static void Learn(IEnumerable<Selector> selectors)
    {
        lock (Writing)
        {
            Dictionary<int, Reach[]> reaches = new(_reaches); // readers keep the old one
            foreach (Selector selector in selectors)
            {
                for (int i = 0; i < selector.Parts.Length; i++)
                {
                    Reach reach = new(selector.Parts[i].Key, i == 0, selector.Parts[0].Key);
                    foreach (int id in selector.Parts[i].Ids())
                    {
                        Reach[] known = reaches.GetValueOrDefault(id, []);
                        if (!known.Contains(reach)) reaches[id] = [.. known, reach];
                    }
                }
            }
            _reaches = reaches;
        }
    }

    /// <summary>Requests a new match where the change of <paramref name="id"/> on the element can matter.</summary>
    public static void Apply(VisualElement element, int id)
    {
        if (!_reaches.TryGetValue(id, out Reach[]? reaches)) return;
        foreach (Reach reach in reaches)
        {
            if (reach.HolderKey != id && !HasKey(element, reach.HolderKey)) continue;
            if (reach.IsSubject) element.RequestStyle(StyleNeed.Match);
            else ApplyBelow(element, reach.SubjectKey);
        }
    }

    private static void ApplyBelow(VisualElement element, int key)
    {
        foreach (VisualElement child in element.OwnChildren)
        {
            if (HasKey(child, key)) child.RequestStyle(StyleNeed.Match);
            ApplyBelow(child, key);
        }
    }

    private static bool HasKey(VisualElement element, int key) =>
        key == 0 || element.NameId == key || Array.IndexOf(element.ClassIds, key) >= 0
        || Array.IndexOf(element.Kind.TypeNameIds, key) >= 0;

    /// <param name="HolderKey">What an element must have for its class or state to count.</param>
    /// <param name="IsSubject">Whether the rule styles that element itself; else descendants with the subject's key.</param>
    private readonly record struct Reach(int HolderKey, bool IsSubject, int SubjectKey);
}
