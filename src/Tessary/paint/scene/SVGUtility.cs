/*
 * Builds graphics in two steps: the Make methods turn geometry into an SvgPath through MakePath,
 * and the Fill methods hand the result to Refill, which writes it into the node the item already
 * has. Because the node stays the same, a layer that holds it keeps its place and finds the new
 * content there. Refill also clears the transform and measures the item again, so a transform has
 * to be applied after it. None of this tells a layer that it has changed; the caller must mark it
 * dirty.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

/// <summary>
/// Builds shapes and the marks of the tools. "Fill…" gives an item new content, keeping its node. A clear colour means no
/// fill or no outline.
/// </summary>
internal static partial class SVGUtility
{
    private const uint None = 0;

    public static SvgDocument CreateSvgDocument() => new() { root = new() };

    public static Rect ToRect(this SKRect rect) => Rect.FromEdges(rect.Left, rect.Top, rect.Right, rect.Bottom);

    /// <summary>The rectangle between two opposite corners.</summary>
    public static Rect Span(Vector2 pos1, Vector2 pos2)
    {
        // The corners may come in either order: (5, 2) and (1, 8) give the corner (1, 2) and the
        // size (4, 6).
        Vector2 corner = Vector2.Min(pos1, pos2), size = Vector2.Abs(pos1 - pos2);
        return new(corner.X, corner.Y, size.X, size.Y);
    }

    public static SvgPath MakeLine(Vector2 from, Vector2 to, uint strokeColor, float strokeWidth) =>
        MakePath(SvgBezierPath.MakeLine(from, to), None, strokeColor, strokeWidth);

    public static SvgPath MakeCircle(Vector2 center, float radius, uint fillColor, uint strokeColor, float strokeWidth) =>
        MakeEllipse(center, radius, radius, fillColor, strokeColor, strokeWidth);

    public static SvgPath MakeRectangle(Rect rect, uint fillColor, uint strokeColor, float strokeWidth) =>
        MakePath(SvgBezierPath.MakeRectangle(rect.ToSkia()), fillColor, strokeColor, strokeWidth);

    public static SvgPath MakeEllipse(Vector2 center, float rx, float ry, uint fillColor, uint strokeColor, float strokeWidth) =>
        MakePath(SvgBezierPath.MakeEllipse(center, rx, ry), fillColor, strokeColor, strokeWidth);

    public static SvgPath MakeDiamond(Vector2 center, float rx, float ry, uint fillColor, uint strokeColor, float strokeWidth) =>
        MakePath(SvgBezierPath.MakeDiamond(center, rx, ry), fillColor, strokeColor, strokeWidth);

    public static void FillCircle(SVGItem item, Vector2 pos, float radius, uint fillColor, uint strokeColor, float strokeWidth) =>
        Refill(item, MakeCircle(pos, radius, fillColor, strokeColor, strokeWidth));

    public static void FillEllipse(SVGItem item, Vector2 pos1, Vector2 pos2, uint fillColor, uint strokeColor, float strokeWidth)
    {
        Rect rect = Span(pos1, pos2);
        // Corners (0, 0) and (10, 4) give the centre (5, 2) and the radii 5 and 2. The dragged
        // rectangle is kept as the box of the shape.
        Refill(item, WithBounds(MakeEllipse(rect.center, rect.width / 2, rect.height / 2, fillColor, strokeColor, strokeWidth), rect));
    }

    public static void FillRectangle(SVGItem item, Vector2 pos1, Vector2 pos2, uint fillColor, uint strokeColor, float strokeWidth)
    {
        Rect rect = Span(pos1, pos2);
        Refill(item, WithBounds(MakeRectangle(rect, fillColor, strokeColor, strokeWidth), rect));
    }

    /// <param name="imageBytes">A PNG file.</param>
    public static void FillImage(SVGItem item, Rect rect, byte[] imageBytes) =>
        Refill(item, WithBounds(new SvgImage(rect.ToSkia(), imageBytes, "png"), rect));

    /// <param name="transform">Places the start of the first baseline.</param>
    public static void FillText(SVGItem item, string text, uint color, float fontSize, float rowHeight, SvgMatrix transform)
    {
        var graph = new SvgText
        {
            textColor = color,
            fontSize = fontSize,
            rowHeight = rowHeight,
            tspans = [.. text.Split('\n').Select(line => new SvgTspan(line))],
        };
        // The box is measured before the transform, in the text's own coordinates.
        Refill(item, WithBounds(graph, graph.CalcBoundingRect().ToRect()));
        // Must follow Refill, which would reset the transform to identity.
        item.Transform(transform);
    }

    private static SvgPath MakePath(SvgBezierPath outline, uint fillColor, uint strokeColor, float strokeWidth)
    {
        // The path takes in the outline as given, so callers pass a clone of one that belongs to
        // another shape.
        var path = new SvgPath { paths = [outline] };
        path.Fill(fillColor);
        path.Stroke(strokeColor, strokeWidth);
        return path;
    }

    private static SvgGraphics WithBounds(SvgGraphics graph, Rect bounds)
    {
        // This box is what MakeRectOutline and the reshape marks draw around a text or picture;
        // without it MakeRectOutline falls back to the calculated bounds.
        graph.rectBoundPath = SvgBezierPath.MakeRectangle(bounds.ToSkia());
        return graph;
    }

    private static SvgNode NodeOf(SvgGraphics graph) => new() { graph = graph };

    private static void Refill(SVGItem item, SvgGraphics graph) => Refill(item, graph, null);

    /// <summary>
    /// The sequence is run through into a new list before the node is overwritten, so a lazy query
    /// still reads the old content.
    /// </summary>
    private static void RefillGroup(SVGItem item, params IEnumerable<SvgNode> children) => Refill(item, null, [.. children]);

    private static void Refill(SVGItem item, SvgGraphics? graph, List<SvgNode>? children)
    {
        SvgNode node = item.SVGContent;
        (node.graph, node.children, node.transform) = (graph, children, SvgMatrix.identity);
        // The item stores its rectangles, which would otherwise still describe the old content.
        item.CalcBoundingRect();
    }
}
