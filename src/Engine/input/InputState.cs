namespace Engine;

/// <summary>
/// Keys and buttons as they are in this frame, for code that polls. Buttons and place are those of
/// the primary pointer: the mouse, or the first finger. The place stays when the pointer leaves the window.
/// </summary>
public sealed class InputState
{
    private const int PlaceCount = 512;

    // By place: a key that went down as '1' goes up as '1' even when Shift was pressed meanwhile.
    private readonly Key[] _keyAtPlace = new Key[PlaceCount];
    private readonly bool[] _held = new bool[PlaceCount];
    private readonly bool[] _wentDown = new bool[PlaceCount];
    private readonly bool[] _wentUp = new bool[PlaceCount];
    private int _pointerId;
    private int _buttonsDown;
    private int _buttonsUp;

    /// <summary>Pixels from the left of the window.</summary>
    public float PointerX { get; private set; }

    /// <summary>Pixels from the top of the window.</summary>
    public float PointerY { get; private set; }

    /// <summary>Bit n is set while button n is held.</summary>
    public int PressedButtons { get; private set; }

    /// <summary>What the wheel turned in this frame; positive scrolls down.</summary>
    public float WheelY { get; private set; }

    public KeyModifiers Modifiers { get; private set; }

    /// <summary>When the user last moved, pressed or typed anything, by the program's clock.</summary>
    public double LastUsed { get; internal set; }

    public bool IsAnyKeyHeld => Array.IndexOf(_held, true) >= 0;

    public bool WentAnyKeyDown => Array.IndexOf(_wentDown, true) >= 0;

    public bool IsHeld(Key key) => IsKnown(key) && _held[(int)key];

    public bool WentDown(Key key) => IsKnown(key) && _wentDown[(int)key];

    public bool WentUp(Key key) => IsKnown(key) && _wentUp[(int)key];

    public bool IsButtonHeld(int button) => (PressedButtons & 1 << button) != 0;

    public bool ButtonWentDown(int button) => (_buttonsDown & 1 << button) != 0;

    public bool ButtonWentUp(int button) => (_buttonsUp & 1 << button) != 0;

    internal void BeginFrame()
    {
        Array.Clear(_wentDown);
        Array.Clear(_wentUp);
        _buttonsDown = _buttonsUp = 0;
        WheelY = 0;
    }

    internal void Apply(in PointerInput pointer)
    {
        // While a finger presses, a trembling mouse doesn't count, and the other way round.
        if (!pointer.IsPrimary || (PressedButtons != 0 && pointer.PointerId != _pointerId)) return;
        _pointerId = pointer.PointerId;
        if (pointer.Action != PointerAction.Leave) (PointerX, PointerY) = (pointer.X, pointer.Y);
        if (pointer.Action == PointerAction.Wheel) WheelY += pointer.WheelY;
        _buttonsDown |= pointer.PressedButtons & ~PressedButtons;
        _buttonsUp |= PressedButtons & ~pointer.PressedButtons;
        PressedButtons = pointer.PressedButtons;
    }

    /// <summary>The key that went down at this place, or <see cref="Key.None"/>.</summary>
    internal Key HeldAt(Key place) => _keyAtPlace[(int)place];

    /// <summary>Any place whose key is held, or <see cref="Key.None"/>.</summary>
    internal Key FindHeldPlace() => (Key)Math.Max(0, Array.FindIndex(_keyAtPlace, key => key != Key.None));

    internal void Apply(in KeyInput key)
    {
        _keyAtPlace[(int)key.Place] = key.IsDown ? key.Key : Key.None;
        // Two places may give one key: it is held until both are free.
        var isHeld = key.IsDown || Array.IndexOf(_keyAtPlace, key.Key) >= 0;
        if (isHeld && !_held[(int)key.Key]) _wentDown[(int)key.Key] = true;
        if (!isHeld && _held[(int)key.Key]) _wentUp[(int)key.Key] = true;
        _held[(int)key.Key] = isHeld;
        Modifiers = (IsEitherHeld(Key.LeftShift, Key.RightShift) ? KeyModifiers.Shift : 0)
            | (IsEitherHeld(Key.LeftControl, Key.RightControl) ? KeyModifiers.Control : 0)
            | (IsEitherHeld(Key.LeftAlt, Key.RightAlt) ? KeyModifiers.Alt : 0)
            | (IsEitherHeld(Key.LeftCommand, Key.RightCommand) ? KeyModifiers.Command : 0);
    }

    private bool IsEitherHeld(Key left, Key right) => _held[(int)left] || _held[(int)right];

    private static bool IsKnown(Key key) => (uint)key < PlaceCount;
}
