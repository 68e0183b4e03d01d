using Engine;

namespace Tessary.VM;

/// <summary>
/// Tells how long scripts have worked. Reading the clock takes longer than running a block, so it is read once in
/// a while only.
/// </summary>
internal sealed class WorkMeter(IClock clock)
{
    private const int BlocksPerReading = 50;

    private int _left = BlocksPerReading;

    /// <summary>Real time in seconds at the last reading.</summary>
    public double Now { get; private set; } = clock.Now;

    /// <summary>Until then nobody else wants a turn, so the script that runs may take several at once.</summary>
    public double AloneUntil { get; set; }

    public double Read()
    {
        _left = BlocksPerReading;
        return Now = clock.Now;
    }

    /// <summary>Counts one block or turn. True at a reading that lies beyond the limit.</summary>
    public bool IsOver(double limit) => --_left <= 0 && Read() > limit;
}
