using System.Diagnostics;
using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;

namespace Tessary.Core;

/// <summary>Gives out loggers by name. Until they are configured, they write to the engine's log. Any thread.</summary>
public static class LogManager
{
    private static readonly Lock Lock = new();
    private static readonly Dictionary<string, Logger> sCachedLoggers = [];
    private static Configuration sConfiguration = Configuration.BeforeStart();

    /// <summary>The folder of the log files; null before <see cref="Initialize"/>.</summary>
    public static string? LogDir { get; private set; }

    public static bool IsInitialized => LogDir != null;

    /// <summary>Reads the rules. When they are damaged, the engine's log tells why and a plain configuration takes over.</summary>
    /// <param name="logDir">The folder of the log files.</param>
    /// <param name="assemblies">Further ones with targets and renderers.</param>
    public static void Initialize(string json, string logDir, params Assembly[] assemblies)
    {
        LogDir = logDir;
        var configuration = new JsonConfiguration(assemblies) { LogDir = logDir };
        try
        {
            configuration.Initialize(json);
            Use(configuration);
        }
        catch (FormatException problem)
        {
            configuration.Clear();
            Use(Configuration.Default(logDir));
            EngineLog.Warning($"The configuration of the log can't be used: {problem.Message}");
        }
    }

    /// <summary>The logger that has the full name of the caller's class.</summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static Logger GetCurrentClassLogger() => GetLogger(StackTraceUsageClassName(new StackTrace(skipFrames: 1)));

    /// <summary>The same logger for the same name; upper and lower case count.</summary>
    public static Logger GetLogger(string name)
    {
        if (name is null) throw new ArgumentNullException(nameof(name), "Name of logger cannot be null");
        lock (Lock)
        {
            if (sCachedLoggers.TryGetValue(name, out Logger? logger)) return logger;
            sCachedLoggers[name] = logger = new Logger(name);
            logger.SetConfiguration(sConfiguration.GetConfigurationForLogger(name));
            return logger;
        }
    }

    /// <summary>Closes the files. What is written later goes to the engine's log.</summary>
    public static void Cleanup() => Use(Configuration.BeforeStart());

    // Lambdas and async methods lie in classes that the compiler nests in the caller's, under names that begin with "<".
    private static string StackTraceUsageClassName(StackTrace stack) => stack.GetFrames()
        .Select(frame => frame.GetMethod()?.DeclaringType?.FullName?.Split("+<")[0])
        .FirstOrDefault(name => name?.StartsWith("System.", StringComparison.Ordinal) == false) ?? "";

    private static void Use(Configuration configuration)
    {
        lock (Lock)
        {
            Configuration old = sConfiguration;
            sConfiguration = configuration;
            foreach (Logger logger in sCachedLoggers.Values) logger.SetConfiguration(configuration.GetConfigurationForLogger(logger.Name));
            old.Clear();
        }
    }
}
