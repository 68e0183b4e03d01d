/*
 * Renders log events through the layout and writes them as lines to the console, unless detection
 * is on and finds none.
 */
namespace Tessary.Core;

[Target("Console")]
internal sealed class ConsoleTarget : LoggerTarget
{
    /// <summary>
    /// Probed at the first write that needs it, then kept for the life of the target.
    /// </summary>
    private readonly Lazy<bool> _hasConsole = new(() => Environment.UserInteractive && Console.OpenStandardInput() != Stream.Null);

    /// <summary>Writes only where somebody can read it.</summary>
    public bool DetectConsoleAvailable { get; set; } = true;

    /// <summary>Writes to the error stream.</summary>
    public bool Error { get; set; }

    protected override void Write(LogEventInfo logEvent)
    {
        // With detection off, the probe is not run at all.
        if (DetectConsoleAvailable && !_hasConsole.Value) return;
        (Error ? Console.Error : Console.Out).WriteLine(Layout.Render(logEvent));
    }
}
