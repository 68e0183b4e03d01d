/*
 * Maps each event name to its owners and their callbacks, with every access to the map under one
 * lock. Dispatching copies the callbacks under the lock but calls them outside it, so a slow
 * callback doesn't hold up other threads that register.
 */
namespace Tessary.Core;

/// <summary>Events of the whole program: one callback for each owner and event. Callbacks run on the dispatching thread.</summary>
public sealed class IDEEventDispatcher : Singleton<IDEEventDispatcher>
{
    private readonly Lock _lock = new();
    private readonly Dictionary<string, Dictionary<object, EventCallback>> eventMap = [];

    public void RegisterEvent(object obj, string eventId, EventCallback callback)
    {
        lock (_lock)
        {
            if (!eventMap.TryGetValue(eventId, out Dictionary<object, EventCallback>? owners))
            {
                // Owners are told apart by identity, so two objects that are equal by value keep
                // separate callbacks.
                eventMap[eventId] = owners = new(ReferenceEqualityComparer.Instance);
            }

            // Registering again replaces the owner's earlier callback for this event.
            owners[obj] = callback;
        }
    }

    public void UnRegisterEvent(object obj, string eventId)
    {
        lock (_lock) eventMap.GetValueOrDefault(eventId)?.Remove(obj);
    }

    public void UnRegisterObject(object obj)
    {
        lock (_lock)
        {
            foreach (Dictionary<object, EventCallback> owners in eventMap.Values) owners.Remove(obj);
        }
    }

    /// <summary>Calls those registered when it begins, so that callbacks may register and unregister.</summary>
    public void DispatchEvent(string eventId, params object?[] param)
    {
        KeyValuePair<object, EventCallback>[] registered;
        lock (_lock) registered = eventMap.GetValueOrDefault(eventId)?.ToArray() ?? [];
        var failures = new Failures();
        foreach ((object owner, EventCallback callback) in registered)
        {
            // An earlier callback may have unregistered or replaced this one since the copy was
            // made; a replacement waits for the next dispatch.
            if (!IsRegistered(owner, eventId, callback)) continue;
            try
            {
                callback(param);
            }
            catch (Exception e)
            {
                // Collected, so that one failing callback doesn't keep the rest from being called.
                failures.Add(e);
            }
        }

        failures.ThrowFirst();
    }

    /// <summary>Forgets all registrations; each scene begins with it.</summary>
    public void Reset()
    {
        lock (_lock) eventMap.Clear();
    }

    private bool IsRegistered(object owner, string eventId, EventCallback callback)
    {
        lock (_lock) return eventMap.GetValueOrDefault(eventId)?.GetValueOrDefault(owner) == callback;
    }
}
