using Engine;

namespace Toolkit;

/// <summary>
/// One box of the interface: it has children, a place, a look, and gets events. Widgets derive from it.
/// </summary>
public partial class VisualElement
{
    private string _name = "";
    private bool _isEnabledSelf = true;

    public VisualElement() => Kind = ElementKind.Of(GetType());

    /// <summary>Found by <see cref="Q{T}"/> and by "#name" in sheets.</summary>
    public string name
    {
        get => _name;
        set
        {
            if (_name == value) return;
            int old = NameId;
            _name = value;
            NameId = StyleNames.IdOfElementName(value);
            OnSelectorPartChanged(old, NameId);
        }
    }

    /// <summary>Null while the element is in no window.</summary>
    public Panel? panel { get; private set; }

    /// <summary>What <see cref="SetEnabled"/> last said of this element alone.</summary>
    public bool enabledSelf => _isEnabledSelf;

    /// <summary>False when the element or an ancestor is disabled: it gets no input and matches ":disabled".</summary>
    public bool enabledInHierarchy { get; private set; } = true;

    public bool focusable { get; set; }

    /// <summary>Hands a focus it receives on to its first focusable descendant.</summary>
    public bool delegatesFocus { get; set; }

    /// <summary>Handlers outside the element see the events of its descendants as its own.</summary>
    public bool isCompositeRoot { get; set; }

    /// <summary>Whether pointers can hit the element. The style property "picking" does the same from a sheet.</summary>
    public PickingMode pickingMode
    {
        get => Computed.box.picking;
        set => style.picking = value;
    }

    /// <summary>The look of the mouse over the element and what is in it. Null leaves that to the parent.</summary>
    public CursorShape? cursor { get; set; }

    /// <summary>Another click undoes the last one. So a double click counts as one.</summary>
    public bool togglesOnClick { get; set; }

    internal ElementKind Kind { get; }

    internal int NameId { get; private set; }

    internal List<ScheduledItem>? ScheduledItems { get; set; }

    /// <summary>Items that run later, while the element is in a panel.</summary>
    public ElementSchedule schedule => new(this);

    public void SetEnabled(bool isEnabled)
    {
        if (_isEnabledSelf == isEnabled) return;
        _isEnabledSelf = isEnabled;
        UpdateEnabled();
    }

    public void Focus() => panel?.Focus.MoveTo(this);

    /// <summary>Takes the focus from the element, or from the descendant to which it handed it on.</summary>
    public void Blur()
    {
        if (panel?.focusedElement is not { } focused) return;
        if (focused == this || (delegatesFocus && Contains(focused))) panel.Focus.MoveTo(null);
    }

    public override string ToString() => _name.Length == 0 ? GetType().Name : $"{GetType().Name} #{_name}";

    private void UpdateEnabled()
    {
        bool isEnabled = _isEnabledSelf && (_parent?.enabledInHierarchy ?? true);
        if (enabledInHierarchy == isEnabled) return;
        enabledInHierarchy = isEnabled;
        SetState(ElementState.Disabled, !isEnabled);
        if (!isEnabled && panel?.focusedElement == this) panel.Focus.MoveTo(null);
        foreach (VisualElement child in _children) child.UpdateEnabled();
    }
}
