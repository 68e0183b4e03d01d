namespace Engine;

/// <summary>
/// Lets so many pieces of work run at once, and the others wait in the order in which they came. Use it in place of
/// <see cref="SemaphoreSlim"/>, which loses count on the main thread: there a waiter resumes inside the call that releases it.
/// </summary>
public sealed class TaskGate(int places)
{
    private readonly Lock _lock = new();
    private readonly Queue<TaskCompletionSource> _waiting = [];
    private int _freePlaces = places;

    public async Task<T> Run<T>(Func<Task<T>> work)
    {
        await Enter();
        try
        {
            return await work();
        }
        finally
        {
            Leave();
        }
    }

    private Task Enter()
    {
        lock (_lock)
        {
            if (_freePlaces > 0)
            {
                _freePlaces--;
                return Task.CompletedTask;
            }
            var turn = new TaskCompletionSource();
            _waiting.Enqueue(turn);
            return turn.Task;
        }
    }

    private void Leave()
    {
        TaskCompletionSource? next;
        lock (_lock)
        {
            if (!_waiting.TryDequeue(out next)) _freePlaces++;
        }
        next?.SetResult();
    }
}
