namespace Tessary.SvgEngine;

/// <summary>
/// Where the engine reports what it skipped in a drawing. Drawings are read on several threads at once,
/// so the listeners must bear that.
/// </summary>
internal static class SvgLog
{
    /// <summary>Receives the message and whether it is an error (else a warning).</summary>
    public static event Action<string, bool>? Written;

    public static void Warning(string message) => Written?.Invoke(message, false);

    public static void Error(string message) => Written?.Invoke(message, true);
}
