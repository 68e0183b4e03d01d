namespace Tessary.OVGUI;

/// <summary>A widget that waits for the release of its pointer.</summary>
internal interface IMouseOutsideUp
{
    /// <summary>Ends the press as if the pointer had been released outside the widget.</summary>
    void Cancel();
}
