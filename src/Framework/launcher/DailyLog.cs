using System.Globalization;
using System.Text;
using Engine;

namespace Tessary.Framework;

/// <summary>A file to which several threads, and several running apps, append lines.</summary>
internal sealed class DailyLog(FileStream file) : IDisposable
{
    private readonly Lock _writing = new();

    /// <summary>Null when the file can't be opened: the app runs without it.</summary>
    public static DailyLog? Open(string path)
    {
        try
        {
            return new(new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0));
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
                file.Seek(0, SeekOrigin.End);
                file.Write(Encoding.UTF8.GetBytes(stackTrace is null ? line : $"{line}{stackTrace}\n"));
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
