using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Plays an animation, with its top left corner at the element's place.</summary>
internal sealed class LottieElement : VisualElement
{
    private const double interval = 16; // ms

    private readonly ScheduledItem scheduleItem;
    private LottiePlayback? _playback;

    public LottieElement()
    {
        pickingMode = PickingMode.Ignore;
        style.position = Position.Absolute;
        scheduleItem = schedule.Every(interval, UpdateAnim);
        scheduleItem.Pause();
    }

    /// <summary>Called at the end of an animation that does not loop.</summary>
    public Action? CompleteCallback { get; set; }

    public bool loop { get; set; } = true;

    /// <summary>Added to the sort number of each layer.</summary>
    public int sort { get; private set; }

    public float speed { get; set; } = 1;

    public bool playing => _playback is { playing: true };

    /// <summary>Call it once. Without content, because its file is missing, the element stays empty.</summary>
    public void LottieInit(LottieContent? data, float scale = 1, bool loop = true, int sort = 0, bool playOnStart = true, float speed = 1)
    {
        (this.loop, this.sort, this.speed) = (loop, sort, speed);
        if (data == null) return;

        this.SetLocBoundSize(data.w, data.h);
        this.scale = new(scale);
        LottieElementLayer[] layers =
            [.. data.layers.Select((content, place) => new LottieElementLayer(data, content, data.layers.Length - place + sort))];
        Stack(layers);
        _playback = new LottiePlayback(data, layers);
        ResetKeyframes();
        if (playOnStart) Play();
    }

    /// <inheritdoc cref="LottiePlayback.Play"/>
    public void Play()
    {
        _playback?.Play();
        scheduleItem.Resume();
    }

    public void Pause() => _playback?.Pause();

    /// <inheritdoc cref="LottiePlayback.Stop"/>
    public void Stop() => _playback?.Stop();

    public void ResetKeyframes() => _playback?.ResetKeyframes();

    public void Update(float deltaSeconds)
    {
        if (_playback is not { playing: true } playback) return;

        playback.Advance(speed * deltaSeconds, loop);
        if (playback.complete) CompleteCallback?.Invoke();
    }

    /// <summary>The first layer lies on top. One that follows another is a child of its element.</summary>
    private void Stack(LottieElementLayer[] layers)
    {
        for (int i = layers.Length - 1; i >= 0; i--)
        {
            int parent = layers[i].content.parent;
            int place = parent > 0 ? Array.FindIndex(layers, layer => layer.content.ind == parent) : -1;
            if (place < 0 || place == i) Add(layers[i].element);
            else if (layers[i].sort >= layers[place].sort) layers[place].element.Add(layers[i].element);
            else layers[place].element.Insert(0, layers[i].element); // below the picture of the layer it follows
        }
    }

    private void UpdateAnim(TimerState time)
    {
        Update(time.deltaTime / 1000);
        if (!playing) scheduleItem.Pause();
    }
}
