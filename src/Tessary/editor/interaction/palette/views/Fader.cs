using Tessary.Core;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>Fades an element in and out. One that has faded out is hidden, so nothing can press it.</summary>
internal sealed class Fader(VisualElement element, float seconds)
{
    private readonly TweenManager _tweens = TweenManager.Init(element);

    public bool IsRunning { get; private set; }

    public void FadeIn() => Start(_tweens.TweenUI(element).FadeTo(seconds, 1, Easing.CubicIn));

    public void FadeOut() => Start(_tweens.TweenUI(element).FadeTo(seconds, 0, Easing.CubicOut).Hide());

    private void Start(TweenUI fade)
    {
        _tweens.StopAll();
        element.style.visibility = Visibility.Visible;
        IsRunning = true;
        fade.Call(_ => IsRunning = false).Start();
    }
}
