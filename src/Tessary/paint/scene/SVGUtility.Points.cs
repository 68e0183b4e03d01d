using System.Numerics;
using Tessary.SvgEngine.SimpleSvg;
using Toolkit;

namespace Tessary.ZedavuzPaint;

// What the reshape tool shows of the parts that it has marked.
internal static partial class SVGUtility
{
    /// <summary>Of the marks on points and handles, in units of the screen.</summary>
    public const float PointRadius = 5.25f;

    private const int HandleLines = 1, HandleMarks = 2, PointMarks = 3; // children of a reshape selection, after its outline

    public static void FillReshapeSelection(SVGItem item, List<SVGItem> selectedItems, uint color, float zoomScale)
    {
        IEnumerable<SvgNode> Marks(SvgGraphics graph) => graph is SvgPath { paths: { } lines }
            ? lines.Where(line => line.Selected).Select(line => MakeReshapeSelection(graph, line, color, zoomScale))
            : [MakeReshapeSelection(graph, null, color, zoomScale)];
        RefillGroup(
            item, selectedItems.SelectMany(selected => selected.SVGContent.Graphics()).Where(graph => graph.Selected).SelectMany(Marks));
    }

    /// <summary>A line with its points; for a text or picture its box, whose corners can't be dragged.</summary>
    public static SvgNode MakeReshapeSelection(SvgGraphics? selGraph, SvgBezierPath? selPath, uint color, float zoomScale)
    {
        var node = new SvgNode { children = [new(), new(), new(), new()] };
        if ((selGraph is SvgPath ? selPath : selGraph?.rectBoundPath) is not { } line) return node;
        node.children[0].graph = MakePath(line.Clone(), None, color, OutlineWidth / zoomScale);
        MakeReshapePointsAndHandles(node, line, color, zoomScale, moveable: selGraph is SvgPath);
        return node;
    }

    public static void MakeReshapePointsAndHandles(SvgNode node, SvgBezierPath path, uint color, float zoomScale, bool moveable)
    {
        bool hideHandle = path.AllPointSelected;
        foreach (SvgBezierPoint point in path.points ?? []) MakeReshapePointHandle(node, point, color, zoomScale, moveable, hideHandle);
    }

    /// <param name="node">Made by <see cref="MakeReshapeSelection"/>.</param>
    public static void MakeReshapePointHandle(
        SvgNode node, SvgBezierPoint point, uint color, float zoomScale, bool moveable, bool hideHandle)
    {
        void Add(int part, SvgPath mark) => node.children![part].AddChild(NodeOf(mark)); // such a node has its four parts
        float radius = PointRadius / zoomScale, width = 2 / zoomScale;
        Vector2 anchor = point.point;
        if (!moveable) Add(PointMarks, MakeRectangle(new Rect(anchor.X, anchor.Y, 0, 0).Inflate(radius), color, None, 0));
        else if (point.pointSelected) Add(PointMarks, MakeCircle(anchor, radius, color, None, 0));
        else Add(PointMarks, MakeCircle(anchor, radius, Color32Utils.HalfTransparent, color, width));

        if (!moveable || hideHandle || !point.Selected) return;
        foreach (Vector2 handle in (ReadOnlySpan<Vector2>)[point.handle1, point.handle2])
        {
            if (handle.IsZero()) continue;
            Add(HandleLines, MakeLine(anchor, anchor + handle, color, width));
            Add(HandleMarks, MakeDiamond(anchor + handle, radius, radius, Color32Utils.HalfTransparent, color, width));
        }
    }
}
