/*
 * Turns keys, the wheel and one captured pointer into changes of the slider's value. Single steps
 * go through ChangeBy, while Home, End and a press on the track glide through AnimReRender, and a
 * drag follows the pointer; all of these end in ReRender. The glide runs on a timer, so ChangeBy,
 * a drag and a new glide first pause animTask, or its next tick would overwrite the new value.
 */
using System.Numerics;
using Engine;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

internal sealed partial class ColorSlider
{
    public const int ANIM_REFRACE_PERIOD = 16; // ms
    public const int ANIM_TIME_CLICK = 100; // ms
    public const int ANIM_TIME_KEY = 160; // ms

    /// <summary>How far beside the handle a press still takes hold of it.</summary>
    private const float HandleReach = 13;

    private int pointerId = PointerId.Invalid;
    private bool isDrag;
    private float handleOffset;
    private ScheduledItem? animTask;

    protected override void ExecuteDefaultActionAtTarget(EventBase e)
    {
        if (e is KeyDownEvent key) OnKey(key);
        if (e is not WheelEvent { delta: var delta }) return;
        ChangeBy((MathF.Abs(delta.X) > MathF.Abs(delta.Y) ? delta.X : delta.Y) < 0 ? UnitIncrement : -UnitIncrement);
    }

    private void OnKey(KeyDownEvent e)
    {
        float arrowStep = e.shiftKey ? BlockIncrement : UnitIncrement;
        switch (e.keyCode)
        {
            case Key.Up or Key.Right: ChangeBy(arrowStep); break;
            case Key.Down or Key.Left: ChangeBy(-arrowStep); break;
            case Key.PageUp: ChangeBy(BlockIncrement); break;
            case Key.PageDown: ChangeBy(-BlockIncrement); break;
            case Key.Home: AnimReRender(value, lowValue, ANIM_TIME_KEY); break;
            case Key.End: AnimReRender(value, highValue, ANIM_TIME_KEY); break;
        }
    }

    private void OnPointerDown(PointerDownEvent e)
    {
        if (e.pointerType == PointerType.Mouse || pointerId != PointerId.Invalid) return;
        Vector2 point = e.localPosition;
        // Tested before the track, so that a press near the handle drags it rather than starting a
        // glide.
        isDrag = Vector2.Distance(point, HandleCentre) <= HandleBtnRadius + HandleReach;
        if (!isDrag && !IsOnTrack(point)) return;
        pointerId = e.pointerId;
        CapturePointer(pointerId);
        // Keeps the handle from jumping to the pointer: with its centre at 81 and the press at 85
        // the offset is -4, and a move to 95 puts the centre at 91.
        handleOffset = isDrag ? HandleCentre.X - point.X : 0;
        if (!isDrag) AnimReRender(value, ValueAt(point.X), ANIM_TIME_CLICK);
    }

    // A press on the track that moves on takes the handle along.
    private void OnPointerMove(PointerMoveEvent e)
    {
        if (e.pointerId != pointerId) return;
        isDrag = true;
        animTask?.Pause();
        ReRender(value, ValueAt(e.localPosition.X + handleOffset), true);
    }

    private void OnPointerUp(PointerUpEvent e)
    {
        if (e.pointerId != pointerId) return;
        if (!isDrag && IsOnTrack(e.localPosition)) AnimReRender(value, ValueAt(e.localPosition.X), ANIM_TIME_CLICK);
        pointerId = PointerId.Invalid;
        ReleasePointer(e.pointerId);
    }

    private void ChangeBy(float change)
    {
        animTask?.Pause();
        ReRender(value, value + change, true);
    }

    /// <summary>Lets the handle glide.</summary>
    private void AnimReRender(float oldValue, float newValue, float durationMs)
    {
        (float origin, float target, float elapsed) = (Limit(oldValue), Limit(newValue), 0);
        animTask?.Pause();
        animTask = schedule.Every(ANIM_REFRACE_PERIOD, timer =>
        {
            // Checked before the step, so that the last call sets the exact target. With 16 ms
            // between calls, a 100 ms glide runs at 0, 16 and so on to 96, then ends on the eighth
            // call at 112.
            bool hasArrived = elapsed >= durationMs;
            if (hasArrived) animTask?.Pause();
            ReRender(value, hasArrived ? target : float.Lerp(origin, target, EasingExecutor.CubicOut(elapsed / durationMs)), true);
            elapsed += timer.deltaTime;
        });
    }

    /// <summary>
    /// At scale 1 the centres run from 17 to 145, so x = 81 is halfway and gives a hue of 180; an x
    /// beyond either end gives the limit.
    /// </summary>
    private float ValueAt(float x) => float.Lerp(lowValue, highValue, Math.Clamp((x - FirstCentre) / Way, 0, 1));

    /// <summary>
    /// Measures to the nearest point of the line between the end centres, which respects the round
    /// ends: at scale 1, (6, 17) is 11 away and counts, while the corner (6, 6) does not.
    /// </summary>
    private static bool IsOnTrack(Vector2 point) =>
        Vector2.Distance(point, new(Math.Clamp(point.X, FirstCentre, FirstCentre + Way), Height / 2)) <= ColorBarHeight / 2;
}
