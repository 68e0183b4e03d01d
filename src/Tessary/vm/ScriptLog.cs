using Tessary.Core;

namespace Tessary.VM;

/// <summary>
/// Where running scripts report trouble. What a block reports each time it runs is written once until its scripts are
/// edited: see <see cref="BlockReports"/>.
/// </summary>
internal static class ScriptLog
{
    private static readonly Logger Log = LogManager.GetLogger("Scripts");

    /// <summary>Allocates nothing unless the level is on.</summary>
    public static void Trace<T>(string format, string name, T value)
    {
        if (Log.IsTraceEnabled) Log.Trace(format, name, value);
    }

    public static void Info(string message) => Log.Info(message);

    public static void Warn(string message) => Log.Warn(message);

    public static void Error(string message) => Log.Error(message);

    /// <summary>Damage in a project needs no stack trace, our own faults do.</summary>
    public static void Error(Exception failure, string message)
    {
        if (failure is ScriptException) Log.Error($"{message}: {failure.Message}");
        else Log.Log(LogLevel.Error, failure, message);
    }
}
