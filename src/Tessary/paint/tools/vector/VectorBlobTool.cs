/*
 * Passes the pointer events of vector mode on to a BlobTool, which holds the stroke and the
 * cursor. The two concrete tools add nothing but their tool type.
 */
using System.Numerics;

namespace Tessary.ZedavuzPaint;

/// <summary>Brush and eraser of vector mode, which paint areas instead of lines.</summary>
internal abstract class VectorBlobTool(SvgPaintTool toolType, PaintEditor context) : VectorPaintToolBase(toolType, context)
{
    /// <summary>
    /// The eraser flag comes from the tool type, so a subclass can't set the two at odds.
    /// </summary>
    private readonly BlobTool _blobTool = new(context, isEraser: toolType == SvgPaintTool.Eraser);

    public override void ActiveTool() => Context.ClearSelection();

    public override void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey) => _blobTool.OnMouseDown(pos);

    public override void HandleMouseDrag(Vector2 pos, bool altKey, bool shiftKey) => _blobTool.OnMouseDrag(pos);

    public override void HandleMouseUp(Vector2 pos, bool altKey, bool shiftKey) => _blobTool.OnMouseUp(pos);

    public override void HandleMouseMove(Vector2 pos) => _blobTool.OnMouseMove(pos);

    public override void HandleMouseOut() => _blobTool.OnMouseOut();

    /// <summary>
    /// Takes the brush cursor off the drawing, as the pointer may not leave the paper before the
    /// tool changes.
    /// </summary>
    public override void DeactiveTool() => _blobTool.DeactiveTool();
}

internal sealed class VectorBrushTool(PaintEditor context) : VectorBlobTool(SvgPaintTool.Brush, context);

internal sealed class VectorEraserTool(PaintEditor context) : VectorBlobTool(SvgPaintTool.Eraser, context);
