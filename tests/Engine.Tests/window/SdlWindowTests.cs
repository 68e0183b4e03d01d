/*
 * Pushes made-up SDL events and checks what the window turns them into. Most tests send events,
 * let ReadEvents translate them into the queue, and compare what they take out of it. Text and
 * paths are passed as pointers to unmanaged memory, which must stay allocated until the events
 * have been read.
 */
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL_EventType;

namespace Engine.Tests;

/// <summary>The real window on a driver without a screen: what the system reports arrives in the program's own terms.</summary>
[Collection("SDL")] // its start and end are not made for several threads
public sealed unsafe class SdlWindowTests : IDisposable
{
    private readonly SdlWindow _window;
    private readonly InputQueue _queue = new();

    public SdlWindowTests()
    {
        // The hint must be set before the window is made, because SDL chooses its video driver
        // when video starts.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "dummy");
        _window = new SdlWindow("Test", 640, 480);
        // Takes the events of the window's creation into a queue that is thrown away, so that a
        // test reads only its own.
        _window.ReadEvents(new InputQueue());
    }

    public void Dispose() => _window.Dispose();

    [Fact]
    public void Fingers_keep_their_numbers_and_the_first_is_primary()
    {
        // SDL gives touch positions as fractions of the window: 0.5 of 640 is 320, and 0.25 of 480
        // is 120.
        Send(new SDL_Event { tfinger = new() { type = SDL_EVENT_FINGER_DOWN, fingerID = (SDL_FingerID)70, x = 0.5f, y = 0.25f } });
        Send(new SDL_Event { tfinger = new() { type = SDL_EVENT_FINGER_DOWN, fingerID = (SDL_FingerID)71, x = 1, y = 1 } });
        Send(new SDL_Event { tfinger = new() { type = SDL_EVENT_FINGER_UP, fingerID = (SDL_FingerID)70, x = 0.5f, y = 0.5f } });
        // The second finger keeps number 2 and does not become primary, although the first has
        // been lifted.
        Send(new SDL_Event { tfinger = new() { type = SDL_EVENT_FINGER_MOTION, fingerID = (SDL_FingerID)71, x = 0, y = 0 } });
        Assert.Equal(
            [
                new PointerInput(PointerAction.Down, 1, PointerKind.Touch, 320, 120, 0),
                new PointerInput(PointerAction.Down, 2, PointerKind.Touch, 640, 480, 0, IsPrimary: false),
                new PointerInput(PointerAction.Up, 1, PointerKind.Touch, 320, 240, 0),
                new PointerInput(PointerAction.Move, 2, PointerKind.Touch, 0, 0, IsPrimary: false),
            ],
            Read().Select(e => e.Pointer));
    }

    /// <summary>
    /// SDL counts start and length in characters, while the result counts UTF-16 units. In the
    /// second row the marked character is the second one but begins at unit 2, as the emoji before
    /// it takes units 0 and 1. A start and length of -1, for no marking, become 0.
    /// </summary>
    [Theory]
    [InlineData("你好", 1, 1, 1, 1)]
    [InlineData("😀好", 1, 1, 2, 1)] // one character outside the basic plane takes two units
    [InlineData("ab", -1, -1, 0, 0)]
    public void Composed_text_is_marked_in_units_of_the_text(string text, int start, int length, int selectionStart, int selectionLength)
    {
        var utf8 = Marshal.StringToCoTaskMemUTF8(text);
        Send(new SDL_Event { edit = new() { type = SDL_EVENT_TEXT_EDITING, text = (byte*)utf8, start = start, length = length } });
        var heard = Assert.Single(Read());
        // Freed only now, since the pushed event holds the pointer and not the text.
        Marshal.FreeCoTaskMem(utf8);
        Assert.Equal((text, selectionStart, selectionLength), (heard.Text, heard.SelectionStart, heard.SelectionLength));
    }

    [Fact]
    public void Files_dropped_together_arrive_together()
    {
        var utf8 = Marshal.StringToCoTaskMemUTF8("/小猫.sb3");
        Send(new SDL_Event { drop = new() { type = SDL_EVENT_DROP_BEGIN } });
        Send(new SDL_Event { drop = new() { type = SDL_EVENT_DROP_FILE, data = (byte*)utf8 } });
        Send(new SDL_Event { drop = new() { type = SDL_EVENT_DROP_FILE, data = (byte*)utf8 } });
        Send(new SDL_Event { drop = new() { type = SDL_EVENT_DROP_COMPLETE } });
        // Both files lie between one begin and one complete, so they come as a single event; the
        // same pointer can serve both.
        var heard = Assert.Single(Read());
        Marshal.FreeCoTaskMem(utf8);
        Assert.Equal(["/小猫.sb3", "/小猫.sb3"], heard.Paths!);
    }

    [Fact]
    public void Frames_pass_while_the_system_holds_up_the_program()
    {
        var frames = 0;
        // Called while the event is being pushed: the test never reads events after sending, so
        // waiting for ReadEvents would leave the count at 0.
        _window.WhileHeld = () => frames++;
        Send(new SDL_Event { window = new() { type = SDL_EVENT_WINDOW_EXPOSED, data1 = 1 } });
        // Without data1 the same event type must not run a frame, so the count stays at 1.
        Send(new SDL_Event { window = new() { type = SDL_EVENT_WINDOW_EXPOSED } });
        Assert.Equal(1, frames);
    }

    [Fact]
    public void A_window_too_large_for_the_screen_leaves_room_for_its_title_bar()
    {
        SDL_Rect free;
        SDL3.SDL_GetDisplayUsableBounds(SDL3.SDL_GetPrimaryDisplay(), &free);
        // One unit taller than the free area, so it cannot keep the size it asks for.
        using var large = new SdlWindow("Large", free.w, free.h + 1);
        // The lower bound catches a window that was shrunk far more than the title bar needs.
        Assert.InRange(large.Height, free.h / 2, free.h - 62); // 31 above and below, as on Windows
    }

    /// <summary>
    /// SDL returns false when an event was filtered out or could not be queued. Checking it here
    /// keeps a lost event from looking like a wrong translation.
    /// </summary>
    private static void Send(SDL_Event e) => Assert.True(SDL3.SDL_PushEvent(&e));

    private List<InputEvent> Read()
    {
        _window.ReadEvents(_queue);
        var events = new List<InputEvent>();
        // Peeks before it takes, so the loop ends on an empty queue and leaves nothing for a later
        // read.
        for (; _queue.TryPeek(out var next); _queue.Take()) events.Add(next);
        return events;
    }
}
