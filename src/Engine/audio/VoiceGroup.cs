namespace Engine;

/// <summary>Voices with a common volume, such as music or speech. The mixer's master is above all groups.</summary>
public sealed class VoiceGroup
{
    private readonly Mixer _mixer;
    private readonly VoiceGroup? _master;
    private volatile float _volume = 1;
    private volatile bool _isMuted;
    private volatile bool _isPaused;

    internal VoiceGroup(Mixer mixer, string name, VoiceGroup? master)
    {
        _mixer = mixer;
        _master = master;
        Name = name;
    }

    public string Name { get; }

    /// <summary>0 to 1.</summary>
    public float Volume { get => _volume; set => _volume = Math.Clamp(value, 0, 1); }

    /// <summary>Muted voices go on without a sound.</summary>
    public bool IsMuted { get => _isMuted; set => _isMuted = value; }

    /// <summary>Paused voices stand still.</summary>
    public bool IsPaused { get => _isPaused; set => _isPaused = value; }

    internal float Gain => (_isMuted ? 0 : _volume) * (_master?.Gain ?? 1);

    internal bool StandsStill => _isPaused || _master is { StandsStill: true };

    /// <summary>Stops the group's voices; on the master, all.</summary>
    public void StopAll() => _mixer.StopAll(voice => _master is null || voice.Group == this);
}
