using Toolkit;

namespace Tessary.OVGUI;

/// <summary>Plays an animation, with its top left corner at the element's place.</summary>
internal sealed class LottieElement : VisualElement
{
    private const double interval = 16; // ms

    private readonly List<LottieElementLayer> _layers = [];
    private readonly ScheduledItem _scheduleItem;
    private LottieContent? _data;
    private float _time; // seconds

    public LottieElement()
    {
        pickingMode = PickingMode.Ignore;
        style.position = Position.Absolute;
        _scheduleItem = schedule.Every(interval, state => Update(state.deltaTime / 1000));
        _scheduleItem.Pause();
    }

    /// <summary>Called at the end of an animation that does not loop.</summary>
    public Action? CompleteCallback { get; set; }

    public bool loop { get; set; } = true;

    public float speed { get; set; } = 1;

    public bool playing => _scheduleItem.isActive;

    /// <summary>Call it once. Without content, because its file is missing, the element stays empty.</summary>
    public void LottieInit(LottieContent? data, bool loop = true, float scale = 1, float speed = 1, bool playOnStart = true)
    {
        (_data, this.loop, this.speed) = (data, loop, speed);
        if (data == null) return;
        this.SetLocBoundSize(data.w, data.h);
        this.scale = new(scale);
        foreach (LottieContent.LottieLayer content in data.layers) _layers.Add(new(data, content));
        // The first layer lies on top of the others.
        for (int i = data.layers.Length - 1; i >= 0; i--)
        {
            int parent = data.layers[i].parent;
            int place = parent > 0 ? Array.FindIndex(data.layers, layer => layer.ind == parent) : -1;
            VisualElement holder = place >= 0 && place != i ? _layers[place] : this;
            if (place > i || holder == this) holder.Add(_layers[i]);
            else holder.Insert(0, _layers[i]); // below the picture of the layer it follows
        }
        if (playOnStart) Play();
    }

    /// <summary>Goes on, or starts again after the end.</summary>
    public void Play()
    {
        if (_data == null) return;
        if (_time * _data.fr >= _data.op) _time = 0;
        _scheduleItem.Resume();
    }

    public void Pause() => _scheduleItem.Pause();

    public void Update(float deltaSeconds)
    {
        if (_data == null) return;
        _time += speed * deltaSeconds;
        bool isOver = _time * _data.fr >= _data.op;
        if (isOver && loop) _time = 0;
        foreach (LottieElementLayer layer in _layers) layer.ShowFrame(_time * _data.fr);
        if (!isOver || loop) return;
        Pause();
        CompleteCallback?.Invoke();
    }
}
