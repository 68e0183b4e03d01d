namespace Engine;

public enum PointerKind { Mouse, Touch, Pen }

public enum PointerAction
{
    Move, Down, Up, Wheel,

    /// <summary>The press ends without being a click, because the window lost the focus.</summary>
    Cancel,

    /// <summary>The pointer left the window with no button held; X and Y are its last place inside.</summary>
    Leave,
}

[Flags]
public enum KeyModifiers { None = 0, Shift = 1, Control = 2, Alt = 4, Command = 8 }

/// <summary>
/// One change of a pointer. The physical mouse is reported as the primary pointer of kind <see cref="PointerKind.Pen"/>,
/// hovering included; fingers are <see cref="PointerKind.Touch"/>.
/// </summary>
/// <param name="X">Window pixels from the left.</param>
/// <param name="Y">Window pixels from the top.</param>
/// <param name="Button">The button that changed: 0 primary, 1 secondary, 2 middle; -1 for moves.</param>
/// <param name="PressedButtons">Bit n is set while button n is held, this change included.</param>
/// <param name="ClickCount">1 for a single press, 2 for the second quick press at the same place, and so on.</param>
/// <param name="WheelY">Wheel steps; positive scrolls down.</param>
public readonly record struct PointerInput(
    PointerAction Action,
    int PointerId,
    PointerKind Kind,
    float X,
    float Y,
    int Button = -1,
    int PressedButtons = 0,
    int ClickCount = 0,
    KeyModifiers Modifiers = KeyModifiers.None,
    float WheelX = 0,
    float WheelY = 0,
    bool IsPrimary = true);
