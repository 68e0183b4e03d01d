using System.Numerics;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

// Where a subpath runs. Worked out here, because asking the graphics library costs an object for each question.
public sealed partial class SvgBezierPath
{
    private int SegmentCount => (points?.Count ?? 0) switch
    {
        < 2 => 0,
        var count => closed ? count : count - 1,
    };

    /// <summary>The extremes of the curve itself, not of its handles. Null with fewer than two points.</summary>
    public SKRect? CalcBoundingRect()
    {
        if (points is not { Count: >= 2 }) return null;
        Vector2 min = points[0].point, max = min;
        foreach (SvgBezierPoint corner in points) (min, max) = (Vector2.Min(min, corner.point), Vector2.Max(max, corner.point));

        for (int i = 0; i < SegmentCount; i++)
        {
            SvgBezierPoint from = points[i], to = points[(i + 1) % points.Count];
            Vector2 p0 = from.point, p1 = p0 + from.handle2, p3 = to.point, p2 = p3 + to.handle1;
            Widen(ref min.X, ref max.X, p0.X, p1.X, p2.X, p3.X);
            Widen(ref min.Y, ref max.Y, p0.Y, p1.Y, p2.Y, p3.Y);
        }

        return new(min.X, min.Y, max.X, max.Y);
    }

    /// <summary>Whether the line itself, not its inside, meets an area.</summary>
    public bool RunsThrough(SKPath area) => RunsThrough(area.Bounds, area);

    /// <param name="area">Null for all of <paramref name="bounds"/>.</param>
    public bool RunsThrough(SKRect bounds, SKPath? area)
    {
        for (int i = 0; i < SegmentCount; i++)
        {
            SvgBezierPoint from = points![i], to = points[(i + 1) % points.Count]; // segments have points
            if (!Hull(from, to).IntersectsWithInclusive(bounds)) continue;
            int steps = CountSteps(from, to);
            for (int step = 0; step <= steps; step++)
            {
                Vector2 place = PointAt(from, to, (float)step / steps);
                if (bounds.Contains(place.X, place.Y) && area?.Contains(place.X, place.Y) != false) return true;
            }
        }

        return false;
    }

    private static SKRect Hull(SvgBezierPoint from, SvgBezierPoint to) =>
        new(Math.Min(from.MinX, to.MinX), Math.Min(from.MinY, to.MinY), Math.Max(from.MaxX, to.MaxX), Math.Max(from.MaxY, to.MaxY));

    // Enough to look at every unit of the way, also in the middle, where the curve time runs fastest.
    private static int CountSteps(SvgBezierPoint from, SvgBezierPoint to)
    {
        const int fewest = 16, most = 3000;
        float longest = from.handle2.Length() + (to.point + to.handle1 - from.point - from.handle2).Length() + to.handle1.Length();
        return (int)Math.Clamp(longest * 1.5f, fewest, most);
    }

    private static Vector2 PointAt(SvgBezierPoint from, SvgBezierPoint to, float t)
    {
        float u = 1 - t;
        return u * u * (u * from.point + 3 * t * (from.point + from.handle2)) + t * t * (3 * u * (to.point + to.handle1) + t * to.point);
    }

    // Takes in the places where one coordinate of a segment turns back.
    private static void Widen(ref float min, ref float max, float p0, float p1, float p2, float p3)
    {
        if (p1 >= min && p1 <= max && p2 >= min && p2 <= max) return;
        double a = p3 - p0 + 3.0 * (p1 - p2), b = (double)p0 - 2.0 * p1 + p2, c = (double)p1 - p0;
        double q = -(b + Math.CopySign(Math.Sqrt(b * b - a * c), b));
        foreach (double t in (ReadOnlySpan<double>)[q / a, c / q])
        {
            if (t is not (> 0 and < 1)) continue;
            float value = (float)(p0 + t * (3 * c + t * (3 * b + t * a)));
            (min, max) = (Math.Min(min, value), Math.Max(max, value));
        }
    }
}
