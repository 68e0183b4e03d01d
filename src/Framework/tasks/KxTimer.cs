using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>A delay. Once it has fired, the object serves another one: don't cancel it then.</summary>
public sealed class KxTimer
{
    /// <summary>The room that the queue starts with; it grows.</summary>
    public const int MAX_TIMER = 64;

    private Action<bool>? _callback;

    private KxTimer() { }

    public KxTaskCompletionSource tcs { get; private set; } = new();

    /// <summary>When it is due, in milliseconds of the program's clock, which never jumps.</summary>
    public long time { get; private set; } = long.MaxValue;

    public bool canceled { get; private set; }

    private static State Timers => ProgramState.Of<State>();

    private static double NowMs => MainContext.Current.Clock.Now * 1000;

    /// <param name="callback">Gets true when the timer was canceled.</param>
    public static KxTimer Create(int millisecondsDelay, Action<bool>? callback)
    {
        KxTimer timer = Timers.Free.TryDequeue(out KxTimer? free) ? free : new KxTimer();
        timer.Setup(millisecondsDelay, callback);
        return timer;
    }

    /// <summary>Fires what is due. Timers that are set meanwhile wait for the next call, so it always ends.</summary>
    public static void Update()
    {
        State timers = Timers;
        foreach (KxTimer timer in timers.Added) timers.Queue.Enqueue(timer, timer.time);
        timers.Added.Clear();
        while (timers.Queue.TryPeek(out KxTimer? head, out long due) && (head.canceled || NowMs >= due))
        {
            timers.Queue.Dequeue();
            head.Fire();
            timers.Free.Enqueue(head);
        }
    }

    public void Setup(int millisecondsDelay, Action<bool>? callback)
    {
        canceled = false;
        time = (long)NowMs + millisecondsDelay;
        tcs = new();
        _callback = callback;
        Timers.Added.Add(this);
        KxTaskRunner.KeepStepping();
    }

    /// <summary>The timer fires as canceled as soon as no earlier one is left.</summary>
    public void Cancel() => canceled = true;

    private void Fire()
    {
        try
        {
            _callback?.Invoke(canceled);
        }
        catch (Exception failure)
        {
            tcs.TrySetException(failure);
        }

        if (canceled) tcs.TrySetCanceled();
        else tcs.TrySetResult();
        (time, _callback) = (long.MaxValue, null);
    }

    private sealed class State
    {
        public PriorityQueue<KxTimer, long> Queue { get; } = new(MAX_TIMER);

        public List<KxTimer> Added { get; } = [];

        public Queue<KxTimer> Free { get; } = new(MAX_TIMER);
    }
}
