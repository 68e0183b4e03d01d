/*
 * Finds which item, graphic or point a pointer hits, and what a rubber band or eraser touches. The
 * pointer searches start at the root and try its children from last to first, so that the
 * frontmost wins. Private recursive versions find the graphic at any depth, and the public methods
 * then name the root's child that contains it. Paths are tested by SvgPath, texts and images by
 * their stored outline, and ReshapeIntersect also selects what it finds.
 */
using System.Numerics;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

// Pointers and rubber bands come in the root's coordinates, in which paths and outlines are stored.
public sealed partial class SvgNode
{
    /// <summary>The frontmost item under the pointer.</summary>
    public SvgHitResult? HitTestAll(float x, float y, float zoomScale)
    {
        // Only the children are tried, so a graphic held by the root itself is not found.
        SvgNode? hit = FromFront().FirstOrDefault(child => child.HitTest(x, y, zoomScale));
        return hit == null ? null : new SvgHitResult { node = hit };
    }

    public bool HitTest(float x, float y, float zoomScale)
    {
        // The order of children does not matter here, since the answer is only yes or no.
        if (children?.Any(child => child.HitTest(x, y, zoomScale)) == true) return true;
        return graph is SvgPath path ? path.HitTest(x, y, zoomScale, true) : OutlineContains(x, y);
    }

    /// <summary>The filled shape or text that the fill tool would colour.</summary>
    public SvgFillHitResult? FillHit(float x, float y)
    {
        foreach (SvgNode child in FromFront())
        {
            // The node reported is the root's child, which may be a group, while graph is the very
            // graphic found inside it.
            if (child._FillHit(x, y) is { } hit) return new() { node = child, graph = hit };
        }
        return null;
    }

    public SvgReshapeHitResult? ReshapeHit(float x, float y, float zoomScale, bool includePoint)
    {
        foreach (SvgNode child in FromFront())
        {
            if (child._ReshapeHit(x, y, zoomScale, includePoint) is not { } hit) continue;
            // The recursive search leaves node unset, because only this level knows which item of
            // the root it went into.
            hit.node = child;
            return hit;
        }
        return null;
    }

    public bool Intersect(SKPath path)
    {
        if (children?.Any(child => child.Intersect(path)) == true) return true;
        return graph is SvgPath own ? own.Intersect(path, true) : OutlineIntersects(path);
    }

    /// <summary>Selects what the rubber band touches in the first item that it touches.</summary>
    public bool ReshapeIntersect(SKPath path)
    {
        // Any stops at the first child that reports a touch, so the items after it stay as they
        // were. It runs from the back, unlike the pointer tests.
        if (children?.Any(child => child.ReshapeIntersect(path)) == true) return true;
        if (graph is SvgPath own) return own.ReshapeIntersect(path);
        if (graph == null || !OutlineIntersects(path)) return false;
        graph.Selected = true;
        return true;
    }

    /// <summary>
    /// Only paths are compared, so a text or image is not erasable, nor is a group that holds
    /// nothing else.
    /// </summary>
    public bool IsErasable(SvgPath eraserPath) =>
        children?.Any(child => child.IsErasable(eraserPath)) == true || graph is SvgPath path && path.Intersect(eraserPath, true);

    /// <summary>The end of an open line within the tolerance, where the line being drawn may join.</summary>
    /// <param name="excludePath">The line being drawn: only its own start counts, which closes it.</param>
    /// <param name="matrix">The transforms above this node; comes back with this node's added.</param>
    public SvgEndPointHitResult? EndPointHit(
        float x, float y, float tolerance, SvgBezierPath? excludePath, bool isRoot, ref SvgMatrix matrix)
    {
        // The node's transform goes on the right, because its points pass through it before those
        // above.
        matrix *= transform;
        if (isRoot)
        {
            foreach (SvgNode child in FromFront())
            {
                // A fresh copy for each child, since the call multiplies the child's transform
                // into it; sharing one would pile up the transforms of siblings.
                SvgMatrix inner = matrix;
                if (child.EndPointHit(x, y, tolerance, excludePath, false, ref inner) is { } hit) return hit;
            }
            return null;
        }
        // Only a child of the root that holds a single open line can be joined; groups and
        // compound paths are passed over.
        if (children != null || graph is not SvgPath { paths: [{ closed: false, points: { } points } line] } path) return null;

        // A local function cannot capture a ref parameter, so the matrix is copied.
        SvgMatrix toRoot = matrix;
        bool IsNear(SvgBezierPoint point) => (toRoot * point.point - new Vector2(x, y)).Length() < tolerance;
        SvgBezierPoint? end = null;
        if (line == excludePath)
        {
            // The line being drawn can close from its fourth point on; with three, its start is
            // not offered.
            if (points.Count >= 4 && IsNear(points[0])) end = points[0];
        }
        else if (points.Count >= 2)
        {
            // The first point wins when both ends are within the tolerance, even if the last is
            // nearer.
            if (IsNear(points[0])) end = points[0];
            else if (IsNear(points[^1])) end = points[^1];
        }
        return end == null ? null : new() { node = this, path = path, curve = line, point = end };
    }

    private SvgGraphics? _FillHit(float x, float y)
    {
        foreach (SvgNode child in FromFront())
        {
            if (child._FillHit(x, y) is { } hit) return hit;
        }
        // This search is given no zoom and uses a fixed 0.5. Images never match, as they have no
        // colour to change.
        bool isHit = graph is SvgPath path ? path.HitTest(x, y, 0.5f, false) : graph is SvgText && OutlineContains(x, y);
        return isHit ? graph : null;
    }

    private SvgReshapeHitResult? _ReshapeHit(float x, float y, float zoomScale, bool includePoint)
    {
        foreach (SvgNode child in FromFront())
        {
            if (child._ReshapeHit(x, y, zoomScale, includePoint) is { } hit) return hit;
        }
        if (graph is SvgPath own)
        {
            return own.ReshapeHit(x, y, zoomScale, includePoint, out SvgBezierPath? path, out SvgBezierPoint? point, out int type)
                ? new() { graph = graph, path = path, point = point, pointType = type }
                : null;
        }
        // A text or image has no anchors to pick, so path and point stay null and pointType stays
        // 0.
        return graph != null && OutlineContains(x, y) ? new() { graph = graph } : null;
    }

    private IEnumerable<SvgNode> FromFront()
    {
        // A leaf yields nothing, so the recursive searches go straight on to its own graphic.
        if (children == null) yield break;
        for (int i = children.Count - 1; i >= 0; i--) yield return children[i];
    }

    // The outlines of texts and images; false for a node without one.
    private bool OutlineContains(float x, float y)
    {
        using SKPath? outline = Outline();
        return outline?.Contains(x, y) == true;
    }

    private bool OutlineIntersects(SKPath path)
    {
        using SKPath? outline = Outline();
        return outline != null && SvgPath.Intersect(outline, path);
    }

    /// <summary>
    /// The callers own the path and dispose it. Null, for a node without graphic or outline, makes
    /// both tests answer false.
    /// </summary>
    private SKPath? Outline() =>
        graph?.rectBoundPath == null ? null : SvgPath.GetGraphicsPath([graph.rectBoundPath], SKPathFillType.Winding);
}
