namespace Tessary.OVGUI;

internal sealed partial class InputManager
{
    [ThreadStatic] private static HashSet<IMouseOutsideUp>? _mouseOutsideUpPointers; // so that tests can run side by side

    /// <summary>Widgets whose press is still open. Each release anywhere cancels and removes them all.</summary>
    public static HashSet<IMouseOutsideUp> MouseOutsideUpPointers => _mouseOutsideUpPointers ??= [];
}
