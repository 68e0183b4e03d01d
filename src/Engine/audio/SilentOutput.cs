namespace Engine;

/// <summary>
/// Takes the place of a missing device: nothing is heard, and voices end when they would have.
/// </summary>
/// <param name="listener">Gets what would have been heard: left, right, left, ...</param>
public sealed class SilentOutput(Mixer mixer, IClock clock, Action<ReadOnlyMemory<float>>? listener = null) : IAudioOutput
{
    private readonly float[] _mixed = new float[Mixer.Frequency / 10 * 2];
    private double _mixedUntil = clock.Now;

    public void Update()
    {
        var frames = (long)((clock.Now - _mixedUntil) * Mixer.Frequency);
        _mixedUntil += (double)frames / Mixer.Frequency;
        while (frames > 0)
        {
            var part = _mixed.AsMemory(0, (int)Math.Min(frames * 2, _mixed.Length));
            mixer.Mix(part.Span);
            listener?.Invoke(part);
            frames -= part.Length / 2;
        }
    }

    public void Dispose() { }
}
