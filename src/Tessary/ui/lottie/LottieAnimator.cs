using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Core;

namespace Tessary.OVGUI;

/// <summary>
/// Plays an animation in a scene, below the interface. It starts with its scene. Nothing in the program uses it: animations
/// play in the interface, in a <see cref="LottieElement"/>.
/// </summary>
internal sealed class LottieAnimator(FrameLoop frames, LottieContent data) : Component
{
    private const float PixelsPerWorldUnit = 100;

    private readonly List<LottieAnimator> _awake = SceneState.Of<List<LottieAnimator>>();
    private LottieLayer[] layers = [];
    private LottiePlayback? _playback;

    /// <summary>Where the middle of the animation lies, in pixels of the window.</summary>
    public Vector2 Center { get; set; }

    /// <summary>World units for each pixel of the animation.</summary>
    public float scale { get; set; } = 1 / PixelsPerWorldUnit;

    public bool playOnStart { get; init; } = true;

    public bool loop { get; set; } = true;

    /// <summary>Animators with a higher number are drawn over those with a lower one.</summary>
    public int sort { get; init; }

    public float speed { get; set; } = 1;

    public override void Wake()
    {
        _awake.Add(this);
        // What joins later is drawn later, so those that lie over this one join again.
        foreach (LottieAnimator each in _awake.Where(other => other == this || other.sort > sort).OrderBy(other => other.sort))
        {
            frames.StageDrawing.Remove(each.Draw);
            frames.StageDrawing.Add(each.Draw);
        }
    }

    public override void Start()
    {
        LottieInit();
        if (playOnStart) Play();
    }

    public override void Update()
    {
        if (_playback is not { playing: true }) return;

        _playback.Advance(speed * (float)frames.DeltaSeconds, loop);
        Redraw();
    }

    public override void OnDestroy()
    {
        _awake.Remove(this);
        frames.StageDrawing.Remove(Draw);
        Redraw();
    }

    /// <summary>Builds the layers anew.</summary>
    public void LottieInit()
    {
        layers = Array.ConvertAll(data.layers, content => new LottieLayer(data, content));
        var layersByIndex = new LottieLayer?[data.highestLayerIndex + 1];
        foreach (LottieLayer layer in layers) layersByIndex[layer.content.ind] = layer;
        foreach (LottieLayer layer in layers.Where(layer => layer.content.parent > 0)) layer.Parent = layersByIndex[layer.content.parent];
        _playback = new LottiePlayback(data, layers);
        ResetKeyframes();
    }

    /// <inheritdoc cref="LottiePlayback.Play"/>
    public void Play() => _playback?.Play();

    public void Pause() => _playback?.Pause();

    /// <inheritdoc cref="LottiePlayback.Stop"/>
    public void Stop() => _playback?.Stop();

    public void ResetKeyframes()
    {
        _playback?.ResetKeyframes();
        Redraw();
    }

    // The window is drawn only when its interface asks for it.
    private static void Redraw() => Tessary.Scenes.UIDocumentInstance.Instance?.root.MarkDirtyRepaint();

    private void Draw(SKCanvas canvas)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(Center.X, Center.Y);
        canvas.Scale(scale * PixelsPerWorldUnit);
        canvas.Translate(-data.w / 2, -data.h / 2);
        for (int i = layers.Length - 1; i >= 0; i--) layers[i].Draw(canvas);
    }
}
