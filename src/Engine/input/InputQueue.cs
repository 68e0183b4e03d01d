/*
 * Buffers window events in one list and reads them from the front by advancing an index, so taking
 * one shifts nothing. The Add methods append; a reader alternates TryPeek, which shows the front
 * event, with Take, which steps past it. The list is emptied once TryPeek finds nothing left, or
 * when MoveTo hands the rest to another queue.
 */
namespace Engine;

/// <summary>
/// What happened to the window, in its order, until the loop hands it out. The window leaves out pressed buttons,
/// modifiers and click counts: <see cref="InputDispatcher"/> knows them.
/// </summary>
public sealed class InputQueue
{
    private readonly List<InputEvent> _events = [];
    /// <summary>
    /// Index of the first event not yet taken; those before it linger until the list is cleared.
    /// </summary>
    private int _next;

    public void AddPointer(in PointerInput pointer)
    {
        // A fast mouse moves many times within a frame; only the last place matters.
        if (pointer.Action == PointerAction.Move && EndsWithMoveOf(pointer.PointerId)) _events.RemoveAt(_events.Count - 1);

        _events.Add(new(InputEventKind.Pointer, Pointer: pointer));
    }

    public void AddKey(in KeyInput key) => _events.Add(new(InputEventKind.Key, Key: key));

    public void AddText(string text) => _events.Add(new(InputEventKind.Text, Text: text));

    public void AddComposition(string text, int selectionStart, int selectionLength) =>
        _events.Add(new(InputEventKind.Composition, Text: text, SelectionStart: selectionStart, SelectionLength: selectionLength));

    public void AddFocusChange(bool hasFocus) =>
        _events.Add(new(hasFocus ? InputEventKind.FocusGained : InputEventKind.FocusLost));

    public void AddFiles(IReadOnlyList<string> paths) => _events.Add(new(InputEventKind.Files, Paths: paths));

    public void AddCloseRequest() => _events.Add(new(InputEventKind.CloseRequest));

    internal void MoveTo(InputQueue other)
    {
        // Appends directly, so a move here doesn't replace one that ends the other queue.
        for (; _next < _events.Count; _next++) other._events.Add(_events[_next]);
        _events.Clear();
        _next = 0;
    }

    internal bool TryPeek(out InputEvent next)
    {
        if (_next < _events.Count)
        {
            next = _events[_next];
            return true;
        }

        _events.Clear();
        _next = 0;
        next = default;
        return false;
    }

    internal void Take() => _next++;

    /// <summary>
    /// A taken move must not count: with 3 events and _next at 3, replacing the last would leave
    /// the count at 3, and the new move would never be read.
    /// </summary>
    private bool EndsWithMoveOf(int pointerId) =>
        _events.Count > _next
        && _events[^1] is { Kind: InputEventKind.Pointer, Pointer: { Action: PointerAction.Move } last }
        && last.PointerId == pointerId;
}

internal enum InputEventKind { Pointer, Key, Text, Composition, FocusGained, FocusLost, Files, CloseRequest }

internal readonly record struct InputEvent(
    InputEventKind Kind,
    PointerInput Pointer = default,
    KeyInput Key = default,
    string Text = "",
    int SelectionStart = 0,
    int SelectionLength = 0,
    IReadOnlyList<string>? Paths = null);
