/*
 * Keeps a subpath as a list of anchors, where the segment between two neighbours uses the first
 * one's handle2 and the second one's handle1, both as offsets. Begin starts the list, the drawing
 * methods append to it, and the relative ones add LastPoint and pass on to the absolute ones. A
 * closed path has one more segment, from the last anchor to the first, without repeating a point.
 * Editing works on the same list, and GetStrokePath turns it into an outline for the graphics
 * library.
 */
using System.Numerics;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>One subpath: anchors joined by cubic segments.</summary>
public sealed partial class SvgBezierPath
{
    /// <summary>Null until the path is begun.</summary>
    public List<SvgBezierPoint>? points;
    /// <summary>
    /// Code that walks the segments must wrap round to the first point when this is set.
    /// </summary>
    public bool closed;

    public bool Selected { get; set; }

    /// <summary>
    /// A path that is begun but empty counts as wholly selected, because All holds for an empty
    /// list; a null list does not.
    /// </summary>
    public bool AllPointSelected => points != null && points.All(point => point.pointSelected);

    /// <summary>
    /// The origin stands in when there are no points.
    /// </summary>
    public Vector2 LastPoint => points is [.., SvgBezierPoint last] ? last.point : Vector2.Zero;

    private List<SvgBezierPoint> BegunPoints => points ?? throw new InvalidOperationException("The path has not been begun.");

    /// <summary>
    /// Replaces the list, so earlier points are dropped from this path.
    /// </summary>
    public void Begin(float x, float y)
    {
        points = [new(new Vector2(x, y))];
        closed = false;
    }

    public void LineTo(float x, float y) => BegunPoints.Add(new(new Vector2(x, y)));

    /// <summary>
    /// Control points come in absolute and are stored as offsets: after a last point at (10, 0), a
    /// first control point at (15, 5) becomes the handle (5, 5). The last point's outgoing handle
    /// is overwritten.
    /// </summary>
    public void CubicTo(float x1, float y1, float x2, float y2, float x3, float y3)
    {
        Vector2 end = new(x3, y3);
        SvgBezierPoint last = BegunPoints[^1];
        last.handle2 = new Vector2(x1, y1) - last.point;
        BegunPoints.Add(new(end, new Vector2(x2, y2) - end, Vector2.Zero));
    }

    /// <summary>Uses the control point for both handles, which bends more than a quadratic curve does.</summary>
    public void QuadTo(float x1, float y1, float x2, float y2) => CubicTo(x1, y1, x1, y1, x2, y2);

    public void Close() => closed = true;

    public void RLineTo(float dx, float dy)
    {
        Vector2 o = LastPoint;
        LineTo(o.X + dx, o.Y + dy);
    }

    public void RCubicTo(float x1, float y1, float x2, float y2, float x3, float y3)
    {
        // All three places are relative to the same point, the one before the curve.
        Vector2 o = LastPoint;
        CubicTo(o.X + x1, o.Y + y1, o.X + x2, o.Y + y2, o.X + x3, o.Y + y3);
    }

    public void RQuadTo(float x1, float y1, float x2, float y2)
    {
        Vector2 o = LastPoint;
        QuadTo(o.X + x1, o.Y + y1, o.X + x2, o.Y + y2);
    }

    public void RArcTo(float rx, float ry, float xAxisRotation, bool largeArcFlag, bool sweepFlag, float dx, float dy)
    {
        // Only the end point is relative; radii, rotation and flags pass unchanged.
        Vector2 o = LastPoint;
        ArcTo(rx, ry, xAxisRotation, largeArcFlag, sweepFlag, o.X + dx, o.Y + dy);
    }

    public void UnSelectAllPoints()
    {
        foreach (SvgBezierPoint point in points ?? []) point.UnSelect();
    }

    /// <summary>Runs the path the other way round; its points lose their selection.</summary>
    public void Reverse()
    {
        if (points == null) return;
        points.Reverse();
        // The handles swap too, because the one that led into a point now leads out of it.
        points = [.. points.Select(p => new SvgBezierPoint(p.point, p.handle2, p.handle1))];
    }

    public SvgBezierPath Clone() => new()
    {
        points = points == null ? null : [.. points.Select(point => new SvgBezierPoint(point))],
        closed = closed,
        Selected = Selected,
    };

    /// <summary>Puts a new point onto the segment nearest to a place, without changing the curve. Null when none is near enough.</summary>
    public SvgBezierPoint? InsertBezierPoint(Vector2 pos, float tolerance)
    {
        if (points == null || points.Count < 2) return null;
        int hit = -1;
        float best = float.MaxValue, time = 0;
        // An open path has no segment from its last point to its first.
        int segments = closed ? points.Count : points.Count - 1;
        for (int i = 0; i < segments; i++)
        {
            SvgBezierPoint from = points[i], to = points[(i + 1) % points.Count];
            bool isHit = SvgBezierCurve.GetHitPointOnCurve(
                from.point, from.handle2, to.handle1, to.point, pos, tolerance, out float distance, out float t);
            // Keeps the nearest hit; at equal distance the earlier segment wins.
            if (!isHit || distance >= best) continue;
            (hit, best, time) = (i, distance, t);
        }
        if (hit < 0) return null;

        // Split has already shortened the neighbours' handles, so the new point must go between
        // them for the curve to keep its shape. On the closing segment, hit + 1 equals the count
        // and the point goes to the end.
        SvgBezierPoint inserted = Split(points[hit], points[(hit + 1) % points.Count], time);
        points.Insert(hit + 1, inserted);
        return inserted;
    }

    /// <summary>
    /// De Casteljau's construction. From 0 to 8 on one axis, with zero handles and t = 0.5, q is 0,
    /// 4, 8 and r is 2, 6, so the new point is at 4 with handles -2 and 2. Both given points are
    /// changed.
    /// </summary>
    private static SvgBezierPoint Split(SvgBezierPoint from, SvgBezierPoint to, float t)
    {
        Vector2 p0 = from.point, p1 = p0 + from.handle2, p3 = to.point, p2 = p3 + to.handle1;
        Vector2 q0 = Vector2.Lerp(p0, p1, t), q1 = Vector2.Lerp(p1, p2, t), q2 = Vector2.Lerp(p2, p3, t);
        Vector2 r0 = Vector2.Lerp(q0, q1, t), r1 = Vector2.Lerp(q1, q2, t), middle = Vector2.Lerp(r0, r1, t);
        from.handle2 = q0 - p0;
        to.handle1 = q2 - p3;
        return new(middle, r0 - middle, r1 - middle);
    }

    /// <summary>A thin closed band along the path, so that lines can be hit like areas.</summary>
    public SKPath GetStrokePath()
    {
        using var path = new SKPathBuilder();
        if (points == null || points.Count < 2) return path.Detach();
        // Moves the way back aside, so that the band has some area. The shift is about 0.14 long,
        // less than the 0.2 within which SvgBezierCurve.IsNear takes two places as one.
        var offset = new SKPoint(0.1f, 0.1f);
        path.MoveTo(points[0].Point);
        for (int i = 1; i < points.Count; i++) path.CubicTo(points[i - 1].Handle2, points[i].Handle1, points[i].Point);
        if (closed)
        {
            // The closing segment is drawn out and straight back here, since the loops on either
            // side cover just the segments between neighbours in the list.
            SvgBezierPoint first = points[0], last = points[^1];
            path.CubicTo(last.Handle2, first.Handle1, first.Point);
            path.CubicTo(first.Handle1 + offset, last.Handle2 + offset, last.Point + offset);
        }
        // Walks back with each segment's handles in swapped order; Close then joins the shifted
        // start to the real one.
        for (int i = points.Count - 1; i > 0; i--)
            path.CubicTo(points[i].Handle1 + offset, points[i - 1].Handle2 + offset, points[i - 1].Point + offset);
        path.Close();
        return path.Detach();
    }
}
