namespace Tessary.Core;

/// <summary>The type of a target in the configuration.</summary>
public sealed class TargetAttribute(string name) : NamedAttribute(name);

/// <summary>An output of the log. Its public properties can be set in the configuration.</summary>
public abstract class LoggerTarget : IDisposable
{
    private readonly Lock mLock = new();
    private bool _isClosed;

    /// <summary>By which rules refer to it.</summary>
    public string Name { get; set; } = "";

    public SimpleLayout Layout { get; set; } = SimpleLayout.MessageOnly;

    /// <summary>After the end of the target entries are dropped.</summary>
    public void WriteThreadSafe(LogEventInfo logEvent)
    {
        lock (mLock)
        {
            if (!_isClosed) Write(logEvent);
        }
    }

    public void Dispose()
    {
        lock (mLock)
        {
            _isClosed = true;
            ReleaseTarget();
        }
    }

    protected abstract void Write(LogEventInfo logEvent);

    protected virtual void ReleaseTarget() { }
}
