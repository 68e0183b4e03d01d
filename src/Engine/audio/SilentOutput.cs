namespace Engine;

/// <summary>Takes the place of a missing device: nothing is heard, and voices end when they would have.</summary>
public sealed class SilentOutput(Mixer mixer, IClock clock) : IAudioOutput
{
    private readonly float[] _unheard = new float[Mixer.Frequency / 10 * 2];
    private double _mixedUntil = clock.Now;

    public void Update()
    {
        var frames = (long)((clock.Now - _mixedUntil) * Mixer.Frequency);
        _mixedUntil += (double)frames / Mixer.Frequency;
        for (; frames > 0; frames -= _unheard.Length / 2)
            mixer.Mix(_unheard.AsSpan(0, (int)Math.Min(frames * 2, _unheard.Length)));
    }

    public void Dispose() { }
}
