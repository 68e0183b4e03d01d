using System.Text;

namespace Tessary.Core;

/// <summary>Turns entries into lines by a format such as <c>${date} [${level}] ${logger:short=true}: ${message}</c>.</summary>
public sealed class SimpleLayout
{
    private readonly List<LayoutRenderer> mRenderers;

    /// <summary>Throws an <see cref="ArgumentException"/> for an unknown part.</summary>
    public SimpleLayout(string format)
    {
        mRenderers = new LayoutParser(format.Trim()).Parse();
        ShowsStack = mRenderers.Exists(renderer => renderer is StackTraceLayoutRenderer);
    }

    public static SimpleLayout MessageOnly { get; } = new("${message}");

    public bool ShowsStack { get; }

    public string Render(LogEventInfo logEvent)
    {
        var builder = new StringBuilder();
        foreach (LayoutRenderer renderer in mRenderers) renderer.AppendBuilder(logEvent, builder);
        return builder.ToString();
    }
}
