using Engine;

namespace Toolkit;

/// <summary>Times of one run, in milliseconds.</summary>
/// <param name="start">When the item last ran or was started.</param>
/// <param name="now">When it runs this time.</param>
public readonly record struct TimerState(double start, double now)
{
    public float deltaTime => (float)(now - start);
}

/// <summary>Something an element does later. Its time stands still while the element is in no panel.</summary>
public sealed class ScheduledItem
{
    private readonly VisualElement _element;
    private readonly List<ScheduledItem> _itemsOfElement;
    private readonly Action<TimerState> _action;
    private readonly double _intervalMs; // 0 runs once
    private double _lastMs;
    private double _restMs; // until due, while the time stands still

    internal ScheduledItem(VisualElement element, Action<TimerState> action, double delayMs, double intervalMs)
    {
        _element = element;
        _action = action;
        _intervalMs = intervalMs;
        _itemsOfElement = element.ScheduledItems ??= [];
        Restart(delayMs);
    }

    /// <summary>Neither paused nor finished.</summary>
    public bool isActive { get; private set; }

    internal double DueMs { get; private set; }

    /// <summary>Grows with every change of plan, so that older entries of the queue are void.</summary>
    internal int Turn { get; private set; }

    public void Pause()
    {
        if (!isActive) return;
        isActive = false;
        if (_element.panel != null) OnDetached(_element.panel.Schedule);
    }

    /// <summary>Goes on with what was left of the delay.</summary>
    public void Resume()
    {
        if (isActive) return;
        Restart(Math.Max(0, _restMs));
    }

    /// <summary>Runs the item <paramref name="delayMs"/> from now, also when it has run already.</summary>
    public void Restart(double delayMs = 0)
    {
        isActive = true;
        _restMs = delayMs;
        if (!_itemsOfElement.Contains(this)) _itemsOfElement.Add(this);
        if (_element.panel != null) OnAttached(_element.panel.Schedule);
    }

    internal void OnAttached(Scheduler scheduler)
    {
        if (!isActive) return;
        _lastMs = scheduler.NowMs;
        Plan(scheduler, _lastMs + _restMs);
    }

    internal void OnDetached(Scheduler scheduler)
    {
        _restMs = DueMs - scheduler.NowMs;
        Turn++;
    }

    internal void Run(double nowMs)
    {
        TimerState state = new(_lastMs, nowMs);
        _lastMs = nowMs;
        if (_intervalMs > 0)
        {
            // A late frame is not made up for by several runs.
            Plan(_element.panel!.Schedule, Math.Max(DueMs + _intervalMs, nowMs)); // only attached items run
        }
        else
        {
            isActive = false;
            _restMs = 0;
            _itemsOfElement.Remove(this);
        }
        try
        {
            _action(state);
        }
        catch (Exception fault)
        {
            EngineLog.Error(fault);
        }
    }

    private void Plan(Scheduler scheduler, double dueMs)
    {
        Turn++;
        DueMs = dueMs;
        scheduler.Enqueue(this);
    }
}
