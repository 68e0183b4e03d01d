using System.Globalization;
using System.Text;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

internal sealed partial class SVGLayer
{
    // In paper pixels. The stage shows no larger drawing, and a picture of it could not be read again.
    private const float LongestSide = 16_000, LargestArea = 8000 * 8000;

    /// <summary>Encloses all that can be seen, outlines included; the zero rectangle for nothing.</summary>
    public SKRect CalcPaintedRect() => _root.CalcPaintedRect();

    /// <summary>Of an area too large for a costume, what lies around the paper.</summary>
    public static SKRect LimitToCostume(SKRect area)
    {
        if (Math.Max(area.Width, area.Height) <= LongestSide && area.Width * area.Height <= LargestArea) return area;
        float side = MathF.Sqrt(LargestArea);
        return SKRect.Intersect(area, SKRect.Create(PaperSize.Center.X - side / 2, PaperSize.Center.Y - side / 2, side, side));
    }

    /// <summary>Writes the layer as a costume, in units of the stage, with its shapes beginning at (0, 0).</summary>
    /// <param name="offsetX">Where that origin lies, from the left edge of the stage.</param>
    public void ExportSvg(StringBuilder sb, out float offsetX, out float offsetY)
    {
        const float toUnits = 1f / PaperSize.PixelsPerUnit;
        sb.Append($"<svg {PaintUtils.SvgNamespaces} version=\"1.1\" ");
        SKRect painted = CalcPaintedRect();
        if (painted == default)
        {
            (offsetX, offsetY) = (0, 0);
            sb.Append("width=\"1\" height=\"1\"></svg>\n");
            return;
        }

        SvgNode copy = _root.Clone();
        copy.Magnify(toUnits);
        SKRect shapes = copy.CalcBoundingRect(true);
        (offsetX, offsetY) = (shapes.Left, shapes.Top);
        SvgMatrix toOrigin = SvgMatrix.MakeTranslate(-offsetX, -offsetY);
        copy.Transform(toOrigin);

        // The view box takes in the outer half of the outlines, and makes the costume as large as the drawing.
        SKRect shown = SvgNode.TransformRect(toOrigin * SvgMatrix.MakeScale(toUnits, toUnits), LimitToCostume(painted));
        SKRectI box = SKRectI.Ceiling(shown, outwards: true);
        (int width, int height) = (Math.Max(box.Width, 1), Math.Max(box.Height, 1));
        sb.Append(
            CultureInfo.InvariantCulture, $"width=\"{width}\" height=\"{height}\" viewBox=\"{box.Left} {box.Top} {width} {height}\">\n");
        copy.ExportSvg(sb, isRoot: true);
        sb.Append("</svg>\n");
    }
}
