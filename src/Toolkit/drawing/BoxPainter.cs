using System.Numerics;
using SkiaSharp;

namespace Toolkit;

/// <summary>Draws an element's background colour, picture and border.</summary>
internal sealed class BoxPainter
{
    private readonly SKPaint _fill = new() { IsAntialias = true };
    private readonly SKPaint _picture = new() { IsAntialias = true };
    private readonly SKRoundRect _outer = new(), _inner = new();
    private readonly SKPoint[] _radii = new SKPoint[4];

    public void Draw(SKCanvas canvas, VisualElement element, Vector2 origin)
    {
        ref readonly BoxStyle box = ref element.Computed.box;
        ref readonly LayoutStyle layout = ref element.Computed.layout;
        bool hasBorder = layout.borderLeftWidth > 0 || layout.borderTopWidth > 0
            || layout.borderRightWidth > 0 || layout.borderBottomWidth > 0;
        if (box.backgroundColor.Alpha == 0 && box.backgroundImage == null && !hasBorder) return;
        Rect rect = element.localRect.Offset(origin);
        if (rect.isEmpty) return;
        RoundedBox corners = RoundedBox.Of(element);
        if (box.backgroundColor.Alpha > 0)
        {
            _fill.Color = box.backgroundColor;
            Fill(canvas, rect, corners);
        }
        if (box.backgroundImage != null) DrawPicture(canvas, rect, corners, box);
        if (hasBorder) DrawBorder(canvas, rect, corners, layout, box);
    }

    /// <summary>Limits the canvas to the room inside the border; returns that room.</summary>
    public Rect ClipToInside(SKCanvas canvas, VisualElement element, Vector2 origin)
    {
        Rect inside = Inside(element.localRect.Offset(origin), element.Computed.layout);
        RoundedBox corners = RoundedBox.Of(element);
        if (corners.IsSquare)
        {
            canvas.ClipRect(inside.ToSkia(), SKClipOperation.Intersect, antialias: true);
            return inside;
        }
        Set(_inner, inside, corners, element.Computed.layout);
        canvas.ClipRoundRect(_inner, SKClipOperation.Intersect, antialias: true);
        return inside;
    }

    private void Fill(SKCanvas canvas, in Rect rect, in RoundedBox corners)
    {
        if (corners.IsSquare)
        {
            canvas.DrawRect(rect.x, rect.y, rect.width, rect.height, _fill);
        }
        else if (corners.IsUniform)
        {
            canvas.DrawRoundRect(rect.x, rect.y, rect.width, rect.height, corners.TopLeft, corners.TopLeft, _fill);
        }
        else
        {
            Set(_outer, rect, corners, default);
            canvas.DrawRoundRect(_outer, _fill);
        }
    }

    private void DrawPicture(SKCanvas canvas, in Rect rect, in RoundedBox corners, in BoxStyle box)
    {
        Picture picture = box.backgroundImage!; // the caller has checked it
        canvas.Save();
        Set(_outer, rect, corners, default);
        if (!corners.IsSquare) canvas.ClipRoundRect(_outer, SKClipOperation.Intersect, antialias: true);
        picture.Draw(canvas, new(0, 0, picture.width, picture.height), rect, _picture);
        canvas.Restore();
    }

    private void DrawBorder(SKCanvas canvas, in Rect rect, in RoundedBox corners, in LayoutStyle layout, in BoxStyle box)
    {
        _fill.Color = box.borderTopColor;
        Set(_outer, rect, corners, default);
        Set(_inner, Inside(rect, layout), corners, layout);
        canvas.DrawRoundRectDifference(_outer, _inner, _fill);
    }

    private void Set(SKRoundRect target, in Rect rect, in RoundedBox corners, in LayoutStyle border)
    {
        _radii[0] = Radius(corners.TopLeft, border.borderLeftWidth, border.borderTopWidth);
        _radii[1] = Radius(corners.TopRight, border.borderRightWidth, border.borderTopWidth);
        _radii[2] = Radius(corners.BottomRight, border.borderRightWidth, border.borderBottomWidth);
        _radii[3] = Radius(corners.BottomLeft, border.borderLeftWidth, border.borderBottomWidth);
        target.SetRectRadii(rect.ToSkia(), _radii);
    }

    private static SKPoint Radius(float outer, float horizontalBorder, float verticalBorder) =>
        new(MathF.Max(0, outer - horizontalBorder), MathF.Max(0, outer - verticalBorder));

    private static Rect Inside(in Rect rect, in LayoutStyle layout) => new(
        rect.x + layout.borderLeftWidth, rect.y + layout.borderTopWidth,
        MathF.Max(0, rect.width - layout.borderLeftWidth - layout.borderRightWidth),
        MathF.Max(0, rect.height - layout.borderTopWidth - layout.borderBottomWidth));
}
