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
    public static void Initialize(string json, string logDir)
    {
        Configuration configuration;
        string? problem = null;
        try
        {
            configuration = Configuration.Read(json, logDir);
        }
        catch (FormatException e)
        {
            problem = e.Message;
            configuration = Configuration.Default(logDir);
        }

        Use(configuration);
        LogDir = logDir;
        if (problem != null) EngineLog.Warning($"The configuration of the log can't be used: {problem}");
    }

    /// <summary>The same logger for the same name; upper and lower case count.</summary>
    public static Logger GetLogger(string name)
    {
        lock (Lock)
        {
            if (sCachedLoggers.TryGetValue(name, out Logger? logger)) return logger;
            sCachedLoggers[name] = logger = new Logger(name);
            logger.SetConfiguration(sConfiguration);
            return logger;
        }
    }

    /// <summary>Closes the files. What is written later goes to the engine's log.</summary>
    public static void Cleanup() => Use(Configuration.BeforeStart());

    private static void Use(Configuration configuration)
    {
        lock (Lock)
        {
            Configuration old = sConfiguration;
            sConfiguration = configuration;
            foreach (Logger logger in sCachedLoggers.Values) logger.SetConfiguration(configuration);
            old.Dispose();
        }
    }
}
