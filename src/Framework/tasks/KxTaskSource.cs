/*
 * Holds the state of an unfinished task: a status, a failure and one continuation. Completion goes
 * through TryComplete, which accepts the first call and runs the continuation inside it. The Try
 * methods report a late call as false, while SetException and the derived SetResult turn it into
 * an exception through Require.
 */
using System.Runtime.ExceptionServices;

namespace Tessary.Framework;

/// <summary>What the two completion sources share. A source is completed once, on the main thread.</summary>
public abstract class KxTaskSource : IAwaiter
{
    private ExceptionDispatchInfo? _exception;
    private Action? _continuation;

    public AwaiterStatus Status { get; private set; }

    public bool IsCompleted => Status != AwaiterStatus.Pending;

    public bool TrySetException(Exception e) => TryComplete(AwaiterStatus.Faulted, e);

    public bool TrySetCanceled(OperationCanceledException? cancellationError = null) =>
        TryComplete(AwaiterStatus.Canceled, cancellationError);

    public void SetException(Exception e) => Require(TrySetException(e));

    public void GetResult()
    {
        // A captured error is thrown with its first stack trace, also for a cancellation that came
        // with one; the next line serves cancellations without.
        _exception?.Throw();
        if (Status == AwaiterStatus.Canceled) throw new OperationCanceledException();
        if (!IsCompleted)
            throw new NotSupportedException("KxTask does not allow call GetResult directly when task not completed. Please use 'await'.");
    }

    public void UnsafeOnCompleted(Action continuation) => OnCompleted(continuation);

    /// <summary>Replaces the continuation that was registered before.</summary>
    public void OnCompleted(Action continuation)
    {
        if (IsCompleted) continuation();
        else _continuation = continuation;
    }

    /// <summary>A cancellation error cancels the task, any other makes it fail.</summary>
    internal void Fail(Exception e) => TryComplete(e is OperationCanceledException ? AwaiterStatus.Canceled : AwaiterStatus.Faulted, e);

    private protected static void Require(bool wasPending)
    {
        if (!wasPending) throw new InvalidOperationException("TaskT_TransitionToFinal_AlreadyCompleted");
    }

    private protected bool TryComplete(AwaiterStatus status, Exception? failure = null)
    {
        if (IsCompleted) return false;
        // Status and failure must be in place before the continuation runs, since a resumed await
        // calls GetResult straight away. The field is cleared first, so the source doesn't hold on
        // to it.
        Status = status;
        if (failure != null) _exception = ExceptionDispatchInfo.Capture(failure);
        Action? continuation = _continuation;
        _continuation = null;
        continuation?.Invoke();
        return true;
    }
}
