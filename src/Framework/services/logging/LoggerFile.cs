using System.Globalization;
using Engine;
using Tessary.Core;

namespace Tessary.Framework.IdeLogger;

/// <summary>A file of log messages for a tester to mail. Messages may come from any thread; while it is closed they are dropped.</summary>
public sealed class LoggerFile : IDisposable
{
    private readonly Lock loggerLockedObj = new();
    private LogFile? loggerWriter;

    /// <summary>Empty until it is first opened, and the same from then on.</summary>
    public string LoggerFilePath { get; private set; } = "";

    public void InitLogger()
    {
        lock (loggerLockedObj)
        {
            string name = DateTime.Now.ToString("yyyy_MM_dd_hh_mm_ss", CultureInfo.InvariantCulture) + "_logger.txt";
            if (LoggerFilePath.Length == 0) LoggerFilePath = Path.Combine(AppEnvironment.Current.UserFolder, name);
            loggerWriter ??= new LogFile(LoggerFilePath);
        }
    }

    /// <summary>Closes the file, so that all of it is mailed.</summary>
    public void PrepareSend() => Dispose();

    /// <summary>Opens the file, or opens it again.</summary>
    public void EndSend() => InitLogger();

    public void OnLog(string condition, string? stackTrace, LogKind type)
    {
        lock (loggerLockedObj) loggerWriter?.Append($"[{DateTime.Now:T} {DateTime.Now:D}] \n{condition}\n{stackTrace}\n");
    }

    /// <summary>Hosts subscribe it to unhandled exceptions. These reach the file through the log, so it has nothing to add.</summary>
    public void OnExceptioin(object? sender, UnhandledExceptionEventArgs args) { }

    public void Dispose()
    {
        lock (loggerLockedObj)
        {
            loggerWriter?.Dispose();
            loggerWriter = null;
        }
    }
}
