/*
 * Replaces the textured arrow of its base class with a plain line, painted from the element's
 * anchor to a stored target point. The setters store their value and mark the element for a
 * repaint, or for new bounds where the painted area changes.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>A straight line from the element's anchor to its origin. The element itself has no size.</summary>
internal sealed class CenteripetalLineView : CenteripetalView
{
    private float lineWidth = 2;
    private SKColorF lineColor = new(0.5f, 0.5f, 0.5f);
    private Vector2 targetPos;

    public CenteripetalLineView()
    {
        AddToClassList("blockwork-bubble-l-arrow");
        // The base constructor has set its mesh handler by now. Clearing it keeps the textured
        // quad from being drawn as well.
        meshDrawing = null;
    }

    /// <summary>
    /// Spans anchor and target, widened so the stroke isn't cut off. A target of (40, -30) and a
    /// width of 2 give the area from (-2, -32) to (42, 2).
    /// </summary>
    protected override Rect OwnDrawnBounds => Rect.Zero.Union(new Rect(targetPos.X, targetPos.Y, 0, 0)).Inflate(lineWidth);

    public override void SetSprite(string? spriteUrl) { }

    public override void SetArrowColor(SKColorF color)
    {
        lineColor = color;
        MarkDirtyRepaint();
    }

    public override void SetOriginPos(Vector2 originPos)
    {
        targetPos = originPos;
        MarkDirtyBounds();
    }

    /// <param name="width">On each side of the line's middle.</param>
    public void SetLineWidth(float width)
    {
        lineWidth = 2 * width;
        MarkDirtyBounds();
    }

    protected override void Draw(SKCanvas canvas) => BlockPainter.Shared.Line(canvas, targetPos, lineColor.ToColor32(), lineWidth);

    public new sealed class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<SKColor> _lineColor = new("lineColor", SKColors.Gray);
        private readonly MarkupAttribute<float> _lineWidth = new("lineWidth", 1);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var line = (CenteripetalLineView)element;
            line.SetArrowColor(_lineColor.Read(attributes));
            line.SetLineWidth(_lineWidth.Read(attributes));
        }
    }
}
