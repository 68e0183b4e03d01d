/*
 * Paints the border of a box in the cheapest way that its widths, colours and corners allow. Draw
 * uses plain rectangles for one colour and square corners, a single ring for one colour and four
 * sides with width, and otherwise DrawSide for each side. All ways share one paint, whose colour
 * must be set before each of them draws.
 */
using SkiaSharp;

namespace Toolkit;

/// <summary>Draws the ring between the outer and the inner edge of a box, each side in its colour.</summary>
internal sealed class BorderPainter
{
    private readonly SKPaint _fill = new() { IsAntialias = true };
    private readonly SKPathBuilder _side = new();

    /// <summary>A border without a colour takes room, but there is nothing to draw.</summary>
    public static bool HasBorder(VisualElement element)
    {
        ref readonly LayoutStyle layout = ref element.Computed.layout;
        ref readonly BoxStyle box = ref element.Computed.box;
        // Width and alpha must come from the same side: a transparent top 2 wide beside a red left
        // of width 0 gives false.
        return (layout.borderLeftWidth > 0 && box.borderLeftColor.Alpha > 0)
            || (layout.borderTopWidth > 0 && box.borderTopColor.Alpha > 0)
            || (layout.borderRightWidth > 0 && box.borderRightColor.Alpha > 0)
            || (layout.borderBottomWidth > 0 && box.borderBottomColor.Alpha > 0);
    }

    public void Draw(SKCanvas canvas, SKRoundRect outer, SKRoundRect inner, VisualElement element)
    {
        ref readonly LayoutStyle layout = ref element.Computed.layout;
        ref readonly BoxStyle box = ref element.Computed.box;
        SKColor color = FirstShownColor(layout, box);
        // Sides without width do not count. The top needs no test, since its colour is the one
        // compared with whenever it has width.
        bool isOneColor = (layout.borderLeftWidth == 0 || box.borderLeftColor == color)
            && (layout.borderRightWidth == 0 || box.borderRightColor == color)
            && (layout.borderBottomWidth == 0 || box.borderBottomColor == color);
        SKRect o = outer.Rect, i = inner.Rect;
        _fill.Color = color;
        if (isOneColor && outer.Type == SKRoundRectType.Rect)
        {
            DrawRectangles(canvas, o, i);
            return;
        }
        // Where both edges coincide the graphics card would leave a hairline.
        bool isWholeRing = layout.borderLeftWidth > 0 && layout.borderTopWidth > 0
            && layout.borderRightWidth > 0 && layout.borderBottomWidth > 0;
        if (isOneColor && isWholeRing)
        {
            canvas.DrawRoundRectDifference(outer, inner, _fill);
            return;
        }
        // The sides run clockwise, each from its outer start to its outer end and back along the
        // inner edge. Each starts at the corner where the one before it ended, so neighbours share
        // a diagonal; swapping two points would cross the wedge.
        DrawSide(
            canvas, outer, inner, layout.borderTopWidth, box.borderTopColor,
            new(o.Left, o.Top), new(o.Right, o.Top), new(i.Right, i.Top), new(i.Left, i.Top));
        DrawSide(
            canvas, outer, inner, layout.borderRightWidth, box.borderRightColor,
            new(o.Right, o.Top), new(o.Right, o.Bottom), new(i.Right, i.Bottom), new(i.Right, i.Top));
        DrawSide(
            canvas, outer, inner, layout.borderBottomWidth, box.borderBottomColor,
            new(o.Right, o.Bottom), new(o.Left, o.Bottom), new(i.Left, i.Bottom), new(i.Right, i.Bottom));
        DrawSide(
            canvas, outer, inner, layout.borderLeftWidth, box.borderLeftColor,
            new(o.Left, o.Bottom), new(o.Left, o.Top), new(i.Left, i.Top), new(i.Left, i.Bottom));
    }

    /// <summary>
    /// Goes by width alone, so the colour may be transparent. The bottom's is also the answer when
    /// no side has width.
    /// </summary>
    private static SKColor FirstShownColor(in LayoutStyle layout, in BoxStyle box) => layout switch
    {
        { borderTopWidth: > 0 } => box.borderTopColor,
        { borderLeftWidth: > 0 } => box.borderLeftColor,
        { borderRightWidth: > 0 } => box.borderRightColor,
        _ => box.borderBottomColor,
    };

    /// <summary>
    /// Expects the colour in the paint already. Top and bottom take the full width, left and right
    /// only the height between them, so no corner is painted twice, which would show with a
    /// translucent colour. For an outer box of 100 by 50 with a border of 2, the left bar runs from
    /// 2 to 48.
    /// </summary>
    private void DrawRectangles(SKCanvas canvas, in SKRect outer, in SKRect inner)
    {
        if (inner.Top > outer.Top) canvas.DrawRect(new(outer.Left, outer.Top, outer.Right, inner.Top), _fill);
        if (inner.Bottom < outer.Bottom) canvas.DrawRect(new(outer.Left, inner.Bottom, outer.Right, outer.Bottom), _fill);
        if (inner.Left > outer.Left) canvas.DrawRect(new(outer.Left, inner.Top, inner.Left, inner.Bottom), _fill);
        if (inner.Right < outer.Right) canvas.DrawRect(new(inner.Right, inner.Top, outer.Right, inner.Bottom), _fill);
    }

    /// <summary>Draws the ring within the wedge that belongs to one side; wedges meet at the corners' diagonals.</summary>
    private void DrawSide(
        SKCanvas canvas, SKRoundRect outer, SKRoundRect inner, float width, SKColor color,
        SKPoint outerStart, SKPoint outerEnd, SKPoint innerEnd, SKPoint innerStart)
    {
        // The width is a divisor below, so zero has to leave here.
        if (width <= 0 || color.Alpha == 0) return;
        // Rounded corners reach further in than the border is wide.
        float reach = MathF.Max(1, MathF.Min(outer.Width, outer.Height) / 2 / width);
        // Reach stretches the corner diagonals until the wedge is half the shorter side deep. A
        // box of 100 by 40 with borders of 2 gives 20 / 2 = 10, so the corner offset (2, 2)
        // becomes (20, 20). With borders of 30 the quotient is below 1, and the limit of 1 keeps
        // the wedge as deep as the border.
        _side.MoveTo(outerStart);
        _side.LineTo(outerEnd);
        _side.LineTo(outerEnd + Scale(innerEnd - outerEnd, reach));
        _side.LineTo(outerStart + Scale(innerStart - outerStart, reach));
        _side.Close();
        using SKPath wedge = _side.Detach();
        // The whole ring is drawn each time and the clip leaves one side of it. Without the
        // restore the next side would be clipped by this wedge as well.
        canvas.Save();
        canvas.ClipPath(wedge, SKClipOperation.Intersect, antialias: true);
        _fill.Color = color;
        canvas.DrawRoundRectDifference(outer, inner, _fill);
        canvas.Restore();
    }

    private static SKPoint Scale(SKPoint point, float by) => new(point.X * by, point.Y * by);
}
