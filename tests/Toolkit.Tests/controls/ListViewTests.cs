/*
 * Scrolls a long list through the real frame loop and checks that a handful of row elements is
 * reused for whatever is in view. The callbacks count and check each binding, while picking at a
 * point tells which row is shown there.
 */
namespace Toolkit.Tests;

public class ListViewTests
{
    [Fact]
    public void Ten_thousand_rows_need_only_the_elements_in_view()
    {
        using var ui = new TestUi();
        int made = 0, bound = 0;
        var list = new ListView
        {
            fixedItemHeight = 20,
            makeItem = () =>
            {
                made++;
                return new Label();
            },
            bindItem = (element, index) =>
            {
                bound++;
                // The text must be empty here, so an element that is reused without being unbound
                // first fails the test.
                Assert.Equal("", ((Label)element).text);
                ((Label)element).text = $"row {index}";
            },
            unbindItem = (element, index) =>
            {
                bound--;
                Assert.Equal($"row {index}", ((Label)element).text);
                ((Label)element).text = "";
            },
            itemsSource = Enumerable.Range(0, 10_000).ToList(),
        };
        list.style.height = 100f;
        ui.Show(list);
        foreach (float offset in new[] { 0f, 7, 33, 1000, 990, 199_900, 0 })
        {
            list.scrollOffset = new(0, offset);
            ui.Step(1);
            // At offset 33 the view spans 33 to 133, so the top row is 1 and the bottom row is 7 -
            // 1 = 6.
            int top = (int)(offset / 20), bottom = (int)MathF.Ceiling((offset + 100) / 20) - 1;
            Assert.Equal($"row {top}", TextAt(ui, 1));
            Assert.Equal($"row {bottom}", TextAt(ui, 99));
        }
        // A view of 100 touches at most six rows of 20, when the offset cuts one at each end.
        Assert.Equal((6, 6), (made, bound));

        list.ScrollToItem(5000);
        ui.Step();
        // Coming from above, the list scrolls only until the row stands at the lower edge.
        Assert.Equal("row 5000", TextAt(ui, 99));

        list.itemsSource = new[] { 1, 2 };
        ui.Step();
        Assert.Equal((0, "row 1", 2), (list.scrollOffset.Y, TextAt(ui, 25), bound));
    }

    private static string TextAt(TestUi ui, float y) => Assert.IsType<Label>(ui.Panel.Pick(new(10, y))).text;
}
