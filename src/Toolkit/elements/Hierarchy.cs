/*
 * Wraps one element and works directly on its own child list; Add goes through Insert, while
 * Remove and Clear let the child detach itself.
 */
namespace Toolkit;

/// <summary>An element's own children, past any content container. Widgets build their inner parts with it.</summary>
public readonly struct Hierarchy
{
    private readonly VisualElement _element;

    internal Hierarchy(VisualElement element) => _element = element;

    public VisualElement? parent => _element.OwnParent;
    public int childCount => _element.OwnChildren.Count;
    public VisualElement this[int index] => _element.OwnChildren[index];

    public IReadOnlyList<VisualElement> Children() => _element.OwnChildren;
    public int IndexOf(VisualElement child) => _element.OwnChildren.IndexOf(child);
    public void Add(VisualElement child) => Insert(childCount, child);
    public void Insert(int index, VisualElement child) => _element.InsertOwn(index, child);

    public void Remove(VisualElement child)
    {
        // A child of another parent stays where it is, and no error is raised.
        if (child.OwnParent == _element) child.RemoveFromHierarchy();
    }

    public void Clear()
    {
        // Going from the end keeps the lower indexes valid while each removal shortens the list.
        for (int i = childCount - 1; i >= 0; i--) this[i].RemoveFromHierarchy();
    }

    public void Sort(Comparison<VisualElement> comparison) => _element.SortOwn(comparison);
}
