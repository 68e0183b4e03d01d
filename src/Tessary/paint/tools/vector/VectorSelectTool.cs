/*
 * Turns the pointer position into the item under it and outlines that item unless it is selected
 * already. _hoverItem remembers what is outlined, and a press clears it before the base class
 * handles the click.
 */
using System.Numerics;

namespace Tessary.ZedavuzPaint;

/// <summary>The arrow. It outlines the shape that a press would select.</summary>
internal sealed class VectorSelectTool(PaintEditor context) : VectorPaintToolBase(SvgPaintTool.Select, context)
{
    private readonly ToolMark _outline = new(context);
    private SVGItem? _hoverItem;

    public NudgeTool NudgeTool { get; } = new(context);

    protected override ItemSelecting Shared { get; } = new(context, isVectorSelect: true);

    public override void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey)
    {
        ClearHoverItem();
        base.HandleMouseDown(pos, altKey, shiftKey);
    }

    public override void HandleMouseMove(Vector2 pos) => UpdateHoverItem(pos);

    public override void HandleMouseOut() => ClearHoverItem();

    private void UpdateHoverItem(Vector2 pos)
    {
        SVGItem? item = Context.SceneRoot.FindSVGItemByNode(Drawing.HitTestAll(pos, Context.ZoomScale)?.node);
        // Moving within one shape reaches neither branch, so its outline is drawn once.
        if (item == null || Context.IsItemSelected(item)) ClearHoverItem();
        else if (item != _hoverItem)
        {
            _hoverItem = item;
            float width = SVGUtility.OutlineWidth / Context.ZoomScale;
            // Anything that is not a path, or that LayerPainter counts as heavy, is outlined by a
            // rectangle.
            bool isRectangle = !item.SVGContent.IsPath || LayerPainter.IsHeavy([item.SVGContent]);
            SVGUtility.FillSelectionOutline(_outline.Show(), [item], Context.ToolColor, width, isRectangle);
        }
    }

    private void ClearHoverItem()
    {
        // Reset together with the mark, or returning to the same item would draw no outline.
        _hoverItem = null;
        _outline.Remove();
    }
}
