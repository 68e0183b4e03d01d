/*
 * Gives the general dial its grey colours and fades its handle as a drag starts and ends. Both
 * drag hooks call FadeHandle, which tweens one shade and passes each step to ShadeHandle. That
 * goes through the two colour properties, which replace Colors and draw the dial again.
 */
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.TweenAnim;

namespace Tessary.IDEGUI;

/// <summary>The grey dial with which a sprite is turned in the lessons, in whole degrees. Its handle darkens while it is held.</summary>
internal sealed class DarkAngleEditor : AngleEditor
{
    private const float ANIM_DURATION = 0.1f, FADE_COLOR_RATIO = 0.6f;
    private const float Shade = 0.3f;

    private static readonly DialColors Dark = new(
        BACK_COLOR: Grey(0.53f, 0.5f), BACK_STROKE_COLOR: Grey(0.223f, 0.251f), ANGLE_MARKS_COLOR: Grey(0.17f, 0.36f),
        ANGLE_CNETER_POINT_COLOR: Grey(Shade), ANGLE_LINE_COLOR: Grey(Shade), ANGLE_GAUGE_COLOR: Grey(Shade, 0.35f),
        ANGLE_HANDLE_COLOR: Grey(Shade), ANGLE_HANDLE_STROKE_COLOR: Grey(Shade, 0.149f), ANGLE_HANDLE_ICON_COLOR: Grey(1));

    private readonly TweenManager tweenManager;

    public DarkAngleEditor() : base(Dark, DialSizes.ForSprites)
    {
        AddToClassList("ideui-role-atrribute-dark-angle-editor");
        tweenManager = TweenManager.Init(this);
    }

    public SKColorF AngleHandleColor
    {
        get => Colors.ANGLE_HANDLE_COLOR;
        set
        {
            // Makes a changed copy, so the static Dark set that the dials start from stays as it
            // is.
            Colors = Colors with { ANGLE_HANDLE_COLOR = value };
            ReRender();
        }
    }

    public SKColorF AngleHandleStrokeColor
    {
        get => Colors.ANGLE_HANDLE_STROKE_COLOR;
        set
        {
            Colors = Colors with { ANGLE_HANDLE_STROKE_COLOR = value };
            ReRender();
        }
    }

    protected override bool HasRimArc => true;

    /// <summary>
    /// MathF.Round takes halves to the even neighbour: 44.5 becomes 44 and 45.5 becomes 46.
    /// </summary>
    protected override float RoundAngle(float input) => MathF.Round(input);

    /// <summary>
    /// The handle goes from 0.3 to 0.6 * 0.3 = 0.18.
    /// </summary>
    protected override void OnDragStart() => FadeHandle(FADE_COLOR_RATIO * Shade, Easing.QuadIn);

    protected override void OnDragEnd() => FadeHandle(Shade, Easing.QuadOut);

    private static SKColorF Grey(float shade, float alpha = 1) => new(shade, shade, shade, alpha);

    private void FadeHandle(float shade, Easing easing)
    {
        // A short drag can end before the first fade does; stopping it keeps the two from setting
        // the shade in turns.
        tweenManager.StopAll();
        // Red stands for the whole colour, since a grey has three equal parts. A handle colour
        // that is not grey would turn grey here.
        var fade = new PropFloat<DarkAngleEditor>(
            dial => dial.AngleHandleColor.Red, (dial, value) => dial.ShadeHandle(value), shade, easing);
        tweenManager.Tween(this).To(ANIM_DURATION, fade).Start();
    }

    /// <summary>
    /// The stroke keeps its own alpha, while the fill is made opaque.
    /// </summary>
    private void ShadeHandle(float shade) =>
        (AngleHandleColor, AngleHandleStrokeColor) = (Grey(shade), Grey(shade, AngleHandleStrokeColor.Alpha));
}
