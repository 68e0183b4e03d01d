using Engine;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>
/// Keeps a gesture quick in a large drawing: what lies behind and before the changing items is drawn once. Many items that
/// only move are drawn once too, and their picture moves in their place until the gesture ends.
/// </summary>
internal sealed class GesturePictures : IDisposable
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly List<SvgNode> _layer;
    private readonly List<SvgNode> _changing;
    private readonly bool _isHeavy;
    private List<SvgNode>? _between; // from the first changing node to the last; null until the pictures are made
    private SKImage? _behind, _before, _moving;
    private Rect _movingArea;
    private SvgMatrix _moved = SvgMatrix.identity;
    private bool _onlyMoves = true;

    public GesturePictures(List<SvgNode> layer, IReadOnlyList<SVGItem> items)
    {
        _layer = layer;
        _changing = [.. items.Select(item => item.SVGContent)];
        _isHeavy = LayerPainter.IsHeavy(_changing);
    }

    public bool IsAbout(IReadOnlyList<SVGItem> items) => items.Select(item => item.SVGContent).SequenceEqual(_changing);

    /// <param name="step">Null when the items have changed in another way.</param>
    public void Follow(SvgMatrix? step)
    {
        _onlyMoves &= step != null;
        if (step is { } matrix) _moved = matrix * _moved;
    }

    public void Paint(RenderTarget target, Rect viewport)
    {
        _between ??= MakePictures(target, viewport);
        SKCanvas canvas = target.Canvas;
        canvas.Clear();
        LayerPainter.Lay(canvas, _behind);
        if (_moving != null && _onlyMoves) PaintMoving(canvas, _moving, LayerPainter.ToPixels(viewport, target));
        else LayerPainter.PaintOver(target, _between, viewport);
        LayerPainter.Lay(canvas, _before);
    }

    public void Dispose()
    {
        _behind?.Dispose();
        _before?.Dispose();
        _moving?.Dispose();
    }

    private List<SvgNode> MakePictures(RenderTarget target, Rect viewport)
    {
        HashSet<SvgNode> changing = [.. _changing];
        int end = _layer.FindLastIndex(changing.Contains) + 1, start = Math.Max(0, _layer.FindIndex(changing.Contains));
        List<SvgNode> behind = _layer[..start], between = _layer[start..end];
        if (LayerPainter.IsHeavy(between))
        {
            // For the while the changing items are lifted over those among them.
            behind.AddRange(between.Where(node => !changing.Contains(node)));
            between.RemoveAll(node => !changing.Contains(node));
        }

        float scale = target.Width / viewport.width;
        _behind = MakePicture(behind, viewport, target.Width, target.Height);
        _before = MakePicture(_layer[end..], viewport, target.Width, target.Height);
        if (_isHeavy && _onlyMoves)
        {
            // With what may be dragged into view.
            _movingArea = new SvgNode { children = between }.CalcPaintedRect().ToRect().Intersect(viewport.Inflate(viewport.width / 2));
            _moving = MakePicture(between, _movingArea, (int)(_movingArea.width * scale), (int)(_movingArea.height * scale));
            _moved = SvgMatrix.identity;
        }

        return between;
    }

    private static SKImage? MakePicture(List<SvgNode> nodes, Rect area, int width, int height)
    {
        if (nodes.Count == 0 || width < 1 || height < 1) return null;
        using var picture = new RenderTarget(width, height);
        LayerPainter.PaintOver(picture, nodes, area);
        return picture.Snapshot();
    }

    private void PaintMoving(SKCanvas canvas, SKImage picture, SKMatrix toPixels)
    {
        canvas.SetMatrix(toPixels.PreConcat(_moved));
        SKPoint corner = canvas.TotalMatrix.MapPoint(_movingArea.x, _movingArea.y);
        bool isShifted = _moved is { m00: 1, m01: 0, m10: 0, m11: 1 };
        if (!isShifted) canvas.DrawImage(picture, _movingArea.ToSkia(), Smooth);
        canvas.ResetMatrix();
        if (isShifted) canvas.DrawImage(picture, MathF.Round(corner.X), MathF.Round(corner.Y), SKSamplingOptions.Default);
    }
}
