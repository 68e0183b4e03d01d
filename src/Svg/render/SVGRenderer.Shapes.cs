/*
 * Draws the basic shapes: paths, rectangles, circles, ellipses, lines and polylines. For each,
 * render applies the style, builds the path and the bounding box, prepares the paints, records the
 * shape for the editable model if it has a node, and then draws fill, stroke and markers in that
 * order. The bounding box has to exist before gradients and patterns are looked at, as they are
 * measured by it. Boxes are kept on the elements once they are set. PathConverter translates path
 * data for the graphics library, turning arcs into cubic curves.
 */
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;
using Path = Tessary.SvgEngine.SVGBase.Path;

namespace Tessary.SvgEngine;

public sealed partial class SVGRenderer
{
    // Cubic handles that make a quarter of a circle.
    private const float BEZIER_ARC_FACTOR = 0.5522848f;

    private void render(GraphicsElement element, SvgNode? node)
    {
        if (HasNoSize(element)) return;
        updateStyleForElement(state, element);
        if (!display() || !visible()) return;
        // A line has no inside, so its fill is ignored whatever the style says.
        bool isFilled = element is not Line;
        bool drawsNothing = !state.hasStroke && !(isFilled && state.hasFill);
        // Rectangles, circles and ellipses go on even without paint, so that they still get a
        // bounding box and report it to their parent.
        if (drawsNothing && element is Path or Line or PolyLine) return;

        using SKPath? path = makePathAndBoundingBox(element);
        if (path == null) return;
        // The path is built in the element's own coordinates; from here on the canvas carries its
        // transform.
        Concat(element.transform);
        if (element is Path or PolyLine) path.FillType = getFillTypeFromState();
        updateParentBoundingBox(element);
        // May clear hasFill or hasStroke, so the flags are read again below and drawsNothing is
        // not reused.
        PaintGradients gradients = checkForGradientsAndPatterns(element);
        checkForClipPath(element);

        bool hasMarkers = element is Path or Line or PolyLine && HasMarkers();
        bool hasLayer = hasMarkers && PushContainerLayer(node);
        SvgNode? line = node;
        if (hasMarkers)
        {
            state.style.opacity = 1; // the line and its markers fade as one
            // The node becomes a group: the line gets a child of its own, beside which
            // renderMarkers can add the markers.
            node?.AddChild(line = new SvgNode());
        }
        if (line != null) Record(line, path, gradients, isFilled);

        Pattern? pattern = FindPattern(state.style.fill), strokePattern = FindPattern(state.style.stroke);
        bool hasFill = state.hasFill && isFilled;
        // True if exactly one of fill and stroke is drawn, and not with a pattern. Opacity can
        // then go into that paint. With both, a half transparent stroke would let the fill show
        // through where they overlap, so they need a layer.
        bool hasOnePaint = hasFill != state.hasStroke && (hasFill ? pattern : strokePattern) == null;
        if (!hasMarkers && !(hasOnePaint && TryFade(hasFill ? state.fillPaint : state.strokePaint)))
            hasLayer = pushLayer(1, DrawnBounds(path, state.hasStroke ? state.strokePaint : null));
        if (hasFill) doFilledPath(element, path, pattern);
        if (state.hasStroke) doStroke(element, path, strokePattern);
        if (hasMarkers) renderMarkers(element, node);
        if (hasLayer) PopContainerLayer(element, node);
    }

    /// <summary>
    /// Catches what can be ruled out before any style is worked out. Lines always pass, and
    /// polylines are checked when their path is built.
    /// </summary>
    private static bool HasNoSize(GraphicsElement element) => element switch
    {
        Path path => path.d == null,
        Rect rect => IsNone(rect.width) || IsNone(rect.height),
        Circle circle => IsNone(circle.r),
        Ellipse ellipse => IsNone(ellipse.rx) || IsNone(ellipse.ry),
        _ => false,
    };

    private static bool IsNone(Length? length) => length == null || length.isZero();

    /// <summary>Null for an element that cannot be drawn.</summary>
    private SKPath? makePathAndBoundingBox(GraphicsElement element)
    {
        switch (element)
        {
            case Path path:
                SKPath outline = new PathConverter(path.d).getPath();
                // Computed on the first drawing only; later ones keep the box that is there.
                path.boundingBox ??= calculatePathBounds(outline);
                return outline;
            case Rect rect: return makePathAndBoundingBox(rect);
            case Circle circle:
                // Resolved without an axis, so that a relative radius is the same both ways and
                // the circle stays round.
                float r = circle.r?.floatValue(this) ?? 0;
                return MakeEllipse(circle, circle.cx, circle.cy, r, r);
            case Ellipse ellipse:
                return MakeEllipse(ellipse, ellipse.cx, ellipse.cy, ellipse.rx?.floatValueX(this) ?? 0, ellipse.ry?.floatValueY(this) ?? 0);
            case Line line: return makePathAndBoundingBox(line);
            case PolyLine polyLine: return makePathAndBoundingBox(polyLine);
            default: return null;
        }
    }

    private SKPath makePathAndBoundingBox(Rect rect)
    {
        float x = rect.x?.floatValueX(this) ?? 0, y = rect.y?.floatValueY(this) ?? 0;
        float w = rect.width?.floatValueX(this) ?? 0, h = rect.height?.floatValueY(this) ?? 0;
        // A radius that is missing takes the value of the other. With a width of 100, a height of
        // 20 and only rx = 30, both start at 30; the limit of half a side then leaves rx at 30 and
        // cuts ry to 10.
        float rx = rect.rx?.floatValueX(this) ?? rect.ry?.floatValueY(this) ?? 0;
        float ry = rect.ry?.floatValueY(this) ?? rect.rx?.floatValueX(this) ?? 0;
        rx = Math.Min(rx, w / 2);
        ry = Math.Min(ry, h / 2);
        rect.boundingBox ??= new Box(x, y, w, h);

        using var path = new SKPathBuilder();
        float right = x + w, bottom = y + h;
        // One radius of 0 is enough to make all corners sharp.
        if (rx == 0 || ry == 0)
        {
            path.MoveTo(x, y);
            path.LineTo(right, y);
            path.LineTo(right, bottom);
            path.LineTo(x, bottom);
            path.LineTo(x, y);
        }
        else
        {
            // Distance of the handles from the corner, not from the ends of the curve: a radius of
            // 10 gives about 4.48, which is 5.52 from the end of the straight side.
            float kx = rx * (1 - BEZIER_ARC_FACTOR), ky = ry * (1 - BEZIER_ARC_FACTOR);
            // Starts on the left side below the upper left corner and goes round by way of the
            // top.
            path.MoveTo(x, y + ry);
            path.CubicTo(x, y + ky, x + kx, y, x + rx, y);
            path.LineTo(right - rx, y);
            path.CubicTo(right - kx, y, right, y + ky, right, y + ry);
            path.LineTo(right, bottom - ry);
            path.CubicTo(right, bottom - ky, right - kx, bottom, right - rx, bottom);
            path.LineTo(x + rx, bottom);
            path.CubicTo(x + kx, bottom, x, bottom - ky, x, bottom - ry);
            path.LineTo(x, y + ry);
        }
        path.Close();
        return path.Detach();
    }

    private SKPath MakeEllipse(GraphicsElement element, Length? centreX, Length? centreY, float rx, float ry)
    {
        float cx = centreX?.floatValueX(this) ?? 0, cy = centreY?.floatValueY(this) ?? 0;
        element.boundingBox ??= new Box(cx - rx, cy - ry, 2 * rx, 2 * ry);
        // Here the handles are measured from the ends of each quarter: about 5.52 for a radius of
        // 10.
        float kx = rx * BEZIER_ARC_FACTOR, ky = ry * BEZIER_ARC_FACTOR;
        using var path = new SKPathBuilder();
        path.MoveTo(cx, cy - ry);
        path.CubicTo(cx + kx, cy - ry, cx + rx, cy - ky, cx + rx, cy);
        path.CubicTo(cx + rx, cy + ky, cx + kx, cy + ry, cx, cy + ry);
        path.CubicTo(cx - kx, cy + ry, cx - rx, cy + ky, cx - rx, cy);
        path.CubicTo(cx - rx, cy - ky, cx - kx, cy - ry, cx, cy - ry);
        path.Close();
        return path.Detach();
    }

    private SKPath makePathAndBoundingBox(Line line)
    {
        float x1 = line.x1?.floatValueX(this) ?? 0, y1 = line.y1?.floatValueY(this) ?? 0;
        float x2 = line.x2?.floatValueX(this) ?? 0, y2 = line.y2?.floatValueY(this) ?? 0;
        // Sorted, so that a line drawn from right to left has no negative width. A level or
        // upright line has a box without height or width, and a gradient in box units then finds
        // no room.
        line.boundingBox ??= Box.FromLimits(Math.Min(x1, x2), Math.Min(y1, y2), Math.Max(x1, x2), Math.Max(y1, y2));
        using var path = new SKPathBuilder();
        path.MoveTo(x1, y1);
        path.LineTo(x2, y2);
        return path.Detach();
    }

    private static SKPath? makePathAndBoundingBox(PolyLine line)
    {
        // Coordinates come in pairs. With none at all or an odd number the result is null, and
        // render leaves the element out.
        if (line.points is not { Length: >= 2 } points || points.Length % 2 != 0) return null;
        using var builder = new SKPathBuilder();
        builder.MoveTo(points[0], points[1]);
        for (int i = 2; i < points.Length; i += 2) builder.LineTo(points[i], points[i + 1]);
        if (line is Polygon) builder.Close();
        SKPath path = builder.Detach();
        line.boundingBox ??= calculatePathBounds(path);
        return path;
    }

    /// <summary>
    /// Tight bounds follow the curve itself. The plain Bounds include control points and would make
    /// gradients and patterns too large.
    /// </summary>
    private static Box calculatePathBounds(SKPath path) => Box.FromRect(path.ComputeTightBounds());

    /// <summary>
    /// Only has to be large enough for the layer, so the looser Bounds with the control points will
    /// do here.
    /// </summary>
    private static SKRect DrawnBounds(SKPath path, SKPaint? stroke)
    {
        SKRect bounds = path.Bounds;
        if (stroke == null) return bounds;
        // A mitred corner reaches out by the miter limit times half the width. The corner of a
        // square cap reaches about 1.41 times that half, which 1.5 covers. Width 4 with a limit of
        // 4 gives 8.
        float reach = stroke.StrokeWidth / 2 * Math.Max(stroke.StrokeMiter, 1.5f);
        return SKRect.Inflate(bounds, reach, reach);
    }

    private SKPathFillType getFillTypeFromState() =>
        state.style.fillRule == Style.FillRule.EvenOdd ? SKPathFillType.EvenOdd : SKPathFillType.Winding;

    /// <summary>
    /// Only looks the reference up. Unlike decodePaintReference it changes neither paint nor flags,
    /// and gradients give null.
    /// </summary>
    private Pattern? FindPattern(SvgPaint? paint) =>
        paint is PaintReference reference ? document.resolveIRI(reference.href) as Pattern : null;

    private void doFilledPath(SvgElement element, SKPath path, Pattern? pattern)
    {
        if (pattern != null) fillWithPattern(element, path, pattern, state.style.fillOpacity);
        else canvas.DrawPath(path, state.fillPaint);
    }

    private void doStroke(SvgElement element, SKPath path, Pattern? pattern)
    {
        // Written this way round so that a width that is not a number is left out as well.
        if (!(state.strokePaint.StrokeWidth > 0)) return;
        NoteLineWidth();
        // Without the effect the line is drawn solid. This must precede GetFillPath, which would
        // cut the outline into the same dashes.
        if (HasTooManyDashes(path)) state.strokePaint.PathEffect = null;
        using SKPath? band = pattern == null ? null : state.strokePaint.GetFillPath(path);
        if (pattern == null || band == null) canvas.DrawPath(path, state.strokePaint);
        else fillWithPattern(element, band, pattern, state.style.strokeOpacity);
    }

    private void NoteLineWidth()
    {
        // Uses the strongest stretch of the canvas matrix: a width of 2 under a stretch of 3
        // counts as 6. It must run while the element's transform is still on the canvas.
        float widthOnCanvas = state.strokePaint.StrokeWidth * ((SvgMatrix)canvas.TotalMatrix).CalcStretch().Most;
        document.largestStrokeWidth = Math.Max(document.largestStrokeWidth, widthOnCanvas);
    }

    // Dashes too fine to see would take minutes to draw.
    private bool HasTooManyDashes(SKPath path)
    {
        const int maxDashes = 20_000;
        if (CurrentDashes(state.style) is not { Dashes: { } dashes }) return false;
        // The length at which the limit is reached, with gaps counted like dashes: 4 and 2 average
        // 3, which allows 60,000.
        float atMost = maxDashes * dashes.Average();
        SKRect bounds = path.Bounds;
        // Cheap upper bound that spares most shapes the measuring: no step between two points is
        // longer than width plus height, and a curve is no longer than the lines through its
        // control points.
        if ((bounds.Width + bounds.Height) * path.PointCount < atMost) return false;

        using var measure = new SKPathMeasure(path, false, 1);
        float length = 0;
        // The measure covers one contour at a time. Adding up stops as soon as the limit is
        // reached.
        do length += measure.Length;
        while (length < atMost && measure.NextContour());
        // The negation also counts a length that is not a number as too many.
        return !(length < atMost);
    }

    /// <summary>Turns path data into a path of the graphics library.</summary>
    private sealed class PathConverter : IPathInterface
    {
        private readonly SKPathBuilder path = new();
        /// <summary>
        /// Start of the current contour and end of the last segment. ArcTo needs the latter, as
        /// arcs are given by their end point only.
        /// </summary>
        private float startX, startY, lastX, lastY;

        /// <summary>
        /// The whole definition is read here, so the path is complete once the object exists.
        /// Without a definition it stays empty.
        /// </summary>
        public PathConverter(PathDefinition? definition) => definition?.EnumeratePath(this);

        /// <summary>
        /// To be called once, since it disposes of the builder.
        /// </summary>
        public SKPath getPath()
        {
            SKPath result = path.Detach();
            path.Dispose();
            return result;
        }

        public void MoveTo(float x, float y)
        {
            path.MoveTo(x, y);
            (startX, startY) = (lastX, lastY) = (x, y);
        }

        public void LineTo(float x, float y)
        {
            path.LineTo(x, y);
            (lastX, lastY) = (x, y);
        }

        public void CubicTo(float x1, float y1, float x2, float y2, float x3, float y3)
        {
            path.CubicTo(x1, y1, x2, y2, x3, y3);
            (lastX, lastY) = (x3, y3);
        }

        public void QuadTo(float x1, float y1, float x2, float y2)
        {
            path.QuadTo(x1, y1, x2, y2);
            (lastX, lastY) = (x2, y2);
        }

        // As cubic curves, which the editor can hold: the library's own arcs would come back with twice as many points.
        public void ArcTo(float rx, float ry, float xAxisRotation, bool largeArcFlag, bool sweepFlag, float x, float y) =>
            arcTo(lastX, lastY, rx, ry, xAxisRotation, largeArcFlag, sweepFlag, x, y, this);

        public void Close()
        {
            // Closing takes the pen back to the start of the contour, so an arc that follows
            // without a move begins there.
            path.Close();
            (lastX, lastY) = (startX, startY);
        }
    }
}
