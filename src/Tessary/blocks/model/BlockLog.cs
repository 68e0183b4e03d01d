namespace Tessary.Blockwork;

/// <summary>Reports faults that the block editor repaired or skipped.</summary>
internal static class BlockLog
{
    /// <summary>Receives each message; the program points it at its log, a test can listen.</summary>
    public static Action<string> Write { get; set; } = message => System.Diagnostics.Trace.WriteLine(message);

    public static void Warn(string message) => Write(message);
}
