using Engine;
using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

internal partial class VerticalGirdListView
{
    private const float scrollAnimationFraction = 0.3f; // of the rest of the way, in each step
    private const double StepMs = 20;
    private const int MostStalls = 2;

    private ScheduledItem? _scrollTask;
    private float _scrollTarget;
    private float _lastValue;
    private int _stallsLeft;

    /// <summary>A routine of the owner that scrolls the list. A new selection stops it.</summary>
    public Routine? scrollEnumerator { get; set; }

    /// <summary>Glides to the row of an item, beginning at <paramref name="scrollValue"/>.</summary>
    public void ScrollByIndex(int index, float scrollValue)
    {
        _scrollTarget = ItemHeight * (index / _rowCount);
        _lastValue = -1;
        _stallsLeft = MostStalls;
        verticalScroller.value = scrollValue;
        StepScrollAnimation();
    }

    public void StepScrollAnimation()
    {
        float rest = _scrollTarget - verticalScroller.value;
        if (MathF.Abs(rest) < 1)
        {
            verticalScroller.value = _scrollTarget;
            return;
        }
        verticalScroller.value += rest * scrollAnimationFraction;
        // At the end of the list it cannot go on.
        if (verticalScroller.value == _lastValue && _stallsLeft-- < 1) return;
        _lastValue = verticalScroller.value;
        _scrollTask?.Pause();
        _scrollTask = schedule.Execute(StepScrollAnimation, StepMs);
    }

    /// <summary>Ends the gliding and returns to the top.</summary>
    public void StopScroll()
    {
        _scrollTask?.Pause();
        scrollOffset = default;
        StopAnim();
    }

    /// <summary>Stops the owner's routine only; the list's own gliding goes on.</summary>
    public void StopAnim()
    {
        if (scrollEnumerator is null) return;
        CoroutineAgent.StopCoroutineWithOutCreateInstance(scrollEnumerator);
        scrollEnumerator = null;
    }

    public void Dispose() => StopScroll();
}
