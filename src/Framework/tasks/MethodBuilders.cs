/*
 * Connects async methods to the two kinds of KxTask and to KxVoid. Start runs the method inside
 * the caller's call up to its first pending await. There Suspend makes the completion source and
 * gives the awaiter a delegate that resumes the method; the final SetResult or SetException
 * completes that source, which in turn resumes whoever awaits. VoidMethodBuilder has no source, so
 * a failure can only be logged.
 */
using System.Runtime.CompilerServices;

namespace Tessary.Framework;

// The compiler calls these, and wants every member on the builder itself. A method that never suspends needs no
// completion source: its task is asked for only after the first step has run.

public sealed class TaskMethodBuilder
{
    private KxTaskCompletionSource? _tcs;
    private Action? _resumeAction;

    /// <summary>
    /// With no source the task wraps null and counts as succeeded.
    /// </summary>
    public KxTask Task => new(_tcs);

    public static TaskMethodBuilder Create() => new();

    public void Start<TState>(ref TState state) where TState : IAsyncStateMachine => state.MoveNext();

    public void AwaitOnCompleted<TAwaiter, TState>(ref TAwaiter awaiter, ref TState state)
        where TAwaiter : INotifyCompletion where TState : IAsyncStateMachine => awaiter.OnCompleted(Suspend(ref state));

    public void AwaitUnsafeOnCompleted<TAwaiter, TState>(ref TAwaiter awaiter, ref TState state)
        where TAwaiter : ICriticalNotifyCompletion where TState : IAsyncStateMachine => awaiter.UnsafeOnCompleted(Suspend(ref state));

    public void SetStateMachine(IAsyncStateMachine state) { }

    public void SetResult() => _tcs?.TrySetResult();

    /// <summary>
    /// A method that fails before suspending gets its source here, so the failure reaches the await
    /// rather than the call.
    /// </summary>
    public void SetException(Exception e) => (_tcs ??= new()).Fail(e);

    private Action Suspend<TState>(ref TState state) where TState : IAsyncStateMachine
    {
        // Must exist before the caller receives Task, which would otherwise look complete while
        // the method is still waiting.
        _tcs ??= new();
        // A struct state machine is passed by value, so the runner gets a copy; the builder is a
        // class and stays shared. Later awaits reuse the delegate.
        return _resumeAction ??= new ResumeRunner<TState>(state).Run;
    }
}

public sealed class TaskMethodBuilder<T>
{
    private T _result = default!; // set before the task is asked for, unless there is a source
    private KxTaskCompletionSource<T>? _tcs;
    private Action? _resumeAction;

    public KxTask<T> Task => _tcs?.Task ?? new(_result);

    public static TaskMethodBuilder<T> Create() => new();

    public void Start<TState>(ref TState state) where TState : IAsyncStateMachine => state.MoveNext();

    public void AwaitOnCompleted<TAwaiter, TState>(ref TAwaiter awaiter, ref TState state)
        where TAwaiter : INotifyCompletion where TState : IAsyncStateMachine => awaiter.OnCompleted(Suspend(ref state));

    public void AwaitUnsafeOnCompleted<TAwaiter, TState>(ref TAwaiter awaiter, ref TState state)
        where TAwaiter : ICriticalNotifyCompletion where TState : IAsyncStateMachine => awaiter.UnsafeOnCompleted(Suspend(ref state));

    public void SetStateMachine(IAsyncStateMachine state) { }

    public void SetResult(T result)
    {
        // Without a source, Task is read after this and wraps the value; with one, the caller may
        // already hold the task.
        if (_tcs is null) _result = result;
        else _tcs.TrySetResult(result);
    }

    public void SetException(Exception e) => (_tcs ??= new()).Fail(e);

    private Action Suspend<TState>(ref TState state) where TState : IAsyncStateMachine
    {
        _tcs ??= new();
        return _resumeAction ??= new ResumeRunner<TState>(state).Run;
    }
}

public sealed class VoidMethodBuilder
{
    private Action? _resumeAction;

    public KxVoid Task => default;

    public static VoidMethodBuilder Create() => new();

    public void Start<TState>(ref TState state) where TState : IAsyncStateMachine => state.MoveNext();

    public void AwaitOnCompleted<TAwaiter, TState>(ref TAwaiter awaiter, ref TState state)
        where TAwaiter : INotifyCompletion where TState : IAsyncStateMachine =>
        awaiter.OnCompleted(_resumeAction ??= new ResumeRunner<TState>(state).Run);

    public void AwaitUnsafeOnCompleted<TAwaiter, TState>(ref TAwaiter awaiter, ref TState state)
        where TAwaiter : ICriticalNotifyCompletion where TState : IAsyncStateMachine =>
        awaiter.UnsafeOnCompleted(_resumeAction ??= new ResumeRunner<TState>(state).Run);

    public void SetStateMachine(IAsyncStateMachine state) { }

    public void SetResult() { }

    public void SetException(Exception e)
    {
        // The framework's logger is used only once LogManager is initialized; before that the
        // engine's log takes the error.
        if (Core.LogManager.IsInitialized) Internal.Logger.Log(Core.LogLevel.Error, e, "VoidMethodBuilder.SetException");
        else Engine.EngineLog.Error($"VoidMethodBuilder.SetException: {e}");
    }
}
