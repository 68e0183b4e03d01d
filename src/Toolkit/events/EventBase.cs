namespace Toolkit;

public enum EventPhase : byte { None, TrickleDown, AtTarget, BubbleUp, Default }

/// <summary>
/// One thing that happened to an element. It travels from the root down to its target and up again; then the
/// elements' default actions run.
/// </summary>
public abstract class EventBase
{
    /// <summary>The element it happened to.</summary>
    public VisualElement? target { get; internal set; }

    /// <summary>The element whose handlers are running.</summary>
    public VisualElement? currentTarget { get; internal set; }

    public EventPhase phase { get; internal set; }

    /// <summary>Whether ancestors see the event too, on its way down and up.</summary>
    public virtual bool bubbles => true;

    public bool isPropagationStopped { get; private set; }
    public bool isImmediatePropagationStopped { get; private set; }
    public bool isDefaultPrevented { get; private set; }

    /// <summary>No further element sees the event; the rest of this element's handlers still do.</summary>
    public void StopPropagation() => isPropagationStopped = true;

    /// <summary>No further handler sees the event, on this element neither.</summary>
    public void StopImmediatePropagation() => isPropagationStopped = isImmediatePropagationStopped = true;

    /// <summary>Leaves out the default actions, those of the toolkit included.</summary>
    public void PreventDefault() => isDefaultPrevented = true;

    /// <summary>A copy that can be kept after the handlers have run, or sent again.</summary>
    public EventBase Copy()
    {
        var copy = (EventBase)MemberwiseClone();
        copy.Reset();
        return copy;
    }

    internal void Reset()
    {
        isPropagationStopped = isImmediatePropagationStopped = isDefaultPrevented = false;
        phase = EventPhase.None;
        currentTarget = null;
    }
}

public static class EventExtensions
{
    /// <summary>A copy to keep beyond the handler: the toolkit reuses its move event.</summary>
    public static T Keep<T>(this T e) where T : EventBase => (T)e.Copy();
}
