using System.Numerics;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

public sealed partial class SVGRenderer
{
    /// <summary>Hands an elliptical arc on as cubic curves, or as a line when it has no radius.</summary>
    private static void arcTo(float lastX, float lastY, float rx, float ry, float angle, bool largeArcFlag, bool sweepFlag,
        float x, float y, IPathInterface pather)
    {
        if (lastX == x && lastY == y) return;
        Vector2[] points = EllipticalArc.ToCurves(new(lastX, lastY), rx, ry, angle, largeArcFlag, sweepFlag, new(x, y));
        if (points.Length == 0) pather.LineTo(x, y);
        for (int i = 0; i < points.Length; i += 3)
            pather.CubicTo(points[i].X, points[i].Y, points[i + 1].X, points[i + 1].Y, points[i + 2].X, points[i + 2].Y);
    }
}
