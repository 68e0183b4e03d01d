/*
 * Plays one random act at a time on a running TestProgram and returns a description of it for
 * failure messages. Act picks the pointer device, the file for dialogs and the kind of act by
 * weight. Pointer acts take their place from the ControlFinder, and presses and drags go through
 * Send, which turns them into touch or mouse input. All choices come from one Random, shared with
 * the ControlFinder, so a seed fixes their sequence as long as the program responds alike.
 */
using System.Numerics;
using Engine;

namespace Tessary.Tests.Ide;

/// <summary>Someone who clicks, drags, types, scrolls and resizes without any plan.</summary>
/// <param name="files">What is dropped on the window and chosen in file dialogs.</param>
internal sealed class RandomUser(TestProgram program, Random random, string[] files)
{
    private const int LongPressFrames = 50;

    /// <summary>
    /// Chosen to strain input fields: numbers that are negative, huge or tiny, a lone blank, markup
    /// and quotes, a character outside the basic plane, a path and a very long word.
    /// </summary>
    private static readonly string[] Texts =
        ["1", "0", "-5", "99999999999", "0.001", "1e308", " ", "cat", "小猫", "<b>&\"'%s", "😀", "a/../b", new string('W', 300)];

    /// <summary>
    /// The keys of one entry are held together, so modifiers stand first.
    /// </summary>
    private static readonly Key[][] Keys =
    [
        [Key.Return], [Key.Escape], [Key.Delete], [Key.Backspace], [Key.Space], [Key.Tab], [Key.Left], [Key.Right], [Key.Up], [Key.Down],
        [Key.LeftControl, Key.Z], [Key.LeftControl, Key.LeftShift, Key.Z], [Key.LeftControl, Key.A], [Key.LeftControl, Key.C],
        [Key.LeftControl, Key.X], [Key.LeftControl, Key.V],
    ];

    private static readonly (int Width, int Height)[] Sizes = [(1280, 800), (1024, 640), (640, 400), (1920, 1080), (700, 900), (1500, 500)];

    /// <summary>
    /// Drawn once per act, so that the down, moves and up of one gesture come from the same device.
    /// </summary>
    private bool _usesFinger;

    public ControlFinder Controls { get; } = new(program.Root, random);

    /// <returns>What was done, for the message of a failure.</returns>
    public string Act()
    {
        _usesFinger = random.Next(5) == 0;
        // In one act of four there is no file, and a dialog opened then gets none.
        program.Desktop.ChosenFile = random.Next(4) == 0 ? null : OneOf(files);
        // The bounds add up to percentages: 46 in 100 acts are plain presses, 25 are drags (55 to
        // 79) and only 1 touches the window itself.
        string action = random.Next(100) switch
        {
            < 46 => Click(frames: 1),
            < 48 => Click(LongPressFrames),
            < 51 => DoubleClick(),
            < 55 => SecondaryClick(),
            < 80 => Drag(),
            < 87 => PressKeys(),
            < 93 => Type(),
            < 97 => Wheel(),
            < 99 => Wait(),
            _ => UseWindow(),
        };
        // Two acts in three are followed by only 2 frames, so the next one often begins while the
        // effects of the last are still under way.
        program.Step(random.Next(3) == 0 ? 20 : 2);
        return _usesFinger ? action + " (finger)" : action;
    }

    private string Click(int frames)
    {
        var (place, kind) = Controls.Next();
        Send(PointerAction.Down, place);
        program.Step(frames);
        Send(PointerAction.Up, place);
        return $"press {kind} at {place} for {frames} frames";
    }

    private string DoubleClick()
    {
        var (place, kind) = Controls.Next();
        program.Input.Click(place.X, place.Y);
        program.Input.Click(place.X, place.Y);
        program.Step(3);
        return $"double click {kind} at {place}";
    }

    private string SecondaryClick()
    {
        var (place, kind) = Controls.Next();
        program.Input.Click(place.X, place.Y, button: 1);
        return $"secondary click {kind} at {place}";
    }

    private string Drag()
    {
        var (from, kind) = Controls.Next();
        // Half of the drags end anywhere; the others go only a fifth of the way there and so tend
        // to stay near their start.
        Vector2 to = random.Next(2) == 0 ? Controls.Anywhere() : Vector2.Lerp(from, Controls.Anywhere(), 0.2f);
        Send(PointerAction.Down, from);
        // One drag in six begins with a long press.
        if (random.Next(6) == 0) program.Step(LongPressFrames);
        // Stops at three quarters of the way, which leaves the last stretch for after the
        // interruption.
        for (int part = 1; part <= 3; part++) Send(PointerAction.Move, Vector2.Lerp(from, to, part / 4f));
        // In 6 of 40 drags something else happens while the pointer is down.
        string meanwhile = random.Next(40) switch
        {
            0 or 1 => PressKeys(),
            2 => Wheel(),
            3 => SecondaryClick(),
            4 => UseWindow(),
            5 => TapWithAnotherFinger(),
            _ => "nothing",
        };
        // The drag is finished whatever came between, so no button or finger stays down for the
        // next act.
        Send(PointerAction.Move, to);
        Send(PointerAction.Up, to);
        return $"drag {kind} from {from} to {to}, meanwhile {meanwhile}";
    }

    private string TapWithAnotherFinger()
    {
        var (place, kind) = Controls.Next();
        // The number differs from the one Send's touches use, so a drag by finger goes on beside
        // this tap.
        program.Input.Touch(PointerAction.Down, place.X, place.Y, finger: 2);
        program.Step(2);
        program.Input.Touch(PointerAction.Up, place.X, place.Y, finger: 2);
        return $"tap {kind} with another finger";
    }

    private string PressKeys()
    {
        Key[] keys = OneOf(Keys);
        // All keys go down before the first comes up, and the frame between lets the program see
        // them held together.
        foreach (Key key in keys) program.Input.KeyDown(key);
        program.Step();
        foreach (Key key in keys) program.Input.KeyUp(key);
        return "keys " + string.Join('+', keys);
    }

    private string Type()
    {
        string text = OneOf(Texts);
        if (random.Next(8) == 0) program.Input.Compose(text);
        else program.Input.Type(text);
        // Shortened for the message, as one of the texts has 300 characters.
        return "type " + text[..Math.Min(text.Length, 12)];
    }

    private string Wheel()
    {
        var (place, kind) = Controls.Next();
        program.Input.MoveTo(place.X, place.Y);
        // The upper bound is exclusive, so the wheel turns by -12 to 12, zero included.
        program.Input.Wheel(random.Next(-12, 13));
        return $"wheel over {kind}";
    }

    private string Wait()
    {
        program.Step(90);
        return "wait";
    }

    private string UseWindow()
    {
        // Of eight equal chances one drops a file, one closes the window, two leave it and come
        // back, and four resize it.
        switch (random.Next(8))
        {
            case 0:
                string file = OneOf(files);
                program.Drop(file);
                return "drop " + Path.GetFileName(file);
            case 1:
                program.Close(); // frames pass by hand, so the program lives on whatever the answer
                return "close the window";
            case 2 or 3:
                program.Leave();
                program.Step(2);
                program.Return();
                return "turn to another window";
            default:
                var (width, height) = OneOf(Sizes);
                program.Resize(width, height);
                return $"resize to {width} × {height}";
        }
    }

    private void Send(PointerAction action, Vector2 place)
    {
        if (_usesFinger)
        {
            program.Input.Touch(action, place.X, place.Y);
        }
        else
        {
            // The mouse is moved first because pressing and releasing act where the pointer is,
            // whereas a touch carries its own place.
            program.Input.MoveTo(place.X, place.Y);
            if (action == PointerAction.Down) program.Input.Press();
            if (action == PointerAction.Up) program.Input.Release();
        }

        // A frame passes after each part, so a drag is seen as several moves and not as one jump.
        program.Step();
    }

    private T OneOf<T>(T[] choices) => choices[random.Next(choices.Length)];
}
