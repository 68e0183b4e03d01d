using Engine;

namespace Tessary.Core;

/// <summary>Appends to a <see cref="LogFile"/>.</summary>
[Target("File")]
public sealed class FileTarget : LoggerTarget
{
    private LogFile? _file;
    private DateTime _day;
    private bool _hasFailed;

    public string LogDir { get; set; } = "";

    /// <summary>Without extension; it may begin with a folder.</summary>
    public string FileName { get; set; } = "";

    /// <summary>Begins a file for each day, as "name_20260131.log". A single one that is full stays so until it is deleted.</summary>
    public bool Archive { get; set; }

    /// <summary>A configuration may come with an update, and must not write where it likes.</summary>
    public bool LiesWithin(string folder) =>
        PathOf(".log").StartsWith(Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder)) + Path.DirectorySeparatorChar);

    protected override void Write(LogEventInfo logEvent)
    {
        try
        {
            DateTime day = logEvent.dateTime.Date;
            LogFile file = _file is { } open && (day == _day || !Archive) ? open : Open(day);
            file.Append(Layout.Render(logEvent) + "\n");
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
        _file?.Dispose();
        _file = null;
    }

    private LogFile Open(DateTime day)
    {
        ReleaseTarget();
        _day = day;
        return _file = new LogFile(PathOf(Archive ? $"_{day:yyyyMMdd}.log" : ".log"));
    }

    private string PathOf(string ending) => Path.GetFullPath(Path.Combine(LogDir, FileName + ending));
}
