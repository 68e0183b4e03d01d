using System.Numerics;
using Tessary.Core;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A panel of the Dravo skin that fades or slides out of the way. In the other skin it stays as it is.</summary>
internal abstract class SlidingPanel : VisualElement
{
    public const float MOVE_ANIM_DURATION = 0.3f; // seconds

    private readonly TweenManager tm;
    private readonly float _fadeSeconds;

    protected SlidingPanel(string className, float fadeSeconds)
    {
        AddToClassList(className);
        _fadeSeconds = fadeSeconds;
        tm = TweenManager.Init(this);
    }

    protected virtual VisualElement? SlidingPart => this;

    public void FadeInAnim() => Begin(this)?.FadeIn(_fadeSeconds, Easing.CubicIn).Start();

    public void FadeOutAnim() => Begin(this)?.FadeOut(_fadeSeconds, Easing.CubicOut).Hide().Start();

    public void MoveDownAnim(Vector2 targetPos) =>
        Begin(SlidingPart)?.MoveTo(MOVE_ANIM_DURATION, targetPos, Easing.CubicOut).Hide().Place(targetPos).Start();

    public void MoveUpAnim(Vector2 targetPos) =>
        Begin(SlidingPart)?.MoveTo(MOVE_ANIM_DURATION, targetPos, Easing.CubicIn).Place(targetPos).Start();

    private TweenUI? Begin(VisualElement? element)
    {
        if (!VEStaticData.isDravo || element == null) return null;
        tm.StopAll();
        element.style.visibility = Visibility.Visible;
        return tm.TweenUI(element);
    }
}

/// <summary>Holds the zoom buttons beside the stage.</summary>
internal sealed class ZoomToolKitView() : SlidingPanel("blockwork-zoom-toolkit-view", FADE_ANIM_DURATION)
{
    public const float FADE_ANIM_DURATION = 0.1f;
}

/// <summary>Holds the labels that show where on the stage the pointer is.</summary>
internal sealed class PointerPosDisplayView() : SlidingPanel("blockwork-pointer-pos-display-view", FADE_ANIM_DURATION)
{
    public const float FADE_ANIM_DURATION = 0.15f;

    public VisualElement? DesktopXYGroupView => Q("xyLabelGrpDesktop");

    protected override VisualElement? SlidingPart => DesktopXYGroupView;
}
