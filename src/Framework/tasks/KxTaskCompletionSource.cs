/*
 * Adds success, with or without a value, to KxTaskSource, and hands out tasks that wrap the source
 * itself.
 */
namespace Tessary.Framework;

public sealed class KxTaskCompletionSource : KxTaskSource
{
    public KxTask Task => new(this);

    public bool TrySetResult() => TryComplete(AwaiterStatus.Succeeded);

    public void SetResult() => Require(TrySetResult());
}

public sealed class KxTaskCompletionSource<T> : KxTaskSource, IAwaiter<T>
{
    private T _value = default!; // only read after a success

    public KxTask<T> Task => new((IAwaiter<T>)this);

    public bool TrySetResult(T value)
    {
        // Stored before completing, which resumes the awaiting method at once; a second call with
        // 2 after 1 leaves 1.
        if (!IsCompleted) _value = value;
        return TryComplete(AwaiterStatus.Succeeded);
    }

    public void SetResult(T value) => Require(TrySetResult(value));

    public new T GetResult()
    {
        base.GetResult();
        return _value;
    }
}
