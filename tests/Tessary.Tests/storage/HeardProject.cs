using Engine;
using Tessary.Projects;
using Tessary.Tests.VM;
using Tessary.VM;

namespace Tessary.Tests.Storage;

/// <summary>A project with sound, and what would be heard of it.</summary>
internal sealed class HeardProject : IDisposable
{
    private readonly TestProject _project;
    private readonly MainContext _main;

    /// <param name="scripts">Those of a sprite "Cat". It has the sounds that a test adds.</param>
    public HeardProject(params string[] scripts)
    {
        _project = new TestProject(scripts); // before the main context, so that its scripts run only when told to
        Audio.HasMicrophone = true;
        _main = new MainContext(_project.Clock);
    }

    public TestAudio Audio => _project.Audio;

    public TestClock Clock => _project.Clock;

    public RenderedTarget Cat => _project.Cat;

    public MusicPlayManager Music => Cat.context.musicPlayManager;

    public string this[string variable] => _project[variable];

    public RenderedTarget Sprite(string name) => _project.Sprite(name);

    public HeardProject Flag()
    {
        _project.Flag();
        return this;
    }

    /// <summary>Lets frames pass as the program does. What is heard goes to the end of <see cref="Audio"/>'s record.</summary>
    /// <param name="framesPerSecond">How quick the machine is.</param>
    public HeardProject Listen(double seconds, double framesPerSecond = 60)
    {
        Audio.IsRecording = true;
        int frames = (int)Math.Round(seconds * framesPerSecond);
        for (int i = 0; i < frames; i++)
        {
            _project.Clock.Advance(1 / framesPerSecond);
            Audio.System.Update();
            _project.Runner.Interpreter.Runner.Step();
            _main.Step();
        }

        return this;
    }

    /// <summary>A sine of 0.8, 440 times a second.</summary>
    public static AudioClip Tone(double seconds)
    {
        var samples = new float[(int)(seconds * 44100)];
        for (int i = 0; i < samples.Length; i++) samples[i] = 0.8f * MathF.Sin(i * 440 * MathF.Tau / 44100);
        return new AudioClip("tone", samples, 1, 44100);
    }

    public static SoundData Sound(string name, AudioClip clip) =>
        new() { name = name, asset = new Asset(AssetType.Sound, name + ".wav", DataFormat.WAV, assetObj: clip) };

    public void Dispose()
    {
        Music.Dispose();
        Cat.context.audioManager.Dispose();
        _main.Dispose();
        _project.Dispose();
    }
}
