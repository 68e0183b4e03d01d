namespace Tessary.VM;

/// <summary>
/// Waits and timed actions. They count the scripts' own time slices, except in a custom block that runs without
/// screen refresh: there they take real time.
/// </summary>
internal sealed partial class Frame
{
    private int _startSlice;
    private int _slices;
    private double _startTime;
    private double _seconds; // NaN while slices count

    /// <summary>
    /// Begins a wait, which lasts into the next slice at least. Then answer <see cref="Step.Wait"/> as long as
    /// <see cref="keepWaiting"/> holds.
    /// </summary>
    public void SetTime(double seconds)
    {
        StartClock(seconds);
        _slices = Timer.TimeSecondsToTimeSlice(seconds, 1);
    }

    public bool keepWaiting
    {
        get
        {
            if (!double.IsNaN(_seconds))
            {
                if (Timer.CurrentTimeSlice > _startSlice && Util.Now - _startTime >= _seconds) return false;
            }
            else if (Timer.CurrentTimeSlice - _startSlice >= _slices)
            {
                return false;
            }

            Util.YieldFrame = true;
            return true;
        }
    }

    /// <summary>
    /// Begins an action that changes bit by bit, such as a glide. Then act by <see cref="Progress"/> at every step
    /// and answer <see cref="Step.Wait"/> until it is 1.
    /// </summary>
    public void SetDuration(double seconds)
    {
        StartClock(seconds);
        _slices = Timer.TimeSecondsToTimeSlice(seconds, 0);
    }

    /// <summary>From 0 at the first step to exactly 1 at the last.</summary>
    public double Progress()
    {
        if (_slices == 0) return 1;
        double elapsed = Timer.CurrentTimeSlice - _startSlice, total = _slices;
        if (!double.IsNaN(_seconds)) (elapsed, total) = (Util.Now - _startTime, _seconds);
        return elapsed < total ? elapsed / total : 1;
    }

    /// <summary>The same as a routine, which tells at each step how far it is and whether that is the last step.</summary>
    public IEnumerable<Step> DoFunctionInSecs(double seconds, Action<double, bool> step)
    {
        SetDuration(seconds);
        while (true)
        {
            double progress = Progress();
            step(progress, progress >= 1);
            Util.SkipFrame = true;
            if (progress >= 1) yield break;
            yield return Step.Wait;
        }
    }

    private void StartClock(double seconds)
    {
        _startSlice = Timer.CurrentTimeSlice;
        bool isRealTime = Util.ParentUtil?.warp == true;
        _seconds = isRealTime ? seconds : double.NaN;
        _startTime = isRealTime ? Util.Now : 0;
    }
}
