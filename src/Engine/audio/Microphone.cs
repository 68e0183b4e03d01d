namespace Engine;

/// <summary>
/// A running microphone: one channel, written round and round into a ring. Readers follow <see cref="Position"/>.
/// </summary>
public class Microphone : IDisposable
{
    private readonly Lock _lock = new();
    private readonly float[] _ring;
    private long _written;

    public Microphone(string name, int frequency, double ringSeconds)
    {
        Name = name;
        Frequency = frequency;
        _ring = new float[(int)(frequency * ringSeconds)];
    }

    public string Name { get; }

    public int Frequency { get; }

    /// <summary>Samples in the ring.</summary>
    public int Length => _ring.Length;

    /// <summary>Where the next sample goes: 0 to <see cref="Length"/> - 1.</summary>
    public int Position => (int)(Written % _ring.Length);

    /// <summary>All samples since the start; tells a reader how many are new.</summary>
    public long Written
    {
        get { lock (_lock) return _written; }
    }

    /// <summary>Copies samples from <paramref name="position"/> on, over the ring's end if need be.</summary>
    public void Read(int position, Span<float> samples)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(position);
        ArgumentOutOfRangeException.ThrowIfGreaterThan(samples.Length, _ring.Length);
        lock (_lock)
        {
            for (var i = 0; i < samples.Length; i++) samples[i] = _ring[(position + i) % _ring.Length];
        }
    }

    /// <summary>Copies the newest samples, the very newest last; false when there are not that many yet.</summary>
    public bool TryReadLast(Span<float> samples)
    {
        lock (_lock)
        {
            if (_written < samples.Length) return false;
            Read((int)((_written - samples.Length) % _ring.Length), samples);
            return true;
        }
    }

    /// <summary>Called by the device, or by a test that speaks.</summary>
    public void Write(ReadOnlySpan<float> samples)
    {
        lock (_lock)
        {
            foreach (var sample in samples) _ring[_written++ % _ring.Length] = sample;
        }
    }

    /// <summary>Ends the recording. What is in the ring stays readable.</summary>
    public virtual void Dispose() => GC.SuppressFinalize(this);
}
