namespace Engine;

/// <summary>Takes the window's events, each in the frame in which it happened.</summary>
public interface IInputReceiver
{
    void OnPointer(in PointerInput pointer);

    void OnKey(in KeyInput key);

    /// <summary>Finished text, after any composition.</summary>
    void OnText(string text);

    /// <summary>Text that an input method is still composing; empty when the composition ends.</summary>
    /// <param name="selectionStart">Start of the part being converted, in UTF-16 units of <paramref name="text"/>.</param>
    void OnComposition(string text, int selectionStart, int selectionLength);

    void OnFocusChanged(bool hasFocus);

    void OnFilesDropped(IReadOnlyList<string> paths);
}
