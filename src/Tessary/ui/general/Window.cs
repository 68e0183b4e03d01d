using Toolkit;

namespace Tessary.OpenUI;

/// <summary>Content under four layers: for navigation, pop-ups, dialogs and pop-overs.</summary>
[MarkupName("OpenUI.Window")]
internal class Window : VisualElement
{
    public Window() => Init();

    public VisualElement content { get; } = new();

    public NavLayer navLayer { get; } = new();

    public PopLayer popupLayer { get; } = new();

    public DialogLayer dialogLayer { get; } = new();

    public PopLayer popoverLayer { get; } = new();

    public override VisualElement contentContainer => content;

    public Window? RootWindow => Above(this);

    /// <summary>The outermost window that the element is shown in. A panel's own root is always a plain element.</summary>
    internal static Window? Above(VisualElement element)
    {
        if (element.panel is null) return null;
        Window? outermost = null;
        for (VisualElement? at = element; at != null; at = at.hierarchy.parent)
            if (at is Window window) outermost = window;
        return outermost;
    }

    /// <summary>Adds own parts that each cover the holder. Only what is put into them takes presses.</summary>
    internal static void Stack(VisualElement holder, params ReadOnlySpan<(string Name, VisualElement Part)> parts)
    {
        foreach (var (name, part) in parts)
        {
            (part.name, part.pickingMode, part.style.position) = (name, PickingMode.Ignore, Position.Absolute);
            part.style.left = part.style.top = part.style.right = part.style.bottom = 0f;
            holder.hierarchy.Add(part);
        }
    }

    protected virtual void Init() => Stack(
        this, ("content", content), ("nav-layer", navLayer), ("popup-layer", popupLayer), ("dialog-layer", dialogLayer),
        ("popover-layer", popoverLayer));
}
