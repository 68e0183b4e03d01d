/*
 * Sets up the shared angle dial for sprites: it hands the base class a blue-on-white palette and
 * the sprite sizes, then overrides the rim arc and the rounding.
 */
using SkiaSharp;

namespace Tessary.Blockwork;

/// <summary>The dial on white with which a sprite is turned, in whole degrees.</summary>
internal sealed class LightAngleEditor : AngleEditor
{
    private static readonly SKColorF Accent = new(0.3f, 0.59f, 1);

    private static readonly DialColors Light = new(
        BACK_COLOR: new(0.83f, 0.9f, 1), BACK_STROKE_COLOR: new(0.223f, 0.459f, 0.79f, 0.251f),
        ANGLE_MARKS_COLOR: new(0.17f, 0.34f, 0.58f, 0.36f), ANGLE_CNETER_POINT_COLOR: Accent, ANGLE_LINE_COLOR: Accent,
        ANGLE_GAUGE_COLOR: Accent.WithAlpha(0.35f), ANGLE_HANDLE_COLOR: Accent, ANGLE_HANDLE_STROKE_COLOR: Accent.WithAlpha(0.149f),
        ANGLE_HANDLE_ICON_COLOR: new(1, 1, 1));

    public LightAngleEditor() : base(Light, DialSizes.ForSprites)
    {
        AddToClassList("blockwork-light-angle-editor");
        style.backgroundColor = SKColors.White;
    }

    protected override bool HasRimArc => true;

    /// <summary>
    /// MathF.Round takes a half to the nearest even number, so 44.5 becomes 44 and 45.5 becomes 46.
    /// </summary>
    protected override float RoundAngle(float input) => MathF.Round(input);
}
