/*
 * Sets the size limits of a scrolling menu and shows the vertical scroller only when the content
 * is too high.
 */
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A list of choices that scrolls when it is long.</summary>
internal class MenuView : ScrollView
{
    public const string newUssClassName = "blockwork-menu";
    public const float MIN_WIDTH = 160;
    public const float MAX_HEIGHT = 260;

    public MenuView()
    {
        AddToClassList(newUssClassName);
        style.minWidth = MIN_WIDTH;
        style.maxHeight = MAX_HEIGHT;
        focusable = true;
        RegisterCallback<GeometryChangedEvent>(_ => FitScroller());
        // Content and view can change size independently, so both are watched.
        contentContainer.RegisterCallback<GeometryChangedEvent>(_ => FitScroller());
    }

    private void FitScroller()
    {
        // The spare pixel absorbs rounding: 260.5 in a viewport of 260 still fits, 261 doesn't.
        bool fits = contentContainer.GetBoundingBox().height < contentViewport.layout.height + 1;
        verticalScrollerVisibility = fits ? ScrollerVisibility.Hidden : ScrollerVisibility.Auto;
    }
}
