using System.Runtime.CompilerServices;

namespace Tessary.Framework;

/// <summary>The result of a method that nobody awaits. Its failure is logged.</summary>
[AsyncMethodBuilder(typeof(VoidMethodBuilder))]
public readonly struct KxVoid
{
    /// <summary>Does nothing: it shows the reader that the method is not awaited on purpose.</summary>
    public void Coroutine() { }

    public Awaiter GetAwaiter() => default;

    public readonly struct Awaiter : ICriticalNotifyCompletion
    {
        public bool IsCompleted => true;

        public void GetResult() => throw new InvalidOperationException("can not await KxVoid, use Coroutine method instead!");

        public void OnCompleted(Action continuation) { }

        public void UnsafeOnCompleted(Action continuation) { }
    }
}
