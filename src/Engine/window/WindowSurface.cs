using SDL;
using SkiaSharp;

namespace Engine;

/// <summary>What a real window draws on.</summary>
internal abstract unsafe class WindowSurface : IDisposable
{
    /// <summary>Set to "opengl" or "memory", it decides how windows are drawn; else what is faster here.</summary>
    private const string DrawingVariable = "DRAW_WITH";

    // Windows puts a window into the middle of the screen, and so do others when it is no longer maximised. Half of this
    // then lies above it.
    private const int TitleBarRoom = 72;

    public virtual GRContext? Graphics => null;

    /// <summary>Opens a hidden window together with its surface, because either kind needs a window of its own kind.</summary>
    public static WindowSurface OpenWindow(string title, int width, int height, out SDL_Window* window)
    {
        // Some systems count in pixels, whatever the screen. There the window grows with the size that people chose for texts.
        var scale = MathF.Max(1, SDL3.SDL_GetDisplayContentScale(SDL3.SDL_GetPrimaryDisplay()));
        (width, height) = ((int)(width * scale), (int)(height * scale));
        SDL_Rect free;
        var isKnown = SDL3.SDL_GetDisplayUsableBounds(SDL3.SDL_GetPrimaryDisplay(), &free);
        var flags = SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_RESIZABLE
            | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY;
        bool isTooLarge = isKnown && (width > free.w || height > free.h);
        // Not every system has a window manager that could enlarge the window, or shrink it again.
        if (isTooLarge) flags |= SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;
        if (isTooLarge || (isKnown && OperatingSystem.IsWindows()))
            (width, height) = (Math.Min(width, free.w), Math.Min(height, free.h - (int)(TitleBarRoom * scale)));

        return (WindowSurface?)OpenWithOpenGL(title, width, height, flags, out window)
            ?? OpenInMemory(title, width, height, flags, out window);
    }

    public abstract SKCanvas? BeginDraw(int width, int height);

    public abstract void Present();

    public abstract void Dispose();

    /// <summary>Null where drawing in memory is faster or all there is.</summary>
    private static OpenGLSurface? OpenWithOpenGL(
        string title, int width, int height, SDL_WindowFlags flags, out SDL_Window* window)
    {
        window = null;
        var wish = Environment.GetEnvironmentVariable(DrawingVariable);
        if (wish == "memory") return null;
        OpenGLSurface.RequestAttributes();
        window = SDL3.SDL_CreateWindow(title, width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
        var problem = window == null ? SDL3.SDL_GetError() : null;
        if (window != null && OpenGLSurface.TryCreate(window, wish == "opengl", out problem) is { } surface) return surface;

        EngineLog.Info($"Drawing in memory, without OpenGL: {problem}");
        if (window != null) SDL3.SDL_DestroyWindow(window);
        return null;
    }

    private static BitmapSurface OpenInMemory(
        string title, int width, int height, SDL_WindowFlags flags, out SDL_Window* window)
    {
        window = SDL3.SDL_CreateWindow(title, width, height, flags);
        if (window == null) throw new PlatformException("No window can be opened");
        return new BitmapSurface(window);
    }
}
