using Engine;

namespace TestKit;

/// <summary>
/// A clock that the test sets. Each reading moves it on a little, so code that waits for time to pass ends.
/// </summary>
public sealed class TestClock : IClock
{
    private double _now;

    /// <summary>How far a reading moves the clock; more makes the machine seem slow.</summary>
    public double ReadingSeconds { get; set; } = 1e-6;

    public double Now
    {
        get => _now += ReadingSeconds;
        set => _now = value;
    }

    public void Advance(double seconds) => _now += seconds;
}
