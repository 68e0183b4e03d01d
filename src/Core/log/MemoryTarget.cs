/*
 * Holds rendered lines in a queue for reading within the program, until the target is disposed.
 */
namespace Tessary.Core;

/// <summary>Keeps the newest entries.</summary>
[Target("Memory")]
public sealed class MemoryTarget : LoggerTarget
{
    private readonly Queue<string> _logs = new();

    /// <summary>0 for all.</summary>
    public int MaxCount { get; set; } = 2000;

    /// <summary>The oldest first.</summary>
    public IReadOnlyCollection<string> Logs => _logs;

    protected override void Write(LogEventInfo logEvent)
    {
        // Removing one makes room for the one added next, so a full queue stays at 2000.
        if (MaxCount > 0 && _logs.Count >= MaxCount) _logs.Dequeue();
        _logs.Enqueue(Layout.Render(logEvent));
    }

    protected override void ReleaseTarget() => _logs.Clear();
}
