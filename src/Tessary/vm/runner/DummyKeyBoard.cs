/*
 * Keeps a tick count for each held key and starts key scripts through the runner. A press fires at
 * once, for the key's name and for "any"; later the runner's tick calls FireUpdateDownKeys, which
 * fires again for keys held long enough. A release or Init takes names out of the table, which
 * ends their repeats.
 */
using Engine;

namespace Tessary.VM;

/// <summary>Starts the scripts of pressed keys. The scene reports every press and release.</summary>
internal sealed class DummyKeyBoard(BlockRunner runner) : IKeyBoard
{
    private const string KeyHat = "event_whenkeypressed";
    private const string AnyKey = "any";
    private const int TicksBeforeRepeat = 10;

    private static readonly Dictionary<Key, string> KeyCodeToOptionString = MakeNames();

    /// <summary>
    /// Ticks counted since the press; a name is present only while it counts as held.
    /// </summary>
    private readonly Dictionary<string, int> keyIsDown = [];
    private readonly List<string> _held = [];

    public void KeyDown(Key key)
    {
        // TryAdd fails for a held name, so a press reported again neither fires nor sets the count
        // back to 0.
        if (!KeyCodeToOptionString.TryGetValue(key, out string? name) || !keyIsDown.TryAdd(name, 0)) return;
        Fire(name);
        Fire(AnyKey);
    }

    public void KeyUp(Key key)
    {
        if (KeyCodeToOptionString.TryGetValue(key, out string? name)) keyIsDown.Remove(name);
    }

    public bool KeyIsDown(string key) => key == AnyKey ? keyIsDown.Count > 0 : keyIsDown.ContainsKey(key);

    public void FireUpdateDownKeys()
    {
        if (keyIsDown.Count == 0) return;
        bool hasFired = false;
        _held.Clear();
        _held.AddRange(keyIsDown.Keys);
        foreach (string name in _held)
        {
            // Compared before it grows: counts 0 to 10 stay silent for eleven ticks, and from the
            // twelfth on the key fires every tick.
            if (keyIsDown[name]++ <= TicksBeforeRepeat) continue;
            Fire(name);
            hasFired = true;
        }

        // Several repeating keys share one "any" per tick.
        if (hasFired) Fire(AnyKey);
    }

    public void Init() => keyIsDown.Clear();

    public void Dispose() => Init();

    private void Fire(string name) => runner.RunHats(KeyHat, new HatMatch("KEY_OPTION", name));

    private static Dictionary<Key, string> MakeNames()
    {
        var names = new Dictionary<Key, string>
        {
            [Key.Space] = "space",
            [Key.Left] = "left arrow",
            [Key.Right] = "right arrow",
            [Key.Up] = "up arrow",
            [Key.Down] = "down arrow",
            [Key.KeypadPeriod] = ".",
            [Key.KeypadDivide] = "/",
            [Key.KeypadMultiply] = "*",
            [Key.KeypadMinus] = "-",
            [Key.KeypadPlus] = "+",
        };
        // Letters, digits and symbols have the code of their character.
        for (int code = '!'; code <= '~'; code++)
        {
            // Letters are named in lower case only; HatMatch ignores case, so a hat with "A" still
            // fits "a".
            if (!char.IsAsciiLetterUpper((char)code)) names[(Key)code] = ((char)code).ToString();
        }

        for (int digit = 0; digit <= 9; digit++)
            names[Key.Keypad0 + digit] = digit.ToString(System.Globalization.CultureInfo.InvariantCulture);
        return names;
    }
}
