using Engine;

namespace Tessary.VM;

/// <summary>The sound of one scene: it plays the short sounds of the interface and listens to the microphone.</summary>
internal sealed class AudioManager(AudioSystem audio, IClock clock) : IDisposable
{
    private const int maxCount = 5; // idle voices that are kept

    private readonly LoudnessMeter _loudness = new(audio.Microphones, clock);
    private readonly Queue<Voice> audioSources = [];

    /// <summary>Whether the interface makes sounds; only the skin of the lessons does.</summary>
    public bool HasInterfaceSounds { get; set; }

    /// <summary>True while something else records. The loudness then stays as it was.</summary>
    public bool PauseLoudness
    {
        get => _loudness.IsPaused;
        set => _loudness.IsPaused = value;
    }

    /// <summary>Where panels play sounds of their own; see <see cref="InterfaceGroup"/>.</summary>
    public Mixer Mixer => audio.Mixer;

    public IMicrophones Microphones => audio.Microphones;

    /// <summary>All that panels play.</summary>
    public VoiceGroup InterfaceGroup => audio.Mixer.Group("Interface");

    /// <summary>All that sprites play.</summary>
    public static VoiceGroup StageGroup(Mixer mixer) => mixer.Group("Stage");

    /// <summary>A new voice for a panel, which ends with the scene.</summary>
    public Voice CreateAudioSource() => new(audio.Mixer) { Group = InterfaceGroup };

    /// <summary>The voice that has been idle longest, else a new one.</summary>
    public Voice GetAudioSource() => audioSources.TryDequeue(out var idle) ? idle : CreateAudioSource();

    /// <summary>Stops a voice and takes it back for other sounds.</summary>
    public void StopAudio(Voice source)
    {
        source.Stop();
        source.Clip = null;
        if (!audioSources.Contains(source)) audioSources.Enqueue(source);
    }

    public void Recycle(Voice source)
    {
        StopAudio(source);
        RecycleRedundant();
    }

    public void RecycleRedundant()
    {
        while (audioSources.Count > maxCount) audioSources.Dequeue();
    }

    /// <summary>Plays a sound of the interface, such as "Music/blocks/audio_drop". Null when there is none to be heard.</summary>
    public Voice? PlayAudio(string path, Action? audioEndCallBack = null) =>
        HasInterfaceSounds ? PlayAudio(Resources.Default.LoadSound(path), audioEndCallBack) : null;

    /// <summary>Without a sound the callback is never called.</summary>
    public Voice? PlayAudio(AudioClip? clip, Action? audioEndCallBack = null)
    {
        if (!HasInterfaceSounds || clip == null) return null;
        Voice source = GetAudioSource();
        PlayAudio(source, clip, audioEndCallBack);
        return source;
    }

    /// <summary>Plays on the given voice, in any skin, and takes the voice back at the end.</summary>
    public void PlayAudio(Voice audioSource, AudioClip? clip, Action? audioEndCallBack = null)
    {
        if (clip == null) return;
        audioSource.Clip = clip;
        audioSource.Play();
        audioSource.Ended += OnEnded;

        void OnEnded()
        {
            audioSource.Ended -= OnEnded;
            Recycle(audioSource);
            audioEndCallBack?.Invoke();
        }
    }

    public void StartCalculateLoudness() => _loudness.Start();

    public void StopCalculateLoudness() => _loudness.Stop();

    /// <summary>From 0 to 100, or -1 as long as nothing was heard. The first call starts the microphone.</summary>
    public int GetLoudness() => _loudness.Read();

    /// <summary>Ends the sounds of the scene.</summary>
    public void Dispose()
    {
        _loudness.Dispose();
        StageGroup(audio.Mixer).StopAll();
        InterfaceGroup.StopAll();
    }
}
