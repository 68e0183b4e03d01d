using System.Runtime.InteropServices;
using System.Runtime.Versioning;
using SDL;

namespace Engine;

/// <summary>
/// Hears when Windows shuts down or signs the user out, which SDL doesn't report, and can ask it to wait. Windows then shows the
/// reason, and the user goes back to the program or ends it anyway.
/// </summary>
[SupportedOSPlatform("windows")]
internal sealed unsafe partial class WindowsSessionEnd
{
    private const string User32 = "user32";
    private const int WindowProcedure = -4;
    private const uint QueryEndSession = 0x11, EndSession = 0x16;

    private readonly Func<string?> _findReason;
    private readonly Procedure _procedure; // Windows knows only its address
    private readonly nint _next;

    /// <param name="findReason">Says why the program should not end now; null when it may.</param>
    public WindowsSessionEnd(SDL_Window* window, Func<string?> findReason)
    {
        _findReason = findReason;
        _procedure = OnMessage;
        nint handle = SDL3.SDL_GetPointerProperty(SDL3.SDL_GetWindowProperties(window), SDL3.SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        _next = SetWindowLongPtr(handle, WindowProcedure, Marshal.GetFunctionPointerForDelegate(_procedure));
    }

    private delegate nint Procedure(nint window, uint message, nint wide, nint @long);

    private nint OnMessage(nint window, uint message, nint wide, nint @long)
    {
        if (message is QueryEndSession or EndSession) ShutdownBlockReasonDestroy(window);
        if (message == QueryEndSession && _findReason() is { } reason)
        {
            ShutdownBlockReasonCreate(window, reason);
            var quit = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT }; // the program's own question waits for the user
            SDL3.SDL_PushEvent(&quit);
            return 0;
        }
        return CallWindowProc(_next, window, message, wide, @long);
    }

    [LibraryImport(User32, EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int index, nint value);

    [LibraryImport(User32, EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint wide, nint @long);

    [LibraryImport(User32, StringMarshalling = StringMarshalling.Utf16)]
    private static partial int ShutdownBlockReasonCreate(nint window, string reason);

    [LibraryImport(User32)]
    private static partial int ShutdownBlockReasonDestroy(nint window);
}
