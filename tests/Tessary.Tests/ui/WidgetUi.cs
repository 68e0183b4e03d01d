using System.Numerics;
using Engine;
using Toolkit;

namespace Tessary.Tests;

/// <summary>Widgets in a window in memory, with the program's own style sheets, used by mouse and keys through the frame loop.</summary>
internal sealed class WidgetUi : IDisposable
{
    private readonly TestLoop _loop;

    public WidgetUi(int width = 800, int height = 600, float scale = 1)
    {
        _loop = new TestLoop(width, height);
        Panel = new Panel(_loop.Clock, width, height) { window = _loop.Window, scale = scale };
        Panel.root.styleSheets.Add(IDEGUI.UiAssetLink.StyleSheetOfBaseVEUss!); // ships with the program
        _loop.Loop.InputReceiver = Panel;
        _loop.Loop.Layout.Add(Panel.Update);
        _loop.Loop.InterfaceDrawing.Add(Panel.Draw);
    }

    public Panel Panel { get; }
    public VisualElement Root => Panel.root;
    public TestInput Input => _loop.Input;
    public TestLoop Loop => _loop;

    public T Show<T>(T element) where T : VisualElement
    {
        Root.Add(element);
        Step();
        return element;
    }

    public void Step(int frames = 3) => _loop.Step(frames);

    public void Wait(double seconds) => _loop.Step((int)Math.Ceiling(seconds * FrameLoop.FramesPerSecond));

    public void Click(VisualElement element) => Click(element.worldBound.center);

    public void Click(Vector2 point)
    {
        Input.Click(point.X, point.Y);
        Step();
    }

    public void Press(Vector2 point)
    {
        Input.MoveTo(point.X, point.Y);
        Input.Press();
        Step(1);
    }

    public void Press(VisualElement element) => Press(element.worldBound.center);

    public void Move(Vector2 from, Vector2 way) => _loop.Move(from, way);

    public void Release()
    {
        Input.Release();
        Step(1);
    }

    public void Drag(Vector2 from, Vector2 way)
    {
        Press(from);
        Move(from, way);
        Release();
    }

    public void Type(string text)
    {
        Input.Type(text);
        Step();
    }

    public void Tap(Key key)
    {
        Input.TapKey(key);
        Step();
    }

    public void Dispose()
    {
        Root.Clear(); // a field that still has the focus would keep it into the next test
        _loop.Dispose();
    }
}
