/*
 * Sends values to EngineLog as single info lines, joined with commas and a null left blank, so 1,
 * null, 2 gives "1,,2".
 */
using Engine;

namespace Tessary.Framework.IdeLogger;

/// <summary>Quick lines for the console.</summary>
public static class LogUtil
{
    public static void InitLogger() => EngineLog.Info("Unhandled exceptions are written to the log.");

    public static void Log(params ReadOnlySpan<object?> values) => EngineLog.Info(string.Join(',', values));

    public static void LogWithTag(string tag, params ReadOnlySpan<object?> values) => EngineLog.Info($"{tag}:{string.Join(',', values)}");
}
