/*
 * Checks how raw window events become the state that is polled each frame and the calls that a
 * receiver hears. Tests queue events through the fake input or straight into the window, run
 * frames with Step, and then compare the polled state with the texts collected by Listener. Events
 * may be spread over several frames, so the number of steps is part of what is tested.
 */
namespace Engine.Tests;

public sealed class InputDispatcherTests : IDisposable
{
    private readonly TestLoop _ui = new();
    private readonly Listener _heard = new();

    /// <summary>
    /// The listener is attached before any test runs, so it hears the first frame too.
    /// </summary>
    public InputDispatcherTests() => _ui.Loop.InputReceiver = _heard;

    public void Dispose() => _ui.Dispose();

    [Fact]
    public void A_click_and_a_tap_within_one_frame_are_seen_by_whoever_polls()
    {
        _ui.Input.Click(30, 40);
        _ui.Input.TapKey(Key.Space);

        _ui.Step();
        var input = _ui.Loop.Input;
        // The release is already queued but has to wait a frame. Applied at once, it would leave
        // the button up again before anyone could poll it.
        Assert.True(input.ButtonWentDown(0) && input.IsButtonHeld(0) && !input.ButtonWentUp(0));
        Assert.Equal((30, 40), (input.PointerX, input.PointerY));

        _ui.Step();
        Assert.True(input.ButtonWentUp(0) && !input.IsButtonHeld(0));
        // The key comes after the release of the button in the queue and so goes down in the
        // second frame, and up in the third.
        Assert.True(input.WentDown(Key.Space) && input.IsHeld(Key.Space));

        _ui.Step();
        Assert.True(input.WentUp(Key.Space) && !input.IsHeld(Key.Space));

        _ui.Step();
        Assert.False(input.WentUp(Key.Space) || input.ButtonWentUp(0));
        Assert.Equal(["Move 30,40", "Down 0 x1", "Up 0 x1", "Space down", "Space up"], _heard.Take());
    }

    [Fact]
    public void Losing_the_focus_releases_all_and_the_late_release_is_not_heard()
    {
        _ui.Input.Press();
        _ui.Input.KeyDown(Key.A);
        _ui.Input.KeyDown(Key.LeftShift);
        _ui.Step();
        // Empties the record, so that the next comparison holds only what the loss of focus brings
        // about.
        _heard.Take();

        _ui.Window.Events.AddFocusChange(false);
        _ui.Step();
        // Held keys are released one by one and the pointer is cancelled, all before the receiver
        // learns that the focus is gone.
        Assert.Equal(["Cancel -1 x0", "A up", "LeftShift up", "focus False"], _heard.Take());
        Assert.True(_ui.Loop.Input.ButtonWentUp(0));
        Assert.Equal(KeyModifiers.None, _ui.Loop.Input.Modifiers);

        _ui.Input.Release();
        _ui.Input.KeyUp(Key.A);
        // Two frames, so that a release held back for the next one would be noticed as well.
        _ui.Step(2);
        Assert.Empty(_heard.Take());
    }

    [Fact]
    public void A_mouse_that_trembles_does_not_end_the_press_of_a_finger()
    {
        _ui.Window.Events.AddPointer(new(PointerAction.Down, 1, PointerKind.Touch, 70, 80, 0));
        // The mouse moves while the finger is down. The finger holds the pointer, so the position
        // must stay at 70 and not jump to 5.
        _ui.Input.MoveTo(5, 5);
        _ui.Step();
        Assert.True(_ui.Loop.Input.IsButtonHeld(0));
        Assert.Equal(70, _ui.Loop.Input.PointerX);

        _ui.Window.Events.AddPointer(new(PointerAction.Cancel, 1, PointerKind.Touch, 70, 80));
        _ui.Step();
        Assert.False(_ui.Loop.Input.IsButtonHeld(0));
    }

    [Fact]
    public void A_key_goes_up_as_the_character_that_it_typed()
    {
        var exclamation = (Key)'!';
        _ui.Input.KeyDown(Key.LeftShift);
        // The event names the key twice: by the character typed, and as D1, which stays the same
        // whether shift is held or not.
        _ui.Window.Events.AddKey(new(true, exclamation, Key.D1));
        _ui.Step();
        Assert.True(_ui.Loop.Input.IsHeld(exclamation) && !_ui.Loop.Input.IsHeld(Key.D1));

        _ui.Input.KeyUp(Key.LeftShift);
        // Without shift, the repeat and the release arrive as D1. They must be matched to the
        // press by the unchanged second name, or "!" would stay held for ever.
        _ui.Window.Events.AddKey(new(true, Key.D1, Key.D1, IsRepeat: true));
        _ui.Window.Events.AddKey(new(false, Key.D1, Key.D1));
        _ui.Step();
        Assert.True(_ui.Loop.Input.WentUp(exclamation));
        Assert.False(_ui.Loop.Input.IsAnyKeyHeld);
    }

    /// <summary>
    /// A finger is less exact than a mouse: 20 apart still makes a double tap, but only one click
    /// with the mouse. At 40 the finger's taps count singly too.
    /// </summary>
    [Theory]
    [InlineData(0.2, 2, 2)]
    [InlineData(0.8, 2, 1)]  // too slow
    [InlineData(0.2, 20, 1)] // elsewhere
    [InlineData(0.2, 20, 2, true)]
    [InlineData(0.2, 40, 1, true)]
    public void Quick_clicks_at_one_place_are_counted(double pauseSeconds, float distance, int count, bool byFinger = false)
    {
        Click(50);
        _ui.Clock.Advance(pauseSeconds);
        Click(50 + distance);
        Assert.Equal($"Up 0 x{count}", _heard.Take()[^1]);

        void Click(float x)
        {
            if (!byFinger) _ui.Input.Click(x, 50);
            else foreach (var action in new[] { PointerAction.Down, PointerAction.Up }) _ui.Input.Touch(action, x, 50);
            // Down and up each need a frame of their own, so one step would leave the release
            // waiting.
            _ui.Step(2);
        }
    }

    private sealed class Listener : IInputReceiver
    {
        private readonly List<string> _heard = [];

        /// <summary>
        /// Hands over what was heard and forgets it, so each comparison sees only the calls since
        /// the last one.
        /// </summary>
        public string[] Take()
        {
            string[] heard = [.. _heard];
            _heard.Clear();
            return heard;
        }

        /// <summary>
        /// Moves are noted by place, and other actions by button and click count, which keeps the
        /// expected texts free of what a test does not look at.
        /// </summary>
        public void OnPointer(in PointerInput pointer) => _heard.Add(pointer.Action == PointerAction.Move
            ? $"Move {pointer.X},{pointer.Y}"
            : $"{pointer.Action} {pointer.Button} x{pointer.ClickCount}");

        public void OnKey(in KeyInput key) => _heard.Add($"{key.Key} {(key.IsDown ? "down" : "up")}");

        public void OnText(string text) => _heard.Add($"text {text}");

        public void OnComposition(string text, int selectionStart, int selectionLength) => _heard.Add($"composing {text}");

        public void OnFocusChanged(bool hasFocus) => _heard.Add($"focus {hasFocus}");

        public void OnFilesDropped(IReadOnlyList<string> paths) => _heard.AddRange(paths);
    }
}
