/*
 * Keeps one element's sheets in the order they were added, and asks that element to match its
 * whole subtree again whenever the list really changes, so calls that change nothing cost no
 * restyling.
 */
using System.Collections;

namespace Toolkit;

/// <summary>The sheets attached to one element.</summary>
public sealed class StyleSheetList : IReadOnlyList<StyleSheet>
{
    private readonly VisualElement _owner;
    private readonly List<StyleSheet> _sheets = [];

    internal StyleSheetList(VisualElement owner) => _owner = owner;

    public int Count => _sheets.Count;
    public StyleSheet this[int index] => _sheets[index];

    public bool Contains(StyleSheet sheet) => _sheets.Contains(sheet);

    /// <summary>Adds the sheet as the strongest; adding it twice changes nothing.</summary>
    public void Add(StyleSheet sheet)
    {
        if (_sheets.Contains(sheet)) return;
        _sheets.Add(sheet);
        _owner.RequestStyle(StyleNeed.MatchSubtree);
    }

    public void Remove(StyleSheet sheet)
    {
        // List.Remove is false for a sheet that was not attached, so the owner is only asked when
        // a sheet has gone.
        if (_sheets.Remove(sheet)) _owner.RequestStyle(StyleNeed.MatchSubtree);
    }

    public void Clear()
    {
        if (_sheets.Count == 0) return;
        _sheets.Clear();
        _owner.RequestStyle(StyleNeed.MatchSubtree);
    }

    public IEnumerator<StyleSheet> GetEnumerator() => _sheets.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
