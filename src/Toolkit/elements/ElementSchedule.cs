namespace Toolkit;

/// <summary>Makes the scheduled items of one element. Nothing runs inside the call, even without a delay.</summary>
public readonly struct ElementSchedule
{
    private readonly VisualElement _element;

    internal ElementSchedule(VisualElement element) => _element = element;

    /// <summary>Runs the action once.</summary>
    public ScheduledItem Execute(Action action, double delayMs = 0) => new(_element, _ => action(), delayMs, 0);

    /// <summary>Runs the action once.</summary>
    public ScheduledItem Execute(Action<TimerState> action, double delayMs = 0) => new(_element, action, delayMs, 0);

    /// <summary>Runs the action again and again, first after <paramref name="delayMs"/>; at most once a frame.</summary>
    public ScheduledItem Every(double intervalMs, Action<TimerState> action, double delayMs = 0)
    {
        ArgumentOutOfRangeException.ThrowIfNegativeOrZero(intervalMs);
        return new(_element, action, delayMs, intervalMs);
    }

    /// <summary>Runs the action again and again, first after <paramref name="delayMs"/>; at most once a frame.</summary>
    public ScheduledItem Every(double intervalMs, Action action, double delayMs = 0) =>
        Every(intervalMs, _ => action(), delayMs);
}
