/*
 * Translates SDL's keys into Key values in two ways: by where a key sits, and by what it types in
 * the current layout. Place looks the scancode up in a table that is built once and not changed
 * afterwards. Meaning starts from that place, treats the keypad on its own, and asks SDL about the
 * layout only for places below 128. This rests on the numbering of Key, where values below 128 are
 * cast to and from ASCII characters.
 */
using SDL;

namespace Engine;

/// <summary>Names the operating system's keys.</summary>
internal static class SdlKeys
{
    /// <summary>
    /// The modifiers that may change what a key means. Control, Alt and Caps Lock are masked out,
    /// so a letter pressed with Control still comes out as that letter.
    /// </summary>
    private const SDL_Keymod TypingModifiers = SDL_Keymod.SDL_KMOD_SHIFT | SDL_Keymod.SDL_KMOD_MODE;

    /// <summary>
    /// A scancode missing here gives the default Key value, by which SdlEvents knows to ignore the
    /// key.
    /// </summary>
    private static readonly Dictionary<SDL_Scancode, Key> Places = MakePlaces();

    /// <summary>The key as a US keyboard names it; <see cref="Key.None"/> for keys the program has no use for.</summary>
    public static Key Place(SDL_Scancode scancode) => Places.GetValueOrDefault(scancode);

    /// <summary>What the key means in the current layout with Shift as it is.</summary>
    public static Key Meaning(in SDL_KeyboardEvent key)
    {
        var place = Place(key.scancode);
        // Tested first and as a range, so the keypad values must lie together in Key, from Keypad0
        // to KeypadPeriod.
        if (place >= Key.Keypad0 && place <= Key.KeypadPeriod) return HasNumLock(key) ? place : WithoutNumLock(place);
        if ((int)place >= 128) return place;
        // On a French layout the key at the US place of Q types "a", so its meaning is A while its
        // place stays Q.
        var typed = (int)SDL3.SDL_GetKeyFromScancode(key.scancode, key.mod & TypingModifiers, false);
        // Shift makes SDL answer "A" (65), which becomes "a" (97), so a letter has one value with
        // or without Shift. Other characters keep the effect: Shift+1 on a US layout gives "!".
        if (typed is >= 'A' and <= 'Z') typed += 'a' - 'A';
        // Layouts of other scripts keep the places of the Latin letters, as their users expect of shortcuts.
        return typed is > 0 and < 128 ? (Key)typed : place;
    }

    // Apple's keyboards have no such lock: their keypads always type digits.
    private static bool HasNumLock(in SDL_KeyboardEvent key) =>
        OperatingSystem.IsMacOS() || (key.mod & SDL_Keymod.SDL_KMOD_NUM) != 0;

    /// <summary>
    /// What the keypad does with Num Lock off. The 5 has no second meaning here and falls through
    /// to the last arm unchanged.
    /// </summary>
    private static Key WithoutNumLock(Key keypad) => keypad switch
    {
        Key.Keypad0 => Key.Insert,
        Key.Keypad1 => Key.End,
        Key.Keypad2 => Key.Down,
        Key.Keypad3 => Key.PageDown,
        Key.Keypad4 => Key.Left,
        Key.Keypad6 => Key.Right,
        Key.Keypad7 => Key.Home,
        Key.Keypad8 => Key.Up,
        Key.Keypad9 => Key.PageUp,
        Key.KeypadPeriod => Key.Delete,
        _ => keypad,
    };

    /// <summary>
    /// Lists single keys first and then adds the runs that are consecutive in both enums.
    /// </summary>
    private static Dictionary<SDL_Scancode, Key> MakePlaces()
    {
        // Both zeros are listed singly because SDL places 0 after 9, so they can't begin a row
        // that counts up from 0.
        var places = new Dictionary<SDL_Scancode, Key>
        {
            [SDL_Scancode.SDL_SCANCODE_0] = Key.D0,
            [SDL_Scancode.SDL_SCANCODE_KP_0] = Key.Keypad0,
            [SDL_Scancode.SDL_SCANCODE_RETURN] = Key.Return,
            [SDL_Scancode.SDL_SCANCODE_ESCAPE] = Key.Escape,
            [SDL_Scancode.SDL_SCANCODE_BACKSPACE] = Key.Backspace,
            [SDL_Scancode.SDL_SCANCODE_TAB] = Key.Tab,
            [SDL_Scancode.SDL_SCANCODE_SPACE] = Key.Space,
            [SDL_Scancode.SDL_SCANCODE_DELETE] = Key.Delete,
            [SDL_Scancode.SDL_SCANCODE_MINUS] = (Key)'-',
            [SDL_Scancode.SDL_SCANCODE_EQUALS] = (Key)'=',
            [SDL_Scancode.SDL_SCANCODE_LEFTBRACKET] = (Key)'[',
            [SDL_Scancode.SDL_SCANCODE_RIGHTBRACKET] = (Key)']',
            [SDL_Scancode.SDL_SCANCODE_BACKSLASH] = (Key)'\\',
            [SDL_Scancode.SDL_SCANCODE_NONUSBACKSLASH] = (Key)'<',
            [SDL_Scancode.SDL_SCANCODE_SEMICOLON] = (Key)';',
            [SDL_Scancode.SDL_SCANCODE_APOSTROPHE] = (Key)'\'',
            [SDL_Scancode.SDL_SCANCODE_GRAVE] = (Key)'`',
            [SDL_Scancode.SDL_SCANCODE_COMMA] = (Key)',',
            [SDL_Scancode.SDL_SCANCODE_PERIOD] = (Key)'.',
            [SDL_Scancode.SDL_SCANCODE_SLASH] = (Key)'/',
            [SDL_Scancode.SDL_SCANCODE_KP_PERIOD] = Key.KeypadPeriod,
            [SDL_Scancode.SDL_SCANCODE_KP_DIVIDE] = Key.KeypadDivide,
            [SDL_Scancode.SDL_SCANCODE_KP_MULTIPLY] = Key.KeypadMultiply,
            [SDL_Scancode.SDL_SCANCODE_KP_MINUS] = Key.KeypadMinus,
            [SDL_Scancode.SDL_SCANCODE_KP_PLUS] = Key.KeypadPlus,
            [SDL_Scancode.SDL_SCANCODE_KP_ENTER] = Key.KeypadEnter,
            [SDL_Scancode.SDL_SCANCODE_KP_EQUALS] = Key.KeypadEquals,
            [SDL_Scancode.SDL_SCANCODE_UP] = Key.Up,
            [SDL_Scancode.SDL_SCANCODE_DOWN] = Key.Down,
            [SDL_Scancode.SDL_SCANCODE_RIGHT] = Key.Right,
            [SDL_Scancode.SDL_SCANCODE_LEFT] = Key.Left,
            [SDL_Scancode.SDL_SCANCODE_INSERT] = Key.Insert,
            [SDL_Scancode.SDL_SCANCODE_HOME] = Key.Home,
            [SDL_Scancode.SDL_SCANCODE_END] = Key.End,
            [SDL_Scancode.SDL_SCANCODE_PAGEUP] = Key.PageUp,
            [SDL_Scancode.SDL_SCANCODE_PAGEDOWN] = Key.PageDown,
            [SDL_Scancode.SDL_SCANCODE_LSHIFT] = Key.LeftShift,
            [SDL_Scancode.SDL_SCANCODE_RSHIFT] = Key.RightShift,
            [SDL_Scancode.SDL_SCANCODE_LCTRL] = Key.LeftControl,
            [SDL_Scancode.SDL_SCANCODE_RCTRL] = Key.RightControl,
            [SDL_Scancode.SDL_SCANCODE_LALT] = Key.LeftAlt,
            [SDL_Scancode.SDL_SCANCODE_RALT] = Key.RightAlt,
            [SDL_Scancode.SDL_SCANCODE_LGUI] = Key.LeftCommand,
            [SDL_Scancode.SDL_SCANCODE_RGUI] = Key.RightCommand,
        };
        // Each row needs its scancodes and its Key values to rise in step; inserting a value into
        // the middle of such a run in Key would shift the keys after it.
        AddRow(SDL_Scancode.SDL_SCANCODE_A, Key.A, 26);
        AddRow(SDL_Scancode.SDL_SCANCODE_1, Key.D1, 9);
        AddRow(SDL_Scancode.SDL_SCANCODE_KP_1, Key.Keypad1, 9);
        AddRow(SDL_Scancode.SDL_SCANCODE_F1, Key.F1, 12);
        return places;

        void AddRow(SDL_Scancode first, Key key, int count)
        {
            // For the row of digits, i = 8 pairs the scancode of 9 with D1 + 8. Add throws on a
            // duplicate, so a key that is both listed above and part of a row fails when the class
            // is first used.
            for (var i = 0; i < count; i++) places.Add(first + i, key + i);
        }
    }
}
