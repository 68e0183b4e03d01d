/*
 * Checks how buttons, list items and toggles react to a pointer that a WidgetUi moves, presses and
 * releases. The tests collect what the callbacks tell, and look at the classes "hover", "pressed"
 * and "disable" or at the bounds, which show the state between press and release. Steps between
 * the actions let layout, scrolling and animations catch up before the next look.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Tests;

public class ButtonTests
{
    [Fact]
    public void A_click_tells_all_callbacks_in_order()
    {
        using WidgetUi ui = new();
        StrongerButton button = ui.Show(new StrongerButton { index = 7 });
        button.SetText("Go");
        List<string> told = [];
        button.ClickCallBack = () => told.Add("plain");
        button.ClickWidthEventCallBack = _ => told.Add("event");
        button.ClickWidthIndexCallBack = index => told.Add($"index {index}");
        ui.Step();
        ui.Click(button);
        Assert.Equal(["plain", "event", "index 7"], told);
    }

    /// <summary>What a child does with a button 100 wide that lies at the top left, and how it looks before the release.</summary>
    [Theory]
    [InlineData("press", 1, "hover pressed")]
    [InlineData("press, leave", 0, "pressed")]
    [InlineData("press, leave, return", 1, "hover pressed")]
    [InlineData("press, lose the window", 0, "")]
    [InlineData("disable, press", 0, "disable")]
    [InlineData("press beside, return", 0, "hover")]
    public void Buttons_click_when_pressed_and_released_over_them(string steps, int expected, string classes)
    {
        using WidgetUi ui = new(400, 300);
        VisualElement button = ui.Show(new VisualElement());
        (button.style.width, button.style.height) = (100f, 40f);
        int clicks = 0;
        OVGUI.ButtonManipulator press = new(() => clicks++);
        button.AddManipulator(press);
        ui.Step();
        // Plays the steps one by one, each followed by a frame. Pressing, leaving and coming back
        // keeps the press alive, while losing the window drops it, so that the later release is no
        // click.
        foreach (string step in steps.Split(", "))
        {
            switch (step)
            {
                case "press": ui.Press(button); break;
                // (300, 200) lies outside the button of 100 by 40, and (50, 20) further down is
                // its centre.
                case "press beside": ui.Press(new Vector2(300, 200)); break;
                case "leave": ui.Input.MoveTo(300, 200); break;
                case "return": ui.Input.MoveTo(50, 20); break;
                case "disable": press.IsDisable = true; break;
                case "lose the window": ((Engine.IInputReceiver)ui.Panel).OnFocusChanged(false); break;
            }
            ui.Step();
        }
        // Read before the release, which takes "pressed" away. Sorting makes the order in which
        // classes were added irrelevant.
        Assert.Equal(classes, string.Join(' ', button.classes.Order()));
        ui.Release();
        Assert.Equal(expected, clicks);
        Assert.DoesNotContain("pressed", button.classes);
    }

    [Fact]
    public void A_pressed_button_grows_about_its_centre_and_comes_back()
    {
        using WidgetUi ui = new();
        StrongerButton button = new() { ClickScale = true };
        (button.style.width, button.style.height) = (100f, 40f);
        button.style.position = Position.Absolute;
        button.translate = new(50, 50);
        ui.Show(button);
        // The click disables the button while it is still enlarged. It must shrink back all the
        // same.
        button.ClickCallBack = () => button.SetEnabled(false);
        ui.Press(button);
        ui.Wait(0.2);
        // A tenth larger makes 110 by 44. To keep the centre at (100, 70), the corner moves by
        // half the growth, 5 and 2, from (50, 50) to (45, 48).
        Assert.Equal(new Rect(45, 48, 110, 44), Rounded(button.worldBound));
        ui.Release();
        ui.Wait(0.2);
        Assert.Equal(new Rect(50, 50, 100, 40), Rounded(button.worldBound));

        // The animated scale leaves small rounding errors, which an exact comparison of rectangles
        // would not forgive.
        static Rect Rounded(Rect rect) => new(
            MathF.Round(rect.x, 2), MathF.Round(rect.y, 2), MathF.Round(rect.width, 2), MathF.Round(rect.height, 2));
    }

    [Fact]
    public void Scrolling_a_list_ends_the_presses_of_its_items()
    {
        using WidgetUi ui = new(400, 300);
        // Five items of 100 in a list 200 high leave 300 to scroll. The items set flexShrink to 0,
        // or layout could squeeze them into the list and nothing would scroll.
        ScrollView list = new();
        (list.style.width, list.style.height) = (200f, 200f);
        List<string> told = [];
        VisualElement item = Item();
        item.AddManipulator(new ListItemButtonManipulator(() => told.Add("click")));
        VisualElement held = Item();
        held.AddManipulator(new LongPressManipulator(_ => told.Add("held")));
        LocButton button = new("Go") { ClickCallBack = () => told.Add("button") };
        button.style.height = 100f;
        button.style.flexShrink = 0;
        foreach (VisualElement child in (VisualElement[])[item, held, button, Item(), Item()]) list.Add(child);
        ui.Show(list);

        foreach (VisualElement pressed in (VisualElement[])[item, held, button])
        {
            // The button is the third item and starts at 200, just below the visible part, so the
            // list is scrolled by 100 before it is pressed.
            list.scrollOffset = list.scrollOffset with { Y = pressed == button ? 100 : 0 };
            ui.Step();
            Vector2 start = pressed.worldBound.center;
            ui.Press(start);
            // Moving 15 up scrolls the list, and that must end the press. The second of waiting
            // gives a long press time to fire if it had survived, and the release does the same
            // for a click.
            ui.Move(start, new(0, -15));
            ui.Wait(1);
            ui.Release();
            Assert.DoesNotContain("pressed", pressed.classes);
        }
        Assert.Empty(told);

        list.scrollOffset = default;
        ui.Step();
        Vector2 place = item.worldBound.center;
        // A move of 5 is too small to scroll, so this is still a click. It also shows that the
        // item works again after its press was taken away.
        ui.Drag(place, new(0, 5));
        Assert.Equal(["click"], told);

        static VisualElement Item()
        {
            VisualElement item = new();
            item.style.height = 100f;
            item.style.flexShrink = 0;
            return item;
        }
    }

    /// <summary>The toggles' states after clicks on those named by number.</summary>
    [Theory]
    [InlineData("0", "on off off")]
    [InlineData("0 0", "on off off")] // one choice of several
    [InlineData("0 2", "off off on")]
    public void Toggles_of_a_group_turn_each_other_off(string clicks, string expected)
    {
        using WidgetUi ui = new();
        StrongerToggleGroup group = new();
        StrongerToggle[] toggles = [new(), new(), new()];
        foreach ((int i, StrongerToggle toggle) in toggles.Index())
        {
            // Lets a toggle that is already on report a click again. The row "0 0" needs this to
            // show that a second click does not switch it off.
            toggle.canClickSame = true;
            // The toggle hands this index to SetToggleState, so it has to match the order in which
            // the toggles join the group.
            toggle.index = i;
            toggle.AsButtonClickCallBack = group.SetToggleState;
            group.AddToggle(toggle);
            ui.Show(toggle);
        }
        // No toggle has the number 5. The call must do no harm, and the clicks that follow must
        // work as usual.
        group.SetToggleState(5);
        foreach (string click in clicks.Split(' ')) ui.Click(toggles[int.Parse(click)]);
        Assert.Equal(expected, string.Join(' ', toggles.Select(toggle => toggle.isToggleOn ? "on" : "off")));
    }
}
