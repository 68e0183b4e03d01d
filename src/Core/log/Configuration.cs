using System.Reflection;

namespace Tessary.Core;

/// <summary>Where entries go: targets, and the rules that choose among them.</summary>
/// <param name="assemblies">Further ones with targets and renderers.</param>
public class Configuration(params Assembly[] assemblies)
{
    private readonly Dictionary<string, LoggerTarget> mTargets = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, LoggerLayout> mLayouts = [];

    public List<LoggerRule> Rules { get; } = [];

    public ConfigurationElementFactory Factory { get; } = assemblies.Length == 0 ? ConfigurationElementFactory.BuiltIn : new(assemblies);

    /// <summary>Passes everything but details on to the engine's log.</summary>
    public static Configuration BeforeStart() => ForAll(new EngineLogTarget { Name = "engine" });

    /// <summary>What the program uses when it has no valid configuration.</summary>
    public static Configuration Default(string logDir)
    {
        var layout = new SimpleLayout("${date} [${level}] ${logger}: ${message}");
        var file = new FileTarget { Name = "file", Layout = layout, LogDir = logDir, FileName = "tessary", Archive = true };
        return ForAll(new EngineLogTarget { Name = "engine" }, file);
    }

    /// <summary>Targets with the same format share a layout, so an entry is rendered once for them all.</summary>
    public LoggerLayout GetLayout(string format) =>
        mLayouts.TryGetValue(format, out LoggerLayout? known) ? known : mLayouts[format] = new SimpleLayout(format, this);

    public LoggerTarget? GetTarget(string name) => mTargets.GetValueOrDefault(name);

    public LoggerConfiguration GetConfigurationForLogger(string loggerName) =>
        new([.. Enum.GetValues<LogLevel>().Select(level => ChainOf(loggerName, level))]);

    /// <summary>Closes the targets and forgets everything.</summary>
    public void Clear()
    {
        foreach (LoggerTarget target in mTargets.Values) target.Dispose();
        mTargets.Clear();
        Rules.Clear();
        mLayouts.Clear();
    }

    protected void Add(LoggerTarget target)
    {
        if (target.Name.Length == 0) throw new FormatException("A target has no name");
        if (!mTargets.TryAdd(target.Name, target)) throw new FormatException($"There are two targets \"{target.Name}\"");
        target.Initialize();
    }

    private static Configuration ForAll(params List<LoggerTarget> targets)
    {
        var configuration = new Configuration { Rules = { new LoggerRule("*") { Targets = targets } } };
        targets.ForEach(configuration.Add);
        configuration.Rules[0].EnableLevels(LogLevel.Info, LogLevel.Fatal);
        return configuration;
    }

    private LoggerTargetChain? ChainOf(string loggerName, LogLevel level)
    {
        var targets = new List<LoggerTarget>();
        foreach (LoggerRule rule in Rules.Where(rule => rule.IsLevelEnabled(level) && rule.NameMatches(loggerName)))
        {
            targets.AddRange(rule.Targets);
            if (rule.Final) break;
        }

        LoggerTargetChain? chain = null;
        for (int i = targets.Count - 1; i >= 0; i--) chain = new LoggerTargetChain(targets[i], chain);
        chain?.PrecalculateStackTraceUsage();
        return chain;
    }
}
