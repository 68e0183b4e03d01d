/*
 * Gives tools a default for each input: pass it to the object in Shared, or do nothing when that
 * is null. A subclass either names such an object or overrides the methods it needs, and an
 * override replaces the forwarding for that input unless it calls the base. The bitmap base adds
 * the frame for a change to the paper: BeginStep, then the drawing, then EndStep, which records it
 * for undo.
 */
using System.Numerics;

namespace Tessary.ZedavuzPaint;

/// <summary>A tool that does nothing, or leaves everything to what it shares with its twin of the other mode.</summary>
internal abstract class PaintToolBase(PaintEditor context) : IPaintTool
{
    public PaintEditor Context { get; } = context;

    /// <summary>
    /// Read anew for each call, so an override should return one lasting object: a gesture keeps
    /// its state there between press and release.
    /// </summary>
    protected virtual IPaintTool? Shared => null;

    protected SVGLayer Drawing => Context.SceneRoot.svgLayer;

    public virtual void ActiveTool() => Shared?.ActiveTool();

    public virtual void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey) => Shared?.HandleMouseDown(pos, altKey, shiftKey);

    public virtual void HandleMouseMove(Vector2 pos) => Shared?.HandleMouseMove(pos);

    public virtual void HandleMouseUp(Vector2 pos, bool altKey, bool shiftKey) => Shared?.HandleMouseUp(pos, altKey, shiftKey);

    public virtual void HandleMouseDrag(Vector2 pos, bool altKey, bool shiftKey) => Shared?.HandleMouseDrag(pos, altKey, shiftKey);

    public virtual void HandleMouseOut() => Shared?.HandleMouseOut();

    public virtual void DeactiveTool() => Shared?.DeactiveTool();

    public virtual void OnSelectionChanged(List<SVGItem> selectedItems) => Shared?.OnSelectionChanged(selectedItems);

    public virtual void OnItemRemoved(SVGItem removedItem) => Shared?.OnItemRemoved(removedItem);

    public virtual void OnZoomScaleChange() => Shared?.OnZoomScaleChange();

    public virtual void OnOutlineStateChange() => Shared?.OnOutlineStateChange();

    public virtual void OnColorStateChange() => Shared?.OnColorStateChange();

    public virtual void OnBeginChangeColor() => Shared?.OnBeginChangeColor();

    public virtual void OnEndChangeColor() => Shared?.OnEndChangeColor();

    public virtual void FinishTyping() => Shared?.FinishTyping();
}

internal abstract class BitmapPaintToolBase(BitmapPaintTool toolType, PaintEditor context, BitmapPaper paper)
    : PaintToolBase(context), IBitmapPaintTool
{
    public BitmapPaintTool ToolType => toolType;

    public BitmapPaper Paper { get; } = paper;

    protected void BeginStep(bool isEraser = false, bool isGradientFill = false)
    {
        // Whatever still floats is committed before BeginPaint, so that the new paint goes over
        // it.
        Context.CommitFloatingItems();
        Paper.BeginPaint(isEraser, false, isGradientFill);
    }

    protected void EndStep()
    {
        // Painting ends before the command is made, so that the command is made from the finished
        // paper.
        Paper.EndPaint();
        Context.PushUndoCommand(Context.MakeBitmapCommand());
    }
}

internal abstract class VectorPaintToolBase(SvgPaintTool toolType, PaintEditor context) : PaintToolBase(context), ISvgPaintTool
{
    public SvgPaintTool ToolType => toolType;
}
