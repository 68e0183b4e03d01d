/*
 * Passes messages to the targets that the configuration names for their level. The short methods
 * end in the Log that takes an exception, which drops a disabled level before anything is
 * formatted; WriteToTargets then builds one entry and hands it along the chain of targets.
 * LogManager sets the configuration and can replace it while the logger is in use.
 */
using System.Diagnostics;
using Engine;

namespace Tessary.Core;

/// <summary>A level that no rule takes costs next to nothing. Any thread.</summary>
public sealed class Logger(string name) : ILogger
{
    /// <summary>
    /// Null until the first SetConfiguration, and until then no level is enabled. Volatile, so that
    /// other threads see a replacement.
    /// </summary>
    private volatile LoggerConfiguration? _configuration;

    public string Name => name;

    public bool IsTraceEnabled => IsEnabled(LogLevel.Trace);

    public bool IsDebugEnabled => IsEnabled(LogLevel.Debug);

    public bool IsInfoEnabled => IsEnabled(LogLevel.Info);

    public bool IsWarnEnabled => IsEnabled(LogLevel.Warn);

    public bool IsErrorEnabled => IsEnabled(LogLevel.Error);

    public bool IsFatalEnabled => IsEnabled(LogLevel.Fatal);

    public bool IsEnabled(LogLevel level)
    {
        // As uint a negative level becomes huge, so one comparison rejects both ends. Off passes
        // and is never enabled.
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)level, (uint)LogLevel.Off, nameof(level));
        return _configuration?.GetTargetsForLevel(level) != null;
    }

    /// <summary>
    /// The object is an argument rather than the format, so braces in its text stay as they are.
    /// </summary>
    public void Trace(object? message) => Log(LogLevel.Trace, "{0}", [message]);

    public void Trace(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Trace, message, args);

    public void Debug(object? message) => Log(LogLevel.Debug, "{0}", [message]);

    public void Debug(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Debug, message, args);

    public void Info(object? message) => Log(LogLevel.Info, "{0}", [message]);

    public void Info(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Info, message, args);

    public void Warn(object? message) => Log(LogLevel.Warn, "{0}", [message]);

    public void Warn(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Warn, message, args);

    public void Error(object? message) => Log(LogLevel.Error, "{0}", [message]);

    public void Error(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Error, message, args);

    public void Fatal(object? message) => Log(LogLevel.Fatal, "{0}", [message]);

    public void Fatal(string message, params ReadOnlySpan<object?> args) => Log(LogLevel.Fatal, message, args);

    public void Log(LogLevel level, string message, params ReadOnlySpan<object?> args) => Log(level, exception: null, message, args);

    public void Log(LogLevel level, Exception? exception, string message, params ReadOnlySpan<object?> args)
    {
        if (IsEnabled(level)) WriteToTargets(level, message, args, exception);
    }

    internal void SetConfiguration(LoggerConfiguration configuration) => _configuration = configuration;

    private void WriteToTargets(LogLevel level, string message, ReadOnlySpan<object?> args, Exception? exception)
    {
        // Formatted first, since the filter judges the finished text. The entry then gets no
        // arguments, so braces that came in with a value aren't read again.
        string text = LogEventInfo.Format(message, args);
        if (EngineLog.Filter?.Invoke(text) == false) return;
        // Read anew: the configuration may have changed since the check, and a null chain just
        // skips the loop.
        LoggerTargetChain? chain = _configuration?.GetTargetsForLevel(level);
        var entry = LogEventInfo.Create(level, name, text, args: [], exception);
        // True asks for the line numbers that the stack trace renderer prints.
        if (chain is { StackTraceUsage: not StackTraceUsage.None }) entry.stackTrace = new StackTrace(true);
        for (; chain != null; chain = chain.NextChain) chain.Target.WriteThreadSafe(entry);
    }
}
