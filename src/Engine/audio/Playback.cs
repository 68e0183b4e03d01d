namespace Engine;

/// <summary>One run of a voice through a clip, as the mixing thread sees it.</summary>
internal sealed class Playback
{
    // Slower than this is standing still: it would take hours to end.
    private const double SlowestRate = 0.001;

    private readonly float[] _data;
    private readonly int _channels;
    private readonly int _samples;
    private readonly int _frequency;
    private double _position;
    private double _stoodStillSeconds;
    private float _left;
    private float _right;
    private bool _hasBegun;
    private volatile bool _isStopped;
    private volatile bool _isOver;

    /// <param name="startSeconds">Not a number: where the direction of playing begins.</param>
    public Playback(Voice voice, AudioClip? clip, double startSeconds)
    {
        Voice = voice;
        _data = clip?.Data ?? [];
        _channels = clip?.Channels ?? 1;
        _samples = clip?.Samples ?? 0;
        _frequency = clip?.Frequency ?? Mixer.Frequency;
        _position = startSeconds * _frequency;
    }

    public Voice Voice { get; }

    public bool IsOver => _isOver;

    /// <summary>Set by the main thread; the sound fades out within one block.</summary>
    public bool IsStopped { get => _isStopped; set => _isStopped = value; }

    public double Seconds => double.IsNaN(_position) ? 0 : Math.Clamp(_position, 0, _samples) / _frequency;

    public void Seek(double seconds) => _position = Math.Clamp(seconds * _frequency, 0, _samples);

    /// <summary>Adds one block to <paramref name="output"/> (left, right, ...); volume and pan glide to their new values in it.</summary>
    public void Mix(Span<float> output)
    {
        var rate = Math.Abs(Voice.Rate) < SlowestRate ? 0 : Voice.Rate;
        var isPaused = Voice.IsPaused || Voice.Group.StandsStill;
        var gain = _isStopped || isPaused || rate == 0 ? 0 : Voice.Volume * Voice.Group.Gain;
        var left = gain * Math.Min(1, 1 - Voice.Pan);
        var right = gain * Math.Min(1, 1 + Voice.Pan);
        if (!_hasBegun) Begin(rate, left, right);
        if ((_isStopped || isPaused) && _left == 0 && _right == 0)
        {
            _isOver |= _isStopped;
            return;
        }
        if (rate == 0) StandStill(output.Length / 2);
        Move(output, rate * _frequency / Mixer.Frequency, left, right);
        _isOver |= _isStopped;
    }

    private void Begin(float rate, float left, float right)
    {
        _hasBegun = true;
        (_left, _right) = (left, right);
        if (double.IsNaN(_position)) _position = rate < 0 ? _samples : 0;
    }

    private void StandStill(int frames)
    {
        _stoodStillSeconds += (double)frames / Mixer.Frequency;
        _isOver |= !Voice.IsLooping && _stoodStillSeconds >= (double)_samples / _frequency;
    }

    private void Move(Span<float> output, double step, float left, float right)
    {
        var frames = output.Length / 2;
        var leftStep = (left - _left) / frames;
        var rightStep = (right - _right) / frames;
        // The way back begins on the last sample, not behind it.
        if (step < 0) _position = Math.Min(_position, _samples - 1);
        var isSilent = left == 0 && right == 0 && _left == 0 && _right == 0;
        for (var done = 0; done < frames;)
        {
            if (!IsInside(_position) && !Wrap())
            {
                _isOver = true;
                return;
            }
            var run = Math.Min(frames - done, FramesInside(step));
            if (!isSilent) Render(output.Slice(done * 2, run * 2), step, leftStep, rightStep);
            _position += run * step;
            done += run;
        }
        (_left, _right) = (left, right);
    }

    private bool IsInside(double position) => position >= 0 && position < _samples;

    /// <summary>How many frames can be read before the position leaves the clip.</summary>
    private int FramesInside(double step) => step switch
    {
        > 0 => (int)Math.Min(int.MaxValue, Math.Ceiling((_samples - _position) / step)),
        < 0 => (int)Math.Min(int.MaxValue, Math.Floor(_position / -step) + 1),
        _ => int.MaxValue,
    };

    private bool Wrap()
    {
        if (!Voice.IsLooping || _samples == 0) return false;
        _position -= Math.Floor(_position / _samples) * _samples;
        // Rounding can land on the end itself.
        if (!IsInside(_position)) _position = 0;
        return true;
    }

    private void Render(Span<float> output, double step, float leftStep, float rightStep)
    {
        var position = _position;
        var second = _channels > 1 ? 1 : 0;
        for (var i = 0; i < output.Length; i += 2)
        {
            var frame = (int)position;
            var between = (float)(position - frame);
            var first = Interpolate(frame, between, 0);
            output[i] += first * _left;
            output[i + 1] += (second == 0 ? first : Interpolate(frame, between, second)) * _right;
            _left += leftStep;
            _right += rightStep;
            position += step;
        }
    }

    /// <summary>A smooth curve through four neighbours: straight lines between samples sound dull and hiss.</summary>
    private float Interpolate(int frame, float between, int channel)
    {
        if (between == 0) return Sample(frame, channel);
        float before = Sample(frame - 1, channel), from = Sample(frame, channel);
        float to = Sample(frame + 1, channel), after = Sample(frame + 2, channel);
        var slope = (to - before) * 0.5f;
        var curve = before - 2.5f * from + 2 * to - 0.5f * after;
        var bend = (after - before) * 0.5f + 1.5f * (from - to);
        return ((bend * between + curve) * between + slope) * between + from;
    }

    private float Sample(int frame, int channel) => _data[Math.Clamp(frame, 0, _samples - 1) * _channels + channel];
}
