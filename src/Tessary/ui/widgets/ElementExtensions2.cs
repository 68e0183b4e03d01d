using Tessary.Blockwork;
using Toolkit;

namespace Tessary.OVGUI;

internal static class ElementExtensions2
{
    /// <summary>The root of the IDE around the element, else the topmost element.</summary>
    public static VisualElement? GetRoot(this VisualElement? element)
    {
        while (element is { parent: not null } and not IRootView) element = element.parent;
        return element;
    }

    /// <summary>Asks for a new frame; a changed transform needs no more.</summary>
    public static void MarkDirtyTransform(this VisualElement element) => element.MarkDirtyRepaint();
}
