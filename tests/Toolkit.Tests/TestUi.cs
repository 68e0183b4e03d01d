using System.Numerics;
using Engine;

namespace Toolkit.Tests;

/// <summary>An interface in a window in memory, driven by the real frame loop and its input queue.</summary>
internal sealed class TestUi : IDisposable
{
    private readonly TestLoop _loop;

    public TestUi(int width = 400, int height = 300)
    {
        _loop = new TestLoop(width, height);
        Panel = new Panel(_loop.Clock, width, height) { window = _loop.Window };
        _loop.Loop.InputReceiver = Panel;
        _loop.Loop.Layout.Add(Panel.Update);
        _loop.Loop.InterfaceDrawing.Add(Panel.Draw);
    }

    public Panel Panel { get; }

    public OffscreenWindow Window => _loop.Window;

    public TestInput Input => _loop.Input;

    public T Show<T>(T element) where T : VisualElement
    {
        Panel.root.Add(element);
        Step();
        return element;
    }

    public void Step(int frames = 3) => _loop.Step(frames);

    public void Click(VisualElement element) => Click(element.worldBound.center);

    public void Click(Vector2 point)
    {
        Input.Click(point.X, point.Y);
        Step();
    }

    /// <summary>Presses at a point, moves in steps as a hand does, and lets go.</summary>
    public void Drag(Vector2 from, Vector2 way, bool release = true)
    {
        Input.MoveTo(from.X, from.Y);
        Input.Press();
        Step(1);
        _loop.Move(from, way);
        if (release) Input.Release();
        Step(1);
    }

    public void Type(string text)
    {
        Input.Type(text);
        Step();
    }

    /// <summary>Taps the last key while the others are held.</summary>
    public void Press(params Key[] keys)
    {
        foreach (Key key in keys) Input.KeyDown(key);
        Step();
        foreach (Key key in keys.Reverse()) Input.KeyUp(key);
        Step();
    }

    public void Dispose() => _loop.Dispose();
}
