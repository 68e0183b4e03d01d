namespace Tessary.VM;

/// <summary>
/// The scripts' own time, counted in slices of 1/30 s, and stopwatches on it. It goes on while nothing runs;
/// on a busy machine it stretches, so that scripts miss nothing.
/// </summary>
internal sealed class Timer
{
    /// <summary>Seconds in a slice.</summary>
    public const float FRAME_REFRESH_TIME = 0.0333f;

    /// <summary>Milliseconds that scripts may work in one frame.</summary>
    public const float ForceStepTime = 23.3333f;

    /// <summary>Frames of the program in a slice.</summary>
    public const int TIME_SLICE_FRAME = 2;

    public const int SlicesPerSecond = 30;

    [ThreadStatic]
    private static int _currentTimeSlice;

    private int startTime;

    public Timer() => start();

    /// <summary>Belongs to the thread that runs the scripts.</summary>
    public static int CurrentTimeSlice
    {
        get => _currentTimeSlice;
        set => _currentTimeSlice = value;
    }

    public static void TickOnce() => _currentTimeSlice++;

    /// <summary>Rounded up, at least <paramref name="min"/>, as many as a whole number holds.</summary>
    public static int TimeSecondsToTimeSlice(double timeSeconds, int min)
    {
        double slices = Math.Ceiling(timeSeconds / FRAME_REFRESH_TIME);
        if (double.IsNaN(slices) || slices <= min) return min;
        return slices >= int.MaxValue ? int.MaxValue : (int)slices;
    }

    public static float FullTimeSecond() => Seconds(CurrentTimeSlice);

    public void start() => startTime = CurrentTimeSlice;

    public float timeElapsed() => Seconds(CurrentTimeSlice - startTime);

    // 30 slices make a full second although each counts as 0.0333.
    private static float Seconds(int slices) => slices % SlicesPerSecond * FRAME_REFRESH_TIME + slices / SlicesPerSecond;
}
