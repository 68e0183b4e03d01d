using Engine;

namespace TestKit;

/// <summary>Made-up input. It reaches the program in the next frame, by the same road as that of a real window.</summary>
public sealed class TestInput(OffscreenWindow window)
{
    private const int Mouse = 0;

    private float _x;
    private float _y;

    public void MoveTo(float x, float y)
    {
        (_x, _y) = (x, y);
        AddMouse(PointerAction.Move, -1);
    }

    public void Press(int button = 0) => AddMouse(PointerAction.Down, button);

    public void Release(int button = 0) => AddMouse(PointerAction.Up, button);

    public void Click(float x, float y, int button = 0)
    {
        MoveTo(x, y);
        Press(button);
        Release(button);
    }

    /// <param name="steps">Positive scrolls down.</param>
    public void Wheel(float steps) => window.Events.AddPointer(new(PointerAction.Wheel, Mouse, PointerKind.Pen, _x, _y, WheelY: steps));

    /// <param name="finger">From 1 on; the first is the primary one.</param>
    public void Touch(PointerAction action, float x, float y, int finger = 1) => window.Events.AddPointer(
        new(action, finger, PointerKind.Touch, x, y, action == PointerAction.Move ? -1 : 0, IsPrimary: finger == 1));

    public void KeyDown(Key key) => window.Events.AddKey(new(true, key, key));

    public void KeyUp(Key key) => window.Events.AddKey(new(false, key, key));

    public void TapKey(Key key)
    {
        KeyDown(key);
        KeyUp(key);
    }

    public void Type(string text) => window.Events.AddText(text);

    /// <summary>Shows text as an input method does before it is confirmed.</summary>
    public void Compose(string text) => window.Events.AddComposition(text, text.Length, 0);

    private void AddMouse(PointerAction action, int button) =>
        window.Events.AddPointer(new(action, Mouse, PointerKind.Pen, _x, _y, button));
}
