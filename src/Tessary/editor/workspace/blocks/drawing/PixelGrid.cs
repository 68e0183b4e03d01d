using SkiaSharp;

namespace Tessary.Blockwork;

/// <summary>
/// The pixels under an element that is being drawn. Shapes whose edges lie on them are sharp at every zoom, and neighbours
/// that share an edge find the same pixel for it.
/// </summary>
internal readonly struct PixelGrid
{
    // Edges often fall exactly between two pixels; rounding errors must not send neighbours different ways.
    private const float Bias = 0.52f;

    private readonly SKMatrix _matrix;

    public PixelGrid(SKMatrix matrix)
    {
        _matrix = matrix;
        Scale = MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY);
    }

    /// <summary>One pixel for each view unit.</summary>
    public static PixelGrid Units => new(SKMatrix.Identity);

    /// <summary>Pixels for each view unit.</summary>
    public float Scale { get; }

    /// <summary>In whole pixels from the element's left edge.</summary>
    public float X(float units) => Snap(units * Scale + _matrix.TransX) - Snap(_matrix.TransX);

    /// <summary>In whole pixels from the element's top edge.</summary>
    public float Y(float units) => Snap(units * Scale + _matrix.TransY) - Snap(_matrix.TransY);

    /// <summary>The width of a line in whole pixels; no line vanishes.</summary>
    public float Line(float units) => units <= 0 ? 0 : MathF.Max(1, MathF.Round(units * Scale));

    /// <summary>Lets the canvas count in pixels from the element's corner, moved by <paramref name="shift"/> pixels both ways.</summary>
    public void Enter(SKCanvas canvas, float shift = 0) => canvas.SetMatrix(new SKMatrix(
        _matrix.ScaleX / Scale, _matrix.SkewX / Scale, Snap(_matrix.TransX) + shift,
        _matrix.SkewY / Scale, _matrix.ScaleY / Scale, Snap(_matrix.TransY) + shift, 0, 0, 1));

    private static float Snap(float pixels) => MathF.Floor(pixels + Bias);
}
