namespace Tessary.Framework;

/// <summary>The wall clock of this place. It jumps when the clock is set: measure spans with an <see cref="Engine.IClock"/>.</summary>
public static class TimeSource
{
    private static readonly DateTime epoch = new(1970, 1, 1);
    private static int mLastTicks = -1;
    private static DateTime mLastTime;

    /// <summary>Read anew at most once a millisecond.</summary>
    public static DateTime Time
    {
        get
        {
            int ticks = Environment.TickCount;
            if (ticks != mLastTicks) (mLastTicks, mLastTime) = (ticks, DateTime.Now);
            return mLastTime;
        }
    }

    public static int FrameCount { get; private set; }

    public static void IncreaseFrameCount() => FrameCount++;

    /// <summary>Milliseconds since 1970 began here, not in Greenwich.</summary>
    public static long UnixTimeMilliseconds() => (Time - epoch).Ticks / TimeSpan.TicksPerMillisecond;

    public static long UnixTime() => (Time - epoch).Ticks / TimeSpan.TicksPerSecond;

    public static DateTime FromUnixTime(long t) => epoch.AddSeconds(t);
}
