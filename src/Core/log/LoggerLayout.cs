/*
 * Renders an entry only once for each layout: Render looks in the entry's cache and, on a miss,
 * lets the subclass build the line through BuildFormattedMessage.
 */
using System.Text;

namespace Tessary.Core;

public sealed class LayoutAttribute(string name) : NamedAttribute(name);

/// <summary>Turns entries into lines.</summary>
public abstract class LoggerLayout
{
    /// <summary>The room that a line starts with; it grows.</summary>
    public const int MaxRenderedLength = 256;

    /// <summary>
    /// Set by the subclass; while it is None, the logger takes no stack on this layout's account.
    /// </summary>
    public StackTraceUsage StackTraceUsage { get; protected set; }

    public string Render(LogEventInfo logEvent)
    {
        if (logEvent.TryGetCachedLayoutValue(this, out string? text)) return text;
        var builder = new StringBuilder(MaxRenderedLength);
        BuildFormattedMessage(logEvent, builder);
        logEvent.AddCachedLayoutValue(this, text = builder.ToString());
        return text;
    }

    protected abstract void BuildFormattedMessage(LogEventInfo logEvent, StringBuilder builder);
}
