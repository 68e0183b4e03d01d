/*
 * Sets up the bitmap oval, rectangle, selection and text tools around shared objects that do the
 * work in either mode. PaintToolBase forwards the input to Shared, so these classes only choose
 * how that object is built and offer direct calls beside it.
 */
using System.Numerics;
using Toolkit;

namespace Tessary.ZedavuzPaint;

// What these tools make floats over the paper, where it can be moved and changed, until the next press or tool commits it.

internal sealed class BitmapOvalTool(PaintEditor context, BitmapPaper paper) : BitmapPaintToolBase(BitmapPaintTool.Oval, context, paper)
{
    protected override ShapeDrawing Shared { get; } = new(context, SVGUtility.FillEllipse);

    public void UpdateEllipse(Vector2 pos1, Vector2 pos2) => Shared.Update(pos1, pos2);

    public void CommitEllipse() => Shared.Commit();
}

internal sealed class BitmapRectTool(PaintEditor context, BitmapPaper paper) : BitmapPaintToolBase(BitmapPaintTool.Rect, context, paper)
{
    protected override ShapeDrawing Shared { get; } = new(context, SVGUtility.FillRectangle);

    public void UpdateRect(Vector2 pos1, Vector2 pos2) => Shared.Update(pos1, pos2);

    public void CommitRect() => Shared.Commit();
}

internal sealed class BitmapSelectTool(PaintEditor context, BitmapPaper paper) : BitmapPaintToolBase(BitmapPaintTool.Select, context, paper)
{
    /// <summary>
    /// False lets a press outside the box start the rubber band without looking for a shape to
    /// move.
    /// </summary>
    protected override ItemSelecting Shared { get; } = new(context, isVectorSelect: false);

    public void UpdateSelection(Rect rect) => Shared.Lift(rect);

    public void CommitSelection() => Context.CommitFloatingItems();
}

internal sealed class BitmapTextTool(PaintEditor context, BitmapPaper paper, ITextBox textBox)
    : BitmapPaintToolBase(BitmapPaintTool.Text, context, paper)
{
    public TextEditing Editing { get; } = new(context, textBox);

    /// <summary>
    /// The same object as Editing, so calls made there and forwarded input share one typing state.
    /// </summary>
    protected override IPaintTool Shared => Editing;
}
