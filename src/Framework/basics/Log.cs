namespace Tessary.Framework;

/// <summary>The log of the app around the editor.</summary>
public sealed class Log : LogFront<Log>, INamedLog
{
    public static string LoggerName => "App";

    public static void Assert(bool condition)
    {
        if (!condition) Fatal("Assertion failed!");
    }

    public static void Assert(bool condition, string message)
    {
        if (!condition) Fatal("Assertion failed! {0}", message);
    }
}
