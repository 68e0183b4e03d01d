using SkiaSharp;

namespace Tessary.VM;

/// <summary>The pen's drawing as the window shows it.</summary>
internal sealed class PenSheet : IDisposable
{
    private readonly SKSurface _surface;
    private SKImage? _shown;

    /// <param name="scale">Pixels for each stage unit.</param>
    /// <param name="before">What was drawn so far, at another scale.</param>
    public PenSheet(float scale, SKImage before)
    {
        Scale = scale;
        int width = (int)MathF.Ceiling(Drawingboard.WIDTH * scale), height = (int)MathF.Ceiling(Drawingboard.HEIGHT * scale);
        // The surface's own order of colours, else showing the sheet is slow.
        _surface = SKSurface.Create(new SKImageInfo(width, height));
        Canvas.DrawImage(before, SKRect.Create(Drawingboard.WIDTH * scale, Drawingboard.HEIGHT * scale),
            new SKSamplingOptions(SKCubicResampler.Mitchell));
        Drawingboard.PrepareCanvas(Canvas, scale);
    }

    public float Scale { get; }

    /// <summary>In stage units, y up. To be asked for again before each change.</summary>
    public SKCanvas Canvas
    {
        get
        {
            // While its picture lives, the surface would copy itself before it is drawn on.
            _shown?.Dispose();
            _shown = null;
            return _surface.Canvas;
        }
    }

    /// <summary>To be asked for again after each change.</summary>
    public SKImage Image => _shown ??= _surface.Snapshot();

    public void Dispose()
    {
        _shown?.Dispose();
        _surface.Dispose();
    }
}
