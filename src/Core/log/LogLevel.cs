namespace Tessary.Core;

/// <summary>In capitals these are also the names in the configuration.</summary>
public enum LogLevel
{
    Trace,
    Debug,
    Info,
    Warn,
    Error,
    Fatal,

    /// <summary>Above all levels: nothing is written at it.</summary>
    Off,
}
