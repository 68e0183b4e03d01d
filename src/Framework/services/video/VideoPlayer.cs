using System.Runtime.InteropServices;
using Engine;

namespace Tessary.Framework;

/// <summary>Plays a video into <see cref="targetTexture"/>, with its sound. It waits for pictures that are not there yet.</summary>
public sealed class VideoPlayer : IDisposable
{
    private readonly IClock _clock;
    private readonly Voice _voice;
    private CancellationTokenSource _reading = new();
    private Ffmpeg? _source; // null until it is prepared
    private double _time, _lastUpdate, _decodedUntil;

    internal VideoPlayer(int width, int height, Mixer mixer, IClock clock) =>
        (targetTexture, _voice, _clock) = (new Texture(width, height), new Voice(mixer), clock);

    public event Action? prepareCompleted;

    /// <summary>The texture shows another picture.</summary>
    public event Action? frameReady;

    /// <summary>The video has come to its end.</summary>
    public event Action? loopPointReached;

    /// <summary>It can't be played, for that reason.</summary>
    public event Action<string>? errorReceived;

    public Texture targetTexture { get; }

    /// <summary>A file or web address. It counts from the next <see cref="Prepare"/> on.</summary>
    public string url { get; set; } = "";

    public bool isPrepared => _source != null;

    public bool isPlaying { get; private set; }

    /// <summary>In seconds; 0 until it is prepared.</summary>
    public double length { get; private set; }

    /// <summary>The place in the video, in seconds. Setting it seeks.</summary>
    public double time
    {
        get => _time;
        set
        {
            if (_source is not { } source) return;
            _voice.Position = _decodedUntil = _time = Math.Clamp(value, 0, length);
            Read(cancel => ShowPictures(source, cancel));
        }
    }

    /// <summary>Opens the video and shows its first picture.</summary>
    public void Prepare()
    {
        _source = null;
        _voice.Stop();
        Read(async cancel =>
        {
            var source = new Ffmpeg(url);
            length = await source.ReadLength(cancel);
            _voice.Clip = await source.ReadSound(cancel);
            cancel.ThrowIfCancellationRequested();
            _source = source;
            time = 0;
            prepareCompleted?.Invoke();
        });
    }

    public void Play()
    {
        if (isPlaying) return;
        (isPlaying, _lastUpdate) = (true, _clock.Now);
        if (!isPrepared) Prepare();
        else if (_time >= length) time = 0;
    }

    public void Pause() => (isPlaying, _voice.IsPaused) = (false, true);

    public void Stop()
    {
        _reading.Cancel();
        _voice.Stop();
        (isPlaying, _source, _time) = (false, null, 0);
    }

    public void Dispose()
    {
        Stop();
        targetTexture.Dispose();
    }

    internal void Update()
    {
        const double mostLead = 0.25; // seconds that the sound may be ahead of the pictures
        double passed = _clock.Now - _lastUpdate;
        _lastUpdate = _clock.Now;
        _voice.IsPaused = !isPlaying || !isPrepared || _time > _decodedUntil + mostLead;
        if (_voice.IsPaused) return;

        if (_voice is { IsPlaying: false, Clip: { } sound } && _time < sound.Seconds)
        {
            _voice.Position = _time;
            _voice.Play();
        }

        _time = Math.Min(_time + passed, length);
        if (_time < length) return;
        isPlaying = false;
        _voice.Stop();
        loopPointReached?.Invoke();
    }

    private async Task ShowPictures(Ffmpeg source, CancellationToken cancel)
    {
        await foreach (byte[] picture in source.ReadPictures(_time, targetTexture.Width, targetTexture.Height, cancel))
        {
            if (_time < _decodedUntil) await Wait.Until(() => _time >= _decodedUntil, cancel);
            cancel.ThrowIfCancellationRequested();
            _decodedUntil += 1.0 / Ffmpeg.FramesPerSecond;
            targetTexture.WritePixels(MemoryMarshal.Cast<byte, Rgba>(picture));
            frameReady?.Invoke();
        }

        _decodedUntil = length;
    }

    /// <summary>Begins a reading in place of the one that is under way.</summary>
    private void Read(Func<CancellationToken, Task> read)
    {
        _reading.Cancel();
        _reading = new CancellationTokenSource();
        Guarded(_reading.Token).Forget();

        async Task Guarded(CancellationToken cancel)
        {
            try
            {
                await read(cancel);
            }
            catch (Exception e) when (e is IOException or UriFormatException && !cancel.IsCancellationRequested)
            {
                Stop();
                errorReceived?.Invoke(e.Message);
            }
        }
    }
}
