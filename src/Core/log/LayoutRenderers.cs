/*
 * Provides the parts that make up a log line. LayoutParser creates them and sets their properties
 * while it reads the format; afterwards the layout calls AppendBuilder on each in the order of the
 * format, all on one builder. The frame number is read from the running program at that moment,
 * not from the entry.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text;
using Engine;

namespace Tessary.Core;

/// <summary>The name of a part in the format.</summary>
public sealed class LayoutRendererAttribute(string name) : NamedAttribute(name);

/// <summary>A part of a line. Its public properties are the parameters in the format.</summary>
public abstract class LayoutRenderer
{
    public abstract void AppendBuilder(LogEventInfo logEvent, StringBuilder builder);
}

/// <summary>
/// LayoutParser makes these itself for the plain text between the parts.
/// </summary>
[LayoutRenderer("literal")]
public sealed class LiteralLayoutRenderer : LayoutRenderer
{
    public string Text { get; set; } = "";

    public override void AppendBuilder(LogEventInfo logEvent, StringBuilder builder) => builder.Append(Text);
}

[LayoutRenderer("date")]
public sealed class DateLayoutRenderer : LayoutRenderer
{
    private string _format = "yyyy-MM-dd HH:mm:ss.fff";

    /// <summary>Throws a <see cref="FormatException"/> at once, not at the first entry.</summary>
    public string Format
    {
        get => _format;
        set
        {
            // A trial run: "Q" alone, for instance, throws here, and the old format stays.
            _ = default(DateTime).ToString(value, CultureInfo.InvariantCulture);
            _format = value;
        }
    }

    public override void AppendBuilder(LogEventInfo logEvent, StringBuilder builder) =>
        builder.Append(logEvent.dateTime.ToString(_format, CultureInfo.InvariantCulture));
}

[LayoutRenderer("time")]
public sealed class TimeLayoutRenderer : LayoutRenderer
{
    public bool UTC { get; set; }

    /// <summary>
    /// The entry's time is local, so UTC needs a conversion. The invariant culture keeps the
    /// colons, which other cultures may replace.
    /// </summary>
    public override void AppendBuilder(LogEventInfo logEvent, StringBuilder builder) =>
        builder.Append(CultureInfo.InvariantCulture, $"{(UTC ? logEvent.dateTime.ToUniversalTime() : logEvent.dateTime):HH:mm:ss.fff}");
}

[LayoutRenderer("level")]
public sealed class LevelLayoutRenderer : LayoutRenderer
{
    /// <summary>
    /// Indexed by the level's value, so the levels must run from 0 without gaps: Warn is 3 and
    /// gives "WARN".
    /// </summary>
    private static readonly string[] Names = [.. Enum.GetNames<LogLevel>().Select(name => name.ToUpperInvariant())];

    public override void AppendBuilder(LogEventInfo logEvent, StringBuilder builder) => builder.Append(Names[(int)logEvent.level]);
}

[LayoutRenderer("message")]
public sealed class MessageLayoutRenderer : LayoutRenderer
{
    public bool WithException { get; set; } = true;

    public override void AppendBuilder(LogEventInfo logEvent, StringBuilder builder)
    {
        builder.Append(logEvent.FormattedMessage);
        // The message went through LogSecrets.Hide when the entry was made; the exception's text
        // did not, so it does here.
        if (WithException && logEvent.exception != null) builder.Append(". ").Append(LogSecrets.Hide(logEvent.exception.ToString()));
    }
}

[LayoutRenderer("logger")]
public sealed class LoggerNameLayoutRenderer : LayoutRenderer
{
    /// <summary>Only what follows the last point.</summary>
    public bool Short { get; set; }

    public override void AppendBuilder(LogEventInfo logEvent, StringBuilder builder)
    {
        string name = logEvent.loggerName;
        // Without a point LastIndexOf gives -1, so the whole name is kept.
        builder.Append(Short ? name.AsSpan(name.LastIndexOf('.') + 1) : name);
    }
}

/// <summary>The number of the program's frame.</summary>
[LayoutRenderer("frame")]
public sealed class FrameCountLayoutRenderer : LayoutRenderer
{
    public override void AppendBuilder(LogEventInfo logEvent, StringBuilder builder) =>
        builder.Append(MainContext.TryGetCurrent(out MainContext? context) ? context.Frame : 0);
}

/// <summary>The methods that led to the entry, the caller last.</summary>
[LayoutRenderer("stacktrace")]
public sealed class StackTraceLayoutRenderer : LayoutRenderer
{
    public int SkipFrames { get; set; }

    public int TopFrames { get; set; } = 3;

    public string Separator { get; set; } = " => ";

    public override void AppendBuilder(LogEventInfo logEvent, StringBuilder builder)
    {
        // The logger takes a stack only when a layout in the chain asks for one.
        if (logEvent.stackTrace == null) return;
        var callers = logEvent.stackTrace.GetFrames().Skip(logEvent.UserStackFrameNumber);
        // Frames run from the innermost outwards, hence the reversal. TopFrames includes the
        // skipped ones: for the callers C, B, A with TopFrames 3 and SkipFrames 1, it shows A,
        // then B.
        builder.AppendJoin(Separator, callers.Take(TopFrames).Skip(SkipFrames).Reverse().Select(Describe));
    }

    /// <summary>
    /// The line is 0 when no debug symbols are found.
    /// </summary>
    private static string Describe(StackFrame frame) =>
        $"{frame.GetMethod()?.DeclaringType?.Name ?? "<no type>"}.{frame.GetMethod()?.Name} at line:{frame.GetFileLineNumber()}";
}
