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

    /// <summary>Once a frame, on the main thread.</summary>
    public void Update()
    {
        output.Update();
        Mixer.Update();
    }

    public void Dispose() => output.Dispose();
}
