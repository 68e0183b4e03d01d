/*
 * Scrolls content both ways by translating it inside the viewport. The wheel, drags, sliders and
 * offset methods all end in VerticalChange or HorizontalChange, which clamp a fraction to 0 to 1,
 * place the handle and move the content by that share of the range. The ranges come from the sizes
 * that Refresh last measured, so scrolling after a change of content needs a new measurement
 * first.
 */
using System.Numerics;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.OpenUI;

/// <summary>Moves its content by drag, wheel and sliders. It measures only after its owner has set <see cref="isDirty"/>.</summary>
[MarkupName("OpenUI.BaseScrollView")]
internal class BaseScrollView : ScrollingWidget
{
    private Vector2 _dragOffset;

    public BaseScrollView() : base("base-scroll-view")
    {
        horizontalSlider = AddPart(this, new BaseSlider(), "", "horizontal-slider");
        verticalSlider.OnValueChangeCallBack = VerticalChange;
        horizontalSlider.OnValueChangeCallBack = HorizontalChange;
    }

    public BaseSlider horizontalSlider { get; }

    public Vector2 scrollOffset { get; private set; }

    public bool isDirty { get; set; }

    public bool preventWheel { get; set; }

    public float viewportWidth { get; private set; }

    public float contentWidth { get; private set; }

    public bool showVerticalSlider => VerticalRange > 0;

    public bool showHorizontalSlider => HorizontalRange > 0;

    private float HorizontalRange => Math.Max(contentWidth - viewportWidth, 0);

    /// <summary>
    /// Keeps the first height above zero, so it stays known once the slider is no longer displayed.
    /// </summary>
    private float horizontalSliderHeight => field > 0 ? field : field = horizontalSlider.layout.height;

    public void AddChild(VisualElement element) => m_ContentContainer.Add(element);

    public override void Refresh()
    {
        if (!isDirty) return;
        isDirty = false;
        (viewportWidth, viewportHeight) = (layout.width, layout.height);
        (contentWidth, contentHeight) = (m_ContentContainer.layout.width, m_ContentContainer.layout.height);
        var corner = new Vector2(verticalSliderWidth, horizontalSliderHeight);
        // Where both sliders show, each leaves the corner to the other: a viewport of 300 with a
        // horizontal slider 10 high gives a track of 290.
        if (showVerticalSlider) verticalSlider.Fit(viewportHeight - (showHorizontalSlider ? corner.Y : 0), contentHeight);
        if (showHorizontalSlider) horizontalSlider.Fit(viewportWidth - (showVerticalSlider ? corner.X : 0), contentWidth);
        verticalSlider.Display(showVerticalSlider);
        horizontalSlider.Display(showHorizontalSlider);
    }

    /// <param name="fraction">0 is the top, 1 the bottom.</param>
    public void ScrollOffsetFunc(float fraction) => VerticalChange(fraction);

    public void ScrollOffsetChanged(float offset)
    {
        // Without a range there is nothing to scroll, and the division would be by zero.
        if (showVerticalSlider) VerticalChange(offset / VerticalRange);
    }

    public void ScrollOffsetChanged(Vector2 offset)
    {
        ScrollOffsetChanged(offset.Y);
        if (showHorizontalSlider) HorizontalChange(offset.X / HorizontalRange);
    }

    protected override void OnScrollWheel(WheelEvent e)
    {
        if (preventWheel) return;
        OnWheelChangeCallBack?.Invoke();
        ScrollOffsetChanged(scrollOffset.Y + e.delta.Y * pageSize);
    }

    /// <summary>
    /// Keeps the sum of pointer and offset, so the content follows the pointer: a press at 100 with
    /// offset 50 stores 150, and a move to 80 scrolls to 70.
    /// </summary>
    protected override void DragStart(Vector2 position) => _dragOffset = position + scrollOffset;

    protected override void Dragging(Vector2 position) => ScrollOffsetChanged(_dragOffset - position);

    private void VerticalChange(float fraction)
    {
        // Set without notice, because the slider's callback is this very method and would call it
        // again.
        verticalSlider.SetValueWithoutNotify(Math.Clamp(fraction, 0, 1));
        MoveContent(scrollOffset with { Y = verticalSlider.curValue * VerticalRange });
    }

    private void HorizontalChange(float fraction)
    {
        horizontalSlider.SetValueWithoutNotify(Math.Clamp(fraction, 0, 1));
        MoveContent(scrollOffset with { X = horizontalSlider.curValue * HorizontalRange });
    }

    private void MoveContent(Vector2 offset) => m_ContentContainer.translate = -(scrollOffset = offset);
}
