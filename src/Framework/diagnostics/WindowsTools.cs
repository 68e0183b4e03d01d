using System.Runtime.InteropServices;
using System.Runtime.Versioning;

namespace Tessary.Framework;

[SupportedOSPlatform("windows")]
public static class WindowsTools
{
    public const int SW_SHOWMINIMIZED = 2;

    private const string User32 = "user32.dll";

    public static void SetMinWindows() => ShowWindow(GetForegroundWindow(), SW_SHOWMINIMIZED);

    [DllImport(User32)]
    public static extern bool ShowWindow(nint hwnd, int nCmdShow);

    [DllImport(User32)]
    public static extern nint GetForegroundWindow();

    [DllImport(User32)]
    public static extern int SetWindowLong(nint hwnd, int nIndex, int dwNewLong);

    [DllImport(User32)]
    public static extern bool SetWindowPos(nint hwnd, nint hWndInsertAfter, int X, int Y, int cx, int cy, uint uFlags);
}
