/*
 * Builds subpaths for common shapes and appends arcs to an existing one. Straight shapes are
 * anchors without handles, while round ones join quarter arcs whose handles are the radius times
 * QuarterArc. The closed shapes are new paths that do not repeat their first point, and rectangles
 * and ellipses run the same way round. ArcTo instead extends this path through CubicTo, or LineTo
 * when the arc yields no curves.
 */
using System.Numerics;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

// Ready-made shapes and arcs.
public sealed partial class SvgBezierPath
{
    // Handle length of a quarter circle: on average nearer to the circle than the usual 0.5522847.
    private const float QuarterArc = 0.55191505f;

    public static SvgBezierPath MakeLine(Vector2 from, Vector2 to) => MakePolyline([from, to]);

    /// <summary>
    /// Null gives an empty list rather than null points, so the path counts as begun.
    /// </summary>
    public static SvgBezierPath MakePolyline(Vector2[]? vertices) =>
        new() { points = [.. (vertices ?? []).Select(vertex => new SvgBezierPoint(vertex))] };

    public static SvgBezierPath MakePolygon(Vector2[]? vertices)
    {
        SvgBezierPath path = MakePolyline(vertices);
        path.closed = true;
        return path;
    }

    /// <summary>
    /// Goes from the top left down the left side, the same way round as MakeEllipse when y points
    /// down.
    /// </summary>
    public static SvgBezierPath MakeRectangle(SKRect rect) =>
        MakePolygon([new(rect.Left, rect.Top), new(rect.Left, rect.Bottom), new(rect.Right, rect.Bottom), new(rect.Right, rect.Top)]);

    /// <summary>
    /// Takes an ellipse's anchors and drops the handles: radii 3 and 2 around the origin give (0,
    /// 2), (3, 0), (0, -2) and (-3, 0).
    /// </summary>
    public static SvgBezierPath MakeDiamond(Vector2 center, float radiusX, float radiusY) =>
        MakePolygon([.. MakeEllipse(center, radiusX, radiusY).points!.Select(corner => corner.point)]); // makers give points

    public static SvgBezierPath MakeCircle(Vector2 center, float radius) => MakeEllipse(center, radius, radius);

    public static SvgBezierPath MakeEllipse(Vector2 center, float radiusX, float radiusY)
    {
        // A radius of 100 gives handles about 55.2 long. The two handles at an anchor are
        // opposite, which keeps the joins smooth.
        Vector2 along = new(radiusX * QuarterArc, 0), down = new(0, radiusY * QuarterArc);
        return Closed(
            new(center + new Vector2(0, radiusY), -along, along),
            new(center + new Vector2(radiusX, 0), down, -down),
            new(center - new Vector2(0, radiusY), along, -along),
            new(center - new Vector2(radiusX, 0), -down, down));
    }

    /// <summary>A side too short for its two corners gets a single point in its middle.</summary>
    public static SvgBezierPath MakeRoundRectangle(SKRect rect, float radiusX, float radiusY)
    {
        const float shortest = 1e-6f;
        if (radiusX <= 0 || radiusY <= 0) return MakeRectangle(rect);
        Vector2 center = new(rect.MidX, rect.MidY), half = new(rect.Width / 2, rect.Height / 2);
        // A radius may not exceed half its side. In a rectangle of 100 by 40, radii of 30 become
        // 30 and 20; the left and right sides then have no straight part, and six points remain.
        float rx = Math.Min(radiusX, half.X), ry = Math.Min(radiusY, half.Y);
        bool hasWideSides = half.X - rx >= shortest, hasTallSides = half.Y - ry >= shortest;
        if (!hasWideSides && !hasTallSides) return MakeEllipse(center, half.X, half.Y);

        Vector2 along = new(rx * QuarterArc, 0), down = new(0, ry * QuarterArc);
        Vector2 alongSide = new(half.X - rx, 0), downSide = new(0, half.Y - ry);
        var corners = new List<SvgBezierPoint>();
        // The half side points the way the outline runs, hence the signs: bottom, right, top,
        // left.
        AddSide(corners, center + new Vector2(0, half.Y), alongSide, along, hasWideSides);
        AddSide(corners, center + new Vector2(half.X, 0), -downSide, -down, hasTallSides);
        AddSide(corners, center - new Vector2(0, half.Y), -alongSide, -along, hasWideSides);
        AddSide(corners, center - new Vector2(half.X, 0), downSide, down, hasTallSides);
        return Closed([.. corners]);
    }

    /// <summary>A line of some width with round ends.</summary>
    public static SvgBezierPath MakeStroke(Vector2 start, Vector2 end, float strokeWidth)
    {
        // Half the width along the line and half across it. A width of 10 from left to right gives
        // (5, 0) and (0, -5).
        Vector2 ahead = (end - start).Unit() * (strokeWidth / 2), aside = new(ahead.Y, -ahead.X);
        Vector2 k1 = ahead * QuarterArc, k2 = aside * QuarterArc;
        // Two quarter arcs round each end, through the point that lies half a width beyond it. The
        // zero handles belong to the two straight sides.
        return Closed(
            new(start + aside, Vector2.Zero, -k1),
            new(start - ahead, k2, -k2),
            new(start - aside, -k1, Vector2.Zero),
            new(end - aside, Vector2.Zero, k1),
            new(end + ahead, -k2, k2),
            new(end + aside, k1, Vector2.Zero));
    }

    /// <summary>An SVG arc from the last point, as cubic curves.</summary>
    public void ArcTo(float rx, float ry, float xAxisRotation, bool largeArcFlag, bool sweepFlag, float x, float y)
    {
        // Read before anything is added, since each added curve moves the last point.
        Vector2 from = LastPoint, to = new(x, y);
        if (from == to) return;
        Vector2[] curves = EllipticalArc.ToCurves(from, rx, ry, xAxisRotation, largeArcFlag, sweepFlag, to);
        // Without curves the line still reaches the end point, and the loop below has nothing to
        // do. Otherwise the array holds threes: two control points and an end.
        if (curves.Length == 0) LineTo(x, y);
        for (int i = 0; i < curves.Length; i += 3)
            CubicTo(curves[i].X, curves[i].Y, curves[i + 1].X, curves[i + 1].Y, curves[i + 2].X, curves[i + 2].Y);
    }

    private static SvgBezierPath Closed(params SvgBezierPoint[] corners) => new() { points = [.. corners], closed = true };

    private static void AddSide(List<SvgBezierPoint> corners, Vector2 middle, Vector2 halfSide, Vector2 handle, bool isStraight)
    {
        if (isStraight)
        {
            // The two points face each other without handles, which keeps the side straight; the
            // outer handles belong to the corner arcs.
            corners.Add(new(middle - halfSide, -handle, Vector2.Zero));
            corners.Add(new(middle + halfSide, Vector2.Zero, handle));
        }
        else corners.Add(new(middle, -handle, handle));
    }
}
