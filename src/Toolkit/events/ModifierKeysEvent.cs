using Engine;

namespace Toolkit;

/// <summary>A key or pointer event, with the modifier keys that were held.</summary>
public abstract class ModifierKeysEvent : EventBase
{
    public KeyModifiers modifiers { get; set; }

    public bool shiftKey => (modifiers & KeyModifiers.Shift) != 0;
    public bool ctrlKey => (modifiers & KeyModifiers.Control) != 0;
    public bool altKey => (modifiers & KeyModifiers.Alt) != 0;
    public bool commandKey => (modifiers & KeyModifiers.Command) != 0;
}
