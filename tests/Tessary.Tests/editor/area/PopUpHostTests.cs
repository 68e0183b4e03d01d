/*
 * Checks where a drop-down pop-up is placed and how it and a widget close. The constructor puts
 * the views of the static DropDownKit and WidgetKit into a small window, and Dispose takes them
 * down again. Open and ShowWidget show something whose callbacks write to _calls; the tests let
 * time pass with Wait and read from that list what was called, in which order and how often.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests.Editor;

/// <summary>A window of 800 × 600 whose pop-ups are to stay right of 200 and below 100.</summary>
[Collection(EditorCollection.Name)]
public sealed class PopUpHostTests : IDisposable
{
    private readonly WidgetUi _ui = new();
    private readonly VisualElement _area = new() { style = { position = Position.Absolute, left = 200, top = 100, right = 0, bottom = 0 } };
    private readonly List<string> _calls = [];

    public PopUpHostTests()
    {
        _ui.Show(_area);
        DropDownKit.CreateView(_ui.Root);
        WidgetKit.CreateView(_ui.Root);
    }

    public void Dispose()
    {
        // The kits are static, so a view left in them could still be there for the next test.
        DropDownKit.Dispose();
        WidgetKit.Dispose();
        _ui.Dispose();
    }

    // The pop-up is 16 wider and 23.3 higher than its content; the block is 40 × 20.
    [Theory]
    [InlineData(480, 200, 100, 400, 228, "Up")]
    [InlineData(480, 550, 100, 400, 419, "Down")]
    [InlineData(200, 200, 100, 200, 228, "Up")]
    [InlineData(760, 200, 100, 600, 228, "Up")]
    [InlineData(480, 300, 400, 400, 177, "none")] // no room on either side: over the block, but all in the window
    public void A_pop_up_lies_beside_its_block_and_inside_the_window(int x, int y, int height, int left, int top, string arrow)
    {
        // At x 480 the block's centre is 500, and half the width of 200 less gives 400; at 760
        // that would be 680 and is held at 800 - 200 = 600. Below the block the top is 200 + 20 +
        // 8 = 228, above it 550 - 8 - 123.3, rounded to 419.
        Open(new(x, y, 40, 20), height);
        _ui.Wait(0.4);

        DropdownView view = DropDownKit.view!;
        Assert.Equal(new Vector2(left, top), view.worldBound.position);
        bool hasArrow = view.ArrowLayer.resolvedStyle.display == Display.Flex;
        Assert.Equal(arrow, hasArrow ? view.arrowDirection.ToString() : "none");
        if (hasArrow) Assert.InRange(view.ArrowLayer.worldBound.center.X, x, x + 40);
    }

    [Theory]
    [InlineData(0, true, true)] // not placed yet
    [InlineData(0.1, true, false)]
    [InlineData(0.4, true, false)]
    [InlineData(0.4, false, true)]
    public void The_owner_of_a_pop_up_hears_once_that_it_has_closed(double shownSeconds, bool slides, bool isAtOnce)
    {
        Open(new(480, 200, 40, 20), 100);
        _ui.Wait(shownSeconds);
        if (slides) DropDownKit.Hide();
        else BlockworkStatics.HideChaff();
        Assert.Equal(isAtOnce, _calls.Count == 1);

        _ui.Wait(0.4);
        BlockworkStatics.HideChaff();
        // The 1 shows that the callback ran while the content was still there, the single entry
        // that the second HideChaff did not call it again.
        Assert.Equal(["closed with 1"], _calls);
        Assert.False(DropDownKit.IsVisible());
        Assert.Empty(DropDownKit.GetContentView()!.Children());
    }

    [Fact]
    public void A_widget_ends_before_the_next_begins_whose_content_outlasts_the_old_delay()
    {
        ShowWidget("first");
        WidgetKit.Hide(false);
        _ui.Wait(0.1);
        Assert.Equal(["first stores"], _calls);

        ShowWidget("second");
        // Long enough for the first widget's delayed end to fall due, which must not clear the
        // second's content.
        _ui.Wait(0.4);
        Assert.Equal("second", Assert.Single(WidgetKit.GetContentView()!.Children()).name);

        WidgetKit.Hide(false);
        WidgetKit.Hide(false);
        _ui.Wait(0.3);
        Assert.Equal(["first stores", "first gone", "second stores", "second gone"], _calls);
        Assert.Empty(WidgetKit.GetContentView()!.Children());
    }

    private void Open(Rect block, float height)
    {
        DropDownKit.ShowPositionedByWroldRect(block, _area, () => _calls.Add($"closed with {DropDownKit.GetContentView()!.childCount}"));
        var content = new VisualElement();
        content.SetLocBoundSize(184, height);
        DropDownKit.GetContentView()!.Add(content);
    }

    private void ShowWidget(string name)
    {
        // Show first ends the widget before it, so the new content goes in afterwards.
        WidgetKit.Show(null, () => _calls.Add($"{name} stores"), () => _calls.Add($"{name} gone"), 250);
        WidgetKit.GetContentView()!.Add(new VisualElement { name = name });
    }
}
