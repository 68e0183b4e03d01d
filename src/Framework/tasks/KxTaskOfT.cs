/*
 * Carries either a finished result or an awaiter that will supply one; a null awaiter marks the
 * first case. Status, IsCompleted and Result all branch on it, so a default value is a completed
 * task with T's default. Registering a continuation goes through the untyped KxTask, while the
 * result is fetched here.
 */
using System.Runtime.CompilerServices;

namespace Tessary.Framework;

/// <summary>A <see cref="KxTask"/> with a result.</summary>
[AsyncMethodBuilder(typeof(TaskMethodBuilder<>))]
public readonly struct KxTask<T> : IEquatable<KxTask<T>>
{
    private readonly T _result = default!; // only read when there is no awaiter
    private readonly IAwaiter<T>? _awaiter;

    public KxTask(T result) => _result = result;

    public KxTask(IAwaiter<T> awaiter) => _awaiter = awaiter;

    public AwaiterStatus Status => _awaiter?.Status ?? AwaiterStatus.Succeeded;

    public bool IsCompleted => _awaiter?.IsCompleted ?? true;

    /// <summary>
    /// With a completion source behind it, this doesn't block: it throws while the task is pending
    /// and rethrows a failure.
    /// </summary>
    public T Result => _awaiter is null ? _result : _awaiter.GetResult();

    public static implicit operator KxTask(KxTask<T> task) => new(task._awaiter);

    public Awaiter GetAwaiter() => new(this);

    /// <summary>Does nothing: it shows the reader that the task is not awaited on purpose.</summary>
    public void Coroutine() { }

    /// <summary>
    /// Two tasks made from the result 3 are equal; with awaiters both must be the same object, as
    /// _result is then the default on either side.
    /// </summary>
    public bool Equals(KxTask<T> other) =>
        ReferenceEquals(_awaiter, other._awaiter) && EqualityComparer<T>.Default.Equals(_result, other._result);

    public override bool Equals(object? obj) => obj is KxTask<T> other && Equals(other);

    public override int GetHashCode() => _awaiter is null ? _result?.GetHashCode() ?? 0 : RuntimeHelpers.GetHashCode(_awaiter);

    public override string ToString() => Status == AwaiterStatus.Succeeded ? $"{Result}" : $"({Status})";

    public readonly struct Awaiter(KxTask<T> task) : IAwaiter<T>
    {
        public AwaiterStatus Status => task.Status;

        public bool IsCompleted => task.IsCompleted;

        public T GetResult() => task.Result;

        void IAwaiter.GetResult() => GetResult();

        public void UnsafeOnCompleted(Action continuation) => OnCompleted(continuation);

        public void OnCompleted(Action continuation) => ((KxTask)task).GetAwaiter().OnCompleted(continuation);
    }
}
