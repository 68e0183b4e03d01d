namespace Tessary.VM;

/// <summary>
/// A span of time that a block waits or works for. It counts the scripts' own time slices, except in a custom block that runs
/// without screen refresh: there it takes real time.
/// </summary>
internal readonly struct WaitForSecondsRuntime
{
    private readonly BlockUtility util;
    private readonly int startFrame;
    private readonly int waitTimeSlice;
    private readonly bool warp;
    private readonly double startTime;
    private readonly double waitTime;

    private WaitForSecondsRuntime(double time, BlockUtility util)
    {
        this.util = util;
        startFrame = Timer.CurrentTimeSlice;
        waitTimeSlice = Timer.TimeSecondsToTimeSlice(time, 0);
        warp = util.ParentUtil?.warp == true;
        if (warp) (startTime, waitTime) = (util.Now, time);
    }

    /// <summary>A wait lasts into the next slice at least. While it does, the script is resumed only once a frame.</summary>
    public bool keepWaiting
    {
        get
        {
            if (Timer.CurrentTimeSlice > startFrame && Progress >= 1) return false;
            util.YieldFrame = true;
            return true;
        }
    }

    /// <summary>From 0 to exactly 1; 1 at once for no time.</summary>
    public double Progress
    {
        get
        {
            if (waitTimeSlice == 0) return 1;
            double share = warp ? (util.Now - startTime) / waitTime : (double)(Timer.CurrentTimeSlice - startFrame) / waitTimeSlice;
            return Math.Min(share, 1);
        }
    }

    /// <summary>A span that begins now.</summary>
    public static WaitForSecondsRuntime SetTime(double time, BlockUtility util) => new(time, util);
}
