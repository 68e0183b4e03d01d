namespace Toolkit;

/// <summary>Conditions on one element, such as "Label.title:hover".</summary>
internal sealed class SelectorPart
{
    public int TypeId;
    public int NameId;
    public readonly List<int> ClassIds = [];
    public ElementState States;

    /// <summary>Whether the next part to the left speaks of the parent; else of any ancestor.</summary>
    public bool IsChildOfNext;

    /// <summary>What a sheet files the part under: the rarest of its conditions.</summary>
    public int Key => NameId != 0 ? NameId : ClassIds.FirstOrDefault(TypeId);

    public bool Matches(VisualElement element)
    {
        if (NameId != 0 && element.NameId != NameId) return false;
        if ((element.States & States) != States) return false;
        foreach (int id in ClassIds)
        {
            if (Array.IndexOf(element.ClassIds, id) < 0) return false;
        }
        return TypeId == 0 || Array.IndexOf(element.Kind.TypeNameIds, TypeId) >= 0;
    }

    public IEnumerable<int> Ids()
    {
        if (TypeId != 0) yield return TypeId;
        if (NameId != 0) yield return NameId;
        foreach (int id in ClassIds) yield return id;
        for (int state = 1; state < (int)ElementState.Last; state <<= 1)
        {
            if (((int)States & state) != 0) yield return state;
        }
    }
}

/// <summary>A whole selector, its parts from right to left.</summary>
internal sealed class Selector(SelectorPart[] parts, int weight)
{
    public SelectorPart[] Parts { get; } = parts;

    /// <summary>Greater ones win: names before classes and states before types.</summary>
    public int Weight { get; } = weight;

    public bool Matches(VisualElement element) => Parts[0].Matches(element) && MatchesAbove(element, 0);

    private bool MatchesAbove(VisualElement element, int part)
    {
        if (part == Parts.Length - 1) return true;
        for (VisualElement? above = element.OwnParent; above != null; above = above.OwnParent)
        {
            if (Parts[part + 1].Matches(above) && MatchesAbove(above, part + 1)) return true;
            if (Parts[part].IsChildOfNext) return false;
        }
        return false;
    }
}
