using System.IO.Enumeration;

namespace Tessary.Core;

/// <summary>Sends some levels of some loggers to targets.</summary>
/// <param name="pattern">A logger's name; "*" stands for any text and "?" for one character.</param>
/// <param name="Final">Later rules don't get what this one has taken.</param>
public sealed record LoggerRule(string pattern, IReadOnlySet<LogLevel> Levels, LoggerTarget[] Targets, bool Final = false)
{
    public bool NameMatches(string loggerName) => FileSystemName.MatchesSimpleExpression(pattern, loggerName, ignoreCase: false);
}
