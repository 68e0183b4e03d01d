using System.Numerics;
using SkiaSharp;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>The dots behind the scripts. They lie on fixed points of the content, so they scroll and zoom with it.</summary>
internal sealed class WorkspaceGridView : VisualElement
{
    public const float ORIGIN_POINT_INTERVEL = 27; // content units between dots

    private const float DotSize = 2; // content units
    private const float SmallestRoundDot = 3; // pixels

    private readonly SKPaint _paint = new() { Color = new(0xD5, 0xDE, 0xEC) };
    private SKPoint[] _dots = [];
    private float _zoom = 1;

    public WorkspaceGridView()
    {
        style.overflow = Overflow.Hidden;
        style.minWidth = style.minHeight = 100;
    }

    /// <summary>Where the origin of the content lies.</summary>
    public Vector2 startOffset { get; private set; }

    /// <summary>The first column and row of dots: on the element's corner, or less than a cell before it.</summary>
    public Vector2 mixOffset { get; private set; }

    private float Cell => ORIGIN_POINT_INTERVEL * _zoom;

    public void UpdateParams(Vector2 startOffset, float scale)
    {
        if (VEStaticData.isDravo) return;
        this.startOffset = startOffset;
        _zoom = scale;
        mixOffset = new(FirstLine(startOffset.X), FirstLine(startOffset.Y));
        MarkDirtyRepaint();
    }

    protected override void Draw(SKCanvas canvas)
    {
        if (!VEStaticData.isDravo && !contentRect.isEmpty) OnGenerateVisualContent(canvas);
    }

    private void OnGenerateVisualContent(SKCanvas canvas)
    {
        int hVerticesNum = (int)(contentRect.width / Cell) + 3, vVerticesNum = (int)(contentRect.height / Cell) + 3;
        if (_dots.Length != hVerticesNum * vVerticesNum) _dots = new SKPoint[hVerticesNum * vVerticesNum];
        for (int i = 0; i < _dots.Length; i++)
            _dots[i] = new(mixOffset.X + Cell * (i % hVerticesNum), mixOffset.Y + Cell * (i / hVerticesNum));

        // Small dots look the same as squares of whole pixels, and thousands of those are quickly drawn.
        float pixelsPerUnit = panel?.scale ?? 1;
        float pixels = MathF.Max(1, MathF.Round(DotSize * _zoom * pixelsPerUnit));
        _paint.IsAntialias = pixels >= SmallestRoundDot;
        _paint.StrokeCap = _paint.IsAntialias ? SKStrokeCap.Round : SKStrokeCap.Square;
        _paint.StrokeWidth = pixels / pixelsPerUnit;
        canvas.ClipRect(SKRect.Create(layout.width, layout.height));
        canvas.DrawPoints(SKPointMode.Points, _dots, _paint);
    }

    private float FirstLine(float origin)
    {
        float rest = origin % Cell;
        return rest > 0 ? rest - Cell : rest;
    }

    public sealed class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<float> _x = new("startOffsetX", 0);
        private readonly MarkupAttribute<float> _y = new("startOffsetY", 0);
        private readonly MarkupAttribute<float> _scale = new("scale", 1);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            ((WorkspaceGridView)element).UpdateParams(new(_x.Read(attributes), _y.Read(attributes)), _scale.Read(attributes));
        }
    }
}
