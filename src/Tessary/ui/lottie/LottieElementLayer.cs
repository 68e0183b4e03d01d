using System.Numerics;
using Toolkit;
using static Tessary.OVGUI.LottieContent;

namespace Tessary.OVGUI;

/// <summary>Shows one layer of an animation: a picture in an element that moves, together with the layers that follow it.</summary>
internal sealed class LottieElementLayer : VisualElement
{
    private readonly LottieLayer _content;
    private readonly VisualElement _renderer = new() { name = "image" };

    public LottieElementLayer(LottieContent animation, LottieLayer content)
    {
        _content = content;
        name = content.nm;
        style.position = Position.Absolute;
        _renderer.style.position = Position.Absolute;
        Add(_renderer);
        if (animation.GetAssetById(content.refId) is { } asset)
        {
            _renderer.SetLocBoundSize(asset.w, asset.h);
            _renderer.style.backgroundImage = asset.tex;
            _renderer.translate = -ToVector(content.anchorPoint);
        }
        ShowFrame(0);
    }

    /// <summary>Puts everything where it is at a time, counted in frames.</summary>
    public void ShowFrame(float frame)
    {
        // Layers that follow this one stay when its own picture is not shown.
        _renderer.style.visibility = frame >= _content.inFrame && frame < _content.outFrame ? Visibility.Visible : Visibility.Hidden;
        translate = ValueAt(_content.positionSets, frame) ?? ToVector(_content.position);
        scale = ValueAt(_content.scaleSets, frame) ?? ToVector(_content.scale);
        rotate = ValueAt(_content.rotationSets, frame)?.X ?? _content.rotation;
        _renderer.style.opacity = (ValueAt(_content.opacitySets, frame)?.X ?? _content.opacity) / 100;
    }

    /// <summary>Null when nothing is animated.</summary>
    private static Vector2? ValueAt(LottieAnimatiedProperty[] keys, float frame)
    {
        if (keys.Length == 0) return null;
        int next = 0;
        while (next < keys.Length && keys[next].t <= frame) next++;
        if (next == 0) return ToVector(keys[0].s);
        LottieAnimatiedProperty from = keys[next - 1];
        if (next == keys.Length) return ToVector(from.s);
        LottieAnimatiedProperty to = keys[next];
        float ease = BezierTiming.Ease(ToVector(from.o), ToVector(from.i), (frame - from.t) / (to.t - from.t));
        return ToVector(from.s) + (ToVector(to.s) - ToVector(from.s)) * ease;
    }

    private static Vector2 ToVector(float[] numbers) => new(numbers[0], numbers.Length > 1 ? numbers[1] : 0);
}
