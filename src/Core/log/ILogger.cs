/*
 * Lets callers write at a fixed level or, through Log, at one chosen at run time and with an
 * exception. The properties and IsEnabled tell beforehand whether a level is taken, which spares
 * building costly arguments, since these are evaluated even when the entry is then dropped.
 */
namespace Tessary.Core;

/// <summary>Writes under one name. Messages take arguments as <see cref="string.Format(string, object?)"/> does.</summary>
public interface ILogger
{
    string Name { get; }

    bool IsTraceEnabled { get; }

    bool IsDebugEnabled { get; }

    bool IsInfoEnabled { get; }

    bool IsWarnEnabled { get; }

    bool IsErrorEnabled { get; }

    bool IsFatalEnabled { get; }

    bool IsEnabled(LogLevel level);

    /// <summary>
    /// A string binds to the overload below, since that type fits better than object.
    /// </summary>
    void Trace(object? message);

    void Trace(string message, params ReadOnlySpan<object?> args);

    void Debug(object? message);

    void Debug(string message, params ReadOnlySpan<object?> args);

    void Info(object? message);

    void Info(string message, params ReadOnlySpan<object?> args);

    void Warn(object? message);

    void Warn(string message, params ReadOnlySpan<object?> args);

    void Error(object? message);

    void Error(string message, params ReadOnlySpan<object?> args);

    void Fatal(object? message);

    void Fatal(string message, params ReadOnlySpan<object?> args);

    void Log(LogLevel level, string message, params ReadOnlySpan<object?> args);

    void Log(LogLevel level, Exception? exception, string message, params ReadOnlySpan<object?> args);
}
