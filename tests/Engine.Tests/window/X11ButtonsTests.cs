namespace Engine.Tests;

public sealed class X11ButtonsTests
{
    private const int AllMice = 2, Mouse = 4, Other = 5;

    [Fact]
    public void Each_press_and_release_counts_once_in_whatever_order_the_copies_come()
    {
        (int Device, int Source, uint Time, bool IsCopy)[] heard =
        [
            // As long as the window manager keeps up, copies follow at once.
            (Mouse, Mouse, 100, false), (AllMice, Mouse, 100, true), (Mouse, Mouse, 180, false), (AllMice, Mouse, 180, true),
            // Two quick clicks that it held back.
            (Mouse, Mouse, 500, false), (Mouse, Mouse, 500, false), (Mouse, Mouse, 560, false), (Mouse, Mouse, 561, false),
            (AllMice, Mouse, 500, true), (AllMice, Mouse, 500, true), (AllMice, Mouse, 560, true), (AllMice, Mouse, 561, true),
            // What is only told by the shared pointer is no copy.
            (AllMice, Mouse, 900, false), (AllMice, Other, 400, false),
            // The clock begins again.
            (Mouse, Mouse, uint.MaxValue, false), (AllMice, Mouse, uint.MaxValue, true), (AllMice, Mouse, 3, false),
        ];
        var buttons = new X11Buttons();
        Assert.Equal(heard, heard.Select(e => e with { IsCopy = buttons.IsCopy(e.Device, e.Source, e.Time, hasFocus: true) }));
    }

    [Fact]
    public void A_release_after_the_window_has_lost_the_focus_still_arrives()
    {
        var buttons = new X11Buttons();
        buttons.IsCopy(Mouse, Mouse, 100, hasFocus: true);
        buttons.IsCopy(Mouse, Mouse, 900, hasFocus: false);
        Assert.False(buttons.IsCopy(AllMice, Mouse, 900, hasFocus: false));
    }
}
