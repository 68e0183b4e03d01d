using Engine;

namespace Toolkit;

/// <summary>A key, sent to the focused element, else to the root.</summary>
public abstract class KeyEvent : ModifierKeysEvent
{
    public Key keyCode { get; set; }

    public bool isRepeat { get; set; }

    /// <summary>Control, or Command where that key starts shortcuts.</summary>
    public bool actionKey => OperatingSystem.IsMacOS() ? commandKey : ctrlKey;

    /// <summary>Line feed for both Enter keys, else '\0': what the other keys type comes as <see cref="TextInputEvent"/>.</summary>
    public char character => keyCode is Key.Return or Key.KeypadEnter ? '\n' : '\0';
}

public sealed class KeyDownEvent : KeyEvent;

public sealed class KeyUpEvent : KeyEvent;

/// <summary>Finished text from keyboard or input method, sent to the focused element.</summary>
public sealed class TextInputEvent : EventBase
{
    public string text { get; init; } = "";
}

/// <summary>Text that an input method is still composing; empty when it ends.</summary>
public sealed class CompositionEvent : EventBase
{
    public string text { get; init; } = "";
    public int selectionStart { get; init; }
    public int selectionLength { get; init; }
}
