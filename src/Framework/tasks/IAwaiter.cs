using System.Runtime.CompilerServices;

namespace Tessary.Framework;

public enum AwaiterStatus { Pending, Succeeded, Faulted, Canceled }

/// <summary>What stands behind a <see cref="KxTask"/> that is not complete from the start.</summary>
public interface IAwaiter : ICriticalNotifyCompletion
{
    AwaiterStatus Status { get; }

    bool IsCompleted { get; }

    /// <summary>Ends an await; throws the failure of a failed task.</summary>
    void GetResult();
}

public interface IAwaiter<out T> : IAwaiter
{
    new T GetResult();
}
