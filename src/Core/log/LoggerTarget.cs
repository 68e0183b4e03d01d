namespace Tessary.Core;

/// <summary>The type of a target in the configuration.</summary>
public sealed class TargetAttribute(string name) : NamedAttribute(name);

/// <summary>An output of the log. Its public properties can be set in the configuration.</summary>
public abstract class LoggerTarget : IDisposable
{
    private readonly Lock mLock = new();
    private bool _isInitialized;

    /// <summary>By which rules refer to it.</summary>
    public string Name { get; set; } = "";

    public LoggerLayout Layout { get; set; } = new SimpleLayout();

    public StackTraceUsage StackTraceUsage => Layout.StackTraceUsage;

    /// <summary>Once its properties are set.</summary>
    public void Initialize()
    {
        lock (mLock) _isInitialized = _isInitialized || InitializeTarget();
    }

    /// <summary>Before it is initialised and after its end, entries are dropped.</summary>
    public void WriteThreadSafe(LogEventInfo logEvent)
    {
        lock (mLock)
        {
            if (_isInitialized) Write(logEvent);
        }
    }

    public void Dispose()
    {
        lock (mLock)
        {
            if (_isInitialized) ReleaseTarget();
            _isInitialized = false;
        }
    }

    /// <summary>False when it can't be written to.</summary>
    protected virtual bool InitializeTarget() => true;

    protected abstract void Write(LogEventInfo logEvent);

    protected virtual void ReleaseTarget() { }
}
