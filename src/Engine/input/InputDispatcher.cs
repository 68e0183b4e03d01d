/*
 * Drains the input queue once a frame, turning raw events into changes of the shared InputState
 * and calls to the receiver. DispatchFrame peeks at each event and stops at the first that
 * MustWait holds back, which keeps the order intact. DispatchPointer and DispatchKey drop events
 * that don't fit what is held, complete the rest and update the state before the receiver hears of
 * them. The lists of changes last one frame; the held pointers and the last press carry over to
 * the next.
 */
namespace Engine;

/// <summary>
/// Hands out one frame's share of the queue. A button or key changes once a frame at most: its second change, and all
/// that follows it, waits for the next frame, so code that polls sees every quick click.
/// </summary>
internal sealed class InputDispatcher(InputQueue queue, InputState state, IClock clock)
{
    private const double DoubleClickSeconds = 0.5;
    private const float DoubleClickDistance = 8, DoubleTapDistance = 32; // pixels: a finger hardly comes down at the same place twice

    /// <summary>
    /// One entry for each pointer with a button down: its latest event, whose PressedButtons tell
    /// which buttons are held.
    /// </summary>
    private readonly List<PointerInput> _pressedPointers = [];
    private readonly List<(int Pointer, int Button)> _changedButtons = [];
    private readonly List<Key> _changedPlaces = [];
    private PointerInput _lastPress;
    /// <summary>
    /// Infinitely long ago, so the first press can't count as a second click.
    /// </summary>
    private double _lastPressTime = double.NegativeInfinity;

    public event Action<bool>? FocusChanged;

    public event Action? CloseRequested;

    public void DispatchFrame(IInputReceiver? receiver)
    {
        state.BeginFrame();
        _changedButtons.Clear();
        _changedPlaces.Clear();
        // With Down and Up of one button in the queue, this frame delivers Down and leaves Up,
        // with all behind it, for the next.
        while (queue.TryPeek(out var next) && !MustWait(next))
        {
            // Whatever is held is let go first, each by an event of its own.
            if (next.Kind == InputEventKind.FocusLost && TryFindHeld(out var release)) next = release;
            else queue.Take();
            // A receiver that throws costs only its own event; the loop goes on with the next.
            try
            {
                Dispatch(next, receiver);
            }
            catch (Exception exception)
            {
                EngineLog.Error(exception);
            }
        }
    }

    /// <summary>
    /// Only peeks, as the event must stay in the queue if it waits. The releases made for a lost
    /// focus don't hold it up: a Cancel is not noted as a change, and a key that was let go is no
    /// longer held.
    /// </summary>
    private bool MustWait(in InputEvent next) => next.Kind switch
    {
        InputEventKind.Pointer => IsPress(next.Pointer) && _changedButtons.Contains((next.Pointer.PointerId, next.Pointer.Button)),
        InputEventKind.Key => !next.Key.IsRepeat && _changedPlaces.Contains(next.Key.Place),
        // It releases what is held, which is a change like any other.
        InputEventKind.FocusLost => _changedPlaces.Exists(place => state.HeldAt(place) != Key.None)
            || _changedButtons.Exists(change => _pressedPointers.Exists(pressed => pressed.PointerId == change.Pointer)),
        _ => false,
    };

    private bool TryFindHeld(out InputEvent release)
    {
        if (_pressedPointers.Count > 0)
        {
            // One Cancel ends all buttons of the pointer, at the place where it was last seen.
            release = new(InputEventKind.Pointer, Pointer: _pressedPointers[0] with { Action = PointerAction.Cancel, Button = -1 });
            return true;
        }

        var place = state.FindHeldPlace();
        // The key is left out because DispatchKey fills it in from what is held at this place.
        release = new(InputEventKind.Key, Key: new KeyInput(false, Key.None, place));
        return place != Key.None;
    }

    private void Dispatch(in InputEvent next, IInputReceiver? receiver)
    {
        state.LastUsed = clock.Now;
        switch (next.Kind)
        {
            case InputEventKind.Pointer: DispatchPointer(next.Pointer, receiver); break;
            case InputEventKind.Key: DispatchKey(next.Key, receiver); break;
            case InputEventKind.Text: receiver?.OnText(next.Text); break;
            case InputEventKind.Composition: receiver?.OnComposition(next.Text, next.SelectionStart, next.SelectionLength); break;
            case InputEventKind.Files: receiver?.OnFilesDropped(next.Paths!); break; // AddFiles sets them
            case InputEventKind.CloseRequest: CloseRequested?.Invoke(); break;
            case InputEventKind.FocusGained:
                receiver?.OnFocusChanged(true);
                FocusChanged?.Invoke(true);
                break;
            case InputEventKind.FocusLost:
                receiver?.OnFocusChanged(false);
                FocusChanged?.Invoke(false);
                break;
        }
    }

    private void DispatchPointer(PointerInput pointer, IInputReceiver? receiver)
    {
        var index = _pressedPointers.FindIndex(pressed => pressed.PointerId == pointer.PointerId);
        var buttons = index < 0 ? 0 : _pressedPointers[index].PressedButtons;
        if (IsPress(pointer))
        {
            // Each button is one bit: with buttons 0 and 1 held the mask is 3, and releasing
            // button 1 leaves 1. A second Down of a held button is dropped too.
            var isHeld = (buttons & 1 << pointer.Button) != 0;
            // The release of a press that losing the focus has already ended.
            if (isHeld == (pointer.Action == PointerAction.Down)) return;
            _changedButtons.Add((pointer.PointerId, pointer.Button));
            buttons ^= 1 << pointer.Button;
        }

        if (pointer.Action == PointerAction.Cancel) buttons = 0;
        pointer = pointer with
        {
            PressedButtons = buttons,
            Modifiers = pointer.Modifiers | state.Modifiers,
            ClickCount = pointer.Action switch
            {
                PointerAction.Down => CountClick(pointer),
                PointerAction.Up => _lastPress.ClickCount,
                _ => 0,
            },
        };
        // The entry is renewed even by a move, so a later Cancel has the latest position. This
        // comes before the receiver is called: if that throws, a cancelled pointer is gone all the
        // same and DispatchFrame doesn't cancel it again.
        if (index >= 0) _pressedPointers.RemoveAt(index);
        if (buttons != 0) _pressedPointers.Add(pointer);
        state.Apply(pointer);
        receiver?.OnPointer(pointer);
    }

    private int CountClick(in PointerInput press)
    {
        var distance = press.Kind == PointerKind.Touch ? DoubleTapDistance : DoubleClickDistance;
        // Measured on each axis by itself, from the previous press and not from the first of the
        // series.
        var isNear = Math.Abs(press.X - _lastPress.X) <= distance && Math.Abs(press.Y - _lastPress.Y) <= distance;
        var isSame = press.Kind == _lastPress.Kind && press.Button == _lastPress.Button;
        var now = clock.Now;
        // Presses at 0, 0.4 and 0.8 seconds in one spot count 1, 2 and 3, since each is timed from
        // the one before. Another at 1.5 starts again at 1.
        var count = isNear && isSame && now - _lastPressTime <= DoubleClickSeconds ? _lastPress.ClickCount + 1 : 1;
        _lastPress = press with { ClickCount = count };
        _lastPressTime = now;
        return count;
    }

    private void DispatchKey(KeyInput key, IInputReceiver? receiver)
    {
        // Until it goes up, a key stays what it was when it went down, whatever Shift does meanwhile.
        var held = state.HeldAt(key.Place);
        if (held != Key.None) key = key with { Key = held };
        else if (!key.IsDown) return;

        // A repeat is no change, so it doesn't make the key's release wait for the next frame.
        if (!key.IsRepeat) _changedPlaces.Add(key.Place);
        state.Apply(key);
        receiver?.OnKey(key with { Modifiers = key.Modifiers | state.Modifiers });
    }

    private static bool IsPress(in PointerInput pointer) => pointer.Action is PointerAction.Down or PointerAction.Up;
}
