using Engine;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>A picture of a layer, of which only what is out of date is drawn again.</summary>
internal sealed class LayerPicture(int width, int height) : IDisposable
{
    private bool _isAllStale = true;
    private Rect? _stale;

    public RenderTarget Target { get; } = new(width, height);

    /// <param name="area">In paper pixels; null for everything.</param>
    public void Invalidate(Rect? area)
    {
        if (area is { } part) _stale = _stale?.Union(part) ?? part;
        else _isAllStale = true;
    }

    public void Update(List<SvgNode> nodes, Rect viewport)
    {
        if (!_isAllStale && _stale == null) return;
        Target.Canvas.Save();
        if (!_isAllStale && _stale is { } part)
            Target.Canvas.ClipRect(SKRectI.Ceiling(LayerPainter.ToPixels(viewport, Target).MapRect(part.ToSkia()), outwards: true));
        LayerPainter.Paint(Target, nodes, viewport);
        Target.Canvas.Restore();
        (_isAllStale, _stale) = (false, null);
    }

    public void Dispose() => Target.Dispose();
}
