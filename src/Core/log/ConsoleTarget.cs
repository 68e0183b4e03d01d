namespace Tessary.Core;

[Target("Console")]
public sealed class ConsoleTarget : LoggerTarget
{
    /// <summary>Writes only where somebody can read it.</summary>
    public bool DetectConsoleAvailable { get; set; } = true;

    /// <summary>Writes to the error stream.</summary>
    public bool Error { get; set; }

    /// <summary>Matters where the program has led the console elsewhere.</summary>
    public bool AutoFlush { get; set; }

    /// <summary>Accepted as for the engine's log, without effect: "${stacktrace}" in the layout shows the way.</summary>
    public bool StackTrace { get; set; }

    protected override bool InitializeTarget() =>
        !DetectConsoleAvailable || Environment.UserInteractive && Console.OpenStandardInput() != Stream.Null;

    protected override void Write(LogEventInfo logEvent)
    {
        TextWriter console = Error ? Console.Error : Console.Out;
        console.WriteLine(Layout.Render(logEvent));
        if (AutoFlush) console.Flush();
    }
}
