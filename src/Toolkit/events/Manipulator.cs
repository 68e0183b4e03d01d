namespace Toolkit;

/// <summary>A behaviour that can be put on any element. Its handlers are unregistered when it is removed from there.</summary>
public abstract class Manipulator
{
    private Action? _unregister;

    /// <summary>Null while the manipulator is on no element.</summary>
    public VisualElement? target { get; private set; }

    /// <summary>The target, for handlers: they run only while there is one.</summary>
    protected VisualElement attachedTarget => target ?? throw new InvalidOperationException("The manipulator is on no element.");

    /// <summary>The place to call <c>Listen</c>.</summary>
    protected abstract void OnAttached();

    /// <summary>The place to end a gesture that is under way; the target is still set.</summary>
    protected virtual void OnDetaching() { }

    /// <summary>Registers a handler on the target, until the manipulator is removed.</summary>
    protected void Listen<TEvent>(Action<TEvent> handler, TrickleDown phase = TrickleDown.NoTrickleDown) where TEvent : EventBase =>
        Listen(attachedTarget, handler, phase);

    /// <summary>Registers a handler on another element, such as a part of the target, until the manipulator is removed.</summary>
    protected void Listen<TEvent>(VisualElement element, Action<TEvent> handler, TrickleDown phase = TrickleDown.NoTrickleDown)
        where TEvent : EventBase
    {
        element.RegisterCallback(handler, phase);
        _unregister += () => element.UnregisterCallback(handler, phase);
    }

    internal void AttachTo(VisualElement element)
    {
        target = element;
        OnAttached();
    }

    internal void Detach()
    {
        OnDetaching();
        _unregister?.Invoke();
        _unregister = null;
        target = null;
    }
}
