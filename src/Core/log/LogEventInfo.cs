using System.Diagnostics;
using System.Globalization;

namespace Tessary.Core;

/// <summary>One entry on its way to the targets.</summary>
public sealed class LogEventInfo(LogLevel level, string loggerName, string message, Exception? exception)
{
    public LogLevel level { get; } = level;

    public string loggerName { get; } = loggerName;

    public string FormattedMessage { get; } = message;

    public Exception? exception { get; } = exception;

    /// <summary>Local time.</summary>
    public DateTime dateTime { get; init; } = DateTime.Now;

    /// <summary>From the caller on; only there when a layout shows it.</summary>
    public StackTrace? stackTrace { get; init; }

    /// <summary>Fills in the arguments. A mistake in the message must not hide it, so then it says what is wrong.</summary>
    public static string Format(string message, ReadOnlySpan<object?> args)
    {
        if (args.IsEmpty) return message;
        try
        {
            return string.Format(CultureInfo.InvariantCulture, message, args);
        }
        catch (FormatException e)
        {
            return $"{message}: {e.Message}";
        }
    }
}
