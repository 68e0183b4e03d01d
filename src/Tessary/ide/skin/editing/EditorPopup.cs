/*
 * Draws a rounded bubble with a pointer below it, around whatever children are added. Children go
 * into an inner content element, while the outer one draws the shape and shifts itself whenever
 * its size changes. Draw is sealed and hands on to OnGenerateVisualContent, where a subclass can
 * draw another shape.
 */
using System.Numerics;
using SkiaSharp;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A speech bubble around an editor. The tip of its pointer lies on the parent's origin.</summary>
internal class EditorPopup : VisualElement
{
    public const float VERTICAL_CORNER_POS = 12, VERTICAL_FIXED_SIZE = 27, LEFT_CENTER_OFFSET = 12, RIGHT_CENTER_OFFSET = 12;

    private static readonly SKColor Light = SKColors.White, Dark = new(0x34, 0x43, 0x5E);

    private readonly VisualElement mContentContainer = new() { name = "content" };
    private readonly SKPaint _paint = new() { IsAntialias = true, Color = Light };
    private readonly SKPaint _edge = new() { IsAntialias = true, Color = new(0x63, 0x71, 0x8C, 0x80), IsStroke = true, StrokeWidth = 4 };

    public EditorPopup()
    {
        // Goes through hierarchy because a plain Add would aim at contentContainer, which is this
        // very element.
        hierarchy.Add(mContentContainer);
        // Moves the middle of the bottom edge to the origin: a popup of 200 by 100 shifts by
        // (-100, -100).
        RegisterCallback<GeometryChangedEvent>(e => translate = -e.newRect.size * new Vector2(0.5f, 1));
    }

    /// <summary>For an editor with white texts.</summary>
    public bool IsDark { set => _paint.Color = value ? Dark : Light; }

    public override VisualElement contentContainer => mContentContainer;

    protected sealed override void Draw(SKCanvas canvas) => OnGenerateVisualContent(canvas);

    protected virtual void OnGenerateVisualContent(SKCanvas canvas)
    {
        if (layout.isEmpty) return;
        // The body ends 27 - 12 = 15 above the lower edge, and the pointer fills that strip: with
        // a height of 100, from 85 to 100.
        float middle = layout.width / 2, bottom = layout.height - VERTICAL_FIXED_SIZE + VERTICAL_CORNER_POS;
        using var bubble = new SKPathBuilder();
        bubble.AddRoundRect(new SKRoundRect(new(0, 0, layout.width, bottom), VERTICAL_CORNER_POS));
        // Starts 1 inside the body, so that the two shapes overlap and no gap shows between them.
        bubble.MoveTo(middle - LEFT_CENTER_OFFSET, bottom - 1);
        bubble.LineTo(middle + RIGHT_CENTER_OFFSET, bottom - 1);
        bubble.LineTo(middle, layout.height);
        bubble.Close();
        using SKPath path = bubble.Detach();
        canvas.DrawPath(path, _edge); // the fill covers its inner half, and the seam
        canvas.DrawPath(path, _paint);
    }
}
