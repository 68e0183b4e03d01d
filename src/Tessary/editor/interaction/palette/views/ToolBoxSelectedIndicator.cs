using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The mark behind the chosen tab, which glides from one tab to the next.</summary>
internal class ToolBoxSelectedIndicator : VisualElement
{
    private const float FADE_ANIM_DURATION = 0.25f, TRACK_ANIM_DURATION = 0.25f; // seconds

    private readonly TweenManager tm;
    private readonly Fader _fader;

    public ToolBoxSelectedIndicator()
    {
        AddToClassList("blockwork-toolbox-selected-indicator");
        pickingMode = PickingMode.Ignore;
        style.opacity = 0;
        tm = TweenManager.Init(this);
        _fader = new Fader(this, FADE_ANIM_DURATION);
    }

    public bool IsShow { get; private set; }

    public bool IsFadeAnimRunning => _fader.IsRunning;

    public void FadeInAnim()
    {
        IsShow = true;
        _fader.FadeIn();
    }

    public void FadeOutAnim()
    {
        IsShow = false;
        _fader.FadeOut();
    }

    public void TrackPosAnim(float x, float y)
    {
        tm.StopAll();
        tm.TweenUI(this).MoveTo(GetTrackAnimTime(x, y), new Vector2(x, y), Easing.CubicInOut).Start();
    }

    public void TrackPosWithoutAnim(float x, float y)
    {
        tm.StopAll();
        translate = new Vector2(x, y);
    }

    /// <summary>Seconds; the same for every way that ends somewhere.</summary>
    public float GetTrackAnimTime(float x, float y) => float.IsFinite(x + y) ? TRACK_ANIM_DURATION : 0;
}

/// <summary>In the skin of the lessons the mark is a white card.</summary>
internal sealed class ToolBoxSelectedIndicatorDravo : ToolBoxSelectedIndicator
{
    public ToolBoxSelectedIndicatorDravo()
    {
        style.width = 126;
        style.height = 89;
        style.color = style.backgroundColor = SKColors.White;
        style.SetBorderRadius(16);
    }
}
