/*
 * Decides what a pointer or an area touches on a path; both are given in the coordinates of the
 * path's points. Costly tests come last: boxes are compared first, then sample points, and only
 * then does the graphics library intersect the areas. A filled path is judged by its area, an
 * unfilled one by whether a subpath runs through the other shape. The reshape methods also depend
 * on the selection: ReshapeHit finds anchors and handles in selected subpaths only, and
 * ReshapeIntersect adds to that selection, which changes what a later ReshapeHit can find.
 */
using System.Numerics;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

public sealed partial class SvgPath
{
    // How near the pointer must be, in pixels of the screen.
    private const float PointReach = 6.25f, LineReach = 5;

    /// <summary>Whether two areas overlap. Changes neither.</summary>
    public static bool Intersect(SKPath path1, SKPath path2)
    {
        if (!path1.Bounds.IntersectsWith(path2.Bounds)) return false; // most are apart, and the exact test is slow
        // One sample well inside proves an overlap, but finding none proves nothing, so the exact
        // operation then decides. Both directions are tried because either area may lie wholly
        // within the other.
        if (HasPointInside(path1, path2) || HasPointInside(path2, path1)) return true;
        using SKPath? both = path1.Op(path2, SKPathOp.Intersect);
        return both is { PointCount: > 0 };
    }

    /// <summary>A filled path is hit in its fill only; a line near enough when <paramref name="hitStroke"/> is set.</summary>
    public bool HitTest(float x, float y, float zoomScale, bool hitStroke)
    {
        if (hasFill) return FillContains(x, y);
        return hitStroke && hasStroke && strokeWidth > 0 && TouchedSubpath(x, y, (strokeWidth * 0.5f + LineReach) / zoomScale) != null;
    }

    public bool Intersect(SKPath otherPath, bool intersectStroke)
    {
        if (hasFill)
        {
            if (!CalcBoundingRect().IntersectsWithInclusive(otherPath.Bounds)) return false;
            using SKPath? own = GetGraphicsPath();
            return own != null && Intersect(own, otherPath);
        }
        return intersectStroke && hasStroke && strokeWidth > 0 && paths?.Any(path => path.RunsThrough(otherPath)) == true;
    }

    public bool Intersect(SvgPath other, bool intersectStroke)
    {
        using SKPath? area = other.GetGraphicsPath();
        return area != null && Intersect(area, intersectStroke);
    }

    /// <summary>What the reshape tool would grab: an anchor, a handle, an outline or the fill, in this order.</summary>
    public bool ReshapeHit(
        float x, float y, float zoomScale, bool includePoint, out SvgBezierPath? hitpath, out SvgBezierPoint? hitpoint, out int pointtype)
    {
        (hitpath, hitpoint, pointtype) = (null, null, 0);
        // Screen distances are divided by the zoom: at zoomScale 2 an anchor is caught within 6.25
        // / 2 = 3.125 units. The anchors of all selected subpaths are tried before any handle, so
        // a short handle can't hide an anchor.
        if (includePoint && (FindAnchor(new(x, y), PointReach / zoomScale) ?? FindHandle(new(x, y), PointReach / zoomScale)) is { } found)
        {
            (hitpath, hitpoint, pointtype) = found;
            return true;
        }
        float reach = (hasStroke && strokeWidth > 0 ? strokeWidth * 0.5f + LineReach : LineReach) / zoomScale;
        hitpath = TouchedSubpath(x, y, reach);
        // A hit in the fill alone returns true with hitpath still null; callers must expect that.
        return hitpath != null || hasFill && FillContains(x, y);
    }

    /// <summary>Selects every subpath that the area touches, and their points inside it.</summary>
    public bool ReshapeIntersect(SKPath otherPath)
    {
        bool isHit = false;
        foreach (SvgBezierPath path in paths ?? [])
        {
            // Only adds to the selection: points and subpaths that the area misses keep their
            // state.
            if (path.points == null || !path.RunsThrough(otherPath)) continue;
            foreach (SvgBezierPoint point in path.points)
            {
                if (otherPath.Contains(point.point.X, point.point.Y)) point.SelectPoint();
            }
            path.Selected = isHit = true;
        }
        return isHit;
    }

    // A quick look at some places of an outline. One that only lies on the other's edge does not count.
    private static bool HasPointInside(SKPath outline, SKPath area)
    {
        // Samples lie at length * i / 24 for i from 0 to 23, so every 2 units on an outline of
        // length 48. The measure stays on the first contour; what the others touch is left to the
        // exact test.
        const int tries = 24;
        const float margin = 0.05f;
        bool IsInside(SKPoint p) => area.Contains(p.X - margin, p.Y - margin) && area.Contains(p.X + margin, p.Y + margin)
            && area.Contains(p.X - margin, p.Y + margin) && area.Contains(p.X + margin, p.Y - margin);
        using var measure = new SKPathMeasure(outline);
        float length = measure.Length;
        return length > 0 && Enumerable.Range(0, tries).Any(i => IsInside(measure.GetPosition(length * i / tries)));
    }

    private bool FillContains(float x, float y)
    {
        if (!CalcBoundingRect().IntersectsWithInclusive(new(x, y, x, y))) return false;
        using SKPath? own = GetGraphicsPath();
        // The graphics path carries the path's fill rule, so a pointer in a hole is no hit.
        return own?.Contains(x, y) == true;
    }

    private SvgBezierPath? TouchedSubpath(float x, float y, float reach)
    {
        var square = new SKRect(x - reach, y - reach, x + reach, y + reach);
        return paths?.FirstOrDefault(path => path.RunsThrough(square, area: null));
    }

    /// <summary>
    /// The first anchor within reach in list order, which need not be the nearest. The last value
    /// becomes pointtype: 0 for the anchor, 1 for handle1, 2 for handle2.
    /// </summary>
    private (SvgBezierPath, SvgBezierPoint, int)? FindAnchor(Vector2 pointer, float reach)
    {
        foreach (SvgBezierPath path in SelectedPaths)
        {
            foreach (SvgBezierPoint point in path.points ?? [])
            {
                if ((point.point - pointer).Length() < reach) return (path, point, 0);
            }
        }
        return null;
    }

    private (SvgBezierPath, SvgBezierPoint, int)? FindHandle(Vector2 pointer, float reach)
    {
        // Handles are offsets from their point, hence the sum. A zero handle means there is none
        // and would lie on the anchor.
        bool IsNear(SvgBezierPoint point, Vector2 handle) => !handle.IsZero() && (point.point + handle - pointer).Length() < reach;
        foreach (SvgBezierPath path in SelectedPaths.Where(path => !path.AllPointSelected))
        {
            foreach (SvgBezierPoint point in path.points ?? [])
            {
                if (!point.Selected) continue;
                if (IsNear(point, point.handle1)) return (path, point, 1);
                if (IsNear(point, point.handle2)) return (path, point, 2);
            }
        }
        return null;
    }
}
