/*
 * Turns pointer strokes into filled areas and merges them with the drawing. A press puts a growing
 * preview node on the tool layer, drags lengthen it through the SegmentBrushHelper, and the
 * release swaps it for a finished outline. That outline goes to MergeBrush or MergeEraser, which
 * change the items and push one group of undo commands. The round cursor is a separate mark that
 * follows the pointer during and between strokes.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>
/// Makes an area of a stroke. The brush's joins the shapes of its colour that it touches; the eraser's is cut out of all.
/// </summary>
internal sealed partial class BlobTool(PaintEditor context, bool isEraser)
{
    private readonly SegmentBrushHelper _segmentBrushHelper = new();
    private readonly ToolMark _cursor = new(context);
    private SvgNode? _blobNode; // the stroke under way

    public PaintEditor Context => context;

    /// <summary>Thirty units of the screen, in paper pixels.</summary>
    public float THRESHOLD => 30 / context.ZoomScale;

    private float BrushSize => isEraser ? context.EraserSize : context.BrushSize;

    /// <summary>
    /// The stroke takes this as its fill, and MergeBrush joins only shapes of exactly that fill, so
    /// a clear brush joins black ones.
    /// </summary>
    private uint BrushColor
    {
        get
        {
            if (isEraser) return Color32Utils.White;
            return context.IsClearBrush ? Color32Utils.Black : context.BrushColor;
        }
    }

    private SVGLayer ToolLayer => context.SceneRoot.toolLayer;

    public void OnMouseDown(Vector2 pos)
    {
        _cursor.Remove(); // to come back over the stroke
        ToolLayer.AddSVGNode(_blobNode = _segmentBrushHelper.OnSegmentMouseDown(pos, context.ZoomScale, BrushColor, BrushSize));
        UpdateBrushCursor(pos);
    }

    public void OnMouseDrag(Vector2 pos)
    {
        // Steps too short to count return false and cost no redraw of the stroke.
        if (_segmentBrushHelper.OnSegmentMouseDrag(pos, BrushColor, BrushSize)) ToolLayer.Dirty = true;
        UpdateBrushCursor(pos);
    }

    public void OnMouseUp(Vector2 pos)
    {
        // A release without a press must stop here, because the helper reads the first point of
        // its stroke.
        if (_blobNode == null) return;
        ToolLayer.RemoveSVGNode(_blobNode);
        _blobNode = null;
        SvgPath stroke = _segmentBrushHelper.OnSegmentMouseUp(pos, BrushColor, BrushSize);
        if (isEraser) MergeEraser(stroke);
        else context.SceneRoot.svgLayer.ChangeWithin(stroke.CalcBoundingRect().ToRect().Inflate(2), () => MergeBrush(stroke));
        UpdateBrushCursor(pos);
    }

    public void OnMouseMove(Vector2 pos) => UpdateBrushCursor(pos);

    public void OnMouseOut() => _cursor.Remove();

    public void DeactiveTool() => _cursor.Remove();

    public void UpdateBrushCursor(Vector2 pos) =>
        SVGUtility.FillCircle(_cursor.Show(), pos, BrushSize / 2, BrushColor, isEraser ? context.ToolColor : Color32Utils.Clear, 1);

    /// <summary>From the front to the back, each touched shape swallows what has been joined so far.</summary>
    public void MergeBrush(SvgPath lastPath)
    {
        HashSet<SVGItem> candidates = [.. GetMergeableItems(lastPath)];
        var commands = new List<IPaintCommand>();
        // Items in front of the current one that were not joined; they decide whether the paint
        // may sink any lower.
        var passed = new List<SVGItem>();
        (SVGItem? merged, SvgPath joined) = (null, lastPath);
        // Say the stroke touches A and, behind it, B. A takes in the stroke, B then takes in the
        // enlarged A, and A is deleted, so the commands are modify A, modify B, delete A.
        foreach (SVGItem item in context.SceneRoot.GetOrderdSVGItemList().AsEnumerable().Reverse())
        {
            // Tests against the stroke itself, not the joined area: a shape that touches only A
            // stays separate.
            if (!candidates.Contains(item) || item.SVGContent.graph is not SvgPath shape || !Touches(shape, lastPath))
            {
                passed.Add(item);
                continue;
            }

            // Joining takes the paint down to this shape's place, where other shapes must not hide it.
            if (AnyOverlaps(passed, joined)) break;
            // Unite changes the shape in place, so the undo copy has to be taken first.
            SvgNode before = item.SVGContent.Clone();
            // On failure the search ends, and whatever was joined before it stands.
            if (!shape.Unite(joined.paths ?? [])) break;
            shape.rectBoundPath = null;
            item.CalcBoundingRect();
            commands.Add(context.MakeModifyCommand(item, before));
            if (merged != null) commands.Add(context.DeleteItem(merged));
            (merged, joined) = (item, shape);
        }

        // Nothing was joined: no shape touched, or the first that did was covered or could not be
        // united. The stroke becomes an item of its own.
        if (merged == null)
        {
            context.AddSVGItem(merged = context.SceneRoot.CreateSVGItem(new SvgNode { graph = lastPath }));
            commands.Add(context.MakeCreateCommand(merged));
        }

        context.SceneRoot.svgLayer.Dirty = true;
        context.PushGroup(commands);
    }

    /// <summary>Texts and pictures are not erased.</summary>
    public void MergeEraser(SvgPath lastPath)
    {
        using SKPath area = lastPath.GetGraphicsPath() ?? new SKPath();
        var commands = new List<IPaintCommand>();
        foreach (SVGItem item in context.SceneRoot.GetOrderdSVGItemList())
        {
            // Comparing bounds first spares distant items the closer test.
            if (!item.BoundingRect.ToSkia().IntersectsWithInclusive(area.Bounds) || !item.SVGContent.IsErasable(lastPath)) continue;
            // Here the copy is erased and put in the item's place, so the untouched original can
            // serve as the undo state, the reverse of MergeBrush.
            SvgNode before = item.SVGContent, after = before.Clone();
            after.Erase(lastPath);
            context.ChangeSVGItemContent(item, after);
            commands.Add(context.MakeModifyCommand(item, before));
        }

        context.PushGroup(commands);
    }

    /// <summary>Single shapes of the same colour without an outline, the backmost first.</summary>
    public List<SVGItem> GetMergeableItems(SvgPath mergePath) => context.SceneRoot.GetOrderdSVGItemList().FindAll(item =>
        item.SVGContent.graph is SvgPath { hasFill: true, hasStroke: false, gradient: null, opacity: 1 } shape
        && shape.fillColor == mergePath.fillColor);

    public static bool Touches(SvgPath? path1, SvgPath? path2)
    {
        // Bounds that don't meet settle the question before the costlier tests. Enclosure is tried
        // both ways, since either shape may lie inside the other.
        if (path1 == null || path2 == null || !path1.CalcBoundingRect().IntersectsWithInclusive(path2.CalcBoundingRect())) return false;
        return FirstEnclosesSecond(path1, path2) || FirstEnclosesSecond(path2, path1) || path1.Intersect(path2, false);
    }

    /// <summary>Judged by the first point alone.</summary>
    public static bool FirstEnclosesSecond(SvgPath? path1, SvgPath? path2) =>
        path1 != null && path2?.paths is [{ points: [SvgBezierPoint first, ..] }, ..]
            && path1.HitTest(first.point.X, first.point.Y, 0.5f, false);

    /// <summary>
    /// A shape that yields no graphics path counts as an empty area.
    /// </summary>
    private static bool AnyOverlaps(List<SVGItem> items, SvgPath shape)
    {
        using SKPath area = shape.GetGraphicsPath() ?? new SKPath();
        return items.Exists(item => item.SVGContent.Intersect(area));
    }
}
