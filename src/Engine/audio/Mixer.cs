namespace Engine;

/// <summary>
/// Adds all playing voices into one stereo signal. An <see cref="IAudioOutput"/> asks for it, on a thread of its own
/// where there is a device; <see cref="Update"/> reports on the main thread which voices have ended.
/// </summary>
public sealed class Mixer
{
    /// <summary>Frames a second of the mixed signal.</summary>
    public const int Frequency = 48_000;

    // About 5 ms: changes of volume and pan glide over one block, too short to hear and too long to click.
    private const int BlockFrames = 256;

    private readonly Lock _lock = new();
    private readonly List<Playback> _mixing = [];
    private readonly List<Playback> _unreported = [];
    private readonly Dictionary<string, VoiceGroup> _groups = [];

    public Mixer() => Master = new VoiceGroup(this, "Master", null);

    public VoiceGroup Master { get; }

    /// <summary>The group of this name, below the master; made at the first call.</summary>
    public VoiceGroup Group(string name)
    {
        if (!_groups.TryGetValue(name, out var group)) _groups[name] = group = new VoiceGroup(this, name, Master);
        return group;
    }

    /// <summary>Plays a clip on a voice of its own.</summary>
    public Voice Play(AudioClip clip, float volume = 1)
    {
        var voice = new Voice(this, clip) { Volume = volume };
        voice.Play();
        return voice;
    }

    /// <summary>Fills <paramref name="output"/> with the next frames: left, right, left, ... Any thread.</summary>
    public void Mix(Span<float> output)
    {
        output.Clear();
        lock (_lock)
        {
            for (var rest = output; !rest.IsEmpty && _mixing.Count > 0;)
            {
                var block = rest[..Math.Min(rest.Length, BlockFrames * 2)];
                foreach (var playback in _mixing) playback.Mix(block);
                _mixing.RemoveAll(static playback => playback.IsOver);
                rest = rest[block.Length..];
            }
        }
        for (var i = 0; i < output.Length; i++) output[i] = Math.Clamp(output[i], -1, 1);
    }

    /// <summary>Reports the voices that have ended since the last frame. Their handlers may start and stop voices.</summary>
    public void Update()
    {
        // A stop has reported itself. A script in a loop may stop thousands within a frame.
        _unreported.RemoveAll(static playback => playback.IsStopped);
        for (var i = 0; i < _unreported.Count; i++)
        {
            var playback = _unreported[i];
            if (!playback.IsOver && !playback.IsStopped) continue;
            _unreported.RemoveAt(i--);
            try
            {
                playback.Voice.ReportEnd(playback);
            }
            catch (Exception failure)
            {
                EngineLog.Error(failure, "The end of a sound was handled badly");
            }
        }
    }

    internal void Add(Playback playback)
    {
        _unreported.Add(playback);
        lock (_lock) _mixing.Add(playback);
    }

    internal void Seek(Playback playback, double seconds)
    {
        lock (_lock) playback.Seek(seconds);
    }

    internal void StopAll(Func<Voice, bool> isMeant)
    {
        foreach (var playback in _unreported.ToArray())
        {
            if (!playback.IsStopped && isMeant(playback.Voice)) playback.Voice.Stop();
        }
    }
}
