using Engine;

namespace Tessary.VM;

/// <summary>How loud it is around the microphone, which runs from the first question on.</summary>
internal sealed class LoudnessMeter(IMicrophones microphones, IClock clock) : IDisposable
{
    private const int Frequency = 44_100;
    private const int WindowSamples = 128;
    private const float FadeFactor = 0.6f;

    // A little under 1/60 s: all scripts of a frame hear the same, and no frame is left out.
    private const double MinSecondsBetween = 0.015;

    // Asking the system for a microphone takes long, and scripts ask many times a frame.
    private const double SecondsBetweenTries = 2;

    private readonly float[] _window = new float[WindowSamples];
    private Microphone? _microphone;
    private double _measuredAt;
    private double _nextTry = double.NegativeInfinity;
    private float _level;
    private int _loudness = -1;
    private bool _isPaused;

    /// <summary>Releases the microphone.</summary>
    public bool IsPaused
    {
        get => _isPaused;
        set
        {
            _isPaused = value;
            if (value) Stop();
        }
    }

    /// <summary>From 0 to 100; the last value while nothing can be measured, at first -1.</summary>
    public int Read()
    {
        if (_isPaused || !Start() || clock.Now - _measuredAt < MinSecondsBetween) return _loudness;
        if (!_microphone!.TryReadLast(_window)) return 0; // it has only just been started
        _measuredAt = clock.Now;
        // A loud moment fades away instead of ending at once.
        _level = Math.Max(LevelOf(_window), _level * FadeFactor);
        return _loudness = Math.Min(100, (int)MathF.Round(MathF.Sqrt(_level * 1.63f) * 100));
    }

    public void Dispose() => Stop();

    /// <summary>Releases the microphone until the next reading.</summary>
    public void Stop()
    {
        _microphone?.Dispose();
        _microphone = null;
    }

    /// <summary>Takes the microphone, unless it runs already. False when there is none.</summary>
    public bool Start()
    {
        if (_microphone != null) return true;
        if (clock.Now < _nextTry) return false;
        _microphone = microphones.Start(Frequency, ringSeconds: 1);
        _measuredAt = double.NegativeInfinity;
        _level = 0;
        if (_microphone == null) _nextTry = clock.Now + SecondsBetweenTries;
        return _microphone != null;
    }

    private static float LevelOf(float[] samples)
    {
        float sum = 0;
        foreach (float sample in samples) sum += sample * sample;
        return MathF.Sqrt(sum / samples.Length);
    }
}
