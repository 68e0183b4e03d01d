namespace Tessary.Core;

/// <summary>Named events of one object.</summary>
public class EventEmitter
{
    private readonly Dictionary<string, ListenerList<EventCallback>> eventListerns = [];

    public void AddListener(string eventId, EventCallback callBack)
    {
        if (!eventListerns.TryGetValue(eventId, out ListenerList<EventCallback>? callbacks)) eventListerns[eventId] = callbacks = new();
        callbacks.Add(callBack);
    }

    public void RemoveLisener(string eventId, EventCallback callBack)
    {
        if (eventListerns.TryGetValue(eventId, out ListenerList<EventCallback>? callbacks)) callbacks.Remove(callBack);
    }

    /// <summary>Listeners added meanwhile are called too.</summary>
    public void EmitEvent(string eventId, params object?[] param)
    {
        if (!eventListerns.TryGetValue(eventId, out ListenerList<EventCallback>? callbacks)) return;
        var failures = new Failures();
        callbacks.Enter();
        for (int i = 0; i < callbacks.Count; i++)
        {
            try
            {
                callbacks[i]?.Invoke(param);
            }
            catch (Exception e)
            {
                failures.Add(e);
            }
        }

        callbacks.Leave();
        failures.ThrowFirst();
    }

    /// <summary>Also true when all listeners of the name have left. Emitters ask before they gather parameters.</summary>
    public bool HasListener(string eventId) => eventListerns.ContainsKey(eventId);
}
