using Engine;

namespace Toolkit;

/// <summary>Runs the scheduled items of all elements of a panel in the order in which they fall due.</summary>
internal sealed class Scheduler(IClock clock)
{
    private readonly PriorityQueue<(ScheduledItem Item, int Turn), (double Due, long Order)> _queue = new();
    private readonly List<(ScheduledItem Item, int Turn)> _due = [];
    private long _order;

    public double NowMs => clock.Now * 1000;

    public void Enqueue(ScheduledItem item) => _queue.Enqueue((item, item.Turn), (item.DueMs, _order++));

    public void RunDue()
    {
        double now = NowMs;
        while (_queue.TryPeek(out _, out var next) && next.Due <= now) _due.Add(_queue.Dequeue());
        // Items that these schedule have to wait for the next frame, even without a delay.
        for (int i = 0; i < _due.Count; i++)
        {
            (ScheduledItem item, int turn) = _due[i];
            if (item.Turn == turn && item.isActive) item.Run(now);
        }
        _due.Clear();
    }

    public void OnAttached(VisualElement element)
    {
        if (element.ScheduledItems == null) return;
        foreach (ScheduledItem item in element.ScheduledItems.ToArray()) item.OnAttached(this);
    }

    public void OnDetached(VisualElement element)
    {
        if (element.ScheduledItems == null) return;
        foreach (ScheduledItem item in element.ScheduledItems) item.OnDetached(this);
    }
}
