using Engine;

namespace TestKit;

/// <summary>
/// A clock that the test sets. Each reading moves it on by a microsecond, so code that waits for time to pass ends.
/// </summary>
public sealed class TestClock : IClock
{
    private const double ReadingSeconds = 1e-6;

    private double _now;

    public double Now
    {
        get => _now += ReadingSeconds;
        set => _now = value;
    }

    public void Advance(double seconds) => _now += seconds;
}
