/*
 * Draws markers at the start, the inner points and the end of a path, line or polyline. First the
 * points are collected with a direction each, the sum of the unit vectors arriving and leaving,
 * and then the marker's content is drawn at them, turned and scaled. A point's direction is
 * complete only when the next segment is known, so both collectors hold the latest point back
 * until then. Closing a shape joins its last direction with its first, and both ends share one
 * object.
 */
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;
using Path = Tessary.SvgEngine.SVGBase.Path;

namespace Tessary.SvgEngine;

// Arrow heads and the like at the points of a line.
public sealed partial class SVGRenderer
{
    private bool HasMarkers() => (state.style.markerStart ?? state.style.markerMid ?? state.style.markerEnd) != null;

    /// <summary>
    /// The state must still hold the style of the line, from which the references are read before
    /// they are cleared.
    /// </summary>
    private void renderMarkers(GraphicsElement element, SvgNode? node)
    {
        Marker? start = FindMarker(state.style.markerStart);
        Marker? mid = FindMarker(state.style.markerMid);
        Marker? end = FindMarker(state.style.markerEnd);
        if ((start ?? mid ?? end) == null) return;
        List<MarkerVector> places = element switch
        {
            Path path => new MarkerPositionCalculator(path.d).getMarkers(),
            Line line => calculateMarkerPositions(line),
            PolyLine polyLine => calculateMarkerPositions(polyLine),
            _ => [],
        };
        if (places.Count == 0) return;

        state.style.markerStart = state.style.markerMid = state.style.markerEnd = null; // markers have none of their own
        if (start != null) renderMarker(start, places[0], true, node);
        if (mid != null)
        {
            // The first and the last place belong to the start and end markers, so with two places
            // nothing is drawn here.
            for (int i = 1; i < places.Count - 1; i++)
            {
                MarkerVector place = places[i];
                if (place.isAmbiguous) realignMarkerMid(places[i - 1], place, places[i + 1]);
                renderMarker(mid, place, false, node);
            }
        }
        if (end != null) renderMarker(end, places[^1], false, node);
    }

    /// <summary>
    /// A reference to something other than a marker gives null without a message; only one that
    /// leads nowhere is reported.
    /// </summary>
    private Marker? FindMarker(string? reference)
    {
        if (reference == null) return null;
        SvgObject? found = document.resolveIRI(reference);
        if (found == null) SvgLog.Error($"Marker reference '{reference}' not found");
        return found as Marker;
    }

    private void renderMarker(Marker marker, MarkerVector place, bool isStart, SvgNode? node)
    {
        // Fails for a marker that is already being drawn, which ends markers that contain
        // themselves.
        if (!_limits.TryFollow(marker)) return;
        statePush();
        double degrees = marker.orient;
        // NaN stands for a marker that turns with the line. A direction of 0,1 gives 90 degrees,
        // and a point without direction gives 0.
        if (float.IsNaN(marker.orient))
        {
            degrees = place.dx == 0 && place.dy == 0 ? 0 : Math.Atan2(place.dy, place.dx) * 180 / Math.PI;
            if (isStart && marker.isReversedAtStart) degrees += 180;
        }
        // Read before the state is replaced, because the stroke width of the line counts and not
        // the marker's.
        float scale = marker.markerUnitsAreUser ? 1 : state.style.strokeWidth?.floatValue(dpi) ?? 1;
        Replace(findInheritFromAncestorState(marker));
        // The canvas applies the latest call first: the content is scaled, then turned, then moved
        // to the point.
        canvas.Translate(place.x, place.y);
        canvas.RotateDegrees((float)degrees);
        canvas.Scale(scale);

        float refX = marker.refX?.floatValueX(this) ?? 0, refY = marker.refY?.floatValueY(this) ?? 0;
        float width = marker.markerWidth?.floatValueX(this) ?? 3, height = marker.markerHeight?.floatValueY(this) ?? 3;
        if (marker.viewBox is { } view) FitMarker(marker, view, refX, refY, width, height);
        else
        {
            canvas.Translate(-refX, -refY);
            if (!state.style.overflow) setClipRect(0, 0, width, height);
        }

        bool hasLayer = pushLayer();
        renderChildren(marker, false, node);
        if (hasLayer) popLayer(marker);
        statePop();
        _limits.EndFollow(marker);
    }

    private void FitMarker(Marker marker, Box view, float refX, float refY, float width, float height)
    {
        float sx = width / view.width, sy = height / view.height;
        PreserveAspectRatio positioning = marker.preserveAspectRatio ?? PreserveAspectRatio.LETTERBOX;
        // Uneven scales are kept only for stretching. Otherwise one scale serves both sides, the
        // larger to cover the marker's box and the smaller to fit into it.
        if (positioning != PreserveAspectRatio.STRETCH)
            sx = sy = positioning.scale == PreserveAspectRatio.Scale.slice ? Math.Max(sx, sy) : Math.Min(sx, sy);
        canvas.Translate(-refX * sx, -refY * sy);
        if (!state.style.overflow)
        {
            // The marker's box in its own place: the view box stands in it as the alignment says.
            (float alongX, float alongY) = AlignmentFactors(positioning.alignment);
            // For a view box 0 0 10 20 in a marker of 30 by 30 the common scale is 1.5 and the
            // content 15 wide. With a factor of 0.5 the left edge is -(30 - 15) * 0.5 = -7.5, so
            // the clip leaves 7.5 free on both sides.
            float left = view.minX * sx - (width - view.width * sx) * alongX;
            float top = view.minY * sy - (height - view.height * sy) * alongY;
            setClipRect(left, top, width, height);
        }
        // Comes last, as the offsets and the clip above are already multiplied by the scale.
        canvas.Scale(sx, sy);
    }

    /// <summary>
    /// Both ends get the direction of the whole line, since no other segment meets it there.
    /// </summary>
    private List<MarkerVector> calculateMarkerPositions(Line line)
    {
        float x1 = line.x1?.floatValueX(this) ?? 0, y1 = line.y1?.floatValueY(this) ?? 0;
        float x2 = line.x2?.floatValueX(this) ?? 0, y2 = line.y2?.floatValueY(this) ?? 0;
        return [new(x1, y1, x2 - x1, y2 - y1), new(x2, y2, x2 - x1, y2 - y1)];
    }

    /// <summary>
    /// For 0,0 10,0 10,10 the directions are 1,0 at the start, 1,0 + 0,1 = 1,1 or 45 degrees at the
    /// corner, and 0,1 at the end. A single number left over at the end is ignored.
    /// </summary>
    private static List<MarkerVector> calculateMarkerPositions(PolyLine line)
    {
        if (line.points is not { Length: >= 2 } points) return [];
        var markers = new List<MarkerVector>();
        var last = new MarkerVector(points[0], points[1], 0, 0);
        for (int i = 2; i + 1 < points.Length; i += 2)
        {
            last.add(points[i], points[i + 1]);
            markers.Add(last);
            last = new MarkerVector(points[i], points[i + 1], points[i] - last.x, points[i + 1] - last.y);
        }
        // An open line ends here, and so does a polygon whose last point is its first, as it needs
        // no closing segment.
        if (line is not Polygon || last.x == points[0] && last.y == points[1])
        {
            markers.Add(last);
            return markers;
        }

        last.add(points[0], points[1]);
        markers.Add(last);
        // The first marker holds only its leaving direction so far, which is added to the one
        // arriving. In a triangle 0,0 10,0 10,10 that is 1,0 and about -0.71,-0.71, together
        // 0.29,-0.71 or -67.5 degrees.
        var closing = new MarkerVector(points[0], points[1], points[0] - last.x, points[1] - last.y);
        closing.add(markers[0]);
        markers.Add(closing);
        markers[0] = closing;
        return markers;
    }

    /// <summary>
    /// Chooses between the two perpendiculars where the line turns back: the one that agrees with
    /// the way from the previous point, else with the way to the next. If neither decides, as on
    /// 0,0 10,0 0,0, the direction 0,-1 is flipped to 0,1. The place is changed in the list itself.
    /// </summary>
    private static void realignMarkerMid(MarkerVector previous, MarkerVector place, MarkerVector next)
    {
        float dot = place.dx * (place.x - previous.x) + place.dy * (place.y - previous.y);
        if (dot == 0) dot = place.dx * (next.x - place.x) + place.dy * (next.y - place.y);
        if (dot > 0 || dot == 0 && (place.dx > 0 || place.dy >= 0)) return;
        place.dx = -place.dx;
        place.dy = -place.dy;
    }

    /// <summary>A point of a line and the direction there, halfway between the segments that meet.</summary>
    private sealed class MarkerVector
    {
        public readonly float x, y;
        public float dx, dy;
        public bool isAmbiguous; // the line turns back on itself here

        public MarkerVector(float x, float y, float dx, float dy)
        {
            (this.x, this.y) = (x, y);
            (this.dx, this.dy) = Normalised(dx, dy);
        }

        public void add(float x, float y) => Add(Normalised(x - this.x, y - this.y));

        public void add(MarkerVector other) => Add((other.dx, other.dy));

        public override string ToString() => FormattableString.Invariant($"({x},{y} {dx},{dy})");

        private void Add((float X, float Y) direction)
        {
            // Opposite unit vectors would add up to zero and leave no angle, so a perpendicular is
            // taken and its side is settled later by realignMarkerMid.
            if (direction.X == -dx && direction.Y == -dy)
            {
                isAmbiguous = true;
                (dx, dy) = (-direction.Y, direction.X);
                return;
            }
            dx += direction.X;
            dy += direction.Y;
        }

        /// <summary>
        /// A segment without length gives 0,0 instead of NaN, so that the other segment alone
        /// decides. Double keeps the squares of large floats from overflowing.
        /// </summary>
        private static (float X, float Y) Normalised(float x, float y)
        {
            double length = Math.Sqrt((double)x * x + (double)y * y);
            return length == 0 ? (0, 0) : ((float)(x / length), (float)(y / length));
        }
    }

    /// <summary>Finds the marker places of path data.</summary>
    private sealed class MarkerPositionCalculator : IPathInterface
    {
        private readonly List<MarkerVector> markers = [];
        private float startX, startY;
        /// <summary>
        /// The point reached last, not in the list yet because its leaving direction is unknown;
        /// null between subpaths.
        /// </summary>
        private MarkerVector? lastPos;
        /// <summary>
        /// Marks the first curve of an arc, which still has to add the point where the arc begins.
        /// </summary>
        private bool startArc;
        private bool normalCubic = true;
        private int subpathStartIndex = -1;
        private bool closepathReAdjustPending;

        /// <summary>
        /// All the work is done here: the path calls back into the methods below, and the last
        /// subpath, which no move follows, is finished by hand.
        /// </summary>
        public MarkerPositionCalculator(PathDefinition? path)
        {
            if (path == null) return;
            path.EnumeratePath(this);
            FinishSubpath();
        }

        private MarkerVector Last => lastPos ?? throw new InvalidOperationException("Path data must begin with a move.");

        public List<MarkerVector> getMarkers() => markers;

        public void MoveTo(float x, float y)
        {
            FinishSubpath();
            (startX, startY) = (x, y);
            lastPos = new(x, y, 0, 0);
            // The index the first marker of this subpath will get, since its start is still held
            // back.
            subpathStartIndex = markers.Count;
        }

        /// <summary>
        /// A straight line leaves towards its end and arrives from its start; curves use their
        /// control points instead.
        /// </summary>
        public void LineTo(float x, float y) => Advance(x, y, Last.x, Last.y, x, y);

        public void QuadTo(float x1, float y1, float x2, float y2) => Advance(x1, y1, x1, y1, x2, y2);

        public void CubicTo(float x1, float y1, float x2, float y2, float x3, float y3)
        {
            // An arc handed on as three curves adds one marker, for its start. The later curves
            // only move the held point on and renew its arriving direction.
            if (normalCubic || startArc) Advance(x1, y1, x2, y2, x3, y3);
            else lastPos = new(x3, y3, x3 - x2, y3 - y2); // inside an arc, which has no points of its own
            startArc = false;
        }

        public void ArcTo(float rx, float ry, float xAxisRotation, bool largeArcFlag, bool sweepFlag, float x, float y)
        {
            startArc = true;
            normalCubic = false;
            arcTo(Last.x, Last.y, rx, ry, xAxisRotation, largeArcFlag, sweepFlag, x, y, this);
            normalCubic = true;
            // Cleared here as well, because an arc that ends where it starts calls nothing back.
            closepathReAdjustPending = false;
        }

        public void Close()
        {
            // The order matters: LineTo clears the flag, so it is set afterwards. Any drawing
            // after the close clears it again, and the start is then left as it is.
            LineTo(startX, startY);
            closepathReAdjustPending = true;
        }

        // Leaves the last point towards the first control point and arrives from the second.
        private void Advance(float towardsX, float towardsY, float fromX, float fromY, float x, float y)
        {
            Last.add(towardsX, towardsY);
            markers.Add(Last);
            lastPos = new(x, y, x - fromX, y - fromY);
            closepathReAdjustPending = false;
        }

        private void FinishSubpath()
        {
            if (lastPos == null) return;
            if (closepathReAdjustPending)
            {
                // The list has a marker at this index, since the closing line has added at least
                // one. On a square that leaves along 1,0 and comes back along 0,-1, start and end
                // both get 1,-1, which is -45 degrees.
                lastPos.add(markers[subpathStartIndex]);
                markers[subpathStartIndex] = lastPos;
                closepathReAdjustPending = false;
            }
            markers.Add(lastPos);
            lastPos = null;
        }
    }
}
