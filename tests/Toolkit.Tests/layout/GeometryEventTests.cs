
/*
 * Checks when elements are told of a new place or size, and how a frame copes with handlers that
 * change the layout again. Callbacks are registered on a TestPanel's elements, and Frame then lays
 * out and raises the events. A handler that sets a style makes more layout work within the same
 * frame, so the tests cover a long chain that settles and an element that never does.
 */
namespace Toolkit.Tests;

public class GeometryEventTests
{
    [Fact]
    public void An_element_hears_of_its_first_place_and_of_each_new_one()
    {
        TestPanel ui =
            TestPanel.Show("<VisualElement name='a' style='display: none; height: 20px'/><VisualElement name='b' style='height: 20px'/>");
        List<string> log = [];
        foreach (string name in new[] { "a", "b" })
        {
            ui[name].RegisterCallback<GeometryChangedEvent>(e => log.Add($"{name} {e.oldRect.y} {e.newRect.y}"));
        }
        ui.Frame();
        ui["b"].translate = new(5, 5); // no matter of the layout
        ui.Frame();
        // Two frames pass without an event: a is hidden, b keeps its place, and translate leaves
        // the layout rectangle alone.
        Assert.Empty(log);

        ui["a"].style.display = Display.Flex;
        ui.Frame();
        // a keeps y 0 and is reported because its size changes; b is pushed down by a's 20.
        Assert.Equal(["a 0 0", "b 0 20"], log);
    }

    /// <summary>Each block holds the next one, and takes over its height in an event, as scripts do.</summary>
    [Fact]
    public void A_long_stack_grows_within_one_frame()
    {
        TestPanel ui = new();
        VisualElement top = Absolute(ui.Root);
        VisualElement place = top;
        for (int i = 0; i < 500; i++)
        {
            // slot is declared inside the loop so that each handler keeps its own parent; place is
            // shared and moves on.
            VisualElement slot = place, next = Absolute(slot);
            next.style.minHeight = 1;
            next.RegisterCallback<GeometryChangedEvent>(e => slot.style.height = e.newRect.height + 1);
            place = next;
        }
        ui.Frame();
        // The innermost block is 1 high and each of the 500 handlers adds 1 on the way up: 1 + 500
        // = 501.
        Assert.Equal(501, top.layout.height);

        place.style.height = 100;
        ui.Frame();
        Assert.Equal(600, top.layout.height);
    }

    [Fact]
    public void What_never_settles_is_named_and_does_not_hang()
    {
        TestPanel ui = new();
        VisualElement restless = Absolute(ui.Root);
        restless.name = "restless";
        int rounds = 0;
        restless.RegisterCallback<GeometryChangedEvent>(e =>
        {
            rounds++;
            // Flips between 10 and 20, so each event causes the next one.
            restless.style.width = e.newRect.width == 10 ? 20 : 10;
        });
        using var log = new LogRecorder();
        ui.Frame();

        rounds = 0;
        ui.Frame();
        Assert.InRange(rounds, 1, 20); // only the first frame tries for long
        Assert.Single(log.Messages, message => message.Contains("restless"));
    }

    private static VisualElement Absolute(VisualElement parent)
    {
        // Out of the flow, a child adds nothing to its parent's height, so growth travels through
        // the handlers alone.
        VisualElement element = new() { style = { position = Position.Absolute } };
        parent.Add(element);
        return element;
    }
}
