using System.Text;

namespace Tessary.Core;

/// <summary>Follows a format such as <c>${date} [${level}] ${logger:short=true}: ${message}</c>.</summary>
[Layout("SimpleLayout")]
public sealed class SimpleLayout : LoggerLayout
{
    private readonly Configuration? _config;
    private List<LayoutRenderer> mRenderers = [new MessageLayoutRenderer()];

    /// <summary>The message alone.</summary>
    public SimpleLayout() { }

    /// <param name="config">Knows further renderers.</param>
    public SimpleLayout(string format, Configuration? config = null) => (_config, Format) = (config, format);

    /// <summary>Throws an <see cref="ArgumentException"/> for an unknown part.</summary>
    public string Format
    {
        get;
        set
        {
            mRenderers = LayoutParser.ParseFormatString(value, _config);
            bool showsStack = mRenderers.Exists(renderer => renderer is StackTraceLayoutRenderer);
            StackTraceUsage = showsStack ? StackTraceUsage.WithoutSource : StackTraceUsage.None;
            field = value;
        }
    } = "${message}";

    protected override void BuildFormattedMessage(LogEventInfo logEvent, StringBuilder builder)
    {
        foreach (LayoutRenderer renderer in mRenderers) renderer.AppendBuilder(logEvent, builder);
    }
}
