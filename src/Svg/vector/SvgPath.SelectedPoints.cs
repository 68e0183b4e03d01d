/*
 * Finds, reshapes and deletes the selected points and subpaths of a path. The point queries and
 * both reshaping methods draw on SelectedPoints, which pairs each selected point with its
 * neighbours as a Corner, because whether a point counts as smooth depends on the segments beside
 * it. That sequence is lazy: queries stop at the first match, and a change to one corner is seen
 * when later ones are measured. The two delete methods change the lists directly and report
 * whether the path has become empty.
 */
using System.Numerics;

namespace Tessary.SvgEngine.SimpleSvg;

// Selected points count only in selected subpaths.
public sealed partial class SvgPath
{
    private IEnumerable<SvgBezierPath> SelectedPaths => (paths ?? []).Where(path => path.Selected);

    /// <summary>
    /// Appends to the caller's list and returns only the number added: a list of 3 that grows to 5
    /// gives 2.
    /// </summary>
    public int GetSelectedPoints(List<SvgBezierPoint> points)
    {
        int before = points.Count;
        points.AddRange(SelectedPoints().Select(corner => corner.Point));
        return points.Count - before;
    }

    public bool HasSelectedPoint() => SelectedPoints().Any();

    public bool HasSelectedUncurvedPoint() => SelectedPoints().Any(corner => corner.IsUncurved);

    public bool HasSelectedUnpointedPoint() => SelectedPoints().Any(corner => corner.IsUnpointed);

    /// <summary>Makes corners smooth: their handles become opposite and equally long.</summary>
    public void CurvedSelectedPoints()
    {
        foreach (Corner corner in SelectedPoints())
        {
            if (corner.IsUncurved) MakeSmooth(corner);
        }
    }

    /// <summary>Makes smooth points corners: they lose their handles.</summary>
    public void PointedSelectedPoints()
    {
        foreach (Corner corner in SelectedPoints()) corner.Point.handle1 = corner.Point.handle2 = Vector2.Zero;
    }

    /// <summary>True when no subpath is left.</summary>
    public bool DeleteSelectedPoint()
    {
        paths?.RemoveAll(path =>
        {
            if (!path.Selected) return false;
            // A subpath with all points selected goes as a whole, rather than staying behind
            // without points.
            if (path.points is not { Count: > 0 } points || path.AllPointSelected) return true;
            points.RemoveAll(point => point.pointSelected);
            return false;
        });
        return paths is not { Count: > 0 };
    }

    /// <summary>Removes the selected subpaths and empty ones; true when none is left.</summary>
    public bool DeleteSelectedPath()
    {
        paths?.RemoveAll(path => path.Selected || path.points is not { Count: > 0 });
        return paths is not { Count: > 0 };
    }

    private IEnumerable<Corner> SelectedPoints()
    {
        foreach (SvgBezierPath path in SelectedPaths)
        {
            if (path.points is not { } points) continue;
            // A single closed point is no ring, or it would become its own neighbour.
            bool isRing = path.closed && points.Count > 1;
            for (int i = 0; i < points.Count; i++)
            {
                if (!points[i].pointSelected) continue;
                // The indices wrap around: in a ring of 4, the point before 0 is (0 + 4 - 1) % 4 =
                // 3, and the one after 3 is 0.
                SvgBezierPoint? previous = i > 0 || isRing ? points[(i + points.Count - 1) % points.Count] : null;
                SvgBezierPoint? next = i < points.Count - 1 || isRing ? points[(i + 1) % points.Count] : null;
                yield return new(points[i], previous, next);
            }
        }
    }

    private static void MakeSmooth(Corner corner)
    {
        (SvgBezierPoint point, SvgBezierPoint? a, SvgBezierPoint? b) = corner;
        if (a != null && b != null && point.handle1.IsZero() && point.handle2.IsZero())
        {
            // Parallel to the line between the neighbours. With a at (0, 0), the point at (10, 0)
            // and b at (10, 10), handle1 is 3.9 long and points along (-1, -1).
            point.handle1 = (a.point - b.point).Unit() * LengthBetween(a, point) * HANDLE_RATIO;
        }
        else if (a != null && b == null && point.handle1.IsZero())
        {
            point.handle1 = HandleOfEnd(a, point, 1, a.point - point.point);
        }
        else if (b != null && a == null && point.handle2.IsZero())
        {
            point.handle2 = HandleOfEnd(point, b, 0, b.point - point.point);
        }

        // handle1 wins: when both handles exist but don't line up, handle2 is replaced by its
        // opposite.
        if (!point.handle1.IsZero()) point.handle2 = -point.handle1;
        else if (!point.handle2.IsZero()) point.handle1 = -point.handle2;
    }

    // Leans to the side to which the segment bends.
    private static Vector2 HandleOfEnd(SvgBezierPoint from, SvgBezierPoint to, float time, Vector2 towardsOther)
    {
        // The normal and the direction to the other point are added as unit vectors, so on a
        // straight segment the handle stands at 45 degrees to it.
        float side = SvgBezierCurve.GetCurvature(from.point, from.handle2, to.handle1, to.point, 0.5f) < 0 ? -1 : 1;
        Vector2 normal = SvgBezierCurve.GetNormal(from.point, from.handle2, to.handle1, to.point, time);
        return (normal * side + towardsOther.Unit()).Unit() * LengthBetween(from, to) * HANDLE_RATIO;
    }

    private static float LengthBetween(SvgBezierPoint from, SvgBezierPoint to) =>
        SvgBezierCurve.GetCurveLength(from.point, from.handle2, to.handle1, to.point);

    /// <summary>A point with its neighbours; null at the ends of an open line.</summary>
    private sealed record Corner(SvgBezierPoint Point, SvgBezierPoint? Previous, SvgBezierPoint? Next)
    {
        /// <summary>
        /// At an end of an open line only the handle facing the segment counts. A point between two
        /// others needs both handles, in one line.
        /// </summary>
        public bool IsUncurved =>
            Previous != null && Point.handle1.IsZero()
            || Next != null && (Point.handle2.IsZero() || Previous != null && !Point.IsColinear());

        /// <summary>
        /// Not the opposite of IsUncurved: a point between two others with just one handle is both.
        /// </summary>
        public bool IsUnpointed => !Point.handle1.IsZero() || !Point.handle2.IsZero();
    }
}
