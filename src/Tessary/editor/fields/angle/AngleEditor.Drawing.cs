/*
 * Paints the dial with Skia, from back to front. The constructor has GenerateFixedMesh store the
 * ends of the marks, and a repaint goes through Draw to OnGenerateVisualContent, which reads the
 * angle, Colors and Sizes afresh. A changed angle or colour therefore shows only after a repaint,
 * which ReRender asks for.
 */
using System.Numerics;
using SkiaSharp;

namespace Tessary.Blockwork;

internal partial class AngleEditor
{
    /// <summary>
    /// 360 / 24 puts the marks 15 degrees apart, the same as StepDegrees, so a handle dragged in
    /// those steps lines up with a mark.
    /// </summary>
    private const int MarkCount = 24;

    private readonly SKPaint _paint = new() { IsAntialias = true };
    private SKPoint[] marks = []; // the two ends of each

    /// <summary>The swept part of the rim is drawn in the colour of the lines.</summary>
    protected virtual bool HasRimArc => false;

    /// <summary>Works out what stays the same while the dial turns.</summary>
    protected virtual void GenerateFixedMesh()
    {
        marks = new SKPoint[2 * MarkCount];
        for (int i = 0; i < MarkCount; i++)
        {
            Vector2 way = Towards(i * 360f / MarkCount);
            marks[2 * i] = GetOrigin() + way * Sizes.AngleMarkInnerRadius;
            marks[2 * i + 1] = GetOrigin() + way * Sizes.AngleMarkOuterRadius;
        }
    }

    protected sealed override void Draw(SKCanvas canvas) => OnGenerateVisualContent(canvas);

    protected virtual void OnGenerateVisualContent(SKCanvas canvas)
    {
        SKPoint origin = GetOrigin(), handle = GetMovePointByAngle(currentAngle);
        float face = Sizes.Radius - Sizes.BackStrokeWidth;
        canvas.DrawCircle(origin, Sizes.Radius, Fill(Colors.BACK_STROKE_COLOR));
        canvas.DrawCircle(origin, face, Fill(Colors.BACK_COLOR));
        canvas.DrawPoints(SKPointMode.Lines, marks, Stroke(Colors.ANGLE_MARKS_COLOR, Sizes.AngleMarkWidth));

        var disc = new SKRect(origin.X - face, origin.Y - face, origin.X + face, origin.Y + face);
        // Skia measures clockwise from the right, so -90 starts at the top. The wrapped angle
        // makes the sweep take the shorter way: 270 is drawn as -90, counter-clockwise.
        canvas.DrawArc(disc, -90, CurrentAngle, useCenter: true, Fill(Colors.ANGLE_GAUGE_COLOR));
        if (HasRimArc) canvas.DrawArc(disc, -90, CurrentAngle, useCenter: false, Stroke(Colors.ANGLE_LINE_COLOR, Sizes.BackStrokeWidth));

        canvas.DrawCircle(origin, Sizes.CenterRadius, Fill(Colors.ANGLE_CNETER_POINT_COLOR));
        canvas.DrawLine(origin, GetMovePointByAngle(0), Stroke(Colors.ANGLE_LINE_COLOR, Sizes.AngleLineWidth));
        canvas.DrawLine(origin, handle, Stroke(Colors.ANGLE_LINE_COLOR, Sizes.AngleLineWidth));
        canvas.DrawCircle(handle, Sizes.HandleRadius + Sizes.HandleGlowWidth, Fill(Colors.ANGLE_HANDLE_STROKE_COLOR));
        canvas.DrawCircle(handle, Sizes.HandleRadius, Fill(Colors.ANGLE_HANDLE_COLOR));
    }

    /// <summary>
    /// Fill and Stroke return the same shared paint, so its settings last only until the next call
    /// of either.
    /// </summary>
    private SKPaint Fill(SKColorF color)
    {
        (_paint.ColorF, _paint.IsStroke) = (color, false);
        return _paint;
    }

    private SKPaint Stroke(SKColorF color, float width)
    {
        (_paint.ColorF, _paint.IsStroke, _paint.StrokeWidth) = (color, true, width);
        return _paint;
    }
}
