using System.Diagnostics;

namespace Tessary.Core;

/// <summary>
/// Writes under one name. Messages take arguments as <see cref="string.Format(string, object?)"/> does. A level that no
/// rule takes costs next to nothing. Any thread.
/// </summary>
public sealed class Logger(string name)
{
    private const int Levels = (int)LogLevel.Off;

    /// <summary>By level; null where nothing is written. Changed as a whole.</summary>
    private volatile LoggerTarget[]?[] _targets = new LoggerTarget[]?[Levels];

    public string Name => name;

    public bool IsEnabled(LogLevel level) => (uint)level < Levels && _targets[(int)level] != null;

    public void Trace(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Trace, null, message, args);

    public void Debug(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Debug, null, message, args);

    public void Info(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Info, null, message, args);

    public void Warn(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Warn, null, message, args);

    public void Error(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Error, null, message, args);

    public void Fatal(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Fatal, null, message, args);

    public void Log(LogLevel level, Exception? exception, string message, params ReadOnlySpan<object?> args)
    {
        if (IsEnabled(level)) WriteToTargets(level, exception, LogEventInfo.Format(message, args));
    }

    /// <summary>Takes up new rules.</summary>
    public void SetConfiguration(Configuration configuration) => _targets = configuration.GetConfigurationForLogger(name);

    private void WriteToTargets(LogLevel level, Exception? exception, string message)
    {
        if (_targets[(int)level] is not { } targets) return;
        bool showsStack = Array.Exists(targets, target => target.Layout.ShowsStack);
        var entry = new LogEventInfo(level, name, message, exception) { stackTrace = showsStack ? new StackTrace(true) : null };
        foreach (LoggerTarget target in targets) target.WriteThreadSafe(entry);
    }
}
