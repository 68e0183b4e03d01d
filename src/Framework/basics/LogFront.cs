/*
 * Provides static logging calls that forward to one logger per derived class. A class such as Log
 * passes itself as TSelf and names its logger through INamedLog. Static fields of a generic type
 * exist once per type argument, so Log and InternalLog each have their own sLogger.
 */
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>Short calls to one logger: derive a class and it has them all as its own static members.</summary>
public abstract class LogFront<TSelf> where TSelf : LogFront<TSelf>, INamedLog
{
    /// <summary>
    /// Fetched once per TSelf and then kept, so LoggerName is not read again.
    /// </summary>
    private static readonly ILogger sLogger = LogManager.GetLogger(TSelf.LoggerName);

    public static bool IsTraceEnabled => sLogger.IsTraceEnabled;

    public static bool IsDebugEnabled => sLogger.IsDebugEnabled;

    public static bool IsInfoEnabled => sLogger.IsInfoEnabled;

    public static bool IsWarnEnabled => sLogger.IsWarnEnabled;

    public static bool IsErrorEnabled => sLogger.IsErrorEnabled;

    public static bool IsFatalEnabled => sLogger.IsFatalEnabled;

    public static bool IsEnabled(LogLevel level) => sLogger.IsEnabled(level);

    /// <summary>
    /// For messages not typed as string, such as an exception. A lone string binds to the overload
    /// below, being the closer match; the other levels work alike.
    /// </summary>
    public static void Trace(object? message) => sLogger.Trace(message);

    public static void Trace(string message, params ReadOnlySpan<object?> args) => sLogger.Trace(message, args);

    public static void Debug(object? message) => sLogger.Debug(message);

    public static void Debug(string message, params ReadOnlySpan<object?> args) => sLogger.Debug(message, args);

    public static void Info(object? message) => sLogger.Info(message);

    public static void Info(string message, params ReadOnlySpan<object?> args) => sLogger.Info(message, args);

    public static void Warn(object? message) => sLogger.Warn(message);

    public static void Warn(string message, params ReadOnlySpan<object?> args) => sLogger.Warn(message, args);

    public static void Error(object? message) => sLogger.Error(message);

    public static void Error(string message, params ReadOnlySpan<object?> args) => sLogger.Error(message, args);

    public static void Fatal(object? message) => sLogger.Fatal(message);

    public static void Fatal(string message, params ReadOnlySpan<object?> args) => sLogger.Fatal(message, args);

    public static void Write(LogLevel level, string message, params ReadOnlySpan<object?> args) => sLogger.Log(level, message, args);

    /// <summary>
    /// The exception comes before the message; passed after it, it would be just another format
    /// argument.
    /// </summary>
    public static void Write(LogLevel level, Exception exception, string message, params ReadOnlySpan<object?> args) =>
        sLogger.Log(level, exception, message, args);
}

public interface INamedLog
{
    /// <summary>
    /// Static abstract, so the generic base can read the name without an instance.
    /// </summary>
    static abstract string LoggerName { get; }
}
