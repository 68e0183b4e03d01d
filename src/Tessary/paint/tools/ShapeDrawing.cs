using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>Drags out an oval or a rectangle, in either mode. The new shape stays selected, so it can still be changed.</summary>
internal sealed class ShapeDrawing(PaintEditor context, ShapeDrawing.Builder fillShape) : BoxedTool(context)
{
    private const float TOLERANCE = 2; // the smallest width × height

    private Vector2 _downPos;
    private SVGItem? _svgItem; // while it is dragged out

    public delegate void Builder(SVGItem item, Vector2 pos1, Vector2 pos2, uint fillColor, uint strokeColor, float strokeWidth);

    private (uint Fill, uint Stroke, float Width) Look
    {
        get
        {
            if (!Context.IsBitmapMode) return (Context.FillColor, Context.VectorStrokeColor, Context.VectorStrokeWidth);
            return Context.IsOutline
                ? (Color32Utils.Clear, Context.BrushColor, Context.StrokeWidth)
                : (Context.BrushColor, Color32Utils.Clear, 0);
        }
    }

    // What was selected before is left alone: the next colour is meant for the next shape.
    public override void ActiveTool() => Context.ClearSelection();

    public override void OnColorStateChange() => Restyling.Apply(Context.IsBitmapMode ? WithWholeLook : node => node.Clone(Look.Fill));

    public override void OnOutlineStateChange()
    {
        if (Context.IsBitmapMode) Restyling.Apply(WithWholeLook);
        else Restyling.ApplyVectorOutline();
    }

    public void Update(Vector2 pos1, Vector2 pos2)
    {
        _svgItem ??= Context.AddNewItem();
        var (fill, stroke, width) = Look;
        fillShape(_svgItem, pos1, pos2, fill, stroke, width);
        Drawing.MarkChanged([_svgItem]);
    }

    /// <summary>Lets go of the last shape; in bitmap mode it becomes pixels.</summary>
    public void Commit()
    {
        _svgItem = null;
        Context.CommitFloatingItems();
        Context.ClearSelection();
    }

    protected override void OnPress(Vector2 pos, bool shiftKey)
    {
        _downPos = pos;
        Commit();
    }

    protected override void OnDrag(Vector2 pos)
    {
        if (_svgItem != null || !(pos - _downPos).IsZero()) Update(_downPos, pos);
    }

    protected override void OnRelease(Vector2 pos)
    {
        if (_svgItem is not { } shape) return;
        _svgItem = null;
        if (shape.BoundingRect.width * shape.BoundingRect.height < TOLERANCE)
        {
            Context.RemoveSVGItem(shape);
            return;
        }

        Context.SelectSvgItem(shape);
        Context.PushUndoCommand(Context.MakeCreateCommand(shape));
    }

    private SvgNode WithWholeLook(SvgNode node) => node.Clone(Look.Fill, Look.Stroke, Look.Width);
}
