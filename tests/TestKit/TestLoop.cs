using System.Numerics;
using Engine;

namespace TestKit;

/// <summary>The real frame loop with a clock, a surface and input of the test's own. Frames pass only when told to.</summary>
public sealed class TestLoop : IDisposable
{
    public TestLoop(int width = 800, int height = 600)
    {
        Window = new OffscreenWindow(width, height);
        Loop = new FrameLoop(Window, Clock);
        Input = new TestInput(Window);
        Main = new MainContext(Loop);
        Audio = new TestAudio(Clock);
        Loop.SceneUpdates.Add(Audio.System.Update);
    }

    public TestClock Clock { get; } = new();

    public OffscreenWindow Window { get; }

    public FrameLoop Loop { get; }

    public TestInput Input { get; }

    public MainContext Main { get; }

    public TestAudio Audio { get; }

    /// <summary>Lets frames of 1/60 s pass.</summary>
    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            Clock.Advance(1.0 / FrameLoop.FramesPerSecond);
            Loop.RunFrame();
        }
    }

    /// <summary>Moves the pointer by a way, a step in each frame as a hand does.</summary>
    public void Move(Vector2 from, Vector2 way, int steps = 5)
    {
        for (var i = 1; i <= steps; i++)
        {
            var point = from + way * i / steps;
            Input.MoveTo(point.X, point.Y);
            Step();
        }
    }

    /// <summary>What the window shows after the last frame.</summary>
    public Texture ReadPicture() => Window.ReadPicture();

    public void Dispose()
    {
        Main.Dispose();
        Window.Dispose();
    }
}
