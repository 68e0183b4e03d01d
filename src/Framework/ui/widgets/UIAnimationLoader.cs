/*
 * Plays a skeleton animation by replacing the background picture with a new frame on a timer.
 * SetContent restarts the clock and draws the first frame at once; the timer then calls Advance,
 * which does nothing without an animation.
 */
using Tessary.Core;
using Toolkit;

namespace Tessary.Framework;

/// <summary>Shows the animation of a scene object, in the object's scale.</summary>
public sealed class UIAnimationLoader : UIComponent
{
    private const double IntervalMs = 30;

    private SkeletonAnimation? _animation;
    private double _seconds;

    public UIAnimationLoader() => schedule.Every(IntervalMs, timer => Advance(timer.deltaTime / 1000));

    /// <param name="content">Null shows nothing.</param>
    public void SetContent(SceneObject? content)
    {
        (_animation, _seconds) = (content?.animation, 0);
        // Without an animation the old size stays. Fractions are cut off: 101 at scale 0.5 gives
        // 50.
        if (content is { animation.size: var size })
            (style.width, style.height) = ((int)(size.X * content.localScale.X), (int)(size.Y * content.localScale.Y));
        style.backgroundImage = null;
        Advance(0);
    }

    private void Advance(double seconds)
    {
        if (_animation != null) style.backgroundImage = new ImagePicture(_animation.FrameAt(_seconds += seconds));
    }
}
