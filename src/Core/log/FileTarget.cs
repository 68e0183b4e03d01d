using System.Text;
using Engine;

namespace Tessary.Core;

/// <summary>
/// Appends to a file. Each entry reaches the system at once, so the last ones are there even when the program is killed.
/// </summary>
[Target("File")]
public sealed class FileTarget : LoggerTarget
{
    private FileStream? mStream;
    private DateTime _day;
    private bool _hasFailed;

    public string LogDir { get; set; } = "";

    /// <summary>Without extension; it may begin with a folder.</summary>
    public string FileName { get; set; } = "";

    /// <summary>Begins a file for each day, as "name_20260131.log".</summary>
    public bool Archive { get; set; }

    /// <summary>A configuration may come with an update, and must not write where it likes.</summary>
    public bool LiesWithin(string folder) =>
        PathOf(".log").StartsWith(Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar);

    protected override void Write(LogEventInfo logEvent)
    {
        try
        {
            DateTime day = logEvent.dateTime.Date;
            FileStream stream = mStream is { } open && (day == _day || !Archive) ? open : Open(day);
            stream.Seek(0, SeekOrigin.End); // another running Tessary may write here too
            stream.Write(Encoding.UTF8.GetBytes(Layout.Render(logEvent) + "\n"));
            _hasFailed = false;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A full disk must not stop the program. Reported once, through the other targets.
            if (_hasFailed) return;
            _hasFailed = true;
            EngineLog.Warning($"The log {FileName} can't be written: {e.Message}");
        }
    }

    protected override void ReleaseTarget()
    {
        mStream?.Dispose();
        mStream = null;
    }

    private FileStream Open(DateTime day)
    {
        ReleaseTarget();
        _day = day;
        string path = PathOf(Archive ? $"_{day:yyyyMMdd}.log" : ".log");
        string folder = Path.GetDirectoryName(path)!; // null only for a root
        Directory.CreateDirectory(folder);
        return mStream = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
    }

    private string PathOf(string ending) => Path.GetFullPath(Path.Combine(LogDir, FileName + ending));
}
