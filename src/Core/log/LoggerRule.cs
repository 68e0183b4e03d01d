using System.IO.Enumeration;

namespace Tessary.Core;

/// <summary>Sends some levels of some loggers to targets.</summary>
/// <param name="pattern">A logger's name; "*" stands for any text and "?" for one character.</param>
public sealed class LoggerRule(string pattern)
{
    private readonly HashSet<LogLevel> _levels = [];

    public string LoggerNamePattern => pattern;

    /// <summary>Later rules don't get what this one has taken.</summary>
    public bool Final { get; init; }

    public List<LoggerTarget> Targets { get; init; } = [];

    public void EnableLevel(LogLevel level) => _levels.Add(level);

    public void EnableLevels(LogLevel lowest, LogLevel highest)
    {
        for (LogLevel level = lowest; level <= highest; level++) EnableLevel(level);
    }

    public bool IsLevelEnabled(LogLevel level) => _levels.Contains(level);

    public bool NameMatches(string loggerName) => FileSystemName.MatchesSimpleExpression(pattern, loggerName, ignoreCase: false);
}
