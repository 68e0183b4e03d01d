using Engine;

namespace Tessary.SvgEngine;

/// <summary>Reports what was skipped in a drawing. A broken drawing may have thousands of faults: only the first are logged.</summary>
public static class SvgLog
{
    private const int MaxMessages = 20;

    // Each drawing is read and drawn on one thread.
    [ThreadStatic] private static int _messages;

    /// <summary>Called when a drawing is begun.</summary>
    public static void Restart() => _messages = 0;

    public static void Warning(string message)
    {
        if (_messages++ < MaxMessages) EngineLog.Warning(message);
    }

    public static void Error(string message)
    {
        if (_messages++ < MaxMessages) EngineLog.Error(message);
    }
}
