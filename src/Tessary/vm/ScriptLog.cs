using Engine;

namespace Tessary.VM;

/// <summary>Where running scripts report trouble.</summary>
internal static class ScriptLog
{
    public static void Warn(string message) => EngineLog.Warning(message);

    public static void Error(string message) => EngineLog.Error(message);
}
