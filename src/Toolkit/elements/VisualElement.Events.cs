namespace Toolkit;

public enum TrickleDown : byte { NoTrickleDown, TrickleDown }

public partial class VisualElement
{
    private List<Manipulator>? _manipulators;

    internal HandlerList? Handlers { get; private set; }

    internal bool HasDefaultActions => Kind.HasDefaultActions;

    /// <summary>
    /// Calls <paramref name="callback"/> for each event of type <typeparamref name="TEvent"/> that reaches the element:
    /// on its way up, or on its way down if asked for. Handlers run in order of registration.
    /// </summary>
    public void RegisterCallback<TEvent>(
        Action<TEvent> callback, TrickleDown useTrickleDown = TrickleDown.NoTrickleDown) where TEvent : EventBase =>
        (Handlers ??= new()).Add(callback, useTrickleDown == TrickleDown.TrickleDown);

    public void UnregisterCallback<TEvent>(
        Action<TEvent> callback, TrickleDown useTrickleDown = TrickleDown.NoTrickleDown) where TEvent : EventBase =>
        Handlers?.Remove(callback, useTrickleDown == TrickleDown.TrickleDown);

    /// <summary>Runs all handlers of the event, made by code or by the panel, with this element as its target.</summary>
    public void SendEvent(EventBase e) => EventDispatch.Send(e, this);

    public void AddManipulator(Manipulator manipulator)
    {
        manipulator.target?.RemoveManipulator(manipulator);
        (_manipulators ??= []).Add(manipulator);
        manipulator.AttachTo(this);
    }

    public void RemoveManipulator(Manipulator manipulator)
    {
        if (_manipulators?.Remove(manipulator) == true) manipulator.Detach();
    }

    /// <summary>Sends all further events of the pointer to this element, wherever the pointer is.</summary>
    public void CapturePointer(int pointerId) => panel?.Pointers.Capture(pointerId, this);

    /// <summary>Ends a capture by this element; does nothing when another one holds the pointer.</summary>
    public void ReleasePointer(int pointerId)
    {
        if (HasPointerCapture(pointerId)) panel?.Pointers.Capture(pointerId, null);
    }

    public bool HasPointerCapture(int pointerId) => panel?.Pointers.CapturedBy(pointerId) == this;

    /// <summary>Runs after all handlers, for the target and then its ancestors, unless the default was prevented.</summary>
    protected internal virtual void ExecuteDefaultAction(EventBase e) { }

    /// <summary>Runs after all handlers, only for events aimed at this very element, unless the default was prevented.</summary>
    protected internal virtual void ExecuteDefaultActionAtTarget(EventBase e) { }

    /// <summary>Whether anything would notice such an event; spares making it.</summary>
    internal bool Listens(Type eventType) => HasDefaultActions || Handlers?.Has(eventType) == true;
}
