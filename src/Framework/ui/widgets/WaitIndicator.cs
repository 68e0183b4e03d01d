/*
 * Draws a waiting sign by hand on a canvas. The scheduled repaint keeps Draw running, and the
 * angle comes from the app's clock, so no state is kept between frames.
 */
using SkiaSharp;
using Toolkit;

namespace Tessary.Framework;

/// <summary>A turning ring on a white disc. It needs no package, so it also shows before any has loaded.</summary>
internal sealed class WaitIndicator : VisualElement
{
    private const float Size = 72, RingRadius = 18, DegreesPerSecond = 360, RingDegrees = 270;

    public WaitIndicator()
    {
        style.width = style.height = Size;
        schedule.Every(1, MarkDirtyRepaint);
    }

    protected override void Draw(SKCanvas canvas)
    {
        const float Middle = Size / 2;
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        canvas.DrawCircle(Middle, Middle, Middle, paint);
        // The same paint serves both shapes, so the disc has to be drawn before it turns into a
        // stroke.
        paint.Color = new SKColor(0xFF4B8DF8);
        paint.IsStroke = true;
        paint.StrokeWidth = 5;
        paint.StrokeCap = SKStrokeCap.Round;
        var ring = new SKRect(Middle - RingRadius, Middle - RingRadius, Middle + RingRadius, Middle + RingRadius);
        // At 1.25 seconds the arc starts at 450 % 360 = 90 degrees.
        canvas.DrawArc(ring, AppEnvironment.Time * DegreesPerSecond % 360, RingDegrees, useCenter: false, paint);
    }
}
