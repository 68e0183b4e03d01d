namespace Tessary.Core;

/// <summary>Events of the whole program: one callback for each owner and event.</summary>
internal sealed class IDEEventDispatcher : Singleton<IDEEventDispatcher>
{
    private readonly Dictionary<string, Dictionary<object, EventCallback>> eventMap = [];

    public void RegisterEvent(object obj, string eventId, EventCallback callback)
    {
        if (!eventMap.TryGetValue(eventId, out Dictionary<object, EventCallback>? owners))
        {
            eventMap[eventId] = owners = new(ReferenceEqualityComparer.Instance);
        }

        owners[obj] = callback;
    }

    public void UnRegisterEvent(object obj, string eventId)
    {
        if (eventMap.TryGetValue(eventId, out Dictionary<object, EventCallback>? owners)) owners.Remove(obj);
    }

    public void UnRegisterObject(object obj)
    {
        foreach (Dictionary<object, EventCallback> owners in eventMap.Values) owners.Remove(obj);
    }

    /// <summary>Calls those registered when it begins, so that callbacks may register and unregister.</summary>
    public void DispatchEvent(string eventId, params object?[] param)
    {
        if (!eventMap.TryGetValue(eventId, out Dictionary<object, EventCallback>? owners)) return;
        var failures = new Failures();
        foreach ((object owner, EventCallback callback) in owners.ToArray())
        {
            if (!owners.TryGetValue(owner, out EventCallback? current) || current != callback) continue;
            try
            {
                callback(param);
            }
            catch (Exception e)
            {
                failures.Add(e);
            }
        }

        failures.ThrowFirst();
    }

    /// <summary>Forgets all registrations; each scene begins with it.</summary>
    public void Reset() => eventMap.Clear();
}
