namespace Tessary.Core;

/// <summary>
/// Listeners that may come and go while they are notified. The caller walks over the indices between
/// <see cref="Enter"/> and <see cref="Leave"/>; a listener that was removed meanwhile is null.
/// </summary>
public sealed class ListenerList<T> where T : class
{
    private readonly List<T?> _listeners = [];
    private int _walks;

    public int Count => _listeners.Count;

    public T? this[int index] => _listeners[index];

    /// <summary>Ignores a listener that is there already.</summary>
    public void Add(T listener)
    {
        if (!_listeners.Contains(listener)) _listeners.Add(listener);
    }

    public void Remove(T listener)
    {
        int at = _listeners.IndexOf(listener);
        if (at < 0) return;
        if (_walks == 0) _listeners.RemoveAt(at);
        else _listeners[at] = null; // the others keep their places
    }

    public void Enter() => _walks++;

    public void Leave()
    {
        if (--_walks == 0) _listeners.RemoveAll(static listener => listener == null);
    }
}
