/*
 * Three meters that callers drive, as none has a timer of its own. FPSProfiler gathers 60 pairs of
 * Begin and End and then publishes both averages at once; SimpleProfiler logs the time since its
 * start; MemoryProfiler samples the process and the garbage collector in Update, and DrawGUI
 * prints the last sample.
 */
using Engine;
using Toolkit;

namespace Tessary.Framework;

/// <summary>Measures the frame rate, and how long the work between <see cref="Begin"/> and <see cref="End"/> takes.</summary>
public sealed class FPSProfiler(string name_)
{
    /// <summary>
    /// FPS is a true frame rate only if End is called once per frame, since it is this number
    /// divided by the time between reports.
    /// </summary>
    private const int FramesPerReport = 60;

    private double _lastReport;
    private double _begin;
    private long _totalElapsedMs;
    private int _count;

    public bool enable { get; set; } = true;

    public string name => name_;

    public int FPS { get; private set; }

    /// <summary>Milliseconds, on average.</summary>
    public int Elapsed { get; private set; }

    public void Begin()
    {
        if (enable) _begin = MainContext.Current.Clock.Now;
    }

    public void End()
    {
        // While disabled, FPS and Elapsed keep their last values.
        if (!enable) return;
        double now = MainContext.Current.Clock.Now;
        // Each sample is cut to whole milliseconds before it is added: 16.7 ms counts as 16.
        _totalElapsedMs += (long)((now - _begin) * 1000);
        // The first 59 calls only add up. If at the 60th 2 seconds have passed since the last
        // report and the sum is 300 ms, FPS becomes 30 and Elapsed 5.
        if (++_count < FramesPerReport) return;
        (FPS, Elapsed) = ((int)(FramesPerReport / (now - _lastReport)), (int)(_totalElapsedMs / FramesPerReport));
        (_count, _totalElapsedMs, _lastReport) = (0, 0, now);
    }
}

/// <summary>Logs the seconds since it was made or begun.</summary>
public sealed class SimpleProfiler(string caption)
{
    private float _start = AppEnvironment.Time;

    public void Begin() => _start = AppEnvironment.Time;

    /// <summary>
    /// The start stays as it is, so several calls after one Begin each log the total since then.
    /// </summary>
    public void End(string note) => EngineLog.Info($"{caption} {note} {AppEnvironment.Time - _start}");
}

/// <summary>Bytes in use, read once a second at most.</summary>
public sealed class MemoryProfiler
{
    private float _lastUpdate;

    public long engineTotalReservedMemory { get; private set; }

    public long engineTotalAllocatedMem { get; private set; }

    public long ManagedHeapSize { get; private set; }

    public long ManagedUsedHeapSize { get; private set; }

    public void Update()
    {
        // Within a second of the last sample the figures stay as they are, so this can be called
        // every frame.
        if (AppEnvironment.Time - _lastUpdate < 1) return;
        _lastUpdate = AppEnvironment.Time;
        // A Process object caches its figures, so each sample takes a new one and disposes of it.
        using var process = System.Diagnostics.Process.GetCurrentProcess();
        (engineTotalReservedMemory, engineTotalAllocatedMem) = (process.PeakWorkingSet64, process.WorkingSet64);
        (ManagedHeapSize, ManagedUsedHeapSize) = (GC.GetGCMemoryInfo().TotalCommittedBytes, GC.GetTotalMemory(false));
    }

    /// <summary>Adds three lines to the overlay.</summary>
    public void DrawGUI(Label style) => style.text +=
        $"Reserved: {Utils.HumanReadableSize(engineTotalReservedMemory)}\n"
        + $"Allocated: {Utils.HumanReadableSize(engineTotalAllocatedMem)}\n"
        + $"Heap: {Utils.HumanReadableSize(ManagedUsedHeapSize)}/{Utils.HumanReadableSize(ManagedHeapSize)}";
}
