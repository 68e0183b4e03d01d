/*
 * Checks the virtual list that makes elements only for rows near the view, then the pop-up menu
 * built on such a list and the confirm dialog. Show gives each list test a list 300 high whose
 * rows take 52 + 20 = 72, and Shown reads back which items have a visible element. Tests change
 * the source or the offset, call Refresh or ResizeHeight where the list has to learn of it, and
 * step the UI before they look at the layout. The menu and dialog tests use a TestRoot as the root
 * that pop-ups attach to.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Tests;

public class ListTests
{
    /// <summary>Tiles 52 high, 20 apart, two in a row, in a list 300 high: the first and the number of elements at an offset.</summary>
    [Theory]
    [InlineData(7, 0, 0, 7)]
    [InlineData(40, 0, 0, 12)]
    [InlineData(40, 150, 4, 12)]
    [InlineData(40, 10_000, 30, 10)] // kept within the list
    public void A_grid_has_elements_only_for_the_rows_in_view(int items, float offset, int first, int shown)
    {
        using WidgetUi ui = new();
        VerticalGirdListView list = Show(ui, items);
        // Forty items make 20 rows, 1440 high. At 150 the first row is 150 / 72 = 2, which starts
        // with item 4, and six rows of two give 12 elements. An offset of 10,000 is held at 1440 -
        // 300 = 1140, in row 15, so items 30 to 39 remain.
        list.verticalScroller.value = offset;
        ui.Step();
        int[] seen = Shown(list);
        Assert.Equal(Enumerable.Range(first, shown), seen);
        foreach (int index in seen)
        {
            VisualElement tile = list.GetItemFromIndex(index)!; // it is in view
            float top = tile.ChangeCoordinatesTo(list.contentContainer, Vector2.Zero).Y;
            // The integer division gives the row, and half of the distance of 20 lies above the
            // tile: item 5 is in row 2, at 2 * 72 + 10 = 154.
            Assert.Equal(index / 2 * 72 + 10, top, 0.01f);
        }
    }

    [Fact]
    public void Ten_thousand_rows_scroll_with_a_few_elements()
    {
        using WidgetUi ui = new();
        int made = 0, bound = 0;
        VerticalGirdListView list = Show(ui, 10_000, rowCount: 1);
        list.makeItem = () =>
        {
            made++;
            return new StraightLabel();
        };
        list.bindItem = (element, i) =>
        {
            bound++;
            ((StraightLabel)element).text = $"{i}";
        };
        // Show has already filled the list with plain tiles; this replaces them with labels from
        // the new callbacks.
        list.Refresh();
        ui.Step();
        // Counting starts only now, so that the elements made for the first view are left out.
        made = bound = 0;
        // A hundred steps of half a row end at 3564, which is 49.5 rows down, so about 50 rows
        // come into view. They must all reuse elements that exist.
        for (float offset = 0; offset < 72 * 50; offset += 36)
        {
            list.verticalScroller.value = offset;
            ui.Step(1);
        }
        Assert.Equal(0, made);
        Assert.InRange(bound, 49, 51); // each new row is filled once
        list.verticalScroller.value = float.MaxValue;
        ui.Step();
        Assert.Equal(9999, Shown(list)[^1]);
    }

    /// <summary>Whatever was done to a list, each row in view shows its item at its place, and the list ends with its last row.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Rows_are_right_after_changes_in_any_order(int rowCount)
    {
        using WidgetUi ui = new();
        // The fixed seed gives the same changes on each run, so a failing step can be repeated.
        Random random = new(rowCount);
        VerticalGirdListView list = Show(ui, 30, rowCount);
        // Each tile needs 80 and its distance of 20; two in a row give the 220 that Show sets.
        list.style.width = rowCount * 100f + 20;
        for (int step = 0; step < 200; step++)
        {
            // Both numbers are drawn before the switch, so the sequence doesn't depend on the case
            // taken. An amount of 0 empties the list in cases 0 and 1.
            int change = random.Next(6), amount = random.Next(60);
            switch (change)
            {
                case 0: list.ItemsSource = Enumerable.Range(0, amount).ToList(); list.Refresh(); break;
                case 1: list.ItemsSource = Enumerable.Range(0, amount).ToList(); list.ResizeHeight(); break;
                case 2: list.verticalScroller.value = amount * 50; break;
                case 3: list.ScrollOffset = amount * 100; list.ResizeHeight(); break; // also far beyond the end
                case 4: list.style.height = 60f + amount * 5; break;
                case 5: list.ScrollByIndex(amount, amount * 3); break;
            }
            ui.Step();
            int items = list.ItemsSource.Count;
            string when = $"step {step}: change {change} by {amount}, {items} items";
            // Rows are rounded up: 7 items with three in a row need (7 + 2) / 3 = 3 rows, 216
            // high. With no items the length is 0, and a list shorter than its room must have
            // nothing to scroll.
            float room = list.contentViewport.layout.height, length = (items + rowCount - 1) / rowCount * 72;
            Assert.True(MathF.Abs(list.verticalScroller.highValue - MathF.Max(0, length - room)) < 0.5f, when);
            for (int i = 0; i < items; i++)
            {
                // The offset is read from the list and not worked out from the change, because a
                // glide begun by ScrollByIndex may still be under way.
                float top = i / rowCount * 72 + 10 - list.scrollOffset.Y;
                // Tiles with less than one pixel in view are passed over, since rounding may
                // decide whether they have an element.
                if (top + 52 < 1 || top > room - 1) continue;
                VisualElement? tile = list.GetItemFromIndex(i);
                // The name is written by bindItem, so it shows which item the element was last
                // filled with; a missing element fails here too.
                Assert.True(tile?.name == $"{i}" && MathF.Abs(tile.worldBound.y - list.worldBound.y - top) <= 1, $"{when}, item {i}");
            }
        }
    }

    [Fact]
    public void A_selection_outlives_a_change_of_the_items()
    {
        using WidgetUi ui = new();
        VerticalGirdListView list = Show(ui, 20);
        List<string> told = [];
        list.onSelectionChange += items => told.Add(string.Join(' ', items));
        list.SetSelection(5);
        // Index 99 is beyond the 20 items and is dropped.
        list.SetSelection([3, 5, 99]);
        list.ItemsSource = Enumerable.Range(100, 20).ToList();
        list.Refresh();
        // The selection is kept by index while the callback hands over items: after the change
        // index 5 stands for 105. The Refresh itself reports nothing.
        list.RemoveFromSelection(3);
        list.SetSelection(-1);
        Assert.Equal(["5", "3 5", "105", ""], told);
        Assert.Empty(list.GetSelectItemView());
    }

    [Fact]
    public void An_element_that_leaves_may_fill_the_list_anew()
    {
        using WidgetUi ui = new();
        VerticalGirdListView list = Show(ui, 6);
        bool isEdited = true;
        // Shrinking to three items removes this element in the middle of ResizeHeight, and its
        // callback then empties the list from within that call. The outer call has to cope with a
        // source and elements that changed under it. The flag lets the edit happen once.
        list.GetItemFromIndex(5)!.RegisterCallback<DetachFromPanelEvent>(_ =>
        {
            if (!isEdited) return;
            isEdited = false;
            list.ItemsSource = Array.Empty<int>();
            list.Refresh();
        });
        list.ItemsSource = new[] { 1, 2, 3 };
        list.ResizeHeight();
        Assert.Empty(Shown(list));
    }

    [Fact]
    public void Items_change_places_while_they_are_dragged()
    {
        using WidgetUi ui = new();
        VerticalGirdListView list = Show(ui, 6, rowCount: 1);
        List<string> order = ["a", "b", "c", "d"];
        list.bindItem = (element, i) => ((Label)element).text = order[i];
        list.makeItem = () => new Label();
        list.ItemsSource = order;
        list.Refresh();
        VisualElement dragged = list.GetItemFromIndex(0)!; // in view
        // This moves the element among its siblings but leaves the source alone; the owner
        // reorders the data afterwards and calls RefreshAfterOrder.
        Assert.Equal(2, list.ChangeItemOrderInView(0, 2));
        ui.Step();
        Assert.Equal(2, list.contentContainer.IndexOf(dragged));
        // bindItem captures the variable and not the list it held, so it reads the new order from
        // here on, although ItemsSource still holds the former list.
        order = ["b", "c", "a", "d"];
        list.RefreshAfterOrder();
        Assert.Equal(order, list.Children().Select(child => ((Label)child).text));
    }

    [Fact]
    public void Gliding_to_an_item_ends_at_its_row_or_at_the_end_of_the_list()
    {
        using WidgetUi ui = new();
        VerticalGirdListView list = Show(ui, 40);
        list.ItemDistance = 0;
        list.Refresh();
        list.ScrollByIndex(5, 0);
        ui.Wait(1);
        // Without a distance a row takes 52, and item 5 is in row 2: 2 * 52 = 104.
        Assert.Equal(104, list.verticalScroller.value);
        // Row 19 starts at 988, but 20 rows of 52 in a view of 300 can scroll only to 740.
        list.ScrollByIndex(39, 0);
        ui.Wait(1);
        Assert.Equal(list.verticalScroller.highValue, list.verticalScroller.value);
    }

    /// <summary>A menu of three lines on a screen 600 high, opened by a button 40 high.</summary>
    [Theory]
    [InlineData(100, 3, "below")]
    [InlineData(500, 3, "above")]
    [InlineData(100, 40, "below, scrolls")]
    public void Menus_open_where_there_is_room(float top, int lines, string expected)
    {
        using WidgetUi ui = new();
        TestRoot root = ui.Show(new TestRoot());
        LocNormalFoldout menu = new() { RootPanel = root, isUseArrow = true };
        _ = menu.Arrow;
        menu.ShowPanel(new Rect(200, top, 100, 40));
        menu.ShowList(default, [.. Enumerable.Range(0, lines).Select(i => $"line {i}")]);
        ui.Step(1);
        Rect place = menu.worldBound;
        // The menu's left edge is at the middle of the button: 200 + 100 / 2.
        Assert.Equal(250, place.x);
        // Below, the menu's top meets the button's bottom edge; above, its bottom meets the
        // button's top. A button at 500 ends at 540, which leaves 60 for three lines.
        Assert.Equal(expected.StartsWith("below") ? top + 40 : top, expected.StartsWith("below") ? place.y : place.yMax, 0.01f);
        // Despite its name, the class is set when the menu opens above the button.
        Assert.Equal(expected.StartsWith("above"), menu.ClassListContains("LocNormalFoldout__Down"));
        Assert.Equal(expected.EndsWith("scrolls"), menu.ListView.verticalScroller.highValue > 0);
    }

    [Theory]
    [InlineData("line 1", "chose 1, closed, closed")]
    [InlineData("beside", "closed")]
    [InlineData("Escape", "closed")]
    [InlineData("hidden line", "")]
    public void A_menu_closes_by_a_choice_or_a_press_beside_it(string press, string expected)
    {
        using WidgetUi ui = new();
        TestRoot root = ui.Show(new TestRoot());
        List<string> told = [];
        LocNormalFoldout menu = new()
        {
            RootPanel = root, hideLines = [true, true, false], defaultItemHeight = 36,
            ListValueChangeCallBack = i => told.Add($"chose {i}"), CloseFoldoutCallBack = () => told.Add("closed"),
        };
        menu.ShowList(new(100, 100), ["line 0", "line 1", "line 2", "line 3"]);
        ui.Step();
        // An entry of false in hideLines is what hides a line; true leaves it shown.
        Assert.Equal(Display.None, menu.ListView.GetItemFromIndex(2)!.resolvedStyle.display); // four lines are in view
        // "hidden line" matches no branch, so nothing is pressed and the menu must still be open.
        // A choice reports the close twice, the other ways once.
        if (press == "line 1") ui.Click(menu.ListView.GetItemFromIndex(1)!);
        else if (press == "beside") ui.Click(new Vector2(600, 500));
        else if (press == "Escape") ui.Tap(Engine.Key.Escape);
        Assert.Equal(expected, string.Join(", ", told));
        Assert.Equal(expected.Length == 0, menu.panel != null);
        Assert.Equal(expected.Length == 0 ? 1 : 0, root.childCount);
    }

    [Fact]
    public void A_dialog_keeps_presses_from_what_is_behind_it_and_leaves_before_it_acts()
    {
        using WidgetUi ui = new();
        TestRoot root = ui.Show(new TestRoot());
        int behind = 0;
        root.RegisterCallback<PointerDownEvent>(_ => behind++);
        List<string> told = [];
        foreach (bool confirms in (bool[])[true, false])
        {
            ConfirmPanel dialog = new();
            root.Add(dialog);
            dialog.Show(
                TestTexts.In(Locale.LocaleLanguage.en), ConfirmPanel.ConfirmPanelType.BothBtn, "Delete?",
                _ => told.Add($"yes {root.childCount}"), () => told.Add($"no {root.childCount}"));
            ui.Step();
            // This press lands beside the buttons; the dialog must stop it before the root's
            // counter sees it.
            ui.Click(new Vector2(5, 5));
            Assert.Equal("Confirm Cancel", $"{dialog.ConfirmBtn!.Label.text} {dialog.CancelBtn!.Label.text}"); // made by Show
            ui.Click(confirms ? dialog.ConfirmBtn : dialog.CancelBtn);
        }
        // A child count of 0 inside the callbacks shows that the dialog had left the root before
        // it called them.
        Assert.Equal((0, "yes 0, no 0"), (behind, string.Join(", ", told)));
    }

    private static VerticalGirdListView Show(WidgetUi ui, int items, int rowCount = 2)
    {
        VerticalGirdListView list = new()
        {
            RowCount = rowCount, ItemHeight = 52, ItemDistance = 20, ItemsSource = Enumerable.Range(0, items).ToList(),
            makeItem = () =>
            {
                VisualElement tile = new();
                tile.style.width = 80f;
                return tile;
            },
            bindItem = (element, i) => element.name = $"{i}",
        };
        (list.style.width, list.style.height) = (220f, 300f);
        return ui.Show(list);
    }

    /// <summary>
    /// Elements that are hidden but still children are left out. The item number is read from a
    /// label's text or a tile's name, so bindItem must have written a number there.
    /// </summary>
    private static int[] Shown(VerticalGirdListView list) =>
    [
        .. list.Children().Where(child => child.resolvedStyle.display == Display.Flex)
            .Select(child => child is Label label ? int.Parse(label.text) : int.Parse(child.name)),
    ];
}
