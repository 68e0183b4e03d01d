/*
 * Splits the pointer input of a tool between a box around the selection and the subclass. The box
 * is asked first at each press; its answer is kept in a flag, and drag and release follow it until
 * the release clears it. Selection and zoom changes go to the box, while a colour pop-up brackets
 * the changes that subclasses make through Restyling.
 */
using System.Numerics;

namespace Tessary.ZedavuzPaint;

/// <summary>A tool whose selection stands in a box that moves, scales and turns it. Other presses go to the subclass.</summary>
internal abstract class BoxedTool(PaintEditor context, bool isVectorSelect = false) : PaintToolBase(context)
{
    private readonly BoundingBoxTool _boundingBoxTool = new(context, isVectorSelect);
    /// <summary>
    /// Set at the press and held to the release, so a gesture that leaves the box still belongs to
    /// it.
    /// </summary>
    private bool _isBoundingBoxMode;

    protected Restyling Restyling { get; } = new(context);

    public override void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey)
    {
        _isBoundingBoxMode = _boundingBoxTool.OnMouseDown(pos);
        if (!_isBoundingBoxMode) OnPress(pos, shiftKey);
    }

    public override void HandleMouseDrag(Vector2 pos, bool altKey, bool shiftKey)
    {
        if (_isBoundingBoxMode) _boundingBoxTool.OnMouseDrag(pos, altKey, shiftKey);
        else OnDrag(pos);
    }

    public override void HandleMouseUp(Vector2 pos, bool altKey, bool shiftKey)
    {
        if (_isBoundingBoxMode) _boundingBoxTool.OnMouseUp(pos);
        else OnRelease(pos);
        _isBoundingBoxMode = false;
    }

    public override void ActiveTool() => OnSelectionChanged(Context.GetSelectedItems());

    public override void DeactiveTool() => _boundingBoxTool.DeactiveTool();

    public override void OnSelectionChanged(List<SVGItem> selectedItems) => _boundingBoxTool.OnSelectionChanged(selectedItems);

    public override void OnZoomScaleChange() => _boundingBoxTool.OnZoomScaleChange();

    public override void OnBeginChangeColor()
    {
        Restyling.Begin();
        _boundingBoxTool.ShowOnlyHandles(); // so that the new colour can be seen
    }

    public override void OnEndChangeColor()
    {
        // The changes become one undo step first, then box and handles are drawn around the items
        // as they now look.
        Restyling.End();
        _boundingBoxTool.SetBoundingRect(showBoundingBox: true, showHandle: true);
    }

    protected abstract void OnPress(Vector2 pos, bool shiftKey);

    protected virtual void OnDrag(Vector2 pos) { }

    protected virtual void OnRelease(Vector2 pos) { }
}
