using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;

namespace Engine;

/// <summary>
/// X11 reports every press twice: for the mouse itself, then for the pointer that all mice share. SDL sorts them out as long as the
/// two take turns. A click that ends before the window manager has let its press through comes as click and copy, and would count twice.
/// </summary>
internal sealed unsafe class X11Buttons
{
    private const int GenericEvent = 35, ButtonPress = 4, ButtonRelease = 5;

    private static readonly X11Buttons Shared = new();

    private int _mouse;
    private uint _lastTime;

    /// <summary>Keeps the copies from SDL. Does nothing where another window system is in use.</summary>
    public static void DropCopies()
    {
        if (OperatingSystem.IsLinux()) SDL3.SDL_SetX11EventHook(&OnEvent, 0);
    }

    /// <param name="device">The device that reports the press.</param>
    /// <param name="source">The mouse that was pressed.</param>
    /// <param name="time">In ms; begins again at 0 after 49 days.</param>
    /// <param name="hasFocus">Without the focus SDL ignores what the mouse itself reports, and needs the copy.</param>
    public bool IsCopy(int device, int source, uint time, bool hasFocus)
    {
        if (device != source) return source == _mouse && (int)(time - _lastTime) <= 0;
        if (hasFocus) (_mouse, _lastTime) = (source, time);
        return false;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool OnEvent(nint self, nint e)
    {
        var wrapper = (Wrapper*)e;
        if (wrapper->Type != GenericEvent || wrapper->Kind is not (ButtonPress or ButtonRelease) || wrapper->Content == null) return true;
        var press = wrapper->Content;
        var hasFocus = SDL3.SDL_GetKeyboardFocus() != null && SDL3.SDL_GetMouseFocus() != null;
        return !Shared.IsCopy(press->Device, press->Source, (uint)press->Time, hasFocus);
    }

    // Both as the X libraries lay them out, up to the last field that is read.
#pragma warning disable CS0649 // filled by them
    private struct Wrapper
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int Kind;
        public uint Cookie;
        public DeviceEvent* Content;
    }

    private struct DeviceEvent
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public int Extension;
        public int Kind;
        public nuint Time;
        public int Device;
        public int Source;
    }
#pragma warning restore CS0649
}
