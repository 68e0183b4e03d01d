namespace Tessary.Core;

/// <summary>Where entries go: targets, and the rules that choose among them.</summary>
public sealed partial class Configuration : IDisposable
{
    private readonly Dictionary<string, LoggerTarget> mTargets = new(StringComparer.OrdinalIgnoreCase);
    private readonly List<LoggerRule> Rules = [];

    /// <summary>Passes everything but details on to the engine's log.</summary>
    public static Configuration BeforeStart()
    {
        var configuration = new Configuration();
        configuration.Add(new EngineLogTarget { Name = "engine", Layout = new SimpleLayout("${message}") });
        configuration.AddRuleForAll();
        return configuration;
    }

    /// <summary>What the program uses when it has no valid configuration.</summary>
    public static Configuration Default(string logDir)
    {
        var configuration = BeforeStart();
        var layout = new SimpleLayout("${date} [${level}] ${logger}: ${message}");
        configuration.Add(new FileTarget { Name = "file", Layout = layout, LogDir = logDir, FileName = "tessary", Archive = true, MaxArchives = 14 });
        configuration.Rules.Clear();
        configuration.AddRuleForAll();
        return configuration;
    }

    /// <summary>The targets of each level, null for a level without any.</summary>
    public LoggerTarget[]?[] GetConfigurationForLogger(string loggerName)
    {
        var result = new LoggerTarget[]?[(int)LogLevel.Off];
        for (var level = LogLevel.Trace; level < LogLevel.Off; level++)
        {
            var targets = new List<LoggerTarget>();
            foreach (LoggerRule rule in Rules)
            {
                if (!rule.Levels.Contains(level) || !rule.NameMatches(loggerName)) continue;
                targets.AddRange(rule.Targets);
                if (rule.Final) break;
            }

            if (targets.Count > 0) result[(int)level] = [.. targets];
        }

        return result;
    }

    public void Dispose()
    {
        foreach (LoggerTarget target in mTargets.Values) target.Dispose();
    }

    private void Add(LoggerTarget target)
    {
        if (!mTargets.TryAdd(target.Name, target)) throw new FormatException($"There are two targets \"{target.Name}\"");
    }

    private void AddRuleForAll() => Rules.Add(new LoggerRule("*", LevelsFrom(LogLevel.Info, LogLevel.Fatal), [.. mTargets.Values]));

    private static HashSet<LogLevel> LevelsFrom(LogLevel lowest, LogLevel highest)
    {
        var levels = new HashSet<LogLevel>();
        for (LogLevel level = lowest; level <= highest; level++) levels.Add(level);
        return levels;
    }
}
