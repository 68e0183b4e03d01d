/*
 * Ties the oval, rectangle and text tools of vector mode to the objects that do their work. The
 * first two each own a ShapeDrawing and differ in the fill function they give it; the text tool
 * hands its TextEditing to the base class through Shared.
 */
using System.Numerics;

namespace Tessary.ZedavuzPaint;

internal sealed class VectorOvalTool(PaintEditor context) : VectorPaintToolBase(SvgPaintTool.Oval, context)
{
    protected override ShapeDrawing Shared { get; } = new(context, SVGUtility.FillEllipse);

    public void UpdateEllipse(Vector2 pos1, Vector2 pos2) => Shared.Update(pos1, pos2);

    public void CommitEllipse() => Shared.Commit();
}

internal sealed class VectorRectTool(PaintEditor context) : VectorPaintToolBase(SvgPaintTool.Rect, context)
{
    protected override ShapeDrawing Shared { get; } = new(context, SVGUtility.FillRectangle);

    public void UpdateRect(Vector2 pos1, Vector2 pos2) => Shared.Update(pos1, pos2);

    public void CommitRect() => Shared.Commit();
}

internal sealed class VectorTextTool(PaintEditor context, ITextBox textBox) : VectorPaintToolBase(SvgPaintTool.Text, context)
{
    public TextEditing Editing { get; } = new(context, textBox);

    public NudgeTool NudgeTool { get; } = new(context);

    /// <summary>
    /// Returns the object held by Editing, so both names reach the same editing state.
    /// </summary>
    protected override IPaintTool Shared => Editing;
}
