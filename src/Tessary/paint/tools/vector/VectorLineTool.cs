/*
 * Builds a segment as the last two points of a curve: a fixed start and a free end that follows
 * the pointer. A press either extends the curve whose end lies near or begins a new item, and
 * drags move the free end, snapping it to other ends. The release drops the free end if it hit
 * something or never moved away, joins or closes the curve, and records one group of commands. The
 * mark and the hit result are set and cleared together.
 */
using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>
/// Draws one straight segment. Begun on the open end of a line it goes on from there; ended on one it joins that line, or
/// closes its own.
/// </summary>
internal sealed class VectorLineTool(PaintEditor context) : VectorPaintToolBase(SvgPaintTool.Line, context)
{
    private const float SNAP_TOLERANCE = 6; // units of the screen

    private readonly ToolMark _hitPoint = new(context);
    private SvgEndPointHitResult? _hitResult;
    private Line? _line;

    /// <summary>
    /// In paper units: at a zoom of 2 the 6 screen units become 3.
    /// </summary>
    private float Tolerance => SNAP_TOLERANCE / Context.ZoomScale;

    public static void StyleShape(SvgPath path, uint strokeColor, float strokeWidth) => path.Stroke(strokeColor, strokeWidth);

    public override void ActiveTool()
    {
        Context.ClearSelection();
        MakeLinesVisible();
    }

    public override void HandleMouseMove(Vector2 pos) => FindEnd(pos);

    public override void HandleMouseOut() => RemoveHitPoint();

    public override void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey)
    {
        MakeLinesVisible();
        FindEnd(pos);
        _line = Extend(_hitResult) ?? Begin(pos);
        // Dragging moves this last point, and the release relies on the one before it being the
        // start of the segment.
        _line.Points.Add(new(pos)); // the free end
        RemoveHitPoint();
        Drawing.MarkChanged([_line.Item]);
    }

    public override void HandleMouseDrag(Vector2 pos, bool altKey, bool shiftKey)
    {
        if (_line == null) return;
        FindEnd(pos);
        _line.Points[^1].point = _hitResult?.point?.point ?? pos;
        Drawing.MarkChanged([_line.Item]);
    }

    public override void HandleMouseUp(Vector2 pos, bool altKey, bool shiftKey)
    {
        // Brings the free end and the hit result up to the release position, which may differ from
        // the last drag.
        HandleMouseDrag(pos, altKey, shiftKey);
        if (_line is not { } line) return;
        // Kept aside because RemoveHitPoint clears the field.
        SvgEndPointHitResult? hit = _hitResult;
        _line = null;
        RemoveHitPoint();
        Drawing.Dirty = true;

        bool isClick = Vector2.Distance(pos, line.Points[^2].point) < Tolerance;
        // On a hit, the end that was hit takes the free end's place; after a click there is no
        // segment to keep.
        if (hit != null || isClick) line.Points.RemoveAt(line.Points.Count - 1);
        List<IPaintCommand> commands = hit == null ? [] : Join(line, hit);
        // A click on empty paper leaves one point, which is no line, so the new item goes again
        // without an undo step.
        if (line.Points.Count < 2)
        {
            Context.RemoveSVGItem(line.Item);
            return;
        }

        line.Item.CalcBoundingRect();
        commands.Add(
            line.OldContent == null ? Context.MakeCreateCommand(line.Item) : Context.MakeModifyCommand(line.Item, line.OldContent));
        Context.PushGroup(commands);
    }

    private void MakeLinesVisible()
    {
        // With a width of 0 the line would not show, so the settings themselves are changed and
        // the callback is told.
        if (Context.VectorStrokeWidth > 0) return;
        Context.VectorStrokeWidth = 1;
        Context.VectorStrokeColor = Color32Utils.Black;
        Context.PaintStateChangeCallback?.Invoke();
    }

    private Line Begin(Vector2 pos)
    {
        SvgBezierPath curve = SvgBezierPath.MakePolyline([pos]);
        var path = new SvgPath { paths = [curve], strokeLineCap = "round" };
        StyleShape(path, Context.VectorStrokeColor, Context.VectorStrokeWidth);
        SVGItem item = Context.AddNewItem();
        item.SVGContent.graph = path;
        return new(item, curve, null);
    }

    private Line? Extend(SvgEndPointHitResult? hit)
    {
        if (hit is not { path: { } path, curve: { } curve } || Context.SceneRoot.FindSVGItemByNode(hit.node) is not { } item) return null;
        // The copy precedes the restyling and reversing, which change the existing line in place.
        var line = new Line(item, curve, hit.node.Clone());
        StyleShape(path, Context.VectorStrokeColor, Context.VectorStrokeWidth);
        // New points are added at the back, so a line caught at its first point is turned round.
        if (hit.isFirst) curve.Reverse();
        // Without a leaving handle, the new segment starts out straight.
        line.Points[^1].handle2 = Vector2.Zero;
        return line;
    }

    private List<IPaintCommand> Join(Line line, SvgEndPointHitResult hit)
    {
        if (hit.curve is not { } other || Context.SceneRoot.FindSVGItemByNode(hit.node) is not { } item) return [];
        // The line met its own other end: it is closed, and clearing the first point's arriving
        // handle keeps the closing segment straight.
        if (other == line.Curve)
        {
            line.Points[0].handle1 = Vector2.Zero;
            other.Close();
            return [];
        }

        // The other item disappears, as its points move into this line.
        DeleteShapeCmd deleted = Context.DeleteItem(item);
        // The end that was hit has to come first, to follow directly on the last point of this
        // line.
        if (!hit.isFirst) other.Reverse();
        // Index of the first point taken over. With 1 point here and 3 there it is 1, and clearing
        // that point's arriving handle keeps the drawn segment straight.
        int joint = line.Points.Count;
        line.Points.AddRange(other.points ?? []);
        line.Points[joint].handle1 = Vector2.Zero;
        return [deleted];
    }

    private void FindEnd(Vector2 pos)
    {
        _hitResult = Drawing.EndPointHit(pos, Tolerance, _line?.Curve);
        DrawHitPoint();
    }

    private void DrawHitPoint()
    {
        if (_hitResult?.point is { } end) SVGUtility.FillHitPoint(_hitPoint.Show(), end.point, Context.ToolColor, Context.ZoomScale);
        else RemoveHitPoint();
    }

    private void RemoveHitPoint()
    {
        _hitResult = null;
        _hitPoint.Remove();
    }

    /// <param name="OldContent">Null for a new line.</param>
    private sealed record Line(SVGItem Item, SvgBezierPath Curve, SvgNode? OldContent)
    {
        public List<SvgBezierPoint> Points => Curve.points ??= [];
    }
}
