/*
 * Routes each press to one of four gestures and keeps two overlays, one for the marked parts and
 * one for the line under the pointer. HandleMouseDown hit-tests the drawing, changes the marks and
 * stores the gesture in _mode. Drag and release read _mode through Gesture, so they depend on the
 * press before them. Since the marks live in the shapes, the selection overlay is only a picture
 * of them and must be redrawn through UpdateSelectionItem after each change.
 */
using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>Marks lines and their points, and drags points, handles and marked parts. The marks live in the shapes themselves.</summary>
internal sealed class VectorReshapeTool(PaintEditor context) : VectorPaintToolBase(SvgPaintTool.Reshape, context)
{
    private readonly ReshapeMoveTool _moveTool = new(context);
    private readonly ReshapePointTool _pointTool = new(context);
    private readonly ReshapeHandleTool _handleTool = new(context);
    private readonly SelectionBoxTool _selectionBoxTool = new(context);
    private readonly Restyling _restyling = new(context);
    private readonly ToolMark _outline = new(context), _selection = new(context);
    private SvgBezierPath? _hoverPath;
    /// <summary>
    /// Starts as SelectionBox, the zero value, and keeps its last value after a release until the
    /// next press.
    /// </summary>
    private EReshapeMode _mode;

    public enum EReshapeMode { SelectionBox, Fill, Point, Handle }

    /// <summary>Null while the rubber band is dragged.</summary>
    private ReshapeGesture? Gesture => _mode switch
    {
        EReshapeMode.Fill => _moveTool,
        EReshapeMode.Point => _pointTool,
        EReshapeMode.Handle => _handleTool,
        _ => null,
    };

    public override void ActiveTool()
    {
        // Points marked earlier are dropped here, so the tool starts with whole lines marked.
        foreach (SVGItem item in Context.GetSelectedItems()) SelectSvgNode(item.SVGContent);
        UpdateSelectionItem();
    }

    public override void DeactiveTool() => ClearSelectionItem();

    public override void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey)
    {
        ClearHoverItem();
        SvgReshapeHitResult? hit = Drawing.ReshapeHit(pos, Context.ZoomScale, includePoint: true);
        if (hit == null || Context.SceneRoot.FindSVGItemByNode(hit.node) is not { } item)
        {
            // With this mode Gesture is null, which sends the following drag and release to the
            // selection box.
            _mode = EReshapeMode.SelectionBox;
            _selectionBoxTool.OnMouseDown(pos, multiSelect: false);
            return;
        }

        // A hit without a point lies on a line or a fill. Inserting is tried first, and only when
        // that fails is the part itself grabbed. With a point, pointType 0 is the point, 1 its
        // first handle and any other value its second.
        if (hit.point == null) _mode = TryInsertPoint(pos, item, hit.path) ? EReshapeMode.Point : GrabPart(pos, item, hit);
        else if (hit.pointType == 0) _mode = GrabPoint(pos, item, hit.point);
        else _mode = GrabHandle(pos, item, hit.point, isHandle1: hit.pointType == 1);
        UpdateSelectionItem();
    }

    public override void HandleMouseDrag(Vector2 pos, bool altKey, bool shiftKey)
    {
        if (Gesture is not { } gesture)
        {
            _selectionBoxTool.OnMouseDrag(pos);
            return;
        }

        gesture.OnMouseDrag(pos, altKey);
        UpdateSelectionItem();
    }

    public override void HandleMouseUp(Vector2 pos, bool altKey, bool shiftKey)
    {
        if (Gesture is { } gesture) gesture.OnMouseUp(pos);
        else _selectionBoxTool.OnMouseUpReshape(pos);
    }

    public override void HandleMouseMove(Vector2 pos) => UpdateHoverItem(pos);

    public override void HandleMouseOut() => ClearHoverItem();

    public override void OnSelectionChanged(List<SVGItem> selectedItems) => UpdateSelectionItem();

    public override void OnZoomScaleChange() => UpdateSelectionItem();

    public override void OnOutlineStateChange() => _restyling.ApplyVectorOutline();

    public override void OnColorStateChange() => _restyling.ApplyFillGradient();

    public override void OnBeginChangeColor() => _restyling.Begin();

    public override void OnEndChangeColor() => _restyling.End();

    /// <summary>Shows the marked parts as they are now.</summary>
    public void UpdateSelectionItem()
    {
        // A null list and an empty one both remove the overlay. The callback below runs in either
        // case.
        if (Context.GetSelectedItems() is not { Count: > 0 } items) ClearSelectionItem();
        else SVGUtility.FillReshapeSelection(_selection.Show(), items, Context.ToolColor, Context.ZoomScale);
        Context.PaintStateChangeCallback?.Invoke();
    }

    private void ClearSelectionItem() => _selection.Remove();

    // All lines, but none of their points.
    private static void SelectSvgNode(SvgNode node)
    {
        node.UnSelect();
        foreach (SvgGraphics graph in node.Graphics()) graph.Selected = true;
    }

    private EReshapeMode GrabHandle(Vector2 pos, SVGItem item, SvgBezierPoint point, bool isHandle1)
    {
        point.SelectHandle();
        _handleTool.OnMouseDown(pos, item, point, isHandle1);
        return EReshapeMode.Handle;
    }

    // A point that is marked already takes all marked points with it.
    private EReshapeMode GrabPoint(Vector2 pos, SVGItem item, SvgBezierPoint point)
    {
        // For a marked point the list starts empty and GetSelectedPoints fills it while FindAll
        // asks each item, so points is complete only after the next statement. Items without
        // marked points are left out. An unmarked point goes alone with its own item.
        List<SvgBezierPoint> points = point.pointSelected ? [] : [point];
        List<SVGItem> items = point.pointSelected
            ? Context.GetSelectedItems().FindAll(selected => selected.SVGContent.GetSelectedPoints(points) > 0)
            : [item];
        point.SelectPoint();
        _pointTool.OnMouseDown(pos, items, points);
        return EReshapeMode.Point;
    }

    /// <summary>
    /// Only a line that is already marked takes a new point. The first press on a line therefore
    /// marks it through GrabPart, and a second press there can insert.
    /// </summary>
    private bool TryInsertPoint(Vector2 pos, SVGItem item, SvgBezierPath? line)
    {
        if (line is not { Selected: true }) return false;
        // The copy must be taken before InsertBezierPoint changes the line, as it hands the point
        // tool the state without the new point.
        SvgNode before = item.SVGContent.Clone();
        // Dividing by the zoom keeps the reach constant on screen: at zoom 2 it is half as long in
        // drawing units.
        if (line.InsertBezierPoint(pos, SVGUtility.PointRadius / Context.ZoomScale) is not { } point) return false;
        point.SelectPoint();
        _pointTool.OnMouseDown(pos, item, point, before);
        return true;
    }

    private EReshapeMode GrabPart(Vector2 pos, SVGItem item, SvgReshapeHitResult hit)
    {
        // A press on the fill of a marked shape skips this block, so the present marks stay for
        // the drag. A line is always selected anew.
        if (hit.path != null || !hit.graph.Selected)
        {
            Context.SelectSvgItem(item);
            if (hit.path != null) hit.path.Selected = true;
            else hit.graph.Selected = true;
        }

        _moveTool.OnMouseDown(pos);
        return EReshapeMode.Fill;
    }

    private void UpdateHoverItem(Vector2 pos)
    {
        // The order of the cases matters. The first takes every hit on a line, so an unmarked line
        // is outlined even when its shape is marked. A fill gets an outline only if its shape has
        // a single line.
        SvgBezierPath? line = Drawing.ReshapeHit(pos, Context.ZoomScale, includePoint: false) switch
        {
            { path: { } path } => path.Selected ? null : path,
            { graph.Selected: true } => null,
            { graph: SvgPath shape } => shape.paths is [SvgBezierPath only] ? only : null,
            { } textOrPicture => textOrPicture.graph.rectBoundPath,
            null => null,
        };
        if (line == _hoverPath) return;
        _hoverPath = line;
        if (line == null) _outline.Remove();
        else SVGUtility.FillPathOutline(_outline.Show(), line, Context.ToolColor, SVGUtility.OutlineWidth / Context.ZoomScale);
    }

    private void ClearHoverItem()
    {
        // Forgetting the line matters as much as removing the mark: otherwise the next move over
        // the same line would count as no change and draw nothing.
        _hoverPath = null;
        _outline.Remove();
    }
}
