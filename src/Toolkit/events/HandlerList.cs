/*
 * Stores callbacks with their exact event type and phase, and runs the matching ones for an
 * element. EventDispatch calls Invoke once per phase, so at the target the downward handlers
 * finish before the upward ones start. Registration and removal swap the array, while a flag on
 * each entry carries a removal into a walk already under way.
 */
using Engine;

namespace Toolkit;

/// <summary>The handlers of one element in the order of their registration.</summary>
internal sealed class HandlerList
{
    // Replaced on every change, so a running dispatch keeps walking the array it began with.
    private Handler[] _handlers = [];

    public void Add<TEvent>(Action<TEvent> callback, bool tricklesDown) where TEvent : EventBase
    {
        // The same callback may be stored once per phase; a repeat is ignored and keeps its first
        // place.
        if (Find(callback, tricklesDown) < 0) _handlers = [.. _handlers, new Handler<TEvent>(callback, tricklesDown)];
    }

    public void Remove<TEvent>(Action<TEvent> callback, bool tricklesDown) where TEvent : EventBase
    {
        int index = Find(callback, tricklesDown);
        if (index < 0) return;
        // A running Invoke still walks the old array, so only this flag keeps it from calling the
        // removed handler.
        _handlers[index].IsRemoved = true;
        _handlers = [.. _handlers[..index], .. _handlers[(index + 1)..]];
    }

    public bool Has(Type eventType)
    {
        foreach (Handler handler in _handlers)
        {
            if (handler.EventType == eventType) return true;
        }
        return false;
    }

    public void Invoke(EventBase e, Type eventType, bool tricklesDown)
    {
        foreach (Handler handler in _handlers)
        {
            // Types must be equal: a handler for PointerEvent doesn't run for a PointerDownEvent.
            if (handler.EventType != eventType || handler.TricklesDown != tricklesDown || handler.IsRemoved) continue;
            try
            {
                handler.Invoke(e);
            }
            catch (Exception fault) // one faulty handler must not silence the others, nor stop the frame
            {
                EngineLog.Error(fault);
            }
            if (e.isImmediatePropagationStopped) return;
        }
    }

    /// <summary>
    /// Delegates compare by target and method, so a newly created delegate for the same method is
    /// found.
    /// </summary>
    private int Find(Delegate callback, bool tricklesDown) => Array.FindIndex(
        _handlers, handler => handler.TricklesDown == tricklesDown && handler.Callback.Equals(callback));

    private abstract class Handler(Delegate callback, Type eventType, bool tricklesDown)
    {
        public readonly Delegate Callback = callback;
        public readonly Type EventType = eventType;
        public readonly bool TricklesDown = tricklesDown;
        public bool IsRemoved;

        public abstract void Invoke(EventBase e);
    }

    private sealed class Handler<TEvent>(Action<TEvent> callback, bool tricklesDown)
        : Handler(callback, typeof(TEvent), tricklesDown) where TEvent : EventBase
    {
        public override void Invoke(EventBase e) => callback((TEvent)e);
    }
}
