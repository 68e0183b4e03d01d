using System.Runtime.CompilerServices;

namespace Tessary.Framework;

/// <summary>The framework's task. It has one awaiting method at most, which resumes inside the call that completes it.</summary>
[AsyncMethodBuilder(typeof(TaskMethodBuilder))]
public readonly struct KxTask(IAwaiter? awaiter) : IEquatable<KxTask>
{
    private readonly IAwaiter? _awaiter = awaiter;

    public static KxTask CompletedTask => default;

    public AwaiterStatus Status => _awaiter?.Status ?? AwaiterStatus.Succeeded;

    public bool IsCompleted => _awaiter?.IsCompleted ?? true;

    /// <summary>Never complete at once, also for a delay of 0.</summary>
    public static KxTask Delay(int millisecondsDelay) => KxTimer.Create(millisecondsDelay, null).tcs.Task;

    public static KxTask When(Func<bool> condition) => KxTaskRunner.CreateWhenTask(condition);

    /// <summary>Runs the action on a thread of its own; the task completes on the main thread.</summary>
    public static KxTask ThreadStart(Action action) => ThreadStart(() =>
    {
        action();
        return true;
    });

    public static KxTask<T> ThreadStart<T>(Func<T> function)
    {
        var source = new KxTaskCompletionSource<T>();
        SingleThreadSyncContext main = SingleThreadSyncContext.Instance;
        new Thread(Work) { IsBackground = true }.Start();
        return source.Task;

        void Work()
        {
            try
            {
                T result = function();
                main.Post(_ => source.SetResult(result), null);
            }
            catch (Exception failure)
            {
                main.Post(_ => source.SetException(failure), null);
            }
        }
    }

    public void GetResult() => _awaiter?.GetResult();

    public Awaiter GetAwaiter() => new(this);

    /// <summary>Does nothing: it shows the reader that the task is not awaited on purpose.</summary>
    public void Coroutine() { }

    public bool Equals(KxTask other) => ReferenceEquals(_awaiter, other._awaiter);

    public override bool Equals(object? obj) => obj is KxTask other && Equals(other);

    public override int GetHashCode() => RuntimeHelpers.GetHashCode(_awaiter);

    public override string ToString() => Status == AwaiterStatus.Succeeded ? "()" : $"({Status})";

    public readonly struct Awaiter(KxTask task) : IAwaiter
    {
        public AwaiterStatus Status => task.Status;

        public bool IsCompleted => task.IsCompleted;

        public void GetResult() => task.GetResult();

        public void UnsafeOnCompleted(Action continuation) => OnCompleted(continuation);

        public void OnCompleted(Action continuation)
        {
            if (task._awaiter is { } source) source.OnCompleted(continuation);
            else continuation();
        }
    }
}
