using System.Globalization;
using Engine;
using Tessary.Core;

namespace Tessary.Framework;

/// <summary>A log to which several threads append lines.</summary>
internal sealed class DailyLog(LogFile file) : IDisposable
{
    private readonly Lock _writing = new();

    /// <summary>Null when the file can't be opened: the app runs without it.</summary>
    public static DailyLog? Open(string path)
    {
        try
        {
            return new(new LogFile(path));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Warning($"The log {path} can't be opened: {e.Message}");
            return null;
        }
    }

    public void Write(string message, string? stackTrace)
    {
        string line = $"{DateTime.Now.ToString("s", CultureInfo.InvariantCulture)}: {message}\n";
        lock (_writing)
        {
            try
            {
                file.Append(stackTrace is null ? line : $"{line}{stackTrace}\n");
            }
            catch (Exception e) when (e is IOException or ObjectDisposedException)
            {
                // A full disk must not stop the app, and the log is no place to say so.
            }
        }
    }

    public void Dispose()
    {
        lock (_writing) file.Dispose();
    }
}
