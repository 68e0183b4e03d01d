/*
 * Draws each stretch of a stroke straight onto the paper, within a step that the press begins and
 * the release ends. Brush and eraser differ only in Size and Erases, which also chooses the
 * colour. Between strokes the op layer shows a mark at the pointer, which the press clears and the
 * release draws again.
 */
using System.Numerics;

namespace Tessary.ZedavuzPaint;

/// <summary>Paints or erases along the pointer's way. A stroke from press to release is one step.</summary>
internal abstract class BitmapStrokeTool(BitmapPaintTool toolType, PaintEditor context, BitmapPaper paper)
    : BitmapPaintToolBase(toolType, context, paper)
{
    private Vector2 _lastPoint;

    protected abstract int Size { get; }

    protected abstract bool Erases { get; }

    public override void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey)
    {
        BeginStep(Erases);
        // Start and end are the same point for this first line, so a click without a drag still
        // paints.
        _lastPoint = pos;
        HandleMouseDrag(pos, altKey, shiftKey);
        HandleMouseOut();
    }

    public override void HandleMouseDrag(Vector2 pos, bool altKey, bool shiftKey)
    {
        Paper.DrawLine(_lastPoint, pos, Size, Erases ? Paper.ClearColor : Paper.PaintColor, isOpLayer: false);
        _lastPoint = pos;
    }

    public override void HandleMouseUp(Vector2 pos, bool altKey, bool shiftKey)
    {
        // The last stretch has to be drawn before EndStep, or it would miss the undo command.
        HandleMouseDrag(pos, altKey, shiftKey);
        EndStep();
        HandleMouseMove(pos);
    }

    public override void HandleMouseMove(Vector2 pos)
    {
        if (Erases)
        {
            DrawEraser(pos);
            return;
        }

        Paper.ClearOpLayer(false);
        Paper.DrawPoint(pos, Size, Paper.PaintColor, isOpLayer: true);
    }

    public override void HandleMouseOut() => Paper.ClearOpLayer(true);

    /// <summary>Shows what would be erased: white, in a ring of one pixel.</summary>
    public void DrawEraser(Vector2 pos)
    {
        Paper.ClearOpLayer(false);
        Paper.DrawPoint(pos, Size, Size == 1 ? Color32Utils.White : Paper.ToolColor, isOpLayer: true);
        // Size 10 gives a point of 10 with a white one of 8 on top, which leaves 1 on each side.
        Paper.DrawPoint(pos, Size - 2, Color32Utils.White, isOpLayer: true);
    }
}

internal sealed class BitmapBrushTool(PaintEditor context, BitmapPaper paper) : BitmapStrokeTool(BitmapPaintTool.Brush, context, paper)
{
    protected override int Size => Paper.BrushSize;

    /// <summary>
    /// A clear brush erases, and so hovers with the eraser's mark too.
    /// </summary>
    protected override bool Erases => Paper.IsClearBrush;
}

internal sealed class BitmapEraserTool(PaintEditor context, BitmapPaper paper) : BitmapStrokeTool(BitmapPaintTool.Eraser, context, paper)
{
    protected override int Size => Paper.EraserSize;

    protected override bool Erases => true;
}
