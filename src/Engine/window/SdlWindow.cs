using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;

namespace Engine;

/// <summary>A window of the operating system. Make and use it on one thread.</summary>
public sealed unsafe class SdlWindow : IWindow
{
    private readonly WindowSurface _surface;
    private readonly SdlEvents _events;
    private readonly Dictionary<CursorShape, nint> _cursors = [];
    private readonly object? _sessionEnd; // must live as long as the window
    private string _title;
    private CursorShape _cursor;

    // Not the system's word for hidden, which also means windows of another desktop.
    private bool _isOpen;

    /// <summary>A window of this size, or one that fills the screen where that is too large. Its first picture opens it.</summary>
    /// <param name="width">In the system's units; on a dense screen the drawing surface has more pixels.</param>
    public SdlWindow(string title, int width, int height)
    {
        _title = title;
        SetHints(title);
        if (!SDL3.SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new PlatformException("No window can be opened");
        _surface = WindowSurface.OpenWindow(title, width, height, out var window);
        Handle = window;
        _events = new SdlEvents(Handle);
        X11Buttons.DropCopies();
        if (OperatingSystem.IsWindows()) _sessionEnd = new WindowsSessionEnd(Handle, () => ReasonToStay?.Invoke());
    }

    public string Title
    {
        get => _title;
        set
        {
            if (_title == value) return;
            _title = value;
            SDL3.SDL_SetWindowTitle(Handle, value);
        }
    }

    public int Width => SizeInPixels.Width;

    public int Height => SizeInPixels.Height;

    public float Scale => SDL3.SDL_GetWindowDisplayScale(Handle);

    public bool HasFocus => HasFlag(SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS);

    public bool IsMinimised => HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED);

    public bool IsStale => _isOpen && _events.IsWindowStale;

    public bool IsFullScreen
    {
        get => HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN);
        set => SDL3.SDL_SetWindowFullscreen(Handle, value);
    }

    public CursorShape Cursor
    {
        get => _cursor;
        set
        {
            if (_cursor == value) return;
            _cursor = value;
            if (!_cursors.TryGetValue(value, out var cursor))
            {
                cursor = (nint)SDL3.SDL_CreateSystemCursor(SystemCursor(value));
                _cursors.Add(value, cursor);
            }

            SDL3.SDL_SetCursor((SDL_Cursor*)cursor);
        }
    }

    public string ClipboardText
    {
        get => SDL3.SDL_GetClipboardText() ?? "";
        set => SDL3.SDL_SetClipboardText(value);
    }

    public Action? WhileHeld
    {
        get => _events.WhileHeld;
        set => _events.WhileHeld = value;
    }

    public Func<string?>? ReasonToStay { get; set; }

    public GRContext? Graphics => _surface.Graphics;

    /// <summary>For the system's own dialogs, which open over this window.</summary>
    internal SDL_Window* Handle { get; }

    private SKSizeI SizeInPixels
    {
        get
        {
            int width, height;
            SDL3.SDL_GetWindowSizeInPixels(Handle, &width, &height);
            return new SKSizeI(width, height);
        }
    }

    public void ComeForward()
    {
        if (IsMinimised) SDL3.SDL_RestoreWindow(Handle);
        SDL3.SDL_RaiseWindow(Handle);
    }

    public void StartTextInput(SKRect caret)
    {
        var density = SDL3.SDL_GetWindowPixelDensity(Handle);
        var area = new SDL_Rect
        {
            x = (int)(caret.Left / density),
            y = (int)(caret.Top / density),
            w = (int)MathF.Ceiling(caret.Width / density),
            h = (int)MathF.Ceiling(caret.Height / density),
        };
        SDL3.SDL_SetTextInputArea(Handle, &area, 0);
        if (!SDL3.SDL_TextInputActive(Handle)) SDL3.SDL_StartTextInput(Handle);
    }

    public void StopTextInput() => SDL3.SDL_StopTextInput(Handle);

    /// <summary>Keeps the user from making the window smaller than the program can use; in the system's units.</summary>
    public void SetMinimumSize(int width, int height) => SDL3.SDL_SetWindowMinimumSize(Handle, width, height);

    /// <summary>Shows a picture in the title bar and the task list.</summary>
    public void SetIcon(Texture icon)
    {
        var rows = new Rgba[icon.Pixels.Length];
        icon.CopyTopRowFirst(rows);
        fixed (Rgba* pixels = rows)
        {
            var surface = SDL3.SDL_CreateSurfaceFrom(icon.Width, icon.Height, SDL3.SDL_PIXELFORMAT_RGBA32, (nint)pixels, icon.Width * 4);
            SDL3.SDL_SetWindowIcon(Handle, surface);
            SDL3.SDL_DestroySurface(surface);
        }
    }

    public void ReadEvents(InputQueue queue) => _events.Read(queue);

    public SKCanvas? BeginDraw()
    {
        var size = SizeInPixels;
        if (IsMinimised || size.Width <= 0 || size.Height <= 0) return null;
        var canvas = _surface.BeginDraw(size.Width, size.Height);
        canvas?.ResetMatrix();
        canvas?.Clear(SKColors.White);
        return canvas;
    }

    public void Present()
    {
        // An empty window would flash.
        if (!_isOpen) SDL3.SDL_ShowWindow(Handle);
        _isOpen = true;
        _surface.Present();
        _events.IsWindowStale = false;
    }

    public void Dispose()
    {
        _events.Dispose();
        _surface.Dispose();
        foreach (var cursor in _cursors.Values) SDL3.SDL_DestroyCursor((SDL_Cursor*)cursor);
        SDL3.SDL_DestroyWindow(Handle);
        SDL3.SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    private static void SetHints(string programName)
    {
        // Else the task list and the volume control may call the program "dotnet" or "SDL Application".
        SDL3.SDL_SetHint(SDL3.SDL_HINT_APP_NAME, programName);
        SDL3.SDL_SetHint(SDL3.SDL_HINT_APP_ID, programName);
        // Fingers and the mouse come as what they are, each once. The pen of a drawing tablet is another mouse.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        SDL3.SDL_SetHint(SDL3.SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
        SDL3.SDL_SetHint(SDL3.SDL_HINT_PEN_TOUCH_EVENTS, "0");
        // Text fields draw what is being composed.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_IME_IMPLEMENTED_UI, "composition");
        // The click that brings the window to the front also acts, as in other programs.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        // Where drawing in memory is needed, a detour over the graphics driver costs most of a core.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        // These defaults suit games that fill the screen.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
        SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_MINIMIZE_ON_FOCUS_LOSS, "0");
        // Without it, ending the program from outside would only ask the user.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_NO_SIGNAL_HANDLERS, "1");
        if (!OperatingSystem.IsLinux()) return;
        // Without a desktop portal, SDL would ask zenity, whose dialogs get lost behind the window and outlive it.
        // On Windows and macOS, SDL shows no dialog at all while this is set.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_FILE_DIALOG_DRIVER, "portal");
        PreferWayland();
    }

    /// <summary>SDL takes the detour over X11 on many Wayland desktops, which blurs the picture on dense screens.</summary>
    private static void PreferWayland()
    {
        // Some of those desktops leave the title bar to the program, and SDL draws it with this library.
        bool hasTitleBar = NativeLibrary.TryLoad("libdecor-0.so.0", out _);
        bool isChosen = SDL3.SDL_GetHint(SDL3.SDL_HINT_VIDEO_DRIVER) != null;
        if (hasTitleBar && !isChosen) SDL3.SDL_SetHint(SDL3.SDL_HINT_VIDEO_DRIVER, "wayland,x11");
    }

    private bool HasFlag(SDL_WindowFlags flag) => (SDL3.SDL_GetWindowFlags(Handle) & flag) != 0;

    private static SDL_SystemCursor SystemCursor(CursorShape shape) => shape switch
    {
        CursorShape.Text => SDL_SystemCursor.SDL_SYSTEM_CURSOR_TEXT,
        CursorShape.Hand => SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER,
        CursorShape.Wait => SDL_SystemCursor.SDL_SYSTEM_CURSOR_WAIT,
        CursorShape.Crosshair => SDL_SystemCursor.SDL_SYSTEM_CURSOR_CROSSHAIR,
        CursorShape.Move => SDL_SystemCursor.SDL_SYSTEM_CURSOR_MOVE,
        CursorShape.NotAllowed => SDL_SystemCursor.SDL_SYSTEM_CURSOR_NOT_ALLOWED,
        CursorShape.ResizeHorizontal => SDL_SystemCursor.SDL_SYSTEM_CURSOR_EW_RESIZE,
        CursorShape.ResizeVertical => SDL_SystemCursor.SDL_SYSTEM_CURSOR_NS_RESIZE,
        CursorShape.ResizeFallingDiagonal => SDL_SystemCursor.SDL_SYSTEM_CURSOR_NWSE_RESIZE,
        CursorShape.ResizeRisingDiagonal => SDL_SystemCursor.SDL_SYSTEM_CURSOR_NESW_RESIZE,
        _ => SDL_SystemCursor.SDL_SYSTEM_CURSOR_DEFAULT,
    };
}
