/*
 * Checks the text fields and labels of the interface by clicking, typing and pressing keys through
 * a WidgetUi. An editable field shows a label until it is clicked, then an input, and stores the
 * text when the edit ends. Whether an edit is going on is read from the class "editing" or from
 * VEStaticData.isInInputField, a static flag that has to be false again once the field is gone.
 * The other tests cover search, width, shortened labels and events sent by the program itself.
 */
using System.Numerics;
using Engine;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Tests;

public class FieldTests
{
    /// <summary>
    /// A field that holds "cat" and takes no empty text: what is done to it, its value then, and whether it still is being edited.
    /// </summary>
    [Theory]
    [InlineData("", "cat", false)]
    [InlineData("click, type dog", "cat", true)] // stored when the edit ends
    [InlineData("click, type dog, enter", "dog", false)]
    [InlineData("click, type dog, click beside", "dog", false)]
    [InlineData("click, type ' dog ', enter", "dog", false)]
    [InlineData("click, delete, enter", "cat", false)]
    [InlineData("read only, click, type dog, enter", "cat", false)]
    [InlineData("click, compose, enter", "cat", true)] // that Enter ends the composition
    public void Names_are_edited(string steps, string expected, bool isEdited)
    {
        using WidgetUi ui = new();
        ConservativeTextField field = new();
        field.style.width = 200f;
        // The filter trims the text and the validator refuses an empty one. So ' dog ' is stored
        // as dog, while an emptied field falls back to cat.
        field.TextInput.SetInputFilter(text => text.Trim());
        field.TextInput.SetInputValidator(text => text.Length > 0);
        field.SetValueWithoutNotify("cat");
        ui.Show(field);
        // An empty list of steps gives no entries, so the first row looks at the field as it was
        // set up.
        foreach (string step in steps.Split(", ", StringSplitOptions.RemoveEmptyEntries))
        {
            switch (step)
            {
                case "click": ui.Click(field); break;
                case "click beside": ui.Click(new Vector2(400, 300)); break;
                case "enter": ui.Tap(Key.Return); break;
                // One Backspace empties the field because the click has selected the whole text.
                // For the same reason dog replaces cat instead of being added to it.
                case "delete": ui.Tap(Key.Backspace); break;
                case "read only": field.readOnly = true; break;
                // Leaves a composition open, so the Enter after it belongs to the composition and
                // the edit goes on.
                case "compose": ((IInputReceiver)ui.Panel).OnComposition("ni", 0, 2); break;
                // What is left is "type" with its text. The quotes in a row keep the spaces at
                // both ends visible and are taken off here.
                default: ui.Type(step["type ".Length..].Trim('\'')); break;
            }
        }
        Label shown = field.Q<Label>("label")!; // the field always has it
        Assert.Equal(expected, field.value);
        Assert.Equal(isEdited, VEStaticData.isInInputField);
        // The label and the input take turns: the label is hidden during the edit and shows the
        // stored value afterwards.
        Assert.Equal(isEdited ? Display.None : Display.Flex, shown.resolvedStyle.display);
        if (!isEdited) Assert.Equal(expected, shown.text);
        // Some rows are still being edited here. Taking the field out of the tree must end that
        // too, or the static flag would stay set for whatever runs next.
        field.RemoveFromHierarchy();
        Assert.False(VEStaticData.isInInputField);
    }

    [Fact]
    public void Tab_goes_on_with_the_next_name()
    {
        using WidgetUi ui = new();
        ConservativeTextField first = ui.Show(new ConservativeTextField()), second = ui.Show(new ConservativeTextField());
        second.value = "cat";
        ui.Click(first);
        ui.Type("owl");
        ui.Tap(Key.Tab);
        // Tab stores the first name and ends its edit before the second field takes over.
        Assert.Equal(("owl", false), (first.value, first.ClassListContains("editing")));
        ui.Type("dog"); // in place of all that was there
        ui.Tap(Key.Tab);
        // There is no third field, so Tab goes round to the first one again.
        Assert.Equal(("dog", true), (second.value, first.ClassListContains("editing")));
    }

    /// <summary>In lists that scroll, a field waits for the release; a press that went elsewhere in between is none.</summary>
    [Theory]
    [InlineData("press", false)]
    [InlineData("press, release", true)]
    [InlineData("press, leave, release, press, return, release", false)]
    public void Fields_in_lists_wait_for_the_release(string steps, bool isEdited)
    {
        using WidgetUi ui = new();
        ConservativeTextField field = ui.Show(new ConservativeTextField(focusWhenUp: true));
        // Puts the pointer over the field before the first step, since "press" itself does not
        // move it.
        ui.Input.MoveTo(50, 20);
        foreach (string step in steps.Split(", "))
        {
            switch (step)
            {
                case "press": ui.Input.Press(); break;
                case "release": ui.Input.Release(); break;
                case "leave": ui.Input.MoveTo(400, 300); break;
                case "return": ui.Input.MoveTo(50, 20); break;
            }
            // A frame after each action keeps a press and its release from falling together. In
            // the last row the second press happens outside, so the release over the field starts
            // no edit.
            ui.Step();
        }
        Assert.Equal(isEdited, field.ClassListContains("editing"));
    }

    [Fact]
    public void A_search_tells_of_every_letter_and_of_being_cleared()
    {
        using WidgetUi ui = new();
        List<string> told = [];
        SearchBox search = ui.Show(new SearchBox { TextChangedCallBack = told.Add });
        search.Init(TestTexts.In(Locale.LocaleLanguage.zh));
        // The empty box shows its hint in the language it was set up with.
        Assert.Equal("搜索", search.GetDisplayText());
        ui.Click(search);
        ui.Type("a");
        ui.Type("b");
        search.ClearField();
        // Typing tells the whole text so far, not the new letter, and clearing tells an empty one.
        Assert.Equal(["a", "ab", ""], told);
    }

    [Fact]
    public void A_free_field_grows_with_its_text_but_not_below_its_least_width()
    {
        using WidgetUi ui = new();
        LocTextField free = ui.Show(new LocTextField()), limited = new();
        limited.style.maxWidth = 100f;
        // Without this the parent could stretch the fields to its own width, and nothing could be
        // seen of their text.
        limited.style.alignSelf = free.style.alignSelf = Align.FlexStart;
        ui.Show(limited);
        // An empty field is 80 wide, its least width.
        Assert.Equal(80, free.layout.width);
        free.SetText("A very long name for a small sprite");
        limited.SetText("A very long name for a small sprite");
        ui.Step();
        // The width depends on the font, so a range is enough. The limited field has the same text
        // but stops at its maximum of 100.
        Assert.InRange(free.layout.width, 250, 320);
        Assert.Equal(100, limited.layout.width);
    }

    [Theory]
    [InlineData("Cat", 0, "Cat")]
    [InlineData("A long name that has no room", 0, "A long name that has no room")]
    [InlineData("", 100, "")]
    [InlineData("A long name that has no room", 100, "A long nam...")]
    [InlineData("👩‍🚀👩‍🚀👩‍🚀👩‍🚀👩‍🚀👩‍🚀👩‍🚀", 100, "👩‍🚀👩‍🚀👩‍🚀👩‍🚀...")] // never cut inside a character
    public void Labels_end_in_dots_where_room_is_limited(string text, float maxWidth, string expected)
    {
        using WidgetUi ui = new();
        LocLabel label = new();
        label.style.alignSelf = Align.FlexStart;
        if (maxWidth > 0) label.style.maxWidth = maxWidth;
        ui.Show(label);
        label.SetText(text);
        ui.Step();
        // Only the shown text is shortened, and GetTextValue still gives all of it. One astronaut
        // is several code points joined together, so the cut must fall between whole ones: four of
        // the seven fit beside the dots.
        Assert.Equal(expected, label.text);
        Assert.Equal(text, label.GetTextValue());
        // With no limit set, the label must be at least as wide as its measured text, or it would
        // be cut off without dots.
        if (maxWidth == 0) Assert.True(label.layout.width >= label.MeasureTextWidth(text));
    }

    [Fact]
    public void A_fake_click_puts_the_caret_into_the_text_and_is_seen_from_outside_as_one_on_the_composite()
    {
        using WidgetUi ui = new();
        ConservativeTextField field = ui.Show(new ConservativeTextField { value = "cat" });
        field.style.width = 200f;
        field.SetIsCompositeRoot(true);
        field.ShowDisplay(false);
        ui.Step();
        List<VisualElement?> targets = [];
        // Trickling down reaches the root before the field, which gives the order of the two
        // targets checked below.
        foreach (VisualElement listener in (VisualElement[])[ui.Root, field])
            listener.RegisterCallback<PointerDownEvent>(e => targets.Add(e.target), TrickleDown.TrickleDown);

        field.TextInput.SendFakeEvent();
        ui.Type("s");

        // As the field is a composite root, a listener outside it sees the field itself as the
        // target, while one on the field sees the inner input.
        Assert.Equal([field, field.TextInput.textInput], targets);
        // The letter is added after cat. A real click on the field would have selected the text,
        // and the letter would have replaced it.
        Assert.Equal("cats", field.TextInput.text);
    }
}
