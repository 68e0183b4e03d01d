/*
 * Checks how a scroll view lays out its bars, limits its offset and answers the wheel, drags and
 * its scroller. Most tests put a view from Make at the root's top left corner, send input through
 * the frame loop and read the offset afterwards. Since the view is 100 high, the greatest offset
 * is the content's height less 100.
 */
using System.Numerics;

namespace Toolkit.Tests;

public class ScrollViewTests
{
    /// <summary>
    /// A bar is 8 wide, so the viewport measures 92 where room is kept for one and 100 elsewhere.
    /// </summary>
    [Theory]
    [InlineData(ScrollerVisibility.Auto, 500, 92)]
    [InlineData(ScrollerVisibility.Auto, 104, 92)]           // must not come and go
    [InlineData(ScrollerVisibility.Auto, 50, 100)]
    [InlineData(ScrollerVisibility.AlwaysVisible, 50, 92)] // also when unseen: it keeps its room
    [InlineData(ScrollerVisibility.Hidden, 500, 100)]
    public void Bars_take_their_room(ScrollerVisibility visibility, float contentHeight, float viewWidth)
    {
        using var ui = new TestUi();
        var view = Make(100, 100, contentHeight);
        view.verticalScrollerVisibility = visibility;
        view.verticalScroller.style.visibility = Visibility.Hidden;
        ui.Show(view);
        Assert.Equal(viewWidth, view.contentViewport.layout.width);
        Assert.Equal(MathF.Max(0, contentHeight - 100), view.verticalScroller.highValue);
    }

    [Fact]
    public void Offset_stays_in_the_content_and_every_change_is_told()
    {
        using var ui = new TestUi();
        var view = ui.Show(Make(100, 100, 300));
        List<float> told = [];
        view.verticalScroller.valueChanged += told.Add;
        view.scrollOffset = new(0, 150);
        view.scrollOffset = new(0, 900);
        // Setting the same offset again must tell nothing, so 200 appears once in the list.
        view.scrollOffset = new(0, 900);
        view[0].style.height = 120f; // the content shrinks below the offset
        ui.Step();
        // Content of 300 limits 900 to 200; once it shrinks to 120, the limit of 20 pulls the
        // offset back and is told too.
        Assert.Equal([150, 200, 20], told);
        Assert.Equal(-20, view[0].worldBound.y);
    }

    [Fact]
    public void The_wheel_moves_the_inner_view_to_its_end_and_then_the_outer()
    {
        using var ui = new TestUi();
        var outer = Make(100, 100, 300);
        var inner = Make(80, 50, 90);
        // The inner view lies above the tall child, under the pointer at (20, 20).
        outer.Insert(0, inner);
        ui.Show(outer);
        ui.Input.MoveTo(20, 20);
        ui.Input.Wheel(1);
        ui.Step();
        // A wheel step is worth 48, but the inner view has only 90 - 50 = 40 to go. The rest of
        // that step is dropped, not handed to the outer view.
        Assert.Equal((40, 0), (inner.scrollOffset.Y, outer.scrollOffset.Y));
        ui.Input.Wheel(1);
        ui.Step();
        // The inner view is at its end now, so the outer one gets the whole step.
        Assert.Equal((40, 48), (inner.scrollOffset.Y, outer.scrollOffset.Y));
    }

    [Theory]
    [InlineData("plain", -60, 60)]
    [InlineData("plain", -8, 0)]         // a click that trembles
    [InlineData("plain", 60, 0)]         // nothing above
    [InlineData("captures", -60, 60)]    // items hold the pointer and stop the press
    [InlineData("keeps", -60, 0)]        // a slider uses the drag itself
    [InlineData("not primary", -60, 0)]  // the owner forbids it
    public void The_content_follows_a_drag(string item, float way, float expected)
    {
        using var ui = new TestUi();
        var view = Make(100, 100, 300);
        var child = item == "keeps" ? new Slider() : new VisualElement();
        child.style.height = 300f;
        view.Clear();
        view.Add(child);
        List<string> told = [];
        if (item is "captures" or "keeps")
        {
            child.RegisterCallback<PointerDownEvent>(e =>
            {
                child.CapturePointer(e.pointerId);
                // The press doesn't bubble up to the view, which must follow the drag all the
                // same.
                e.StopImmediatePropagation();
            });
            child.RegisterCallback<PointerCaptureOutEvent>(_ => told.Add("lost"));
            view.verticalScroller.valueChanged += _ => told.Add("scrolled");
        }
        // Trickling down, this changes the event before it reaches the child.
        if (item == "not primary")
            view.RegisterCallback<PointerDownEvent>(e => e.isPrimary = false, TrickleDown.TrickleDown);

        ui.Show(view);
        // The button stays down, so the offset is read before any glide can add to it.
        ui.Drag(new(40, 70), new(0, way), release: false);
        Assert.Equal(expected, view.scrollOffset.Y);
        // A list item that loses the pointer must be able to see that this is no click.
        if (item == "captures") Assert.Equal(["scrolled", "lost"], told.Take(2));
    }

    [Fact]
    public void Content_glides_on_after_a_quick_drag_and_comes_to_rest()
    {
        using var ui = new TestUi();
        // The content leaves 2900 to scroll, so the glide has to stop by itself and not at the
        // end.
        var view = ui.Show(Make(100, 100, 3000));
        ui.Drag(new(40, 90), new(0, -80));
        float atRelease = view.scrollOffset.Y;
        // Two seconds of frames are enough to come to rest; the ten after them must change
        // nothing.
        ui.Step(120);
        float atRest = view.scrollOffset.Y;
        Assert.True(atRest > atRelease + 20, $"{atRelease} to {atRest}");
        ui.Step(10);
        Assert.Equal(atRest, view.scrollOffset.Y);
    }

    [Fact]
    public void A_press_that_closes_the_view_is_no_fault()
    {
        using var ui = new TestUi();
        using var log = new LogRecorder();
        var view = ui.Show(Make(100, 100, 400));
        // The view leaves the tree while the press is still on its way down, and the drag's moves
        // and release follow without it.
        ui.Root.RegisterCallback<PointerDownEvent>(_ => view.RemoveFromHierarchy(), TrickleDown.TrickleDown);
        ui.Drag(new(40, 70), new(0, -30));
        // Looking for this one exception keeps most messages of tests that run at the same time
        // from mattering.
        Assert.DoesNotContain(log.Messages, message => message.Contains(nameof(NullReferenceException)));
    }

    [Fact]
    public void The_thumb_and_the_track_scroll()
    {
        using var ui = new TestUi();
        var view = ui.Show(Make(100, 100, 400));
        Vector2 thumb = view.verticalScroller.thumb.worldBound.center;
        ui.Drag(thumb, new(0, 25)); // the thumb has 75 to go
        // The thumb is 100 * 100 / 400 = 25 long and has 75 to go for 300 of content, so 25 of way
        // scrolls 100.
        Assert.Equal(100, view.scrollOffset.Y, 1f);
        // The thumb now covers 25 to 50, so this hits the track below it. That scrolls on by one
        // view height, from 100 to 200, and doesn't jump to the point.
        ui.Click(thumb with { Y = 95 });
        Assert.Equal(200, view.scrollOffset.Y, 1f);
    }

    private static ScrollView Make(float width, float height, float contentHeight)
    {
        var view = new ScrollView();
        view.style.width = width;
        view.style.height = height;
        // Without this the layout could squeeze a view inside another one, and the expected
        // numbers would be off.
        view.style.flexShrink = 0f;
        var child = new VisualElement();
        child.style.height = contentHeight;
        view.Add(child);
        return view;
    }

    /// <summary>
    /// A plain element whose only trait is the interface, so nothing else can explain why the view
    /// stays still.
    /// </summary>
    private sealed class Slider : VisualElement, IKeepsPointer;
}
