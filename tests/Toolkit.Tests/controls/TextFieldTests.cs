/*
 * Drives text fields by simulated keys, clicks and wheel turns in a TestUi, then checks their
 * value, selection, clipboard text and events. Show registers logging callbacks on a field before
 * it is displayed, and they fill _events, which the test of event order compares. Input given
 * straight to ui.Input or ui.Window.Events is followed by ui.Step or a further ui action before
 * the outcome is asserted.
 */
using Engine;

namespace Toolkit.Tests;

public class TextFieldTests
{
    /// <summary>
    /// Filled by the callbacks that Show registers. xUnit makes a new instance of the class for
    /// each test case, so no case sees the events of another.
    /// </summary>
    private readonly List<string> _events = [];

    [Fact]
    public void Text_is_typed_selected_copied_and_pasted_with_the_keyboard()
    {
        using var ui = new TestUi();
        var field = Show(ui, new TextField());
        ui.Click(field);
        ui.Type("你好 Tom");
        // The caret stands behind the typed text, so one word step to the left selects just "Tom"
        // and not the characters before the space.
        ui.Tap(Key.LeftControl, Key.LeftShift, Key.Left);
        ui.Tap(Key.LeftControl, Key.C);
        Assert.Equal("Tom", ui.Window.ClipboardText);

        // Home drops the selection. Without it the first paste would replace "Tom" instead of
        // adding to the front.
        ui.Tap(Key.Home);
        ui.Tap(Key.LeftControl, Key.V);
        ui.Tap(Key.LeftControl, Key.V);
        Assert.Equal("TomTom你好 Tom", field.value);
        ui.Input.KeyDown(Key.LeftControl);
        // The key carries the letter Z at the place of Y, so undo has to go by the letter. One
        // undo takes back one paste: "TomTom" in front becomes "Tom".
        ui.Window.Events.AddKey(new(true, Key.Z, Place: Key.Y)); // a German keyboard
        ui.Step();
        Assert.Equal("Tom你好 Tom", field.value);
    }

    [Fact]
    public void The_mouse_selects_letters_a_word_or_all()
    {
        using var ui = new TestUi();
        var field = Show(ui, new TextField("one two three"));
        Rect room = field.textInput.worldBound;
        // Starts 1 inside the left edge and covers the measured width of "one", so the selection
        // ends behind the "e" whatever the font.
        ui.Drag(new(room.x + 1, room.center.Y), new(field.textInput.MeasureTextWidth("one"), 0));
        Assert.Equal("one", field.textInput.editor.SelectedText);

        var middle = new System.Numerics.Vector2(room.x + field.textInput.MeasureTextWidth("one t"), room.center.Y);
        ui.Step(60); // not part of the next clicks
        ui.Click(middle);
        ui.Click(middle);
        Assert.Equal("two", field.textInput.editor.SelectedText);
        // The count of clicks goes on from the two before, which selected the word; a third at the
        // same place widens the selection to the whole text.
        ui.Click(middle);
        Assert.Equal("one two three", field.textInput.editor.SelectedText);
    }

    [Fact]
    public void An_input_method_composes_beside_its_window()
    {
        using var ui = new TestUi();
        var field = Show(ui, new TextField("我"));
        // The caret is null while no field takes text: here before the click and again at the end
        // after Blur.
        Assert.Null(ui.Window.TextInputCaret);
        ui.Click(field);
        ui.Tap(Key.End);
        float before = ui.Window.TextInputCaret!.Value.Left;

        // Unfinished letters are shown and push the caret to the right, but they do not get into
        // the value.
        ui.Window.Events.AddComposition("ni hao", 6, 0);
        ui.Step();
        Assert.Equal("我", field.value);
        Assert.True(ui.Window.TextInputCaret.Value.Left > before + 20, "The candidates do not follow the caret.");

        // The empty composition ends the one in progress before the final text comes, so nothing
        // of "ni hao" stays in the value.
        ui.Window.Events.AddComposition("", 0, 0);
        ui.Type("你好");
        Assert.Equal("我你好", field.value);
        field.Blur();
        ui.Step();
        Assert.Null(ui.Window.TextInputCaret);
    }

    [Fact]
    public void Tab_goes_through_all_fields_in_reach()
    {
        using var ui = new TestUi();
        var list = new ScrollView();
        // Two fields of height 60 do not fit into 40, so the second starts out of view and Tab
        // must reach it all the same.
        list.style.height = 40f;
        TextField first = Show(ui, new TextField("one") { name = "first" }), off = Show(ui, new TextField { name = "off" });
        off.SetEnabled(false);
        ui.Show(list);
        foreach (string name in new[] { "top", "scrolled away" })
        {
            var field = new TextField { name = name };
            field.style.height = 60f;
            list.Add(field);
        }
        TextField covered = Show(ui, new TextField { name = "covered" });
        // Added to the hierarchy last, so it lies over the whole field. Tab passes by such a field
        // just as it passes by the disabled one.
        covered.hierarchy.Add(Cover());

        ui.Click(first);
        List<string> reached = [];
        // From "first", Tab skips "off", visits both fields in the list, skips "covered" and wraps
        // round to "first".
        for (int i = 0; i < 3; i++) Tab();
        Assert.Equal(["top", "scrolled away", "first"], reached);
        Assert.Equal("one", first.textInput.editor.SelectedText);
        // Shift is not let go, so the next Tab goes backwards and wraps from "first" to the last
        // field in reach.
        ui.Input.KeyDown(Key.LeftShift);
        Tab();
        Assert.Equal("scrolled away", reached[^1]);

        list.style.display = Display.None;
        ui.Step();
        Assert.Null(ui.Panel.focusedElement); // else unseen fields would go on taking letters

        // The focus may sit on an inner part of a field, so the name is taken from the nearest
        // TextField at or above it.
        void Tab()
        {
            ui.Tap(Key.Tab);
            reached.Add(ui.Panel.focusedElement!.FirstAncestorOrSelf<TextField>()!.name);
        }

        static VisualElement Cover()
        {
            var cover = new VisualElement();
            cover.style.position = Position.Absolute;
            cover.style.left = cover.style.top = cover.style.right = cover.style.bottom = 0f;
            return cover;
        }
    }

    /// <summary>Change events tell of stored values, input events of typing, in this order.</summary>
    [Theory]
    [InlineData(false, "change ab>abc, input ab>abc, submit")]
    [InlineData(true, "input ab>abc, change ab>abc, submit")]
    public void Typing_and_storing_are_told(bool isDelayed, string expected)
    {
        using var ui = new TestUi();
        var field = Show(ui, new TextField("ab") { isDelayed = isDelayed });
        ui.Click(field);
        ui.Tap(Key.End);
        ui.Type("c");
        ui.Tap(Key.Return);
        Assert.Equal(expected, string.Join(", ", _events));

        _events.Clear();
        // Setting the value tells a change from "abc", while "y" is stored silently; so the next
        // change starts at "y" and not at "x".
        field.value = "x";
        field.SetValueWithoutNotify("y");
        ui.Type("!");
        // A delayed field stores "y!" only now, the other kind did so while typing. Both tell one
        // change, and input events are filtered out because their order differs.
        field.Blur();
        Assert.Equal("y!", field.value);
        Assert.Equal(["change abc>x", "change y>y!"], _events.Where(e => e.StartsWith("change")));
    }

    [Fact]
    public void What_is_not_wanted_stays_out()
    {
        using var ui = new TestUi();
        var field = Show(ui, new TextField("ab") { maxLength = 4 });
        ui.Click(field);
        ui.Tap(Key.End);
        // Two places are free up to the limit of 4, so "c" and "d" get in and the rest is dropped.
        ui.Type("cdefg");
        Assert.Equal("abcd", field.value);

        // Stopping the text event on its way down keeps out the "x", but Backspace is no text
        // input and still deletes the "d".
        field.RegisterCallback<TextInputEvent>(e => e.PreventDefault(), TrickleDown.TrickleDown);
        ui.Tap(Key.Backspace);
        ui.Type("x");
        Assert.Equal("abc", field.value);

        field.isReadOnly = true;
        // A read-only field ignores Backspace, yet it can be selected, and cutting merely copies.
        ui.Tap(Key.Backspace);
        ui.Tap(Key.LeftControl, Key.A);
        ui.Tap(Key.LeftControl, Key.X);
        Assert.Equal(("abc", "abc"), (field.value, ui.Window.ClipboardText));
    }

    [Fact]
    public void Up_and_down_follow_the_lines_on_the_screen()
    {
        using var ui = new TestUi();
        var field = new TextField("一二三四五六") { multiline = true };
        field.style.fontSize = 20f;
        field.style.width = 65f; // three characters a line
        Show(ui, field);
        field.Focus();
        // The caret goes behind the first character. One screen line down is 3 characters further,
        // at 4, and Home then goes to 3, the start of that screen line, where Return breaks the
        // text.
        field.SelectRange(1, 1);
        ui.Tap(Key.Down);
        Assert.Equal(4, field.cursorIndex);
        ui.Tap(Key.Home);
        ui.Tap(Key.Return);
        Assert.Equal("一二三\n四五六", field.value);
    }

    [Fact]
    public void The_wheel_scrolls_a_long_text_and_at_its_end_what_is_around_it()
    {
        using var ui = new TestUi();
        var view = new ScrollView();
        view.style.height = 100f;
        var field = new TextField("1\n2\n3\n4\n5") { multiline = true };
        field.style.height = 40f;
        // The margin makes the content 240 high in a view of 100, so the view has somewhere to
        // scroll.
        field.style.marginBottom = 200f;
        view.Add(field);
        ui.Show(view);
        // The caret moves with the text, so its fall measures how far the text was scrolled.
        float top = field.textInput.caretRect.y;
        ui.Input.MoveTo(20, 20);
        ui.Input.Wheel(9);
        ui.Step();
        Assert.True(field.textInput.caretRect.y < top - 50, "The text stands still.");
        Assert.Equal(0, view.scrollOffset.Y);
        // The text is at its end by now, so this turn passes on to the view around it.
        ui.Input.Wheel(1);
        ui.Step();
        Assert.Equal(48, view.scrollOffset.Y);
    }

    private T Show<T>(TestUi ui, T field) where T : TextField
    {
        field.RegisterCallback<InputEvent>(e => _events.Add($"input {e.previousData}>{e.newData}"));
        field.RegisterCallback<ChangeEvent<string>>(e => _events.Add($"change {e.previousValue}>{e.newValue}"));
        field.RegisterCallback<SubmitEvent>(_ => _events.Add("submit"));
        return ui.Show(field);
    }
}
