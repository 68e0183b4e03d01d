namespace Tessary.OVGUI;

/// <summary>The time of an animation, which both players keep in the same way.</summary>
internal sealed class LottiePlayback(LottieContent data, IReadOnlyList<LayerMotion> layers)
{
    private float time; // seconds

    public bool playing { get; private set; }

    public bool paused { get; private set; }

    /// <summary>It does not loop, and has reached its end.</summary>
    public bool complete { get; private set; }

    public float frame => time * data.fr;

    /// <summary>Goes on, or starts again after the end.</summary>
    public void Play()
    {
        if (complete) ResetKeyframes();
        (playing, paused, complete) = (true, false, false);
    }

    public void Pause() => (playing, paused) = (false, true);

    /// <summary>The time stays, as with a pause.</summary>
    public void Stop() => (playing, paused) = (false, false);

    public void ResetKeyframes()
    {
        time = 0;
        for (int i = 0; i < layers.Count; i++) layers[i].ResetKeyframes();
        ShowFrame();
    }

    /// <summary>A loop starts again at frame 0, however far the step has passed its end.</summary>
    public void Advance(float seconds, bool loop)
    {
        if (!playing) return;

        time += seconds;
        bool isOver = frame >= data.op;
        if (isOver && loop) ResetKeyframes();
        else ShowFrame();
        if (isOver && !loop) (playing, complete) = (false, true);
    }

    private void ShowFrame()
    {
        for (int i = 0; i < layers.Count; i++) layers[i].Update(frame);
    }
}
