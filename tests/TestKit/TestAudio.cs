using Engine;

namespace TestKit;

/// <summary>Sound without devices: a test can listen to what would be heard, and speak into the microphone.</summary>
public sealed class TestAudio : IMicrophones
{
    private readonly IClock _clock;

    public TestAudio(IClock clock)
    {
        _clock = clock;
        var mixer = new Mixer();
        System = new AudioSystem(mixer, new SilentOutput(mixer, clock, Listen), this);
    }

    public AudioSystem System { get; }

    public Mixer Mixer => System.Mixer;

    /// <summary>Whether <see cref="Left"/> and <see cref="Right"/> grow with what is heard. Always on while listening.</summary>
    public bool IsRecording { get; set; }

    /// <summary>What was heard on each side, 48,000 samples a second.</summary>
    public List<float> Left { get; } = [];

    public List<float> Right { get; } = [];

    /// <summary>The microphone that the program started last; null before the first.</summary>
    public Microphone? Microphone { get; private set; }

    /// <summary>Set to false to pull the microphone's plug.</summary>
    public bool HasMicrophone { get; set; } = true;

    public IReadOnlyList<string> Names => HasMicrophone ? ["Test microphone"] : [];

    public Microphone? Start(int frequency, double ringSeconds) =>
        HasMicrophone ? Microphone = new Microphone(Names[0], frequency, ringSeconds) : null;

    /// <summary>Lets the clock pass in frames, forgets what was heard before, and keeps what is heard now.</summary>
    public void Listen(double seconds)
    {
        Left.Clear();
        Right.Clear();
        var wasRecording = IsRecording;
        IsRecording = true;
        if (_clock is not TestClock clock) throw new InvalidOperationException("Only a test clock can be moved on.");
        for (var end = clock.Now + seconds; clock.Now < end;)
        {
            clock.Advance(Math.Min(1.0 / FrameLoop.FramesPerSecond, end - clock.Now));
            System.Update();
        }
        IsRecording = wasRecording;
    }

    private void Listen(ReadOnlyMemory<float> heard)
    {
        if (!IsRecording) return;
        for (var i = 0; i < heard.Length; i += 2)
        {
            Left.Add(heard.Span[i]);
            Right.Add(heard.Span[i + 1]);
        }
    }
}
