/*
 * Keeps one entry for each pending wait and completes its task when it is due. Update looks at
 * everything but end-of-frame waits, EndFrame at those alone; entries not yet due go back into the
 * list. Completing a task can run the awaiting method right inside Look, which is why two lists
 * are swapped.
 */
namespace Engine;

/// <summary>The awaited waits of one main context, looked at once a frame.</summary>
internal sealed class WaitList(MainContext context)
{
    private List<Entry> _waits = [];
    private List<Entry> _looking = [];

    public Task Add(WaitKind kind, double until, Func<bool>? condition, CancellationToken cancel)
    {
        if (!context.IsMainThread)
            throw new InvalidOperationException("Only the main thread waits for frames; switch to it first.");
        if (cancel.IsCancellationRequested) return Task.FromCanceled(cancel);
        var entry = new Entry(kind, until, condition, cancel, context.Frame, new TaskCompletionSource());
        _waits.Add(entry);
        return entry.Source.Task;
    }

    public void Update() => Look(endOfFrame: false);

    public void EndFrame() => Look(endOfFrame: true);

    private void Look(bool endOfFrame)
    {
        if (_waits.Count == 0) return;
        // Resumed methods wait again while we look: they land in the other list, for a later frame.
        (_waits, _looking) = (_looking, _waits);
        // Read once, so all delays in this pass are measured against the same moment.
        var now = context.Clock.Now;
        foreach (var entry in _looking)
        {
            // Cancellation comes before the kind, so either pass ends a cancelled wait.
            if (entry.Cancel.IsCancellationRequested) entry.Source.TrySetCanceled(entry.Cancel);
            else if (endOfFrame != (entry.Kind == WaitKind.EndOfFrame)) _waits.Add(entry);
            else Resume(entry, now);
        }
        _looking.Clear();
    }

    private void Resume(in Entry entry, double now)
    {
        try
        {
            var isOver = entry.Kind switch
            {
                WaitKind.NextFrame => context.Frame > entry.Frame,
                WaitKind.Delay => now >= entry.Until,
                WaitKind.Condition => entry.Condition!(), // only the other kinds come without one
                _ => true,
            };
            if (isOver) entry.Source.SetResult();
            else _waits.Add(entry);
        }
        catch (Exception failure)
        {
            // A condition that throws fails the task, so the exception reaches the awaiting method
            // and the other waits are still looked at.
            entry.Source.TrySetException(failure);
        }
    }

    private readonly record struct Entry(
        WaitKind Kind, double Until, Func<bool>? Condition, CancellationToken Cancel, int Frame, TaskCompletionSource Source);
}

internal enum WaitKind { NextFrame, Delay, Condition, EndOfFrame }
