using System.Numerics;
using Engine;
using Toolkit;

namespace TestKit;

/// <summary>An interface in a window in memory, used by mouse and keys through the real frame loop.</summary>
public class TestUi : IDisposable
{
    public TestUi(int width = 400, int height = 300, float scale = 1)
    {
        Loop = new TestLoop(width, height);
        Panel = new Panel(Loop.Clock, width, height) { window = Window, scale = scale };
        Loop.Loop.InputReceiver = Panel;
        Loop.Loop.Layout.Add(Panel.Update);
        Loop.Loop.InterfaceDrawing.Add(Panel.Draw);
    }

    public TestLoop Loop { get; }

    public Panel Panel { get; }

    public VisualElement Root => Panel.root;

    public OffscreenWindow Window => Loop.Window;

    public TestInput Input => Loop.Input;

    public T Show<T>(T element) where T : VisualElement
    {
        Root.Add(element);
        Step();
        return element;
    }

    public void Step(int frames = 3) => Loop.Step(frames);

    public void Wait(double seconds) => Step((int)Math.Ceiling(seconds * FrameLoop.FramesPerSecond));

    public void Click(VisualElement element) => Click(element.worldBound.center);

    public void Click(Vector2 point)
    {
        Input.Click(point.X, point.Y);
        Step();
    }

    public void Press(VisualElement element) => Press(element.worldBound.center);

    public void Press(Vector2 point)
    {
        Input.MoveTo(point.X, point.Y);
        Input.Press();
        Step(1);
    }

    public void Move(Vector2 from, Vector2 way) => Loop.Move(from, way);

    public void Release()
    {
        Input.Release();
        Step(1);
    }

    /// <summary>Presses at a point, moves in steps as a hand does, and lets go.</summary>
    public void Drag(Vector2 from, Vector2 way, bool release = true)
    {
        Press(from);
        Move(from, way);
        if (release) Input.Release();
        Step(1);
    }

    public void Type(string text)
    {
        Input.Type(text);
        Step();
    }

    /// <summary>Taps the last key while the others are held.</summary>
    public void Tap(params Key[] keys)
    {
        foreach (Key key in keys) Input.KeyDown(key);
        foreach (Key key in Enumerable.Reverse(keys)) Input.KeyUp(key);
        Step();
    }

    public void Dispose()
    {
        Root.Clear(); // a field that still has the focus would keep it into the next test
        Loop.Dispose();
    }
}
