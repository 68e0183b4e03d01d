namespace Engine;

public enum LogKind { Info, Warning, Error }

/// <summary>The one place where every library reports; a program may also listen and keep a file.</summary>
public static class EngineLog
{
    /// <summary>Raised on the thread that reports. The last text is the stack trace, null when there is none.</summary>
    public static event Action<LogKind, string, string?>? Written;

    /// <summary>
    /// Asked before anything is written that this thread reports, here or through a logger: false leaves the text out. Set
    /// while something runs that may report the same thousands of times in a second.
    /// </summary>
    [field: ThreadStatic]
    public static Func<string, bool>? Filter { get; set; }

    public static void Info(string message) => Write(LogKind.Info, message, null);

    public static void Warning(string message) => Write(LogKind.Warning, message, null);

    public static void Error(string message) => Write(LogKind.Error, message, null);

    public static void Error(Exception exception, string? message = null)
    {
        var text = $"{exception.GetType().Name}: {exception.Message}";
        Write(LogKind.Error, message == null ? text : $"{message}: {text}", exception.ToString());
    }

    private static void Write(LogKind kind, string message, string? trace)
    {
        if (Filter?.Invoke(message) == false) return;
        (message, trace) = (LogSecrets.Hide(message), trace == null ? null : LogSecrets.Hide(trace));
        var output = kind == LogKind.Info ? Console.Out : Console.Error;
        try
        {
            output.WriteLine($"[{kind}] {message}{(trace == null ? "" : Environment.NewLine + trace)}");
        }
        catch (IOException)
        {
            // The output is redirected to a full disk. Logging must not fail the caller.
        }

        Written?.Invoke(kind, message, trace);
    }
}
