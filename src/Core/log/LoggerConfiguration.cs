namespace Tessary.Core;

/// <summary>How much of the call stack an entry has to carry.</summary>
public enum StackTraceUsage { None, WithoutSource, WithSource, Max = WithSource }

/// <summary>Where the entries of one logger go.</summary>
/// <param name="targetChains">By level; null where nothing is written.</param>
public sealed class LoggerConfiguration(LoggerTargetChain?[] targetChains)
{
    public LoggerTargetChain? GetTargetsForLevel(LogLevel level) => level == LogLevel.Off ? null : targetChains[(int)level];
}

/// <summary>A target, and those that are written to after it.</summary>
public sealed record LoggerTargetChain(LoggerTarget Target, LoggerTargetChain? NextChain)
{
    /// <summary>The most that any of them needs, once it has been worked out.</summary>
    public StackTraceUsage StackTraceUsage { get; private set; }

    public StackTraceUsage PrecalculateStackTraceUsage() =>
        StackTraceUsage = (StackTraceUsage)Math.Max((int)Target.StackTraceUsage, (int)(NextChain?.PrecalculateStackTraceUsage() ?? 0));
}
