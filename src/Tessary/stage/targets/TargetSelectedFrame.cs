using SkiaSharp;
using Tessary.Scenes;

namespace Tessary.VM;

/// <summary>The frame that shows for a moment which sprite was chosen.</summary>
internal sealed class TargetSelectedFrame(Context context)
{
    private const double FadeSeconds = 0.8;

    private readonly SKPaint _line = new() { IsAntialias = true, IsStroke = true, StrokeWidth = 3 };

    private double? _fadeStart;
    private double _alpha;

    /// <summary>The rotation centre of the sprite.</summary>
    public SKPoint Position { get; set; }
    public float Width { get; private set; }
    public float Height { get; private set; }

    public void SetSize(float width, float height) => (Width, Height) = (width, height);

    /// <summary>From 0 to 1. Ends a fade.</summary>
    public void SetAlpha(double alpha)
    {
        (_alpha, _fadeStart) = (alpha, null);
        context.targetManager.OnLookChanged();
    }

    public void FadeOut() => _fadeStart = context.clock.Now;

    /// <summary>From 1 to 0 while the frame fades.</summary>
    public double Alpha => Math.Clamp(_fadeStart is { } start ? 1 - (context.clock.Now - start) / FadeSeconds : _alpha, 0, 1);

    /// <param name="canvas">In stage units.</param>
    public void Draw(SKCanvas canvas)
    {
        double alpha = Alpha;
        if (alpha <= 0) return;
        _line.Color = new SKColor(0x3A, 0x8A, 0xFF, (byte)(alpha * 255));
        canvas.DrawRoundRect(SKRect.Create(Position.X - Width / 2, Position.Y - Height / 2, Width, Height), 6, 6, _line);
    }
}
