using Engine;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>Turns nodes into pixels.</summary>
internal static class LayerPainter
{
    // Above this many points a drawing takes too long to be drawn in every frame.
    private const int ManyPoints = 1500;

    /// <summary>From paper pixels to those of a target that shows <paramref name="viewport"/>.</summary>
    public static SKMatrix ToPixels(Rect viewport, RenderTarget target)
    {
        float scaleX = target.Width / viewport.width, scaleY = target.Height / viewport.height;
        return SKMatrix.CreateScaleTranslation(scaleX, scaleY, -viewport.x * scaleX, -viewport.y * scaleY);
    }

    /// <summary>Replaces what the target shows.</summary>
    public static void Paint(RenderTarget target, List<SvgNode> nodes, Rect viewport)
    {
        target.Canvas.Clear();
        PaintOver(target, nodes, viewport);
    }

    public static void PaintOver(RenderTarget target, List<SvgNode> nodes, Rect viewport)
    {
        target.Canvas.SetMatrix(ToPixels(viewport, target));
        new SvgDocument { root = new() { children = nodes } }.Draw(target.Canvas);
        target.Canvas.ResetMatrix();
    }

    /// <summary>Lays a picture of the same size over a canvas.</summary>
    public static void Lay(SKCanvas canvas, SKImage? picture)
    {
        if (picture != null) canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default);
    }

    public static bool IsHeavy(IEnumerable<SvgNode> nodes) => nodes.Sum(CountPoints) > ManyPoints;

    private static int CountPoints(SvgNode node) =>
        (node.children?.Sum(CountPoints) ?? 0) + ((node.graph as SvgPath)?.paths?.Sum(path => path.points?.Count ?? 0) ?? 0);
}
