namespace Toolkit;

// Children have an order: later ones are drawn over earlier ones and are hit first.
// The members here speak of the logical children, which lie in the content container; `hierarchy` speaks of the own ones.
public partial class VisualElement
{
    private static readonly List<VisualElement> NoChildren = []; // shared by all leaves, never filled

    private List<VisualElement> _children = NoChildren;
    private VisualElement? _parent;
    private VisualElement? _logicalParent;

    /// <summary>The element that takes what is added to this one. Null refuses children.</summary>
    public virtual VisualElement? contentContainer => this;

    /// <summary>The element this one was added to, even if a container inside it holds the child.</summary>
    public VisualElement? parent => _logicalParent;

    /// <summary>The own children, past any content container.</summary>
    public Hierarchy hierarchy => new(this);

    public int childCount => Container?._children.Count ?? 0;

    public VisualElement this[int index] =>
        Container?._children[index] ?? throw new ArgumentOutOfRangeException(nameof(index));

    internal List<VisualElement> OwnChildren => _children;

    internal VisualElement? OwnParent => _parent;

    public IReadOnlyList<VisualElement> Children() => Container?._children ?? (IReadOnlyList<VisualElement>)[];

    public void Add(VisualElement child) => Insert(childCount, child);

    /// <summary>Puts the child before the one that now has this index, taking it from where it was.</summary>
    public void Insert(int index, VisualElement child)
    {
        VisualElement container = Container ?? throw new InvalidOperationException($"{this} takes no children.");
        container.InsertOwn(index, child);
        child._logicalParent = this;
    }

    /// <summary>Removes a child; nothing happens when it is not one.</summary>
    public void Remove(VisualElement child)
    {
        if (child._parent != null && child._parent == Container) child.RemoveFromHierarchy();
    }

    public void RemoveAt(int index) => this[index].RemoveFromHierarchy();

    public void Clear()
    {
        for (int i = childCount - 1; i >= 0; i--) this[i].RemoveFromHierarchy();
    }

    public void RemoveFromHierarchy() => _parent?.RemoveOwn(this);

    public int IndexOf(VisualElement child) => Container?._children.IndexOf(child) ?? -1;

    /// <summary>Whether <paramref name="other"/> is this element or lies anywhere in it.</summary>
    public bool Contains(VisualElement? other)
    {
        while (other != null && other != this) other = other._parent;
        return other != null;
    }

    /// <summary>Makes the element the last of its siblings, which is drawn over the others.</summary>
    public void BringToFront() => _parent?.MoveOwn(this, _parent._children.Count - 1);

    public void SendToBack() => _parent?.MoveOwn(this, 0);

    /// <summary>Moves or inserts the element directly before <paramref name="sibling"/>, which then covers it.</summary>
    public void PlaceBehind(VisualElement sibling) => PlaceAt(sibling, 0);

    /// <summary>Moves or inserts the element directly after <paramref name="sibling"/>, which it then covers.</summary>
    public void PlaceInFront(VisualElement sibling) => PlaceAt(sibling, 1);

    /// <summary>Sorts the children; equal ones keep their order.</summary>
    public void Sort(Comparison<VisualElement> comparison) => Container?.SortOwn(comparison);

    /// <summary>First descendant of type <typeparamref name="T"/>, children before their next siblings.</summary>
    public T? Q<T>(string? name = null, string? className = null) where T : VisualElement
    {
        foreach (VisualElement child in _children)
        {
            if (child is T match && child.Matches(name, className)) return match;
            if (child.Q<T>(name, className) is { } found) return found;
        }
        return null;
    }

    public VisualElement? Q(string? name = null, string? className = null) => Q<VisualElement>(name, className);

    /// <summary>All matching descendants, children before their next siblings.</summary>
    public List<T> QueryAll<T>(string? name = null, string? className = null) where T : VisualElement
    {
        List<T> found = [];
        Collect(this);
        return found;

        void Collect(VisualElement element)
        {
            foreach (VisualElement child in element._children)
            {
                if (child is T match && child.Matches(name, className)) found.Add(match);
                Collect(child);
            }
        }
    }

    /// <summary>First ancestor of type <typeparamref name="T"/>, the element itself included.</summary>
    public T? FirstAncestorOrSelf<T>() where T : VisualElement
    {
        VisualElement? element = this;
        while (element != null && element is not T) element = element._parent;
        return (T?)element;
    }

    /// <summary>Where children really lie: a content container may have one itself.</summary>
    private VisualElement? Container
    {
        get
        {
            VisualElement? container = contentContainer;
            return container == this ? this : container?.Container;
        }
    }

    private bool Matches(string? name, string? className) =>
        (name == null || _name == name) && (className == null || ClassListContains(className));

    private void PlaceAt(VisualElement sibling, int offset)
    {
        VisualElement place = sibling._parent ?? throw new InvalidOperationException($"{sibling} has no parent.");
        if (_parent == place)
        {
            int from = place._children.IndexOf(this), to = place._children.IndexOf(sibling) + offset;
            place.MoveOwn(this, from < to ? to - 1 : to);
            return;
        }
        VisualElement? logicalParent = sibling._logicalParent;
        place.InsertOwn(place._children.IndexOf(sibling) + offset, this);
        _logicalParent = logicalParent;
    }

    internal void InsertOwn(int index, VisualElement child)
    {
        if (child.Contains(this)) throw new InvalidOperationException($"{child} cannot lie in itself.");
        if (child._parent == this && index > _children.IndexOf(child)) index--;
        child.RemoveFromHierarchy();
        if (_children == NoChildren) _children = [];
        _children.Insert(index, child);
        child._parent = child._logicalParent = this;
        child.UpdateEnabled();
        child.OnParentChanged();
        if (panel != null) child.EnterPanel(panel);
    }

    private void RemoveOwn(VisualElement child)
    {
        if (child.panel != null) child.LeavePanel();
        if (child._parent != this) return; // a detach handler has moved it already
        _children.Remove(child);
        child._parent = child._logicalParent = null;
        child.UpdateEnabled();
        MarkLayoutDirty();
        MarkBoundsDirty();
        MarkContentChanged();
    }

    private void MoveOwn(VisualElement child, int index)
    {
        if (_children[index] == child) return;
        _children.Remove(child);
        _children.Insert(index, child);
        OnOrderChanged();
    }

    internal void SortOwn(Comparison<VisualElement> comparison)
    {
        VisualElement[] sorted = [.. _children.Order(Comparer<VisualElement>.Create(comparison))]; // stable
        if (_children.SequenceEqual(sorted)) return;
        _children.Clear();
        _children.AddRange(sorted);
        OnOrderChanged();
    }

    private void OnOrderChanged()
    {
        MarkLayoutDirty();
        MarkDirtyRepaint();
    }

    private void EnterPanel(Panel newPanel)
    {
        List<VisualElement> entered = [];
        Set(this);
        foreach (VisualElement element in entered)
        {
            // A handler may have removed elements that come later.
            if (element.panel == newPanel && element.Listens(typeof(AttachToPanelEvent)))
            {
                element.SendEvent(new AttachToPanelEvent { panel = newPanel });
            }
        }

        void Set(VisualElement element)
        {
            element.panel = newPanel;
            element._worldVersion = -1;
            newPanel.Schedule.OnAttached(element);
            if (element._afterLayout != null) newPanel.Layout.AddWaiting(element);
            // Laid out by hand before it came here: its first geometry event is still due.
            if (!element._wasReported) element._parent?.MarkLayoutDirty();
            if (element.LayoutState.IsDirty && element.Computed.layout.position == Position.Absolute)
            {
                newPanel.Layout.AddDirtyRoot(element);
            }
            entered.Add(element);
            foreach (VisualElement child in element._children) Set(child);
        }
    }

    private void LeavePanel()
    {
        Panel oldPanel = panel!; // callers have checked it
        List<VisualElement> leaving = [];
        Collect(this);
        oldPanel.OnLeaving(this);
        foreach (VisualElement element in leaving)
        {
            if (element.panel == oldPanel && element.Listens(typeof(DetachFromPanelEvent)))
            {
                element.SendEvent(new DetachFromPanelEvent { panel = oldPanel });
            }
        }
        foreach (VisualElement element in leaving)
        {
            if (element.panel != oldPanel) continue;
            oldPanel.Schedule.OnDetached(element);
            if (element._staysStill) oldPanel.ForgetPicture(element);
            element.panel = null;
        }

        void Collect(VisualElement element)
        {
            leaving.Add(element);
            foreach (VisualElement child in element._children) Collect(child);
        }
    }

    internal void BecomeRootOf(Panel newPanel) => EnterPanel(newPanel);
}
