using System.Numerics;

namespace Tessary.SvgEngine;

/// <summary>Turns the arcs of SVG paths, which are given by their ends, into cubic curves.</summary>
public static class EllipticalArc
{
    /// <summary>Three points for each curve: its two handles and its end. None for an arc that is a straight line.</summary>
    /// <param name="angle">Degrees by which the ellipse is turned.</param>
    public static Vector2[] ToCurves(Vector2 from, float rx, float ry, float angle, bool largeArcFlag, bool sweepFlag, Vector2 to)
    {
        if (rx == 0 || ry == 0) return [];
        (double sin, double cos) = Math.SinCos(angle % 360 * Math.PI / 180);
        double dx = (from.X - (double)to.X) / 2, dy = (from.Y - (double)to.Y) / 2;
        double x1 = cos * dx + sin * dy, y1 = -sin * dx + cos * dy;

        // Radii too small to reach the end point grow until they do.
        double a = Math.Abs(rx), b = Math.Abs(ry);
        double check = x1 * x1 / (a * a) + y1 * y1 / (b * b);
        if (check > 0.99999)
        {
            double grow = Math.Sqrt(check) * 1.00001;
            a *= grow;
            b *= grow;
        }

        double reach = a * a * y1 * y1 + b * b * x1 * x1;
        double root = Math.Sqrt(Math.Max(0, (a * a * b * b - reach) / reach)) * (largeArcFlag == sweepFlag ? -1 : 1);
        double centreX = root * a * y1 / b, centreY = -root * b * x1 / a;
        double ux = (x1 - centreX) / a, uy = (y1 - centreY) / b;
        double vx = (-x1 - centreX) / a, vy = (-y1 - centreY) / b;

        double start = Math.Atan2(uy, ux);
        double extent = checkedArcCos((ux * vx + uy * vy) / Math.Sqrt((ux * ux + uy * uy) * (vx * vx + vy * vy)));
        if (ux * vy - uy * vx < 0) extent = -extent;
        if (extent == 0 || double.IsNaN(extent)) return [];
        if (!sweepFlag && extent > 0) extent -= 2 * Math.PI;
        else if (sweepFlag && extent < 0) extent += 2 * Math.PI;

        Vector2[] points = arcToBeziers(start, extent);
        for (int i = 0; i < points.Length; i++)
        {
            double px = points[i].X * a, py = points[i].Y * b;
            points[i] = new(
                (float)((from.X + (double)to.X) / 2 + cos * (centreX + px) - sin * (centreY + py)),
                (float)((from.Y + (double)to.Y) / 2 + sin * (centreX + px) + cos * (centreY + py)));
        }
        points[^1] = to;
        return points;
    }

    /// <summary>An arc of the unit circle as cubic curves, three points each.</summary>
    private static Vector2[] arcToBeziers(double angleStart, double angleExtent)
    {
        int segments = (int)Math.Ceiling((float)(Math.Abs(angleExtent) * 2 / Math.PI));
        double step = angleExtent / segments;
        double handle = 4.0 / 3 * Math.Sin(step / 2) / (1 + Math.Cos(step / 2));
        var points = new Vector2[segments * 3];
        for (int i = 0; i < segments; i++)
        {
            (double sin, double cos) = Math.SinCos(angleStart + i * step);
            points[i * 3] = new((float)(cos - handle * sin), (float)(sin + handle * cos));
            (sin, cos) = Math.SinCos(angleStart + (i + 1) * step);
            points[i * 3 + 1] = new((float)(cos + handle * sin), (float)(sin - handle * cos));
            points[i * 3 + 2] = new((float)cos, (float)sin);
        }
        return points;
    }

    private static double checkedArcCos(double value) => Math.Acos(Math.Clamp(value, -1, 1));
}
