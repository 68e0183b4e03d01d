namespace Engine;

/// <summary>Where a mixer's signal goes.</summary>
public interface IAudioOutput : IDisposable
{
    /// <summary>Called once a frame on the main thread.</summary>
    void Update();
}
