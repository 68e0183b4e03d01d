/*
 * Asks a window to close by sending it a WM_DELETE_WINDOW client message through libX11, which
 * leaves it to the program to end itself. Press does this over a short connection of its own, and
 * Message mirrors the C structure that Xlib reads.
 */
using System.Runtime.InteropServices;

namespace WindowCheck;

/// <summary>Sends the message that a window manager sends for its close button. Debian's xdotool has no command for that.</summary>
internal static class CloseButton
{
    private const string X11 = "libX11.so.6";
    private const int ClientMessage = 33;

    public static void Press(nint window)
    {
        // A null name means the display in the DISPLAY variable.
        nint display = XOpenDisplay(0);
        // Format 32 announces 32-bit items, which Xlib nevertheless keeps in C longs, hence the
        // nint for Protocol.
        var message = new Message
        {
            Type = ClientMessage,
            Window = window,
            Kind = XInternAtom(display, "WM_PROTOCOLS", false),
            Format = 32,
            Protocol = XInternAtom(display, "WM_DELETE_WINDOW", false),
        };
        // With an empty mask, the event goes to the client that created the window. Success means
        // that it was sent, not that the program obeyed.
        bool isSent = XSendEvent(display, window, false, 0, ref message);
        _ = XCloseDisplay(display); // flushes
        if (!isSent) throw new CheckException("The window could not be asked to close.");
    }

    [DllImport(X11)]
    private static extern nint XOpenDisplay(nint name);

    [DllImport(X11)]
    private static extern nint XInternAtom(nint display, [MarshalAs(UnmanagedType.LPUTF8Str)] string name, bool onlyIfExists);

    [DllImport(X11)]
    private static extern bool XSendEvent(nint display, nint window, bool propagate, nint mask, ref Message message);

    [DllImport(X11)]
    private static extern int XCloseDisplay(nint display);

    // XClientMessageEvent, padded to the size of an XEvent.
    [StructLayout(LayoutKind.Sequential, Size = 192)]
    private struct Message
    {
        /// <summary>
        /// Xlib reads these fields by their offsets, so their order and types must stay.
        /// </summary>
        public int Type;
        public nint Serial;
        public int IsSent;
        public nint Display;
        public nint Window;
        public nint Kind;
        public int Format;
        public nint Protocol;
    }
}
