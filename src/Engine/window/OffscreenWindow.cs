/*
 * Stands in for a real window by drawing into a RenderTarget in memory. Settings such as the
 * title, focus or clipboard are plain stored values, and input placed in Events is handed over at
 * the next ReadEvents. A frame runs from BeginDraw to Present, after which ReadPicture gives the
 * result.
 */
using SkiaSharp;

namespace Engine;

/// <summary>A window in memory, for tests and for machines without a screen.</summary>
public sealed class OffscreenWindow(int width, int height, float scale = 1) : IWindow
{
    private RenderTarget _surface = new(width, height);

    public string Title { get; set; } = "";

    public int Width { get; private set; } = width;

    public int Height { get; private set; } = height;

    public float Scale { get; } = scale;

    public bool HasFocus { get; set; } = true;

    public bool IsMinimised { get; set; }

    /// <summary>
    /// True from the start and after each Resize, until Present is called.
    /// </summary>
    public bool IsStale { get; private set; } = true;

    public bool IsFullScreen { get; set; }

    public CursorShape Cursor { get; set; }

    public string ClipboardText { get; set; } = "";

    public Action? WhileHeld { get; set; }

    public Func<string?>? ReasonToStay { get; set; }

    /// <summary>
    /// Null because drawing here uses no graphics card context.
    /// </summary>
    public GRContext? Graphics => null;

    /// <summary>The caret's place while text is asked for, else null.</summary>
    public SKRect? TextInputCaret { get; private set; }

    /// <summary>Simulated input for the next frame.</summary>
    public InputQueue Events { get; } = new();

    public void Resize(int newWidth, int newHeight)
    {
        // The old picture is lost with its target, so the window is stale until the next Present,
        // and the canvas must be fetched again through BeginDraw.
        _surface.Dispose();
        _surface = new RenderTarget(newWidth, newHeight);
        (Width, Height, IsStale) = (newWidth, newHeight, true);
    }

    public void ComeForward() => IsMinimised = false;

    public void StartTextInput(SKRect caret) => TextInputCaret = caret;

    public void StopTextInput() => TextInputCaret = null;

    public void ReadEvents(InputQueue queue) => Events.MoveTo(queue);

    public SKCanvas? BeginDraw()
    {
        _surface.Canvas.Clear(SKColors.White);
        return _surface.Canvas;
    }

    public void Present() => IsStale = false;

    /// <summary>What the window shows now.</summary>
    public Texture ReadPicture() => _surface.ReadTexture();

    public void Dispose() => _surface.Dispose();
}
