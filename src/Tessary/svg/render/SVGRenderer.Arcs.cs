/*
 * Turns an elliptical arc, given by its two end points and two flags, into cubic curves for a path
 * receiver. `arcTo` works out the centre and the angles in a frame where the ellipse stands
 * upright and the middle of the chord is the origin. `arcToBeziers` then cuts the angle into
 * curves on the unit circle, and `arcTo` stretches, turns and moves their points back. No state is
 * kept, so the caller has to pass the point where the path stands now.
 */
using SkiaSharp;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

internal sealed partial class SVGRenderer
{
    /// <summary>Hands an elliptical arc on as cubic curves, or as a line when it has no radius.</summary>
    private static void arcTo(float lastX, float lastY, float rx, float ry, float angle, bool largeArcFlag, bool sweepFlag, float x, float y, IPathInterface pather)
    {
        // Equal ends draw nothing, even with the flag for the large arc: countless ellipses would
        // fit.
        if (lastX == x && lastY == y) return;
        if (rx == 0 || ry == 0)
        {
            pather.LineTo(x, y);
            return;
        }

        double radians = angle % 360 * Math.PI / 180;
        (double sin, double cos) = Math.SinCos(radians);
        double dx = (lastX - (double)x) / 2, dy = (lastY - (double)y) / 2;
        // Turned back by the angle, the start is at (x1, y1) and the end at (-x1, -y1).
        double x1 = cos * dx + sin * dy, y1 = -sin * dx + cos * dy;

        // Radii too small to reach the end point grow until they do.
        double a = Math.Abs(rx), b = Math.Abs(ry);
        double check = x1 * x1 / (a * a) + y1 * y1 / (b * b);
        if (check > 0.99999)
        {
            // With both radii 5 and ends 20 apart, check is 4 and the radii become about 10.0001.
            // The small surplus keeps the root below from falling under zero.
            double grow = Math.Sqrt(check) * 1.00001;
            a *= grow;
            b *= grow;
        }

        double reach = a * a * y1 * y1 + b * b * x1 * x1;
        // Two ellipses pass through both ends; the flags choose the centre by this sign.
        double root = Math.Sqrt(Math.Max(0, (a * a * b * b - reach) / reach)) * (largeArcFlag == sweepFlag ? -1 : 1);
        double centreX = root * a * y1 / b, centreY = -root * b * x1 / a;
        double ux = (x1 - centreX) / a, uy = (y1 - centreY) / b;
        double vx = (-x1 - centreX) / a, vy = (-y1 - centreY) / b;

        double start = Math.Atan2(uy, ux);
        double extent = checkedArcCos((ux * vx + uy * vy) / Math.Sqrt((ux * ux + uy * uy) * (vx * vx + vy * vy)));
        if (ux * vy - uy * vx < 0) extent = -extent;
        // Without an angle there would be no curves, and setting the last point below would fail.
        if (extent == 0 || double.IsNaN(extent))
        {
            pather.LineTo(x, y);
            return;
        }
        // The angle so far is the shorter way. If the flag wants the other direction, 90 degrees
        // become -270.
        if (!sweepFlag && extent > 0) extent -= 2 * Math.PI;
        else if (sweepFlag && extent < 0) extent += 2 * Math.PI;

        SKPoint[] points = arcToBeziers(start, extent);
        for (int i = 0; i < points.Length; i++)
        {
            double px = points[i].X * a, py = points[i].Y * b;
            points[i] = new(
                (float)((lastX + (double)x) / 2 + cos * (centreX + px) - sin * (centreY + py)),
                (float)((lastY + (double)y) / 2 + sin * (centreX + px) + cos * (centreY + py)));
        }
        // The exact end replaces the calculated one, so that rounding leaves no gap before the
        // next segment.
        points[^1] = new(x, y);
        for (int i = 0; i < points.Length; i += 3)
            pather.CubicTo(points[i].X, points[i].Y, points[i + 1].X, points[i + 1].Y, points[i + 2].X, points[i + 2].Y);
    }

    /// <summary>An arc of the unit circle as cubic curves, three points each.</summary>
    private static SKPoint[] arcToBeziers(double angleStart, double angleExtent)
    {
        // A curve spans a quarter turn at most. Rounding to float first keeps a tiny excess from
        // costing one more: half a circle gives 2 curves, 6 points.
        int segments = (int)Math.Ceiling((float)(Math.Abs(angleExtent) * 2 / Math.PI));
        double step = angleExtent / segments;
        // Length of the handles, about 0.5523 for a quarter turn. It is negative for a negative
        // step, which turns the handles round with the direction.
        double handle = 4.0 / 3 * Math.Sin(step / 2) / (1 + Math.Cos(step / 2));
        var points = new SKPoint[segments * 3];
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

    /// <summary>
    /// Rounding can carry a cosine just past 1, where Acos gives NaN. A NaN that comes in passes
    /// through to the caller's check.
    /// </summary>
    private static double checkedArcCos(double value) => value < -1 ? Math.PI : value > 1 ? 0 : Math.Acos(value);
}
