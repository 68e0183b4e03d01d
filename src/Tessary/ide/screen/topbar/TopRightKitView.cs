/*
 * Slides the row to a target that the caller works out, through one shared Slide that does nothing
 * outside the Dravo skin.
 */
using System.Numerics;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.TweenAnim;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The row of a lesson's buttons. In the Dravo skin it slides out of sight and back.</summary>
internal sealed class TopRightKitView : VisualElement
{
    private const float MOVE_ANIM_DURATION = 0.3f; // seconds

    private readonly TweenManager _tweens;

    public TopRightKitView()
    {
        AddToClassList("ideui-topcontainer-right-kit-view");
        _tweens = TweenManager.Init(this);
    }

    public void MoveDownAnim(Vector2 target) => Slide(target, Easing.CubicIn, Visibility.Visible);

    public void MoveUpAnim(Vector2 target) => Slide(target, Easing.CubicOut, Visibility.Hidden);

    private void Slide(Vector2 target, Easing easing, Visibility atEnd)
    {
        if (!VEStaticData.isDravo) return;
        // Ends a slide still under way, so that two of them don't pull the row to different
        // places.
        _tweens.StopAll();
        // A row hidden by an earlier slide up must show again before it moves, or its way back
        // would not be seen; going up, it hides only in the last step.
        style.visibility = Visibility.Visible;
        _tweens.TweenUI(this).MoveTo(MOVE_ANIM_DURATION, target, easing).Place(target).Call(_ => style.visibility = atEnd).Start();
    }
}
