/*
 * Keeps the press point and draws from it twice over: at each drag as a preview on the op layer,
 * and at the release as one undo step on the paper.
 */
using System.Numerics;

namespace Tessary.ZedavuzPaint;

/// <summary>A straight line as wide as the brush. It is only a preview until the release.</summary>
internal sealed class BitmapLineTool(PaintEditor context, BitmapPaper paper) : BitmapPaintToolBase(BitmapPaintTool.Line, context, paper)
{
    private Vector2 _start;

    public override void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey) => _start = pos;

    public override void HandleMouseDrag(Vector2 pos, bool altKey, bool shiftKey)
    {
        Paper.ClearOpLayer(false);
        Paper.DrawLine(_start, pos, Paper.BrushSize, Paper.PaintColor, isOpLayer: true);
    }

    public override void HandleMouseUp(Vector2 pos, bool altKey, bool shiftKey)
    {
        Paper.ClearOpLayer(true);
        // Opened only now, so a press and its drags add no undo command.
        BeginStep();
        Paper.DrawLine(_start, pos, Paper.BrushSize, Paper.PaintColor, isOpLayer: false);
        EndStep();
    }
}
