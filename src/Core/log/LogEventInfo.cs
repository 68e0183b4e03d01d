using System.Diagnostics;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine;

namespace Tessary.Core;

/// <summary>One entry on its way to the targets.</summary>
public sealed class LogEventInfo(LogLevel level, string loggerName, string message, Exception? exception)
{
    private Dictionary<LoggerLayout, string>? _layoutCache;

    public LogLevel level { get; } = level;

    public string loggerName { get; } = loggerName;

    public string FormattedMessage { get; } = LogSecrets.Hide(message);

    public Exception? exception { get; } = exception;

    /// <summary>Local time.</summary>
    public DateTime dateTime { get; init; } = DateTime.Now;

    /// <summary>Only there when a layout shows it.</summary>
    public StackTrace? stackTrace { get; set; }

    /// <summary>The frame of the method that called the logger.</summary>
    public int UserStackFrameNumber =>
        stackTrace?.GetFrames().TakeWhile(frame => frame.GetMethod()?.DeclaringType == typeof(Logger)).Count() ?? 0;

    public static LogEventInfo Create(
        LogLevel level, string loggerName, string message, ReadOnlySpan<object?> args, Exception? exception) =>
        new(level, loggerName, Format(message, args), exception);

    public bool TryGetCachedLayoutValue(LoggerLayout layout, [NotNullWhen(true)] out string? text) =>
        (text = _layoutCache?.GetValueOrDefault(layout)) != null;

    public void AddCachedLayoutValue(LoggerLayout layout, string text) => (_layoutCache ??= [])[layout] = text;

    /// <summary>Fills in the arguments. A mistake in the message must not hide it, so then it says what is wrong.</summary>
    public static string Format(string message, ReadOnlySpan<object?> args)
    {
        if (args.IsEmpty) return message;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, message, args);
        }
        catch (Exception e) when (!e.MustBeRethrownImmediately())
        {
            return $"{message}: {e.Message}";
        }
    }
}
