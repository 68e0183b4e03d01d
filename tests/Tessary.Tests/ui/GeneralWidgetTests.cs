/*
 * Drives sliders, scroll views, toggles, lists, a window and an object pool, and checks the state
 * they end in. The widget tests show their subject on `_ui`, and those that act on it send
 * presses, drags or wheel turns, or set values, before they assert. Where a callback reports an
 * index, it goes into `_heard`. The list tests share ShowList, whose rows are 40 high in a view of
 * 200.
 */
using System.Numerics;
using Tessary.OpenUI;
using Tessary.Tests.Blocks;
using Toolkit;

namespace Tessary.Tests;

/// <summary>
/// xUnit makes a new instance for each test and each data row, so `_ui` and `_heard` start fresh.
/// </summary>
[Collection(EditorCollection.Name)]
public sealed class GeneralWidgetTests : IDisposable
{
    private readonly WidgetUi _ui = new();
    private readonly List<int> _heard = [];

    public void Dispose() => _ui.Dispose();

    [Theory]
    [InlineData(0, 120, 0, 0.75)]
    [InlineData(0.25, 50, 40, 0.5)]
    [InlineData(0.25, 50, 300, 1)]
    public void Slider_jumps_to_a_press_and_follows_its_handle(float value, float pressAt, float way, float expected)
    {
        var slider = _ui.Show(new BaseSlider { isVertical = true, style = { width = 10, height = 200 } });
        slider.ChangeSliderHandle(40);
        slider.SetValueWithoutNotify(value);
        _ui.Step();
        // The handle of 40 leaves 160 of the height to travel. A press at 120 beside the handle
        // gives 120 / 160 = 0.75. At 0.25 the handle spans 40 to 80, so a press at 50 takes hold
        // without a jump, and 40 more gives 80 / 160 = 0.5.
        _ui.Drag(slider.LocalToWorld(new(5, pressAt)), new(0, way));
        Assert.Equal((expected, expected * 160, false), (slider.curValue, slider.Handle.translate.Y, slider.ClassListContains("pressed")));
    }

    [Fact]
    public void Scroll_view_follows_wheel_and_drag_within_its_content()
    {
        var view = new BaseScrollView { isDirty = true, style = { width = 300, height = 400 } };
        view.AddChild(new VisualElement { style = { width = 350, height = 1000 } });
        _ui.Show(view);
        _ui.Drag(view.worldBound.center, new(-100, -100));
        _ui.Input.MoveTo(view.worldBound.center.X, view.worldBound.center.Y);
        _ui.Input.Wheel(1);
        _ui.Step();
        // The content is 350 - 300 = 50 wider than the view, so the drag stops there; downwards it
        // gives 100 and the wheel the other 20.
        Assert.Equal(0, Vector2.Distance(new(-50, -120), view.m_ContentContainer.translate), 2);
    }

    [Fact]
    public void One_toggle_of_a_group_is_on()
    {
        var group = new BaseToggleGroup { OnValueChangeCallBack = toggle => _heard.Add(toggle.parent!.IndexOf(toggle)) };
        var holder = UiDocument.Parse("<UI><OpenUI.BaseToggle/><OpenUI.BaseToggle/></UI>").Clone();
        foreach (BaseToggle toggle in _ui.Show(holder).QueryAll<BaseToggle>()) group.AddToggle(toggle);
        group.SetToggleState(0);
        _ui.Click(holder[1]);
        // A press on the toggle that is on must neither turn it off nor report again.
        _ui.Click(holder[1]);
        Assert.Equal([1], _heard);
        Assert.Equal([false, true], group.toggleList.Select(toggle => toggle.ClassListContains("checked")));
    }

    [Theory]
    [InlineData(0, 0, 85, "2 3 4 5 6 7")]
    [InlineData(0, 0, 9999, "95 96 97 98 99")]
    [InlineData(100, 10, 60, "3 4 5 6 7 8 9 10 11 12 13 14 15 16 17 18 19 20")]
    public void List_has_elements_for_the_rows_in_view_at_their_places(float width, float distance, float offset, string shown)
    {
        BaseListView list = ShowList(100, width, distance);
        // Going forth and back first makes stale elements show up. At 85, rows 85 / 40 = 2 to 285
        // / 40 = 7 touch the view; 9999 is held at 4000 - 200 = 3800, row 95. With a width of 100
        // and gaps of 10, three items fit into 340, so row 1 begins with item 3.
        foreach (float step in (float[])[130, 40, offset]) list.SetValueWithoutNotify(step);
        _ui.Step();
        var items = list.QueryAll<BaseListItem>().Where(item => item.style.display != Display.None).ToList();
        Assert.Equal(shown, string.Join(' ', items.Select(item => item.Label.text)));
        Assert.All(items[list.m_RowCount..], item => Assert.Equal(item.index, list.GetIndexByPos(item.worldBound.center)));
    }

    [Theory]
    [InlineData(100, 5, "1")]
    [InlineData(100, -30, "")]
    [InlineData(3, -30, "1")] // nothing to scroll
    public void Press_selects_unless_it_scrolls(int count, float way, string selected)
    {
        BaseListView list = ShowList(count);
        list.OnSelectedCallBack = _heard.Add;
        _ui.Drag(list.GetItemFromIndex(1)!.worldBound.center, new(0, way));
        Assert.Equal(selected, string.Concat(_heard));
        Assert.Equal(selected, string.Concat(list.QueryAll<BaseListItem>(className: "selected").Select(item => item.index)));
    }

    [Fact]
    public void Dragged_item_shows_at_its_new_place_and_the_list_glides_to_an_index()
    {
        BaseListView list = ShowList(100);
        (list.canDragItemToChangeSeat, list.DragItemEndCallBack) = (true, _heard.Add);
        // Item 0 is taken at 20 and let go at 100, the middle of row 2.
        _ui.Drag(list.GetItemFromIndex(0)!.worldBound.center, new(0, 80));
        Assert.Equal([2], _heard);
        Assert.Equal([1, 2, 0, 3, 4, 5], list.QueryAll<BaseListItem>().Select(item => item.index));

        list.ScrollByIndex(40);
        _ui.Wait(2);
        // Row 40 starts at 40 * 40 = 1600, so item 42 lies 80 below the top edge.
        Assert.Equal((1600, "42"), (list.ScrollOffset, (list.GetItemFromIndex(42) as BaseListItem)?.Label.text));
    }

    [Fact]
    public void Window_puts_its_content_under_its_layers()
    {
        var view = new View();
        Assert.Null(view.Window);
        var window = new Window();
        window.Add(view);
        _ui.Show(window);
        Assert.Equal((window, window.hierarchy[0], "popover-layer"), (view.Window, view.hierarchy.parent, window.hierarchy[4].name));
    }

    [Fact]
    public void Pool_keeps_no_object_twice_and_no_more_than_it_may()
    {
        var pool = new Tessary.UI.Core.ObjectPool<object>(2);
        object first = new(), second = new();
        // The second `first` is refused as a duplicate and the last object because two are held.
        // The tuple below is evaluated from left to right: the size is read before Get empties the
        // pool, last in, first out.
        foreach (object element in (object[])[first, first, second, new()]) pool.Release(element);
        Assert.Equal((2, second, first), (pool.Size(), pool.Get(), pool.Get()));
    }

    private BaseListView ShowList(int count, float width = 0, float distance = 0)
    {
        var list = new BaseListView
        {
            ItemsSource = new int[count], ItemHeight = 40, ItemWidth = width, ItemDistance = distance,
            style = { width = 340, height = 200 },
            bindItem = (element, index) =>
            {
                ((BaseListItem)element).SetIndex(index);
                ((BaseListItem)element).SetText($"{index}");
            },
        };
        list.makeItem = () => new BaseListItem { OnPointerDownCallBack = list.OnItemPointerDown };
        return _ui.Show(list);
    }
}
