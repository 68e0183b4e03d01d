/*
 * Previews a fill by writing it straight into the live graphics under the pointer. The hover
 * record keeps the old and the new fill, so leaving the shape or moving on can put the old one
 * back. A release restores the old fill, copies the content for undo, and only then applies the
 * new fill for good.
 */
using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>Shows the new fill on the shape or text under the pointer; a click keeps it.</summary>
internal sealed class VectorFillTool(PaintEditor context) : VectorPaintToolBase(SvgPaintTool.Fill, context)
{
    /// <summary>
    /// While this is set, the graphics carry the new fill and differ from what undo knows.
    /// </summary>
    private Preview? _hover;

    public override void ActiveTool() => Context.ClearSelection();

    public override void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey) => UpdateHoverItem(pos);

    public override void HandleMouseDrag(Vector2 pos, bool altKey, bool shiftKey) => UpdateHoverItem(pos);

    public override void HandleMouseMove(Vector2 pos) => UpdateHoverItem(pos);

    public override void HandleMouseOut() => ClearHoverItem();

    public override void HandleMouseUp(Vector2 pos, bool altKey, bool shiftKey)
    {
        if (_hover is not { } hover) return;
        // Must come before the copy: it restores the old fill, so the copy holds the state that
        // undo should bring back. The local keeps the record after the field is cleared.
        ClearHoverItem();
        SvgNode before = hover.Item.SVGContent.Clone();
        hover.New.PutOn(hover.Graph);
        Context.PushUndoCommand(Context.MakeModifyCommand(hover.Item, before));
    }

    public void UpdateHoverItem(Vector2 pos)
    {
        // Searched without the preview: a shape that shows "no fill" would not be found again.
        Preview? last = _hover;
        last?.Old.PutOn(last.Graph);
        if (Drawing.FillHit(pos) is not { } hit || Context.SceneRoot.FindSVGItemByNode(hit.node) is not { } item)
        {
            ClearHoverItem();
            return;
        }

        Fill old = Fill.Of(hit.graph);
        _hover = new(item, hit.graph, old, MakeFill(item, hit.graph, old, pos));
        _hover.New.PutOn(hit.graph);
        // Within one shape, only a radial gradient changes with the pointer, so other fills need
        // no redraw there.
        if (last?.Graph != hit.graph || Context.FillGradient.type == GradientType.Radial) Drawing.MarkChanged([item]);
    }

    public void ClearHoverItem()
    {
        _hover?.Old.PutOn(_hover.Graph);
        if (_hover != null) Drawing.Dirty = true;
        _hover = null;
    }

    /// <summary>Null for a plain colour. A round gradient has its middle at <paramref name="pos"/>.</summary>
    public static SvgGradient? CreateGradient(Gradient gradient, Rect bound, Vector2 pos, SvgMatrix matrix) =>
        SvgGraphics.CreateGradient((int)gradient.type, gradient.Ends.Start, gradient.Ends.End, bound.ToSkia(), pos, matrix);

    private Fill MakeFill(SVGItem item, SvgGraphics graph, Fill old, Vector2 pos)
    {
        Gradient chosen = Context.FillGradient;
        if (chosen.IsTransparent) return new(false, Color32Utils.Clear, null);
        item.SVGContent.GetGraphMatrix(graph, out SvgMatrix toPaper);
        // The gradient is laid out over the bounds on the paper, where the pointer position is
        // measured too; the inverse matrix relates it to the shape's own coordinates.
        Rect bounds = SvgNode.TransformRect(toPaper, graph.CalcBoundingRect()).ToRect();
        SvgGradient? gradient = CreateGradient(chosen, bounds, pos, toPaper.Inverse());
        // Under a gradient the old plain colour stays stored; without one the chosen colour
        // replaces it.
        return new(true, gradient == null ? chosen.color1 : old.Color, gradient);
    }

    private sealed record Preview(SVGItem Item, SvgGraphics Graph, Fill Old, Fill New);

    private readonly record struct Fill(bool HasFill, uint Color, SvgGradient? Gradient)
    {
        public static Fill Of(SvgGraphics graph) => graph switch
        {
            SvgPath path => new(path.hasFill, path.fillColor, path.gradient),
            SvgText text => new(true, text.textColor, text.gradient),
            _ => default,
        };

        /// <summary>
        /// Text has no fill switch, so "no fill" reaches it as the clear colour alone.
        /// </summary>
        public void PutOn(SvgGraphics graph)
        {
            if (graph is SvgPath path) (path.hasFill, path.fillColor, path.gradient) = (HasFill, Color, Gradient);
            if (graph is SvgText text) (text.textColor, text.gradient) = (Color, Gradient);
        }
    }
}
