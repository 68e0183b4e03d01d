using Engine;

namespace Toolkit;

/// <summary>Knows which element has the focus and hands it the keyboard.</summary>
internal sealed class FocusController(Panel panel)
{
    public VisualElement? Focused { get; private set; }

    public void MoveTo(VisualElement? element)
    {
        element = element == null ? null : Taker(element);
        if (element != null && element.panel != panel) return;
        VisualElement? old = Focused;
        if (old == element) return;
        Focused = element;
        old?.SetState(ElementState.Focus, false);
        element?.SetState(ElementState.Focus, true);
        old?.SendEvent(new FocusOutEvent { relatedTarget = element });
        old?.SendEvent(new BlurEvent { relatedTarget = element });
        if (Focused != element || element == null) return; // a handler has moved it on
        element.SendEvent(new FocusInEvent { relatedTarget = old });
        element.SendEvent(new FocusEvent { relatedTarget = old });
    }

    /// <summary>Focuses what a press hit: the first focusable element on the way up, else none.</summary>
    public void MoveToNearest(VisualElement target)
    {
        VisualElement? element = target;
        while (element != null && Taker(element) == null) element = element.OwnParent;
        MoveTo(element);
    }

    public void OnKey(in KeyInput key)
    {
        KeyEvent e = key.IsDown ? new KeyDownEvent() : new KeyUpEvent();
        (e.keyCode, e.place, e.modifiers, e.isRepeat) = (key.Key, key.Place, key.Modifiers, key.IsRepeat);
        Send(e);
    }

    public void Send(EventBase e) => (Focused ?? panel.root).SendEvent(e);

    public void OnLeaving(VisualElement subtree)
    {
        if (subtree.Contains(Focused)) MoveTo(null);
    }

    private static VisualElement? Taker(VisualElement element)
    {
        if (!element.enabledInHierarchy) return null;
        if (element.delegatesFocus && FirstIn(element) is { } inner) return inner;
        return element.focusable ? element : null;
    }

    private static VisualElement? FirstIn(VisualElement element)
    {
        foreach (VisualElement child in element.OwnChildren)
        {
            if (child.Computed.layout.display == Display.None) continue;
            if ((Taker(child) ?? FirstIn(child)) is { } found) return found;
        }
        return null;
    }
}
