namespace Engine;

/// <summary>Monotonic time. Tests set it by hand.</summary>
public interface IClock
{
    /// <summary>Seconds since an arbitrary start; never goes back.</summary>
    double Now { get; }
}
