/*
 * Checks when the scheduled items of an element run. The test moves the panel's time by hand, and
 * Expect compares what one frame logged and then clears the log.
 */
namespace Toolkit.Tests;

public class ScheduleTests
{
    [Fact]
    public void Items_run_in_the_order_of_their_time_while_attached()
    {
        TestPanel ui = new();
        VisualElement element = new();
        List<string> log = [];
        element.schedule.Execute(() => log.Add("late"), 40);
        element.schedule.Execute(() =>
        {
            log.Add("now");
            // Scheduled while items are running, so it waits for the next frame although it has no
            // delay.
            element.schedule.Execute(() => log.Add("next frame"));
        });
        element.schedule.Execute(() => log.Add("now too"));
        ScheduledItem every = element.schedule.Every(16, time => log.Add($"every {time.deltaTime:0}"), 16);
        ui.Frame(100);
        Assert.Empty(log); // in no panel yet

        ui.Root.Add(element);
        Expect(0, "now, now too");
        Expect(10, "next frame");
        Expect(10, "every 20");
        Expect(60, "every 60, late"); // one run for a long frame
        element.RemoveFromHierarchy();
        Expect(1000, "");
        ui.Root.Add(element);
        Expect(0, "every 0"); // was due again already
        every.Pause();
        Expect(100, "");
        // The time counts anew from here: 20 is short of 30, and at 40 the item reports 40.
        every.Restart(30);
        Expect(20, "");
        Expect(20, "every 40");

        void Expect(double ms, string expected)
        {
            ui.Frame(ms);
            Assert.Equal(expected, string.Join(", ", log));
            log.Clear();
        }
    }
}
