namespace Tessary.Host;

/// <summary>Measures how long a scene takes to show its lesson.</summary>
internal sealed class LaunchTimer
{
    private long startTime, currentTime;

    /// <summary>In milliseconds.</summary>
    public long LaunchTime => currentTime - startTime;

    public void Start() => startTime = currentTime = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    public void Stop() => currentTime = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
}
