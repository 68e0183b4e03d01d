/*
 * Paints the box of one element in a fixed order: colour, then picture, then border, each over the
 * one before. Painter calls HasBox first, then Draw with a rectangle it may have rounded to
 * pixels, and ClipToInside before it visits the children of a clipping element. Corner radii come
 * from RoundedBox, and the border itself is left to BorderPainter, which gets the outer and inner
 * outline. The outlines are shared scratch objects, so calls on one instance must not overlap.
 */
using System.Numerics;
using SkiaSharp;

namespace Toolkit;

/// <summary>Draws an element's background colour, picture and border.</summary>
internal sealed class BoxPainter
{
    private readonly SKPaint _fill = new() { IsAntialias = true };
    /// <summary>
    /// Both outlines and the radii are overwritten by SetOuter and SetInner, so set them right
    /// before use and don't rely on what an earlier step left.
    /// </summary>
    private readonly SKRoundRect _outer = new(), _inner = new();
    private readonly SKPoint[] _radii = new SKPoint[4];
    private readonly BorderPainter _borders = new();

    /// <summary>
    /// Must be true for whatever Draw can paint, since Painter skips Draw otherwise. A new kind of
    /// decoration has to be added in both places.
    /// </summary>
    public static bool HasBox(VisualElement element)
    {
        ref readonly BoxStyle box = ref element.Computed.box;
        return box.backgroundColor.Alpha > 0 || box.backgroundImage != null || BorderPainter.HasBorder(element);
    }

    /// <param name="rect">The element's box on the canvas.</param>
    public void Draw(SKCanvas canvas, VisualElement element, in Rect rect)
    {
        if (rect.isEmpty) return;
        ref readonly BoxStyle box = ref element.Computed.box;
        RoundedBox corners = RoundedBox.Of(element);
        if (box.backgroundColor.Alpha > 0)
        {
            _fill.Color = box.backgroundColor;
            Fill(canvas, rect, corners);
        }
        if (box.backgroundImage != null) DrawPicture(canvas, rect, corners, box);
        if (!BorderPainter.HasBorder(element)) return;
        // Set again because Fill and DrawPicture fill the outline only in some of their cases.
        SetOuter(rect, corners);
        SetInner(rect, corners, element.Computed.layout);
        _borders.Draw(canvas, _outer, _inner, element);
    }

    /// <summary>Limits the canvas to the room inside the border; returns that room.</summary>
    public Rect ClipToInside(SKCanvas canvas, VisualElement element, in Rect rect)
    {
        // The clip stays on the canvas, so the caller saves before and restores after. The
        // returned rectangle ignores rounded corners, which is enough for skipping children out of
        // view.
        Rect inside = Inside(rect, element.Computed.layout);
        RoundedBox corners = RoundedBox.Of(element);
        if (corners.IsSquare)
        {
            canvas.ClipRect(inside.ToSkia(), SKClipOperation.Intersect, antialias: true);
            return inside;
        }
        SetInner(rect, corners, element.Computed.layout);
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
            // One radius serves both axes of all four corners here; only differing corners need
            // the outline.
            canvas.DrawRoundRect(rect.x, rect.y, rect.width, rect.height, corners.TopLeft, corners.TopLeft, _fill);
        }
        else
        {
            SetOuter(rect, corners);
            canvas.DrawRoundRect(_outer, _fill);
        }
    }

    private void DrawPicture(SKCanvas canvas, in Rect rect, in RoundedBox corners, in BoxStyle box)
    {
        Picture picture = box.backgroundImage!; // the caller has checked it
        // Besides having nothing to show, a side of zero would keep the loops for Repeat from ever
        // advancing.
        if (picture.width <= 0 || picture.height <= 0) return;
        // Repeat draws whole tiles, and the last ones can reach over the right and bottom edges,
        // so even a square box needs the clip then.
        bool clips = !corners.IsSquare || box.backgroundScaleMode == ScaleMode.Repeat;
        if (clips)
        {
            canvas.Save();
            SetOuter(rect, corners);
            canvas.ClipRoundRect(_outer, SKClipOperation.Intersect, antialias: true);
        }
        // Slices take precedence: when they are set, the scale mode no longer decides how the
        // picture is laid out.
        if (!box.backgroundSlices.isEmpty) picture.DrawSliced(canvas, box.backgroundSlices, rect, box.backgroundTint);
        else DrawScaled(canvas, picture, rect, box);
        if (clips) canvas.Restore();
    }

    private static void DrawScaled(SKCanvas canvas, Picture picture, in Rect rect, in BoxStyle box)
    {
        Rect whole = new(0, 0, picture.width, picture.height);
        // Target units for each picture unit. A picture of 100 x 50 in a box of 200 x 200 gives
        // across 2 and down 4.
        float across = rect.width / whole.width, down = rect.height / whole.height;
        switch (box.backgroundScaleMode)
        {
            case ScaleMode.StretchToFill:
                picture.Draw(canvas, whole, rect, box.backgroundTint);
                break;
            case ScaleMode.ScaleToFit:
                // The smaller factor keeps the whole picture visible: with 2 and 4 it becomes 200
                // x 100, leaving 50 free above and below.
                float fit = MathF.Min(across, down);
                picture.Draw(canvas, whole, Centred(rect, whole.size * fit), box.backgroundTint);
                break;
            case ScaleMode.ScaleAndCrop:
                // Cuts the source instead of overflowing the target: with 2 and 4 the part is 200
                // / 4 = 50 on each side, taken from x 25 to 75 of the picture.
                picture.Draw(canvas, Centred(whole, rect.size / MathF.Max(across, down)), rect, box.backgroundTint);
                break;
            case ScaleMode.Repeat:
                for (float y = rect.y; y < rect.yMax; y += whole.height)
                {
                    for (float x = rect.x; x < rect.xMax; x += whole.width)
                    {
                        picture.Draw(canvas, whole, new(x, y, whole.width, whole.height), box.backgroundTint);
                    }
                }
                break;
        }
    }

    private static Rect Centred(in Rect around, Vector2 size)
    {
        Vector2 start = around.center - size / 2;
        return new(start.X, start.Y, size.X, size.Y);
    }

    private void SetOuter(in Rect rect, in RoundedBox corners)
    {
        // Skia expects the corners clockwise from the top left; SetInner keeps the same order.
        _radii[0] = new(corners.TopLeft, corners.TopLeft);
        _radii[1] = new(corners.TopRight, corners.TopRight);
        _radii[2] = new(corners.BottomRight, corners.BottomRight);
        _radii[3] = new(corners.BottomLeft, corners.BottomLeft);
        _outer.SetRectRadii(rect.ToSkia(), _radii);
    }

    private void SetInner(in Rect rect, in RoundedBox corners, in LayoutStyle layout)
    {
        _radii[0] = Radius(corners.TopLeft, layout.borderLeftWidth, layout.borderTopWidth);
        _radii[1] = Radius(corners.TopRight, layout.borderRightWidth, layout.borderTopWidth);
        _radii[2] = Radius(corners.BottomRight, layout.borderRightWidth, layout.borderBottomWidth);
        _radii[3] = Radius(corners.BottomLeft, layout.borderLeftWidth, layout.borderBottomWidth);
        _inner.SetRectRadii(Inside(rect, layout).ToSkia(), _radii);
    }

    /// <summary>
    /// The inner curve loses the border's width on each axis, so it can become an ellipse. An outer
    /// radius of 10 with borders of 4 and 2 gives 6 x 8; a border of 10 or more makes the corner
    /// square.
    /// </summary>
    private static SKPoint Radius(float outer, float horizontalBorder, float verticalBorder) =>
        new(MathF.Max(0, outer - horizontalBorder), MathF.Max(0, outer - verticalBorder));

    /// <summary>
    /// Borders wider than the box leave a size of zero, not a negative one: borders of 6 and 6 in a
    /// width of 10 give width 0.
    /// </summary>
    private static Rect Inside(in Rect rect, in LayoutStyle layout) => new(
        rect.x + layout.borderLeftWidth, rect.y + layout.borderTopWidth,
        MathF.Max(0, rect.width - layout.borderLeftWidth - layout.borderRightWidth),
        MathF.Max(0, rect.height - layout.borderTopWidth - layout.borderBottomWidth));
}
