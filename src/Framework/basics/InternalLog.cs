namespace Tessary.Framework;

/// <summary>The framework's own log. Before the log is set up, it writes to the engine's.</summary>
public sealed class InternalLog : LogFront<InternalLog>, INamedLog
{
    public static string LoggerName => "Mornakine.Framework";
}
