/*
 * Represents one play by wrapping its mixer voice, with the SoundResource that owns it so that the
 * resource can pick out its plays. State is read from the voice at each call.
 */
using Engine;

namespace Tessary.Framework;

/// <summary>One play of a sound.</summary>
public interface ISoundInstance
{
    bool IsPlaying { get; }

    bool Loop { get; set; }

    /// <summary>Also true once it has ended.</summary>
    bool Paused { get; set; }

    void Stop();
}

public sealed class SoundInstance(SoundResource owner, Voice channel) : ISoundInstance
{
    public SoundResource resource => owner;

    public bool IsPlaying => channel.IsPlaying;

    /// <summary>
    /// Reads false once the play has ended, whatever the voice's own setting.
    /// </summary>
    public bool Loop { get => IsPlaying && channel.IsLooping; set => channel.IsLooping = value; }

    public bool Paused { get => !IsPlaying || channel.IsPaused; set => channel.IsPaused = value; }

    public void Stop() => channel.Stop();
}
