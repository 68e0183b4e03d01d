/*
 * Checks how pointer, click, focus and key events travel through a small page. Listen registers
 * callbacks that write short notes to _log, and Expect compares the notes and clears them, so a
 * check sees just what came since the one before. Where Listen is called matters: presses made
 * before it leave no notes.
 */
using Engine;

namespace Toolkit.Tests;

public class EventTests
{
    // A parent of 100 x 100 with a child of 50 x 50 at its top left, and a sibling to its right.
    private const string Page =
        """
        <VisualElement name='parent' style='position: absolute; width: 100px; height: 100px'>
          <VisualElement name='child' style='width: 50px; height: 50px'/>
        </VisualElement>
        <VisualElement name='sibling' style='position: absolute; left: 100px; width: 100px; height: 100px'/>
        """;

    private readonly TestPanel _ui = TestPanel.Show(Page);
    private readonly List<string> _log = [];

    /// <summary>
    /// Default actions come after the whole trip, the child's first. Stopping ends the trip but not
    /// these actions, whereas preventing drops the actions and lets the trip go on. Stopping at
    /// once also skips the other callbacks of the same element, here "child up 2".
    /// </summary>
    [Theory]
    [InlineData("", "parent down, child down, child up, child up 2, parent up, child default, parent default")]
    [InlineData("parent down: stop", "parent down, child default, parent default")]
    [InlineData("child up: stop", "parent down, child down, child up, child up 2, child default, parent default")]
    [InlineData("child up: stop at once", "parent down, child down, child up, child default, parent default")]
    [InlineData("child down: stop at once", "parent down, child down, child default, parent default")]
    [InlineData("child up: prevent", "parent down, child down, child up, child up 2, parent up")]
    [InlineData("child up: remove 2", "parent down, child down, child up, parent up, child default, parent default")]
    public void An_event_goes_down_and_up_and_ends_with_the_default_actions(string reaction, string expected)
    {
        DefaultLogger parent = new(_log) { name = "parent" }, child = new(_log) { name = "child" };
        parent.Add(child);
        _ui.Root.Add(parent);
        // Kept in a variable because removing it takes the same delegate. It is removed while the
        // child's callbacks are running, and is skipped already in that round.
        Action<ClickEvent> second = _ => _log.Add("child up 2");
        child.RegisterCallback<ClickEvent>(e => Log("child up", e));
        child.RegisterCallback<ClickEvent>(e => Log("child down", e), TrickleDown.TrickleDown);
        child.RegisterCallback(second);
        parent.RegisterCallback<ClickEvent>(e => Log("parent up", e));
        parent.RegisterCallback<ClickEvent>(e => Log("parent down", e), TrickleDown.TrickleDown);
        // Must stay silent: a click may not reach callbacks for another type of event.
        parent.RegisterCallback<PointerDownEvent>(_ => _log.Add("another event"));

        child.SendEvent(new ClickEvent());
        Assert.Equal(expected, string.Join(", ", _log));

        // Notes the place and, if the reaction names it, carries out what stands behind the colon
        // and the space: "child up: stop" calls StopPropagation at "child up". An empty reaction
        // matches no place.
        void Log(string place, ClickEvent e)
        {
            _log.Add(place);
            if (!reaction.StartsWith(place + ":")) return;
            switch (reaction[(reaction.IndexOf(':') + 2)..])
            {
                case "stop": e.StopPropagation(); break;
                case "stop at once": e.StopImmediatePropagation(); break;
                case "prevent": e.PreventDefault(); break;
                case "remove 2": child.UnregisterCallback(second); break;
            }
        }
    }

    [Fact]
    public void Hovering_enters_and_leaves_element_by_element()
    {
        Listen<PointerEnterEvent>("enter");
        Listen<PointerLeaveEvent>("leave");
        Listen<PointerOverEvent>("over");
        Listen<PointerOutEvent>("out");

        _ui.Move(10, 10);
        Expect("child over, enter parent, enter child");
        _ui.Move(80, 80);
        // The pointer is still inside the parent, so the parent is not entered again; it just
        // becomes the element directly below the pointer.
        Expect("child out, leave child, parent over");
        _ui.Move(150, 50);
        Expect("parent out, leave parent, sibling over, enter sibling");
        _ui["sibling"].translate = new(0, 100); // moves away below a resting pointer
        // A frame alone notices that the element has gone; no pointer move is needed.
        _ui.Frame();
        Expect("sibling out, leave sibling");
    }

    [Fact]
    public void A_captured_pointer_tells_only_its_holder()
    {
        _ui.Press(10, 10);
        _ui["child"].CapturePointer(0);
        Listen<PointerMoveEvent>("move");
        Listen<PointerLeaveEvent>("leave");
        Listen<PointerEnterEvent>("enter");
        Listen<PointerCaptureOutEvent>("lost");
        Listen<ClickEvent>("click");

        // The pointer is over the sibling, but while the child holds it the sibling hears neither
        // the move nor the entering.
        _ui.Move(150, 50);
        Expect("leave child, leave parent, child move");
        _ui.Release(150, 50); // let go of at the latest with the button, and no click outside
        Expect("child lost");
        _ui.Move(151, 50);
        Expect("enter sibling, sibling move");

        _ui.Press(10, 10);
        _ui["child"].CapturePointer(0);
        // Drops what the second press logged, so that the next check sees the removal alone.
        _log.Clear();
        // Taking out the parent ends the capture of the child below it, and the child hears of
        // this before the leaving is told.
        _ui["parent"].RemoveFromHierarchy();
        Expect("child lost, leave child, leave parent");
    }

    [Fact]
    public void Without_a_capture_the_pointer_reaches_others_while_pressed()
    {
        _ui.Press(10, 10);
        Listen<PointerEnterEvent>("enter");
        Listen<PointerUpEvent>("up");
        Listen<ClickEvent>("click");
        // Press and release fall on different elements, so the sibling gets the release but no
        // click comes about.
        _ui.Release(150, 50);
        Expect("enter sibling, sibling up");
    }

    [Fact]
    public void A_click_manipulator_clicks_only_over_its_element()
    {
        int clicks = 0;
        _ui["child"].AddManipulator(new ClickManipulator(() => clicks++));
        _ui.Press(10, 10);
        _ui.Release(20, 20);
        Assert.Equal(1, clicks);
        _ui.Press(10, 10);
        // Neither a release outside the child nor a press with button 1 counts, so the number
        // stays at 1.
        _ui.Move(80, 80);
        _ui.Release(80, 80);
        _ui.Press(10, 10, button: 1);
        _ui.Release(10, 10, button: 1);
        Assert.Equal(1, clicks);
    }

    /// <summary>Which of five quick presses at one place are heard, when the first one has the given result.</summary>
    [Theory]
    [InlineData("nothing", "12345")]
    [InlineData("it toggles", "135")]
    [InlineData("its parent toggles", "135")]
    [InlineData("it toggles, but something is dragged away", "12345")]
    [InlineData("it toggles, but the second press drags", "1235")]
    [InlineData("the sibling covers it until the next one", "1345")]
    [InlineData("it is taken out and put back", "12345")]
    public void The_second_press_of_a_double_click_counts_only_where_it_was_meant(string result, string heard)
    {
        VisualElement child = _ui["child"], parent = _ui["parent"];
        // Also true for the two longer results that begin with these words and add a drag.
        child.togglesOnClick = result.StartsWith("it toggles");
        parent.togglesOnClick = result == "its parent toggles";
        child.RegisterCallback<PointerDownEvent>(e => _log.Add($"{e.clickCount}"));
        _ui["sibling"].RegisterCallback<PointerDownEvent>(_ => _log.Add("sibling"));
        for (int count = 1; count <= 5; count++)
        {
            _ui.Press(10, 10, clickCount: count);
            // The && binds first: "dragged" moves the pointer during all five presses, "drags"
            // during the second one alone.
            if (result.Contains("dragged") || result.Contains("drags") && count == 2) _ui.Move(60, 10);
            _ui.Release(10, 10);
            // Between the first and second press the sibling lies over the child. The second press
            // is then heard by neither, as "sibling" is missing from the expected text too; after
            // it the sibling moves back.
            if (result.StartsWith("the sibling")) _ui["sibling"].translate = new(count == 1 ? -100 : 0, 0);
            // Inserting a child that is already there takes it out and puts it back at the same
            // place, and then the second press is heard.
            if (result == "it is taken out and put back") parent.Insert(0, child);
            _ui.Frame();
        }

        Assert.Equal(heard, string.Concat(_log));
        _log.Clear();
        // Swallowed presses must not leave the pointer stuck: the child still hears moves
        // afterwards.
        Listen<PointerMoveEvent>("move");
        _ui.Move(20, 20);
        Expect("child move");
    }

    [Fact]
    public void A_press_moves_the_focus_and_disabled_elements_hear_nothing()
    {
        VisualElement child = _ui["child"], sibling = _ui["sibling"];
        child.focusable = sibling.focusable = true;
        Listen<FocusInEvent>("in");
        Listen<FocusOutEvent>("out");
        Listen<KeyDownEvent>("key");

        _ui.Press(10, 10);
        _ui.Press(150, 50);
        ((IInputReceiver)_ui.Panel).OnKey(new(true, Key.A, Key.A));
        // Hits the parent, which cannot take the focus, so the sibling loses it and nobody gains
        // it.
        _ui.Press(80, 80); // nothing focusable
        Expect("child in, child out, sibling in, sibling key, sibling out");

        child.SetEnabled(false);
        Listen<PointerDownEvent>("down");
        _ui.Press(10, 10);
        // The disabled child is still the target, but its own callback is skipped and the parent
        // hears the event as it bubbles.
        Expect("parent hears child down");
        Assert.Null(_ui.Panel.focusedElement);
    }

    [Fact]
    public void A_removed_manipulator_leaves_no_handlers_and_works_on_its_next_element()
    {
        var clicker = new ClickManipulator(() => _log.Add("clicked"));
        _ui["child"].AddManipulator(clicker);
        // Adding it to a second element takes it off the first, so the press on the child below
        // must neither activate it nor click.
        _ui["sibling"].AddManipulator(clicker);

        _ui.Press(10, 10);
        Assert.False(clicker.active);
        _ui.Release(10, 10);
        _ui.Press(110, 10);
        _ui.Release(110, 10);
        Expect("clicked");
    }

    /// <summary>
    /// Writes "enter child" for events that do not bubble and "child over" for those that do. A
    /// bubbling event also reaches the parent's callback, which stays silent unless the target is
    /// disabled; otherwise one event would be noted twice.
    /// </summary>
    private void Listen<T>(string what) where T : EventBase
    {
        foreach (string name in new[] { "parent", "child", "sibling" })
        {
            _ui[name].RegisterCallback<T>(e =>
            {
                string target = e.target!.name;
                if (!e.bubbles) _log.Add($"{what} {target}");
                else if (target == name) _log.Add($"{target} {what}");
                else if (!e.target.enabledInHierarchy) _log.Add($"{name} hears {target} {what}");
            });
        }
    }

    private void Expect(string expected)
    {
        Assert.Equal(expected, string.Join(", ", _log));
        _log.Clear();
    }

    private sealed class DefaultLogger(List<string> log) : VisualElement
    {
        /// <summary>
        /// Notes clicks alone, so default actions for other events, such as being attached, do not
        /// get into the log.
        /// </summary>
        protected internal override void ExecuteDefaultAction(EventBase e)
        {
            if (e is ClickEvent) log.Add($"{name} default");
        }
    }
}
