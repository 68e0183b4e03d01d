namespace Engine;

/// <summary>All that sounds and listens in one program.</summary>
public sealed class AudioSystem(Mixer mixer, IAudioOutput output, IMicrophones microphones) : IDisposable
{
    public Mixer Mixer { get; } = mixer;

    public IMicrophones Microphones { get; } = microphones;

    /// <summary>The system's default devices; without them the program goes on silently.</summary>
    public static AudioSystem Open(FrameLoop loop)
    {
        var mixer = new Mixer();
        var audio = new AudioSystem(mixer, new SdlAudioOutput(mixer, loop.Clock), new SdlMicrophones());
        loop.SceneUpdates.Add(audio.Update);
        return audio;
    }

    /// <summary>One without any devices.</summary>
    public static AudioSystem Silent(IClock clock)
    {
        var mixer = new Mixer();
        return new AudioSystem(mixer, new SilentOutput(mixer, clock), new NoMicrophones());
    }

    /// <summary>Once a frame, on the main thread.</summary>
    public void Update()
    {
        output.Update();
        Mixer.Update();
    }

    public void Dispose() => output.Dispose();

    private sealed class NoMicrophones : IMicrophones
    {
        public IReadOnlyList<string> Names => [];

        public Microphone? Start(int frequency, double ringSeconds) => null;
    }
}
