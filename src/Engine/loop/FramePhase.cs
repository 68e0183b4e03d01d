namespace Engine;

/// <summary>
/// Callbacks that take their turn at one point of every frame, in the order in which they joined.
/// One that fails is logged and the others go on. Callbacks may add and remove callbacks, themselves included.
/// </summary>
public sealed class FramePhase
{
    private readonly FramePhase<object?> _callbacks = new();

    public void Add(Action callback) => _callbacks.Add(callback, _ => callback());

    public void Remove(Action callback) => _callbacks.Remove(callback);

    internal void Run() => _callbacks.Run(null);
}

/// <summary>As <see cref="FramePhase"/>, with something handed to each callback, such as the canvas to draw on.</summary>
public sealed class FramePhase<T>
{
    private readonly List<(Delegate Key, Action<T> Call)?> _callbacks = [];
    private readonly HashSet<string> _reported = [];
    private bool _isRunning;

    public void Add(Action<T> callback) => Add(callback, callback);

    public void Remove(Action<T> callback) => Remove((Delegate)callback);

    internal void Add(Delegate key, Action<T> call) => _callbacks.Add((key, call));

    internal void Remove(Delegate key)
    {
        var index = _callbacks.FindIndex(callback => callback?.Key.Equals(key) == true);
        if (index < 0) return;
        if (_isRunning) _callbacks[index] = null;
        else _callbacks.RemoveAt(index);
    }

    internal void Run(T argument)
    {
        _isRunning = true;
        // Callbacks that join now wait for the next frame.
        var count = _callbacks.Count;
        for (var i = 0; i < count; i++)
        {
            if (_callbacks[i] is not { } callback) continue;
            try
            {
                callback.Call(argument);
            }
            catch (Exception exception)
            {
                // What fails in every frame is reported once.
                if (_reported.Add(exception.ToString())) EngineLog.Error(exception);
            }
        }

        _isRunning = false;
        _callbacks.RemoveAll(callback => callback == null);
    }
}
