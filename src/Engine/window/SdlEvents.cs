/*
 * Turns SDL's events into pointer, key, text, focus, file and close entries on an InputQueue. Read
 * drains SDL's queue and passes each event to Add, which chooses the entry by type. A second path
 * runs beside it: SDL calls OnEventAdded as soon as an event is added, so a live resize can still
 * be drawn while polling is held up. Both paths set IsWindowStale, which stays set until the owner
 * of the window clears it. Pointer positions leave here in pixels, whatever unit SDL used.
 */
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Engine;

/// <summary>Turns the operating system's events into those of the program.</summary>
internal sealed unsafe class SdlEvents : IDisposable
{
    /// <summary>
    /// The pointer number of the mouse. Fingers are numbered from 1, so they can't collide with it.
    /// </summary>
    private const int Mouse = 0;

    private readonly SDL_Window* _window;
    /// <summary>
    /// Slot i holds the SDL id of the finger with pointer number i + 1, and default marks a free
    /// slot. Slots are reused but not removed, because removing one would renumber the fingers
    /// after it.
    /// </summary>
    private readonly List<SDL_FingerID> _fingers = [];
    private readonly List<string> _droppedFiles = [];
    /// <summary>
    /// Lets the native callback find this object again, and keeps it from being collected until
    /// Dispose.
    /// </summary>
    private GCHandle<SdlEvents> _self;
    private bool _isReading;
    /// <summary>
    /// The last mouse position in pixels, which wheel and leave entries reuse.
    /// </summary>
    private float _mouseX;
    private float _mouseY;

    public SdlEvents(SDL_Window* window)
    {
        _window = window;
        // The handle must exist before the watch is added, as SDL passes it to each call.
        _self = new(this);
        SDL3.SDL_AddEventWatch(&OnEventAdded, GCHandle<SdlEvents>.ToIntPtr(_self));
    }

    /// <inheritdoc cref="IWindow.WhileHeld"/>
    public Action? WhileHeld { get; set; }

    /// <summary>What was drawn last is no longer shown as it was.</summary>
    public bool IsWindowStale { get; set; } = true;

    public void Read(InputQueue queue)
    {
        // A frame that passes while the system holds up the reading of events can't read any itself.
        if (_isReading) return;
        _isReading = true;
        SDL_Event e;
        while (SDL3.SDL_PollEvent(&e)) Add(e, queue);
        _isReading = false;
    }

    public void Dispose()
    {
        // The watch goes first, since a later call would look up a freed handle. SDL finds it by
        // the same pair of function and pointer that added it.
        SDL3.SDL_RemoveEventWatch(&OnEventAdded, GCHandle<SdlEvents>.ToIntPtr(_self));
        _self.Dispose();
    }

    /// <summary>
    /// SDL calls this as a plain C function, so it is static and gets its object from the handle in
    /// self. An exception from WhileHeld can't pass through SDL's native frames.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEventAdded(nint self, SDL_Event* e)
    {
        // data1 is 1 during a live resize, and 0 for a window that was merely covered.
        if (e->Type != SDL_EventType.SDL_EVENT_WINDOW_EXPOSED || e->window.data1 != 1) return true;
        var events = GCHandle<SdlEvents>.FromIntPtr(self).Target;
        // Set before the callback, so that a frame drawn there already finds the window stale.
        events.IsWindowStale = true;
        events.WhileHeld?.Invoke();
        return true;
    }

    private void Add(in SDL_Event e, InputQueue queue)
    {
        // Event types that have no case here are dropped.
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                // A move belongs to no button, hence -1; 0 would mean the left one.
                AddMouse(queue, PointerAction.Move, e.motion.x, e.motion.y, -1);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN:
                AddMouse(queue, PointerAction.Down, e.button.x, e.button.y, ButtonNumber(e.button.button));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP:
                AddMouse(queue, PointerAction.Up, e.button.x, e.button.y, ButtonNumber(e.button.button));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                // SDL counts turning the wheel away from the user as positive. The sign is
                // flipped, so a y of 1 becomes -1.
                queue.AddPointer(new(PointerAction.Wheel, Mouse, PointerKind.Pen, _mouseX, _mouseY,
                    WheelX: e.wheel.x, WheelY: -e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                queue.AddPointer(new(PointerAction.Leave, Mouse, PointerKind.Pen, _mouseX, _mouseY));
                break;
            case SDL_EventType.SDL_EVENT_FINGER_DOWN: AddFinger(queue, PointerAction.Down, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_MOTION: AddFinger(queue, PointerAction.Move, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_UP: AddFinger(queue, PointerAction.Up, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_FINGER_CANCELED: AddFinger(queue, PointerAction.Cancel, e.tfinger); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN:
            case SDL_EventType.SDL_EVENT_KEY_UP:
                var place = SdlKeys.Place(e.key.scancode);
                // Presses and releases share this case, and key.down tells them apart.
                if (place != Key.None) queue.AddKey(new(e.key.down, SdlKeys.Meaning(e.key), place, IsRepeat: e.key.repeat));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                queue.AddText(Text(e.text.text));
                break;
            case SDL_EventType.SDL_EVENT_TEXT_EDITING:
                AddComposition(queue, Text(e.edit.text), e.edit.start, e.edit.length);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED: queue.AddFocusChange(true); break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST: queue.AddFocusChange(false); break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED: IsWindowStale = true; break;
            case SDL_EventType.SDL_EVENT_DROP_FILE: _droppedFiles.Add(Text(e.drop.data)); break;
            // SDL sends one event for each file and then this one, so files dropped together
            // arrive as one entry. A drop without files adds nothing. The queue gets its own array
            // because the list is cleared for the next drop.
            case SDL_EventType.SDL_EVENT_DROP_COMPLETE when _droppedFiles.Count > 0:
                queue.AddFiles(_droppedFiles.ToArray());
                _droppedFiles.Clear();
                break;
            // Follows when the only window is asked to close.
            case SDL_EventType.SDL_EVENT_QUIT: queue.AddCloseRequest(); break;
        }
    }

    private void AddMouse(InputQueue queue, PointerAction action, float x, float y, int button)
    {
        // SDL reports the mouse in window units. At a density of 2, x = 100 becomes pixel 200.
        var density = SDL3.SDL_GetWindowPixelDensity(_window);
        (_mouseX, _mouseY) = (x * density, y * density);
        queue.AddPointer(new(action, Mouse, PointerKind.Pen, _mouseX, _mouseY, button));
    }

    private void AddFinger(InputQueue queue, PointerAction action, in SDL_TouchFingerEvent finger)
    {
        // A finger keeps its number while it touches, and a new one takes the lowest that is free.
        var index = _fingers.IndexOf(finger.fingerID);
        if (index < 0)
        {
            // If fingers A and B hold slots 0 and 1 and A lifts, the next finger C takes slot 0
            // and pointer number 1, while B keeps number 2.
            index = _fingers.IndexOf(default);
            if (index < 0)
            {
                index = _fingers.Count;
                _fingers.Add(default);
            }

            _fingers[index] = finger.fingerID;
        }

        // Finger positions are fractions of the window, so 0.5 in a window 1200 pixels wide
        // becomes 600.
        int width, height;
        SDL3.SDL_GetWindowSizeInPixels(_window, &width, &height);
        queue.AddPointer(new(action, index + 1, PointerKind.Touch, finger.x * width, finger.y * height,
            action is PointerAction.Down or PointerAction.Up ? 0 : -1, IsPrimary: index == 0));
        // Freed only after the entry is queued, so that the release carries the same number as the
        // press.
        if (action is PointerAction.Up or PointerAction.Cancel) _fingers[index] = default;
    }

    // The system counts the start and the length in whole characters.
    private static void AddComposition(InputQueue queue, string text, int start, int length)
    {
        // Negative values, with which SDL says that nothing is set, count as 0. For an emoji
        // followed by "ab", a start of 1 and a length of 1 become 2 and 1, because the emoji takes
        // two UTF-16 units.
        var from = Utf16Length(text, 0, Math.Max(start, 0));
        queue.AddComposition(text, from, Utf16Length(text, from, Math.Max(length, 0)));
    }

    /// <summary>
    /// Counts the UTF-16 units that this many characters take up from the given index. It stops at
    /// the end of the text, so too large a count gives what is left.
    /// </summary>
    private static int Utf16Length(string text, int from, int characters)
    {
        var to = from;
        for (; characters > 0 && to < text.Length; characters--) to += char.IsSurrogatePair(text, to) ? 2 : 1;
        return to - from;
    }

    /// <summary>
    /// SDL numbers left, middle and right 1, 2 and 3; here they are 0, 2 and 1. Further buttons
    /// move down by one, so 4 becomes 3.
    /// </summary>
    private static int ButtonNumber(byte button) => button switch { 1 => 0, 3 => 1, 2 => 2, _ => button - 1 };

    /// <summary>
    /// Copies SDL's bytes into a string of our own, which outlives the event; a null pointer gives
    /// an empty text.
    /// </summary>
    private static string Text(byte* utf8) => Marshal.PtrToStringUTF8((nint)utf8) ?? "";
}
