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
}
