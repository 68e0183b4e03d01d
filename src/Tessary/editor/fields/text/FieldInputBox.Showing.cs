using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The box opens with a ring that grows around it while its text shrinks to the size of the block's.</summary>
internal partial class FieldInputBox
{
    public const int ANIMATION_TIME = 250; // ms
    public const int ANIM_REFRACE_PERIOD = 16; // ms

    private readonly SKPaint _fill = new() { IsAntialias = true };
    private SKColorF borderColor;
    private SKColorF outlineColor;
    private SKColorF backgroundColor;
    private float outlineWidth;
    private float inputBoxScale = 1;
    private ScheduledItem? _animation;

    public static float InitFontSize => VEStaticData.isDravo ? 26 : 15;

    public static float FinalFontSize => VEStaticData.isDravo ? 17.7f : 13;

    public static float OutlineWidth => VEStaticData.isDravo ? 7 : 4;

    public static float BorderLineWidth => VEStaticData.isDravo ? 2 : 1;

    protected override Rect OwnDrawnBounds => localRect.Inflate(OutlineWidth * Zoom);

    private static float FinalTextScale => FinalFontSize / InitFontSize;

    /// <param name="size">Of the field, without the zoom.</param>
    /// <param name="hasFocus">Takes the keyboard, at once so that no key is lost, with all text selected.</param>
    public virtual void Show(Vector2 size, float labelMargin, float scale, SKColorF borderColor, SKColorF outlineColor, bool hasFocus)
    {
        (Zoom, this.borderColor, this.outlineColor) = (scale, borderColor, outlineColor);
        InitState(size, labelMargin, borderColor, outlineColor);
        pickingMode = PickingMode.Position;
        if (hasFocus) InputBox.SuperFocus();
        Animate(true, EasingExecutor.CubicOut);
    }

    /// <summary>The box stays where it is until its host removes it.</summary>
    public virtual void Hide()
    {
        InputBox.SuperBlur();
        SelectRange(0, 0);
        pickingMode = PickingMode.IgnoreSubtree;
        Animate(false, EasingExecutor.CubicIn);
    }

    /// <param name="animFactor">How far the opening or closing has come, from 0 to 1.</param>
    protected virtual void AnimStep(bool show, float animFactor)
    {
        inputboxAnchor.scale = new(inputBoxScale);
        MarkDirtyRepaint();
    }

    protected override void Draw(SKCanvas canvas)
    {
        if (!contentRect.isEmpty) OnGenerateVisualContent(canvas);
    }

    protected virtual void OnGenerateVisualContent(SKCanvas canvas)
    {
        DrawCapsule(outlineWidth, outlineColor);
        DrawCapsule(0, borderColor);
        DrawCapsule(-BorderLineWidth, backgroundColor);

        void DrawCapsule(float beyondEdge, SKColorF colour)
        {
            Rect box = localRect.Inflate(beyondEdge * Zoom);
            _fill.ColorF = colour;
            canvas.DrawRoundRect(box.x, box.y, box.width, box.height, box.height / 2, box.height / 2, _fill);
        }
    }

    private void Animate(bool show, Func<float, float> easing)
    {
        _animation?.Pause();
        float animTime = 0;
        _animation = schedule.Every(ANIM_REFRACE_PERIOD, timer =>
        {
            ShowOpening(show, easing(MathF.Min(1, animTime / ANIMATION_TIME)));
            if (animTime >= ANIMATION_TIME) _animation?.Pause();
            animTime += timer.deltaTime;
        });
    }

    private void ShowOpening(bool show, float animFactor)
    {
        float open = show ? animFactor : 1 - animFactor;
        outlineWidth = open * OutlineWidth;
        inputBoxScale = float.Lerp(1, FinalTextScale, open);
        AnimStep(show, animFactor);
    }
}
