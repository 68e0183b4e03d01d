using Tessary.Core;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>Fades the gradient that lies between the blocks and the stage in the Dravo skin.</summary>
internal sealed class StageLeftGridentMask
{
    private const float FADE_ANIM_DURATION = 0.15f; // seconds

    private (VisualElement View, TweenManager Tweens)? _gradient;

    public void Init(VisualElement view) => _gradient = (view, TweenManager.Init(view));

    public void FadeAnim(bool visible)
    {
        if (_gradient is not var (view, tweens)) return;
        tweens.StopAll();
        view.style.visibility = Visibility.Visible;
        var fade = tweens.TweenUI(view).FadeTo(FADE_ANIM_DURATION, visible ? 1 : 0, Easing.CubicInOut);
        (visible ? fade : fade.Hide()).Start();
    }
}
