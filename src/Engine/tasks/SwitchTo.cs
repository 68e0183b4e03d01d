/*
 * Awaitables that are their own awaiters: the await asks IsCompleted and, if false, hands the rest
 * of the method to OnCompleted, which passes it to the thread pool or to the main context.
 */
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>Moves the rest of an async method to another thread: <c>await SwitchTo.Worker();</c></summary>
public static class SwitchTo
{
    public static WorkerSwitch Worker() => default;

    public static MainThreadSwitch MainThread() => new(MainContext.Current);
}

public readonly struct WorkerSwitch : INotifyCompletion
{
    public WorkerSwitch GetAwaiter() => this;

    /// <summary>
    /// False even on a pool thread, so the rest is queued each time.
    /// </summary>
    public bool IsCompleted => false;

    public void OnCompleted(Action continuation) => ThreadPool.QueueUserWorkItem(static next => next(), continuation, false);

    public void GetResult() { }
}

public readonly struct MainThreadSwitch(MainContext context) : INotifyCompletion
{
    public MainThreadSwitch GetAwaiter() => this;

    /// <summary>
    /// On the main thread the method simply runs on without being posted.
    /// </summary>
    public bool IsCompleted => context.IsMainThread;

    public void OnCompleted(Action continuation) => context.Post(continuation);

    public void GetResult() { }
}
