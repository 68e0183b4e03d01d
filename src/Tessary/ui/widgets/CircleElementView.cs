using System.Numerics;
using SkiaSharp;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>
/// A ring around a filled circle in the middle of the element, whatever the element's size. The radius is that of the
/// whole, the border width half the width of the ring.
/// </summary>
internal sealed class CircleElementView : RoundedElementView
{
    [ThreadStatic] private static SKPaint? _paint;

    protected override Rect OwnDrawnBounds => new Rect(Centre.X, Centre.Y, 0, 0).Inflate(Radius).Union(localRect);

    private Vector2 Centre => layout.size / 2;

    protected override void Draw(SKCanvas canvas)
    {
        if (contentRect.width < SmallestDrawn || contentRect.height < SmallestDrawn) return;
        SKPaint paint = _paint ??= new() { IsAntialias = true };
        paint.ColorF = BorderColor;
        canvas.DrawCircle(Centre.X, Centre.Y, Radius, paint);
        paint.ColorF = BgColor;
        canvas.DrawCircle(Centre.X, Centre.Y, MathF.Max(0, Radius - 2 * BorderWidth), paint);
    }
}
