/*
 * Moves the content for the wheel, the slider, dragging and the glide to a row. These paths meet
 * in ScrollOffsetChanged, which leaves a list without range alone, and otherwise has MoveContent
 * clamp the offset, shift the content and set the slider before OnScroll runs. A glide is a chain
 * of scheduled steps, each ordering the next, and StopScroll breaks it by pausing the pending one.
 */
using Toolkit;

namespace Tessary.OpenUI;

internal partial class BaseListView
{
    /// <summary>
    /// The share of the remaining way covered in a step: from 0 to 100 the offsets are 28, then
    /// 48.16, slowing towards the end.
    /// </summary>
    private const float scrollAnimationFraction = 0.28f;
    private const int scrollAnimationDelayMs = 16;

    private float _targetOffset;
    /// <summary>
    /// Kept apart from ScrollOffset, which is clamped: a target beyond the range would otherwise
    /// never be reached and the steps would not end.
    /// </summary>
    private float _animatedOffset;
    private ScheduledItem? _nextStep;

    public virtual float ScrollOffset { get; set; }

    /// <summary>Wheel, drag and slider do nothing.</summary>
    public bool PreventSlider { get => verticalSlider.preventSlider; set => verticalSlider.preventSlider = value; }

    /// <summary>Scrolls to an offset at once.</summary>
    public void SetValueWithoutNotify(float offset) => ScrollOffsetChanged(offset);

    /// <summary>Glides to the row of an index.</summary>
    public void ScrollByIndex(int index)
    {
        // Ends an earlier glide, or two chains of steps would run at once. Below, the whole-number
        // division finds the row: index 7 with 3 items side by side is row 2.
        StopScroll();
        (_targetOffset, _animatedOffset) = (LineHeight * (index / m_RowCount), ScrollOffset);
        StepScrollAnimation();
    }

    public void StopScroll() => _nextStep?.Pause();

    protected override void OnScrollWheel(WheelEvent e)
    {
        if (PreventSlider) return;
        StopScroll();
        OnWheelChangeCallBack?.Invoke();
        ScrollOffsetChanged(ScrollOffset + e.delta.Y * pageSize);
    }

    protected virtual void SliderChanged(float value) => VerticalChange(value);

    protected virtual void StepScrollAnimation()
    {
        _animatedOffset += (_targetOffset - _animatedOffset) * scrollAnimationFraction;
        // Far down a list, floats are coarser than a hundredth.
        bool hasArrived = Math.Abs(_animatedOffset - _targetOffset) < Math.Max(0.01f, _targetOffset * 1e-6f);
        // The last step sets the exact target, so no remainder is left.
        ScrollOffsetChanged(hasArrived ? _targetOffset : _animatedOffset);
        if (!hasArrived) _nextStep = schedule.Execute(StepScrollAnimation, scrollAnimationDelayMs);
    }

    private void VerticalChange(float fraction) => ScrollOffsetChanged(fraction * VerticalRange);

    private void ScrollOffsetChanged(float offset)
    {
        // Nothing to scroll: the offset stays and OnScroll is not called.
        if (VerticalRange == 0) return;
        MoveContent(offset);
        OnScroll();
    }

    private void MoveContent(float offset)
    {
        // Math.Clamp lets NaN through, so it is turned into 0 first.
        ScrollOffset = float.IsNaN(offset) ? 0 : Math.Clamp(offset, 0, VerticalRange);
        m_ContentContainer.translate = new(0, -ScrollOffset);
        // Setting it without notice keeps the slider from calling back into the scrolling. The
        // test avoids a division by zero.
        verticalSlider.SetValueWithoutNotify(VerticalRange > 0 ? ScrollOffset / VerticalRange : 0);
    }
}
