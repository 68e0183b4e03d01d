using SDL;
using SkiaSharp;

namespace Engine;

/// <summary>
/// The program's heartbeat. <see cref="RunFrame"/> is the order of everything that happens; other parts join a phase.
/// </summary>
public sealed class FrameLoop
{
    public const int FramesPerSecond = 60;

    private readonly InputQueue _inputQueue = new();
    private readonly Queue<TaskCompletionSource<Texture>> _captures = [];
    private readonly InputDispatcher _input;

    public FrameLoop(IWindow window, IClock clock)
    {
        Window = window;
        Clock = clock;
        FrameStart = clock.Now;
        _input = new InputDispatcher(_inputQueue, Input, clock);
        _input.FocusChanged += hasFocus => FocusChanged?.Invoke(hasFocus);
        _input.CloseRequested += OnCloseRequested;
    }

    public IWindow Window { get; }

    public IClock Clock { get; }

    public InputState Input { get; } = new();

    /// <summary>Receives every event of the window: as a rule the interface toolkit.</summary>
    public IInputReceiver? InputReceiver { get; set; }

    /// <summary>Counts from 1 in the first frame.</summary>
    public long FrameNumber { get; private set; }

    /// <summary>The clock when this frame began.</summary>
    public double FrameStart { get; private set; }

    /// <summary>Seconds from the last frame's start to this one's.</summary>
    public double DeltaSeconds { get; private set; }

    /// <summary>Draws only every n-th frame; all else goes on in every frame.</summary>
    public int DrawEvery { get; set; } = 1;

    /// <summary>
    /// Asked before each drawing whether anything looks different now; false leaves the drawing out, which spares most
    /// of an idle program's work. Null draws always.
    /// </summary>
    public Func<bool>? HasChanged { get; set; }

    /// <summary>True once <see cref="Quit"/> has been called.</summary>
    public bool IsEnding { get; private set; }

    public FramePhase SceneUpdates { get; } = new();

    public FramePhase Tasks { get; } = new();

    public FramePhase Routines { get; } = new();

    public FramePhase Completions { get; } = new();

    public FramePhase PostedActions { get; } = new();

    public FramePhase LateUpdates { get; } = new();

    public FramePhase Layout { get; } = new();

    public FramePhase<SKCanvas> StageDrawing { get; } = new();

    public FramePhase<SKCanvas> InterfaceDrawing { get; } = new();

    public FramePhase FrameEnd { get; } = new();

    public event Action<bool>? FocusChanged;

    /// <summary>
    /// The user wants to close the window. A handler decides and calls <see cref="Quit"/>; without one the loop ends.
    /// </summary>
    public event Action? CloseRequested;

    /// <summary>Lets one frame pass. Tests call it by hand.</summary>
    public void RunFrame()
    {
        BeginFrame();

        Window.ReadEvents(_inputQueue);
        _input.DispatchFrame(InputReceiver);

        SceneUpdates.Run();
        Tasks.Run();
        Routines.Run();
        Completions.Run();
        PostedActions.Run();

        LateUpdates.Run();

        Layout.Run();

        var canvas = MustDraw() ? Window.BeginDraw() : null;
        if (canvas != null)
        {
            Draw(StageDrawing, canvas);
            Draw(InterfaceDrawing, canvas);
            if (_captures.Count > 0) AnswerCaptures(canvas);
        }

        FrameEnd.Run();
        if (canvas != null) Window.Present();
    }

    /// <summary>Lets frames pass at their pace until <see cref="Quit"/>.</summary>
    public void Run()
    {
        const double frameSeconds = 1.0 / FramesPerSecond;
        var due = Clock.Now;
        Window.WhileHeld = RunFrame;
        while (!IsEnding)
        {
            RunFrame();
            due += frameSeconds;
            var wait = due - Clock.Now;
            if (wait > 0) SDL3.SDL_DelayNS((ulong)(wait * 1e9));
            // After a long frame the loop goes on from now and doesn't hurry to catch up.
            else if (wait < -frameSeconds) due = Clock.Now;
        }

        Window.WhileHeld = null;
    }

    /// <summary>Ends <see cref="Run"/> after this frame.</summary>
    public void Quit() => IsEnding = true;

    /// <summary>The picture of the next frame that is drawn; the caller disposes it.</summary>
    public Task<Texture> CaptureScreen()
    {
        var capture = new TaskCompletionSource<Texture>();
        _captures.Enqueue(capture);
        return capture.Task;
    }

    private void BeginFrame()
    {
        FrameNumber++;
        var now = Clock.Now;
        DeltaSeconds = now - FrameStart;
        FrameStart = now;
    }

    private bool MustDraw()
    {
        if (FrameNumber % DrawEvery != 0) return false;
        try
        {
            return _captures.Count > 0 || Window.IsStale || HasChanged == null || HasChanged();
        }
        catch (Exception exception)
        {
            EngineLog.Error(exception);
            return true;
        }
    }

    private static void Draw(FramePhase<SKCanvas> phase, SKCanvas canvas)
    {
        // Drawing that fails half-way leaves transforms and clips behind.
        var count = canvas.Save();
        phase.Run(canvas);
        canvas.RestoreToCount(count);
    }

    private void AnswerCaptures(SKCanvas canvas)
    {
        using var pixels = new SKBitmap(Window.Width, Window.Height);
        canvas.Surface?.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        using var source = pixels.PeekPixels();
        // A continuation that captures again gets the next frame.
        for (int left = _captures.Count; left > 0; left--) _captures.Dequeue().SetResult(Texture.FromPixmap(source));
    }

    private void OnCloseRequested()
    {
        if (CloseRequested == null) Quit();
        else CloseRequested();
    }
}
