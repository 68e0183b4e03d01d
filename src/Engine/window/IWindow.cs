using SkiaSharp;

namespace Engine;

/// <summary>
/// Where the program draws and gets its input: a real window, or a bitmap in memory.
/// All sizes and places are in pixels of the drawing surface, from the top left.
/// </summary>
public interface IWindow : IDisposable
{
    string Title { get; set; }

    int Width { get; }

    int Height { get; }

    /// <summary>How much larger than usual the system wants things drawn: 1 on ordinary screens, 2 on dense ones.</summary>
    float Scale { get; }

    bool HasFocus { get; }

    bool IsMinimised { get; }

    /// <summary>The window shows less than what was drawn last: it is new, was resized or lay under another one.</summary>
    bool IsStale { get; }

    bool IsFullScreen { get; set; }

    CursorShape Cursor { get; set; }

    string ClipboardText { get; set; }

    /// <summary>
    /// Called for each frame that the program would miss because the system holds it up, as some do while the user
    /// drags the window's edge.
    /// </summary>
    Action? WhileHeld { get; set; }

    /// <summary>
    /// Asked when the system is about to shut down: says why the program should not end now, or null when it may. The user is then
    /// asked to close the window. Only Windows lets a program ask for that.
    /// </summary>
    Func<string?>? ReasonToStay { get; set; }

    /// <summary>The graphics card's context that the canvas draws with; null when drawing on a bitmap.</summary>
    GRContext? Graphics { get; }

    /// <summary>Opens the window if it is minimised, and puts it before the others.</summary>
    void ComeForward();

    /// <summary>
    /// Asks for text and compositions. Call it again whenever the caret moves: input methods show their choices beside it.
    /// </summary>
    void StartTextInput(SKRect caret);

    void StopTextInput();

    /// <summary>Puts what happened since the last call into the queue.</summary>
    void ReadEvents(InputQueue queue);

    /// <summary>The cleared canvas for this frame; null when there is nothing to draw on.</summary>
    SKCanvas? BeginDraw();

    /// <summary>Shows what was drawn since <see cref="BeginDraw"/>.</summary>
    void Present();
}
