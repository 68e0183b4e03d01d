using System.Numerics;
using Tessary.Core;
using Tessary.OVGUI;
using Toolkit;

namespace Tessary.Blockwork;

internal sealed partial class DropdownView
{
    public const int ANIM_REFRACE_PERIOD = 16; // ms
    public const int ANIMATION_TIME = 250; // ms
    public const float PADDING_Y = 8;
    public const float ARROW_HORIZONTAL_PADDING = 12;

    private ScheduledItem? _animation;
    private PositionMetrics? animMetrics;
    private float animTime;

    /// <summary>The pop-up has become hidden.</summary>
    public event Action? HideEvent;

    public static float EaseOutCubic(float t) => EasingExecutor.CubicOut(t);

    public static float EaseInCubic(float t) => EasingExecutor.CubicIn(t);

    /// <summary>The pop-up is placed in the next frame, so its content may be added after this call.</summary>
    /// <param name="primaryPos">It hangs below this point if there is room. All in world coordinates.</param>
    /// <param name="secondaryPos">Else it stands above this one.</param>
    public void Show(Vector2 primaryPos, Vector2 secondaryPos, Rect boundary)
    {
        this.Display(true);
        pickingMode = PickingMode.IgnoreSubtree; // unseen until it is placed
        animMetrics = null;
        Animate(timer =>
        {
            if (animMetrics is { } metrics) Slide(timer, metrics.initialPos, metrics.finalPos, EaseOutCubic, StopAnimation);
            else if (!contentRect.isEmpty) Place(GetPositionMetrics(primaryPos, secondaryPos, boundary));
        });
    }

    public void Hide()
    {
        if (animMetrics is not { } metrics)
        {
            HideWithOutAnim();
            return;
        }
        pickingMode = PickingMode.IgnoreSubtree; // its editor has finished
        Animate(timer => Slide(timer, metrics.finalPos, metrics.initialPos, EaseInCubic, HideWithOutAnim));
    }

    public void HideWithOutAnim()
    {
        StopAnimation();
        Vanish();
        HideEvent?.Invoke();
    }

    public PositionMetrics GetPositionMetrics(Vector2 primaryPos, Vector2 secondaryPos, Rect boundary)
    {
        Vector2 size = contentRect.size;
        bool isAbove = primaryPos.Y + size.Y > boundary.yMax && secondaryPos.Y - size.Y >= boundary.yMin;
        Vector2 anchor = isAbove ? secondaryPos : primaryPos;
        float top = isAbove ? anchor.Y - size.Y - PADDING_Y : anchor.Y + PADDING_Y;
        float left = Within(anchor.X - size.X / 2, boundary.xMin, boundary.xMax - size.X);

        // Where there is no room beside its block it covers the block, so that all of it can be reached.
        Rect window = panel?.root.worldBound ?? boundary;
        Vector2 place = new(Within(left, window.xMin, window.xMax - size.X), Within(top, window.yMin, window.yMax - size.Y));
        float arrowX = Within(
            Within(anchor.X - ArrowHeight, boundary.xMin, boundary.xMax) - place.X,
            ARROW_HORIZONTAL_PADDING, size.X - ARROW_HORIZONTAL_PADDING - 2 * ArrowHeight);
        Vector2 final = Vector2.Round(parent?.WorldToLocal(place) ?? place);
        Vector2 initial = final + new Vector2(0, isAbove ? PADDING_Y : -PADDING_Y);
        return new(initial, final, arrowX, isAbove ? ArrowDirection.Down : ArrowDirection.Up, MathF.Abs(place.Y - top) > PADDING_Y);
    }

    private void Place(PositionMetrics metrics)
    {
        animMetrics = metrics;
        translate = metrics.initialPos;
        SetArrowDirection(metrics.arrowDirection);
        ArrowLayer.style.left = metrics.arrowX;
        ArrowLayer.Display(!metrics.coversAnchor);
        style.opacity = 1;
        pickingMode = PickingMode.Position;
    }

    private void Animate(Action<TimerState> step)
    {
        StopAnimation();
        animTime = 0;
        _animation = schedule.Every(ANIM_REFRACE_PERIOD, step, ANIM_REFRACE_PERIOD);
    }

    private void Slide(TimerState timer, Vector2 from, Vector2 to, Func<float, float> easing, Action finish)
    {
        translate = Vector2.Lerp(from, to, easing(MathF.Min(1, animTime / ANIMATION_TIME)));
        if (animTime >= ANIMATION_TIME) finish();
        else animTime += timer.deltaTime;
    }

    private void StopAnimation() => _animation?.Pause();

    private void Vanish()
    {
        translate = Vector2.Zero;
        style.opacity = 0;
        this.Display(false);
    }

    /// <summary>Where the range is empty, a value below it gets its start and any other its end.</summary>
    private static float Within(float value, float least, float most) => value < least ? least : MathF.Min(value, most);

    /// <param name="arrowX">The left edge of the arrow in the pop-up.</param>
    /// <param name="coversAnchor">The arrow would point at something else, and is left out.</param>
    public readonly record struct PositionMetrics(
        Vector2 initialPos, Vector2 finalPos, float arrowX, ArrowDirection arrowDirection, bool coversAnchor);
}
