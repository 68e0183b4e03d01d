namespace Tessary.Framework;

public interface ITaskCompletionManager
{
    void UpdateCompletedTasks();
}

/// <summary>Makes tasks of work that can only be polled.</summary>
public abstract class CompletionPoller<K, TSource> : ITaskCompletionManager where TSource : KxTaskSource
{
    /// <summary>How many methods one manager resumes in a frame at most.</summary>
    public const int MaxCachedToRemove = 16;

    private readonly List<AsyncInfo> _added = [];
    private readonly List<AsyncInfo> _polled = [];
    private readonly List<AsyncInfo> _finished = new(MaxCachedToRemove);

    /// <summary>It is first asked in the next update.</summary>
    public void Add(K loader, TSource tcs) => _added.Add(new(loader, tcs));

    public virtual void UpdateCompletedTasks()
    {
        _polled.AddRange(_added);
        _added.Clear();
        _finished.Clear();
        foreach (AsyncInfo info in _polled)
        {
            if (HasFinished(info) && _finished.Count < MaxCachedToRemove) _finished.Add(info);
        }

        foreach (AsyncInfo info in _finished)
        {
            _polled.Remove(info);
            if (!info.tcs.IsCompleted) OnComplete(info.loader, info.tcs);
        }
    }

    public abstract bool IsComplete(K loader);

    /// <summary>Completes the source, with a result or a failure.</summary>
    public abstract void OnComplete(K loader, TSource tcs);

    // An object that can't be asked fails its own task and holds up no other.
    private bool HasFinished(AsyncInfo info)
    {
        try
        {
            return info.tcs.IsCompleted || IsComplete(info.loader);
        }
        catch (Exception failure)
        {
            info.tcs.TrySetException(failure);
            return true;
        }
    }

    private readonly record struct AsyncInfo(K loader, TSource tcs);
}

public abstract class TaskCompletionManager<K> : CompletionPoller<K, KxTaskCompletionSource>;

public abstract class TaskCompletionManager<K, T> : CompletionPoller<K, KxTaskCompletionSource<T>>;
