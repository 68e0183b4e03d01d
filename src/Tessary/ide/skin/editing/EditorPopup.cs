using System.Numerics;
using SkiaSharp;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>A speech bubble around an editor. The tip of its pointer lies on the parent's origin.</summary>
internal class EditorPopup : VisualElement
{
    public const float VERTICAL_CORNER_POS = 12, VERTICAL_FIXED_SIZE = 27, LEFT_CENTER_OFFSET = 12, RIGHT_CENTER_OFFSET = 12;

    private static readonly SKColor Ground = new(0xE3, 0xEA, 0xF5);

    private readonly VisualElement mContentContainer = new() { name = "content" };
    private readonly SKPaint _paint = new() { IsAntialias = true, Color = Ground };

    public EditorPopup()
    {
        hierarchy.Add(mContentContainer);
        RegisterCallback<GeometryChangedEvent>(e => translate = -e.newRect.size * new Vector2(0.5f, 1));
    }

    public override VisualElement contentContainer => mContentContainer;

    protected sealed override void Draw(SKCanvas canvas) => OnGenerateVisualContent(canvas);

    protected virtual void OnGenerateVisualContent(SKCanvas canvas)
    {
        if (layout.isEmpty) return;
        float middle = layout.width / 2, bottom = layout.height - VERTICAL_FIXED_SIZE + VERTICAL_CORNER_POS;
        canvas.DrawRoundRect(new(0, 0, layout.width, bottom), VERTICAL_CORNER_POS, VERTICAL_CORNER_POS, _paint);
        using var pointer = new SKPathBuilder();
        pointer.MoveTo(middle - LEFT_CENTER_OFFSET, bottom - 1);
        pointer.LineTo(middle + RIGHT_CENTER_OFFSET, bottom - 1);
        pointer.LineTo(middle, layout.height);
        using SKPath path = pointer.Detach();
        canvas.DrawPath(path, _paint);
    }
}
