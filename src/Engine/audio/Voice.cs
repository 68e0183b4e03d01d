namespace Engine;

/// <summary>
/// Plays one clip at a time and can be used again. Everything may be changed while it plays, on the main thread.
/// </summary>
public sealed class Voice(Mixer mixer, AudioClip? clip = null)
{
    public const float MaxRate = 3.6f;

    private volatile float _rate = 1;
    private volatile float _pan;
    private volatile float _volume = 1;
    private volatile bool _isLooping;
    private volatile bool _isPaused;
    private double _startSeconds = double.NaN;
    private Playback? _playback;

    /// <summary>Raised once for each <see cref="Play"/>, on the main thread: at the natural end, a stop or a restart.</summary>
    public event Action? Ended;

    /// <summary>Taken up by the next <see cref="Play"/>.</summary>
    public AudioClip? Clip { get; set; } = clip;

    public VoiceGroup Group { get; set; } = mixer.Master;

    /// <summary>
    /// Speed and pitch, -3.6 to 3.6; below 0 the clip plays backwards. At 0 the voice is silent, and it still ends
    /// after the clip's length, so that nobody waits for ever.
    /// </summary>
    public float Rate { get => _rate; set => _rate = float.IsNaN(value) ? 0 : Math.Clamp(value, -MaxRate, MaxRate); }

    /// <summary>-1 left to 1 right.</summary>
    public float Pan { get => _pan; set => _pan = float.IsNaN(value) ? 0 : Math.Clamp(value, -1, 1); }

    /// <summary>0 to 1.</summary>
    public float Volume { get => _volume; set => _volume = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1); }

    public bool IsLooping { get => _isLooping; set => _isLooping = value; }

    /// <summary>A paused voice stands still and doesn't end.</summary>
    public bool IsPaused { get => _isPaused; set => _isPaused = value; }

    /// <summary>True from <see cref="Play"/> until the end is reported, pauses included.</summary>
    public bool IsPlaying => _playback != null;

    /// <summary>Seconds from the clip's start. Set while nothing plays, it is where the next play begins.</summary>
    public double Position
    {
        get => _playback?.Seconds ?? (double.IsNaN(_startSeconds) ? 0 : _startSeconds);
        set
        {
            if (_playback is { } playback) mixer.Seek(playback, value);
            else _startSeconds = value;
        }
    }

    /// <summary>Plays from the start, backwards from the end. Without a clip the end is reported in the next update.</summary>
    public void Play()
    {
        Stop();
        // A handler of Ended may have started this voice again.
        if (IsPlaying) return;
        _isPaused = false;
        _playback = new Playback(this, Clip, _startSeconds);
        _startSeconds = double.NaN;
        mixer.Add(_playback);
    }

    public void Stop()
    {
        if (_playback is not { } playback) return;
        playback.IsStopped = true;
        ReportEnd(playback);
    }

    internal void ReportEnd(Playback playback)
    {
        if (_playback != playback) return;
        _playback = null;
        Ended?.Invoke();
    }
}
