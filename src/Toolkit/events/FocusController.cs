using Engine;

namespace Toolkit;

/// <summary>Knows which element has the focus and hands it the keyboard.</summary>
internal sealed class FocusController(Panel panel)
{
    public VisualElement? Focused { get; private set; }

    /// <param name="byKey">The keyboard moves it, so the element gets no press of its own.</param>
    public void MoveTo(VisualElement? element, bool byKey = false)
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
        element.SendEvent(new FocusInEvent { relatedTarget = old, isByKey = byKey });
        element.SendEvent(new FocusEvent { relatedTarget = old, isByKey = byKey });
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
        e.keyCode = key.Key;
        e.modifiers = key.Modifiers;
        e.isRepeat = key.IsRepeat;
        Send(e);
        if (key is { IsDown: true, Key: Key.Tab } && (key.Modifiers & ~KeyModifiers.Shift) == 0 && !e.isDefaultPrevented)
        {
            MoveOn(forward: !e.shiftKey);
        }
    }

    public void Send(EventBase e) => (Focused ?? panel.root).SendEvent(e);

    public void OnLeaving(VisualElement subtree)
    {
        if (subtree.Contains(Focused)) MoveTo(null);
    }

    /// <summary>What is no longer displayed lets the keyboard go.</summary>
    public void LeaveHidden()
    {
        for (VisualElement? element = Focused; element != null; element = element.OwnParent)
        {
            if (element.Computed.layout.display != Display.None) continue;
            MoveTo(null);
            return;
        }
    }

    /// <summary>From one field to the next or the one before, in the order of the tree.</summary>
    private void MoveOn(bool forward)
    {
        if (Focused == null) return;
        List<VisualElement> takers = [];
        Collect(panel.root, takers);
        int from = takers.IndexOf(Taker(Focused) ?? Focused);
        for (int step = 1; from >= 0 && step < takers.Count; step++)
        {
            VisualElement next = takers[(from + (forward ? step : takers.Count - step)) % takers.Count];
            if (!IsInReach(next)) continue;
            MoveTo(next, byKey: true);
            return;
        }
    }

    private static void Collect(VisualElement element, List<VisualElement> takers)
    {
        if (element.Computed.layout.display == Display.None) return;
        if (Taker(element) is { } taker && !takers.Contains(taker)) takers.Add(taker);
        foreach (VisualElement child in element.OwnChildren) Collect(child, takers);
    }

    /// <summary>
    /// Whether a pointer could press it, too. What lies under a dialog is out of reach, what is scrolled away is fetched.
    /// </summary>
    private bool IsInReach(VisualElement element)
    {
        if (IsHit()) return true;
        for (VisualElement? above = element.OwnParent; above != null; above = above.OwnParent) (above as ScrollView)?.ScrollTo(element);
        return IsHit();

        bool IsHit() => element.Contains(panel.Pick(element.worldBound.center));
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
