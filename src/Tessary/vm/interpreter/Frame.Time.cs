namespace Tessary.VM;

/// <summary>Waits and timed actions.</summary>
internal sealed partial class Frame
{
    // Drawing between two beats takes a slice, for which the next beat makes up.
    private const int MaxSlicesBetweenBeats = 2;

    private WaitForSecondsRuntime _time;

    /// <summary>A command that waits returns <see cref="Step.Wait"/> as long as this holds.</summary>
    public bool keepWaiting => _time.keepWaiting;

    /// <summary>A command that acts bit by bit, such as a glide, does so by this at every step, until it is 1.</summary>
    public double Progress => _time.Progress;

    /// <summary>Begins a wait or a timed action.</summary>
    public void SetTime(double seconds) => _time = WaitForSecondsRuntime.SetTime(seconds, Util);

    /// <summary>
    /// Begins a beat. Waits last whole slices: what one beat lasts too long, the script's next one is shorter, so that the parts of a
    /// song stay together.
    /// </summary>
    public void SetBeat(double seconds)
    {
        int now = Timer.CurrentTimeSlice;
        double start = now - Util.BeatEnd < MaxSlicesBetweenBeats ? Util.BeatEnd : now;
        Util.BeatEnd = start + seconds * Timer.SlicesPerSecond;
        double slices = Math.Ceiling(Util.BeatEnd - now - 0.001); // sums of parts are not exact
        SetTime((slices - 0.5) * Timer.FRAME_REFRESH_TIME); // which is rounded up
    }

    /// <summary>A timed action as a routine, which passes to each step how far it is and whether that is the last one.</summary>
    public IEnumerable<Step> DoFunctionInSecs(double seconds, Action<double, bool> step)
    {
        SetTime(seconds);
        while (true)
        {
            double progress = Progress;
            step(progress, progress >= 1);
            Util.SkipFrame = true;
            if (progress >= 1) yield break;
            yield return Step.Wait;
        }
    }
}
