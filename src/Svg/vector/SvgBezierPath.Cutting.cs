/*
 * Cuts lines by an area and folds thin bands back into lines. CutBy first has
 * WithPointsWhereCrossing copy the anchors and add a point wherever the line enters or leaves the
 * area, then keeps the segments whose middle lies outside and strings neighbours together into
 * pieces. It leaves this path's own points alone, whereas RemoveDuplicateSegmentForStroke replaces
 * them.
 */
using System.Numerics;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

// The eraser on lines that have no inside.
public sealed partial class SvgBezierPath
{
    /// <summary>The open pieces of the line that lie outside an area; the line itself when the area does not touch it.</summary>
    public List<SvgBezierPath> CutBy(SKPath area)
    {
        // An untouched path is returned as the same object, not as a copy, so changes to the
        // result change this path too.
        if (points is not { Count: >= 2 }) return [this];
        List<SvgBezierPoint> line = WithPointsWhereCrossing(points, area, out bool isTouched);
        if (!isTouched) return [this];

        var pieces = new List<List<SvgBezierPoint>>();
        List<SvgBezierPoint>? piece = null;
        for (int i = 1; i < line.Count; i++)
        {
            (SvgBezierPoint from, SvgBezierPoint to) = (line[i - 1], line[i]);
            // Crossings are segment ends by now, so the middle speaks for the whole segment.
            if (Contains(area, from, to, 0.5f))
            {
                // Ends the current piece; the next segment outside begins a new one.
                piece = null;
                continue;
            }
            if (piece == null) pieces.Add(piece = [new(from.point, Vector2.Zero, from.handle2)]);
            piece.Add(new(to.point, to.handle1, to.handle2));
        }

        // A ring that was cut elsewhere goes on through its first point.
        if (closed && piece != null && pieces.Count > 1 && pieces[0][0].point == line[0].point)
        {
            // For a ring A B C D cut between B and C, the pieces A-x and y-C-D-A become y-C-D-A-x.
            // The shared point takes over the handle that leaves A, and Skip keeps it from
            // appearing twice.
            piece[^1].handle2 = pieces[0][0].handle2;
            piece.AddRange(pieces[0].Skip(1));
            pieces.RemoveAt(0);
        }
        foreach (List<SvgBezierPoint> open in pieces) open[^1].handle2 = Vector2.Zero;
        return pieces.ConvertAll(open => new SvgBezierPath { points = open });
    }

    /// <summary>Folds a thin band, which runs along a line and back, into that line.</summary>
    public void RemoveDuplicateSegmentForStroke()
    {
        if (points is not { Count: >= 2 } ring) return;
        List<SvgBezierCurve> segments =
        [
            .. ring.Zip([.. ring.Skip(1), ring[0]], (from, to) => new SvgBezierCurve(from.point, from.handle2, to.handle1, to.point))
                .Where(segment => !segment.IsPoint()),
        ];
        // The way out and the way back have equally many segments, so an odd number cannot be
        // halved; the points then stay as they were.
        if (segments.Count == 0 || segments.Count % 2 == 1)
        {
            SvgLog.Warning("RemoveDuplicateSegmentForStroke error");
            return;
        }

        // One way is half of the band, from where it turns round.
        int half = segments.Count / 2;
        // A turn is where a segment retraces the one before it, with the last one before the
        // first. The two turns lie half a ring apart, so searching up to half suffices: with 6
        // segments and turns at 1 and 4, segments 1 to 3 remain.
        int turn = Enumerable.Range(0, half + 1).FirstOrDefault(i => segments[i == 0 ? ^1 : i - 1].IsReverseEqual(segments[i]), -1);
        if (turn >= 0) segments = segments.GetRange(turn, half);

        points = [new(segments[0].EndPoint1)];
        foreach (SvgBezierCurve segment in segments)
        {
            (points[^1].point, points[^1].handle2) = (segment.EndPoint1, segment.Handle1);
            points.Add(new(segment.EndPoint2, segment.Handle2, Vector2.Zero));
        }

        closed = SvgBezierCurve.IsNear(points[0].point, points[^1].point);
    }

    // All segments in a row, a ring's first point once more at the end.
    private List<SvgBezierPoint> WithPointsWhereCrossing(List<SvgBezierPoint> anchors, SKPath area, out bool isTouched)
    {
        // Copies, because splitting rewrites the handles of the points on either side.
        List<SvgBezierPoint> corners = [.. anchors.Select(point => new SvgBezierPoint(point))];
        if (closed) corners.Add(new(corners[0]));
        var line = new List<SvgBezierPoint> { corners[0] };
        isTouched = false;
        for (int i = 1; i < corners.Count; i++)
        {
            List<float> crossings = FindCrossings(area, corners[i - 1], corners[i]);
            // A segment wholly inside has no crossings, so its middle is tested as well.
            isTouched |= crossings.Count > 0 || Contains(area, corners[i - 1], corners[i], 0.5f);
            // Must come before the corner is added only for order in the list: the split already
            // shortens the corner's own handle.
            line.AddRange(SplitAt(corners[i - 1], corners[i], crossings));
            line.Add(corners[i]);
        }
        return line;
    }

    private static List<float> FindCrossings(SKPath area, SvgBezierPoint from, SvgBezierPoint to)
    {
        const int halvings = 12;
        // The handles' box encloses the curve, so a segment far from the area costs no sampling.
        if (!Hull(from, to).IntersectsWithInclusive(area.Bounds)) return [];
        int steps = CountSteps(from, to);
        var crossings = new List<float>();
        bool wasInside = Contains(area, from, to, 0);
        for (int i = 1; i <= steps; i++)
        {
            float before = (float)(i - 1) / steps, after = (float)i / steps;
            // Notices a change between neighbouring samples; an area entered and left again within
            // one step goes unseen.
            if (Contains(area, from, to, after) == wasInside) continue;
            for (int half = 0; half < halvings; half++)
            {
                float middle = (before + after) / 2;
                if (Contains(area, from, to, middle) == wasInside) before = middle;
                else after = middle;
            }
            // Twelve halvings narrow the step to 1/4096 of its width. The end kept is the one
            // already across the edge.
            crossings.Add(after);
            wasInside = !wasInside;
        }
        return crossings;
    }

    private static bool Contains(SKPath area, SvgBezierPoint from, SvgBezierPoint to, float time)
    {
        Vector2 place = PointAt(from, to, time);
        return area.Contains(place.X, place.Y);
    }

    // Straight segments stay straight: their new points get no handles.
    private static List<SvgBezierPoint> SplitAt(SvgBezierPoint from, SvgBezierPoint to, List<float> times)
    {
        if (from.handle2.IsZero() && to.handle1.IsZero())
            return [.. times.Select(t => new SvgBezierPoint(SvgBezierCurve.GetPoint(from.point, Vector2.Zero, Vector2.Zero, to.point, t)))];
        var added = new List<SvgBezierPoint>();
        float done = 0;
        foreach (float time in times)
        {
            // Times refer to the whole segment, but each split leaves only its remainder. For 0.25
            // and 0.5 the second split is at 0.25 / 0.75 = 1/3 of what is left.
            added.Add(from = Split(from, to, (time - done) / (1 - done)));
            done = time;
        }
        return added;
    }
}
