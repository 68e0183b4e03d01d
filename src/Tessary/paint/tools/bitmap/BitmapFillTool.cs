using System.Numerics;

namespace Tessary.ZedavuzPaint;

/// <summary>Fills the area under the pointer; with Shift every pixel of its colour.</summary>
internal sealed class BitmapFillTool(PaintEditor context, BitmapPaper paper) : BitmapPaintToolBase(BitmapPaintTool.Fill, context, paper)
{
    public override void HandleMouseDown(Vector2 pos, bool altKey, bool shiftKey)
    {
        Gradient fill = Paper.FillGradient;
        BeginStep(fill.IsTransparent, fill.IsHalfTransparent);
        if (shiftKey) Paper.FloodFillAll(pos, fill);
        else Paper.FloodFill(pos, fill);
        EndStep();
    }
}
