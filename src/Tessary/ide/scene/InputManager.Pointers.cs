namespace Tessary.OVGUI;

internal sealed partial class InputManager
{
    /// <summary>Widgets whose press is still open. Each release anywhere cancels and removes them all.</summary>
    public static HashSet<IMouseOutsideUp> MouseOutsideUpPointers { get; set; } = [];
}
