using System.Numerics;
using SkiaSharp;

namespace Toolkit;

public static class SkiaExtensions
{
    public static SKRect ToSkia(this in Rect rect) => new(rect.x, rect.y, rect.xMax, rect.yMax);

    public static SKMatrix ToSkia(this in Matrix3x2 matrix) =>
        new(matrix.M11, matrix.M21, matrix.M31, matrix.M12, matrix.M22, matrix.M32, 0, 0, 1);

    /// <summary>Leaves out perspective, which nothing here uses.</summary>
    public static Matrix3x2 ToNumerics(this in SKMatrix matrix) =>
        new(matrix.ScaleX, matrix.SkewY, matrix.SkewX, matrix.ScaleY, matrix.TransX, matrix.TransY);

    /// <summary>Moves the edges of a shape to whole pixels of the canvas, as the toolkit does with its boxes.</summary>
    /// <param name="scale">Pixels a unit. A canvas that is scaled further or turned leaves the shape as it is.</param>
    public static SKRect OnPixels(this SKRect shape, SKCanvas canvas, float scale)
    {
        SKMatrix matrix = canvas.TotalMatrix;
        if (matrix.ScaleX != scale || matrix.ScaleY != scale || matrix.SkewX != 0) return shape;
        return new(X(shape.Left), Y(shape.Top), X(shape.Right), Y(shape.Bottom));

        float X(float edge) => (MathF.Round(edge * scale + matrix.TransX) - matrix.TransX) / scale;
        float Y(float edge) => (MathF.Round(edge * scale + matrix.TransY) - matrix.TransY) / scale;
    }
}
