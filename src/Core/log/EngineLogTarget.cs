using Engine;

namespace Tessary.Core;

/// <summary>Writes to the log that all libraries share, which also shows on the console.</summary>
[Target("EngineLog")]
public sealed class EngineLogTarget : LoggerTarget
{
    /// <summary>Adds how the program came there.</summary>
    public bool StackTrace { get; set; }

    protected override void Write(LogEventInfo logEvent) => ProgramLog.PassOn(() =>
    {
        string text = Layout.Render(logEvent);
        if (StackTrace) text += Environment.NewLine + Environment.StackTrace;
        if (logEvent.level >= LogLevel.Error) EngineLog.Error(text);
        else if (logEvent.level == LogLevel.Warn) EngineLog.Warning(text);
        else EngineLog.Info(text);
    });
}
