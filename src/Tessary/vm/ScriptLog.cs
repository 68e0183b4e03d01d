using Engine;

namespace Tessary.VM;

/// <summary>Where running scripts report trouble.</summary>
internal static class ScriptLog
{
    public static void Warn(string message) => EngineLog.Warning(message);

    /// <summary>For what a block finds each time it runs: reported once until the scripts are edited.</summary>
    public static void WarnOnce(BlockSkeleton block, string message)
    {
        if (block.HasWarned) return;
        block.HasWarned = true;
        Warn(message);
    }

    public static void Error(string message) => EngineLog.Error(message);

    /// <summary>Damage in a project needs no stack trace, our own faults do.</summary>
    public static void Error(Exception failure, string message)
    {
        if (failure is ScriptException) EngineLog.Error($"{message}: {failure.Message}");
        else EngineLog.Error(failure, message);
    }
}
