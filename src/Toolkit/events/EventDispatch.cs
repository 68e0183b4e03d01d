using Engine;

namespace Toolkit;

/// <summary>Takes one event down to its target, up again, and through the default actions.</summary>
internal static class EventDispatch
{
    // Paths are reused; events sent by a handler take the next one.
    [ThreadStatic] private static Stack<List<VisualElement>>? _freePaths;

    public static void Send(EventBase e, VisualElement target)
    {
        e.Reset();
        e.target = target;
        _freePaths ??= new();
        List<VisualElement> path = _freePaths.Count > 0 ? _freePaths.Pop() : [];
        for (VisualElement? element = target; element != null; element = e.bubbles ? element.hierarchy.parent : null)
        {
            path.Add(element);
        }
        VisualElement? focused = target.panel?.focusedElement;
        RunHandlers(e, path);
        RunDefaultActions(e, path);
        // A press gives the focus to what it hits, unless a handler has moved it already.
        if (e is PointerDownEvent { isDefaultPrevented: false } && target.panel is { } panel && panel.focusedElement == focused)
        {
            panel.Focus.MoveToNearest(target);
        }
        e.currentTarget = null;
        e.phase = EventPhase.None;
        path.Clear();
        _freePaths.Push(path);
    }

    private static void RunHandlers(EventBase e, List<VisualElement> path)
    {
        Type type = e.GetType();
        bool forEnabledOnly = IsInput(e);
        bool hasComposite = path.Exists(static element => element.isCompositeRoot);
        for (int i = path.Count - 1; i >= 0 && !e.isPropagationStopped; i--)
        {
            if (hasComposite) e.target = TargetSeenFrom(path, i);
            Invoke(e, type, path[i], i == 0 ? EventPhase.AtTarget : EventPhase.TrickleDown, true, forEnabledOnly);
        }
        // At the target the handlers of the way up still run after a plain stop: it spares only other elements.
        if (!e.isImmediatePropagationStopped && (!e.isPropagationStopped || e.currentTarget == path[0]))
        {
            Invoke(e, type, path[0], EventPhase.AtTarget, false, forEnabledOnly);
        }
        for (int i = 1; i < path.Count && !e.isPropagationStopped; i++)
        {
            if (hasComposite) e.target = TargetSeenFrom(path, i);
            Invoke(e, type, path[i], EventPhase.BubbleUp, false, forEnabledOnly);
        }
        e.target = path[0];
    }

    /// <summary>The outermost composite root below the element at that place of the path, else the real target.</summary>
    private static VisualElement TargetSeenFrom(List<VisualElement> path, int index)
    {
        for (int i = index - 1; i > 0; i--)
        {
            if (path[i].isCompositeRoot) return path[i];
        }
        return path[0];
    }

    private static void Invoke(
        EventBase e, Type type, VisualElement element, EventPhase phase, bool tricklesDown, bool forEnabledOnly)
    {
        e.currentTarget = element;
        if (element.Handlers == null || (forEnabledOnly && !element.enabledInHierarchy)) return;
        e.phase = phase;
        element.Handlers.Invoke(e, type, tricklesDown);
    }

    private static void RunDefaultActions(EventBase e, List<VisualElement> path)
    {
        e.phase = EventPhase.Default;
        bool forEnabledOnly = IsInput(e);
        for (int i = 0; i < path.Count && !e.isDefaultPrevented; i++)
        {
            if (!path[i].HasDefaultActions || (forEnabledOnly && !path[i].enabledInHierarchy)) continue;
            e.currentTarget = path[i];
            try
            {
                if (i == 0) path[i].ExecuteDefaultActionAtTarget(e);
                if (!e.isDefaultPrevented) path[i].ExecuteDefaultAction(e);
            }
            catch (Exception fault)
            {
                EngineLog.Error(fault);
            }
        }
    }

    // Disabled elements don't receive these; enabled ancestors do.
    private static bool IsInput(EventBase e) => e is PointerEvent or KeyEvent or TextInputEvent or CompositionEvent;
}
