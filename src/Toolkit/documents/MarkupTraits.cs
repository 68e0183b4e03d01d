namespace Toolkit;

/// <summary>
/// The attributes that documents can set on an element. A widget with more of them has a nested class
/// <c>MarkupTraits</c>, derived from that of its base, which derived widgets take over.
/// </summary>
public class MarkupTraits
{
    private readonly MarkupAttribute<string> _name = new("name", "");
    private readonly MarkupAttribute<string> _classes = new("class", "");
    private readonly MarkupAttribute<bool> _enabled = new("enabled", true);
    private readonly MarkupAttribute<bool> _focusable = new("focusable", false);
    private readonly MarkupAttribute<PickingMode> _picking = new("picking", PickingMode.Position);

    /// <summary>Sets the element up from its attributes. Call the base's first.</summary>
    public virtual void Init(VisualElement element, AttributeBag attributes)
    {
        element.name = _name.Read(attributes);
        foreach (string name in _classes.Read(attributes).Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            element.AddToClassList(name);
        }
        if (!_enabled.Read(attributes)) element.SetEnabled(false);
        if (attributes.Has("focusable")) element.focusable = _focusable.Read(attributes);
        if (attributes.Has("picking")) element.pickingMode = _picking.Read(attributes);
    }
}
