using System.Numerics;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

// Boxes, handles and outlines. Their sizes are units of the screen, hence divided by the zoom.
internal static partial class SVGUtility
{
    /// <summary>Of the line around what is selected or hovered.</summary>
    public const float OutlineWidth = 3.2f;

    private static readonly SvgBezierPath RotateArrow = MakeRotateArrow();

    /// <summary>The end of a line, where another can join it.</summary>
    public static void FillHitPoint(SVGItem item, Vector2 pos, uint color, float zoomScale) =>
        FillCircle(item, pos, 4 / zoomScale, Color32Utils.Pack(255, 255, 255, 128), color, 1 / zoomScale);

    /// <summary>The box around a selection, with a cross in its middle.</summary>
    public static void FillBoundingBox(SVGItem item, Rect rect, uint color, float zoomScale)
    {
        SvgNode Bar(Vector2 half) =>
            NodeOf(MakeRectangle(Span(rect.center - half / zoomScale, rect.center + half / zoomScale), None, color, 1 / zoomScale));
        RefillGroup(item, NodeOf(MakeRectangle(rect, None, color, 2 / zoomScale)), Bar(new(1, 6)), Bar(new(6, 1)));
    }

    /// <summary>A bent arrow that hangs from <paramref name="pos"/> on a stem.</summary>
    public static void FillRotateHandle(SVGItem item, Vector2 pos, uint color, float zoomScale)
    {
        var stem = new Rect(9.5f, -15, 2, 20);
        RefillGroup(item, NodeOf(MakePath(RotateArrow.Clone(), color, None, 0)), NodeOf(MakeRectangle(stem, color, None, 0)));
        Vector2 origin = pos - new Vector2(stem.center.X, stem.y) / zoomScale;
        item.Transform(SvgMatrix.MakeTranslate(origin) * SvgMatrix.MakeScale(1 / zoomScale, 1 / zoomScale));
    }

    public static void FillScaleHandle(SVGItem item, Vector2 pos, uint color, float zoomScale) => RefillGroup(
        item,
        NodeOf(MakeCircle(pos, 5.5f / zoomScale, Color32Utils.Pack(0, 0, 0, 31), None, 0)),
        NodeOf(MakeCircle(pos, 4 / zoomScale, color, None, 0)));

    /// <summary>The rubber band.</summary>
    public static void FillSelectionBox(SVGItem item, Rect rect, uint color, float zoomScale)
    {
        SvgPath band = MakeRectangle(rect, None, color, 1 / zoomScale);
        band.strokeDashArray = [3 / zoomScale, 3 / zoomScale];
        Refill(item, band);
    }

    public static void FillSelectionOutline(
        SVGItem item, List<SVGItem> selectedItems, uint outlineColor, float outlineWidth, bool isRectangle) =>
        RefillGroup(item, selectedItems.Select(selected => isRectangle
            ? MakeRectOutline(selected.SVGContent, outlineColor, outlineWidth)
            : MakeOutline(selected.SVGContent, outlineColor, outlineWidth, SvgMatrix.identity)));

    public static void FillPathOutline(SVGItem item, SvgBezierPath path, uint outlineColor, float outlineWidth) =>
        Refill(item, MakePath(path.Clone(), None, outlineColor, outlineWidth));

    /// <summary>The mark in the middle of the paper: black on a white halo.</summary>
    public static void FillCrosshair(SvgNode node, float opacity, float zoomScale)
    {
        Vector2 center = PaperSize.Center, right = new(7 / zoomScale, 0), down = new(0, 7 / zoomScale);
        SvgPath[] Cross(float shade, float width)
        {
            uint color = Color32Utils.Pack(new SKColorF(shade, shade, shade, opacity));
            return
            [
                MakeLine(center - down, center + down, color, width / zoomScale),
                MakeLine(center - right, center + right, color, width / zoomScale),
                MakeCircle(center, 5.5f / zoomScale, None, color, width / zoomScale),
            ];
        }

        (node.graph, node.transform) = (null, SvgMatrix.identity);
        node.children = [.. Cross(shade: 1, width: 6).Concat(Cross(shade: 0, width: 2)).Select(NodeOf)];
    }

    /// <summary>A rectangle around a node, turned with it where it has a box of its own.</summary>
    public static SvgNode MakeRectOutline(SvgNode src, uint outlineColor, float outlineWidth) => NodeOf(MakePath(
        src.graph?.rectBoundPath?.Clone() ?? SvgBezierPath.MakeRectangle(src.CalcBoundingRect(true)), None, outlineColor, outlineWidth));

    /// <summary>The node's own lines; for texts and pictures their boxes.</summary>
    /// <param name="matrix">The transforms above the node.</param>
    public static SvgNode MakeOutline(SvgNode? src, uint outlineColor, float outlineWidth, SvgMatrix matrix)
    {
        SvgNode OutlineOf(SvgNode member) => MakeOutline(member, outlineColor, outlineWidth, matrix * src!.transform); // it has members
        if (src?.children is { } members) return new() { children = members.ConvertAll(OutlineOf) };
        if (src?.graph is not { } graph) return new();
        if (graph is SvgPath) return NodeOf(graph.Clone(None, outlineColor, outlineWidth));
        if (graph.rectBoundPath != null) return MakeRectOutline(src, outlineColor, outlineWidth);

        SvgPath box = MakeRectangle(graph.CalcBoundingRect().ToRect(), None, outlineColor, outlineWidth);
        box.TransformPath(matrix * src.transform);
        return NodeOf(box);
    }

    private static SvgBezierPath MakeRotateArrow()
    {
        using SKPath outline = SKPath.ParseSvgPathData(
            "M19.28 1.09C19.28 .28 19 0 18.2 0c-1.67 0-3.34 0-5 0c-.34 0-.88 .24-1 .47a1.4 1.4 0 0 0 .36 1.08"
            + "a15.27 15.27 0 0 0 1.46 1.36A6.4 6.4 0 0 1 6.52 4A5.85 5.85 0 0 1 5.24 3A15.27 15.27 0 0 0 6.7 1.61"
            + "A1.4 1.4 0 0 0 7.06 .54C7 .3 6.44 .07 6.1 .06c-1.67 0-3.34 0-5 0C.28 0 0 .31 0 1.12c0 1.67 0 3.34 0 5"
            + "a1.23 1.23 0 0 0 .49 1a1.22 1.22 0 0 0 1-.31A14.38 14.38 0 0 0 2.84 5.26l.73 .62a9.45 9.45 0 0 0 7.34 2"
            + "a9.45 9.45 0 0 0 4.82-2.05l.73-.62a14.38 14.38 0 0 0 1.29 1.51a1.22 1.22 0 0 0 1 .31a1.23 1.23 0 0 0 .49-1"
            + "C19.31 4.43 19.29 2.76 19.28 1.09Z");
        return SvgPath.ReadSubpaths(outline)[0];
    }
}
