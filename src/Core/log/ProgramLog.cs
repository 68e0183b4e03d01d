using Engine;

namespace Tessary.Core;

/// <summary>Brings everything that the program and its libraries report into one configured log.</summary>
public static class ProgramLog
{
    // An entry crosses between the engine's log and the loggers once, whichever side it came from.
    [ThreadStatic] private static bool _isPassing;

    /// <summary>To be called before anything else. The files lie in the user's folder of the program.</summary>
    public static void Start() =>
        Start(Resources.Default.LoadText("json/log") ?? "", Path.Combine(ProgramFolders.UserData("Tessary"), "logs"));

    public static void Start(string configuration, string logDir)
    {
        LogManager.Initialize(configuration, logDir);
        Logger engine = LogManager.GetLogger("Engine");
        EngineLog.Written += (kind, message, trace) => PassOn(() =>
            engine.Log(LevelOf(kind), null, trace == null ? message : message + Environment.NewLine + trace));
        AppDomain.CurrentDomain.UnhandledException += (_, failure) => engine.Fatal($"The program ends: {failure.ExceptionObject}");
    }

    public static void PassOn(Action write)
    {
        if (_isPassing) return;
        _isPassing = true;
        Func<string, bool>? filter = EngineLog.Filter;
        EngineLog.Filter = null; // it has let the entry through already
        try
        {
            write();
        }
        finally
        {
            EngineLog.Filter = filter;
            _isPassing = false;
        }
    }

    private static LogLevel LevelOf(LogKind kind) => kind switch
    {
        LogKind.Error => LogLevel.Error,
        LogKind.Warning => LogLevel.Warn,
        _ => LogLevel.Info,
    };
}
