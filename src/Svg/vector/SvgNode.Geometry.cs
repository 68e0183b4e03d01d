using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

public sealed partial class SvgNode
{
    /// <summary>Moves the whole subtree: points of paths are changed, texts and images get another transform.</summary>
    public void Transform(SvgMatrix matrix)
    {
        foreach (SvgNode child in children ?? []) child.Transform(matrix);
        if (children == null)
        {
            if (graph is SvgPath path) path.TransformPath(matrix);
            else if (graph != null) transform = matrix * transform;
        }
        TransformPoints(graph?.rectBoundPath, matrix);
    }

    /// <summary>Scales about the origin as a lens does: unlike with <see cref="Transform"/>, outlines grow too.</summary>
    public void Magnify(float factor)
    {
        Transform(SvgMatrix.MakeScale(factor, factor));
        foreach (SvgPath path in Graphics().OfType<SvgPath>()) path.ScaleStroke(factor);
    }

    /// <summary>Moves what is selected in the subtree.</summary>
    public void TransformSelection(SvgMatrix matrix)
    {
        foreach (SvgNode child in children ?? []) child.TransformSelection(matrix);
        if (graph is not { Selected: true }) return;
        if (graph is SvgPath path)
        {
            path.TransformSelection(matrix);
            return;
        }
        transform = matrix * transform;
        TransformPoints(graph.rectBoundPath, matrix);
    }

    public static SKRect TransformRect(SvgMatrix mat, SKRect rect) =>
        mat == SvgMatrix.identity ? rect : ((SKMatrix)mat).MapRect(rect);

    public SKRect TransformRect(SKRect rect) => TransformRect(transform, rect);

    /// <summary>The exact zero rectangle counts as nothing.</summary>
    public static SKRect MergeBoundingRect(SKRect bound1, SKRect bound2)
    {
        if (bound1 == default) return bound2;
        if (bound2 == default) return bound1;
        return SKRect.Union(bound1, bound2);
    }

    /// <param name="transformed">In the parent's coordinates instead of the node's own.</param>
    public SKRect CalcBoundingRect(bool transformed)
    {
        SKRect bound = default;
        foreach (SvgNode child in children ?? []) bound = MergeBoundingRect(bound, child.CalcBoundingRect(true));
        if (graph != null) bound = MergeBoundingRect(bound, graph.CalcBoundingRect());
        return transformed ? TransformRect(bound) : bound;
    }

    /// <summary>Encloses all that is drawn, in the parent's coordinates; the zero rectangle for nothing.</summary>
    public SKRect CalcPaintedRect()
    {
        SKRect painted = graph?.CalcPaintedRect() ?? default;
        foreach (SvgNode child in children ?? []) painted = MergeBoundingRect(painted, child.CalcPaintedRect());
        return painted == default ? default : TransformRect(painted);
    }

    /// <summary>The transforms from this node down to the one that holds the graphic; false when none does.</summary>
    public bool GetGraphMatrix(SvgGraphics graph, out SvgMatrix mat)
    {
        mat = transform;
        if (this.graph == graph) return true;
        foreach (SvgNode child in children ?? [])
        {
            if (!child.GetGraphMatrix(graph, out SvgMatrix inner)) continue;
            mat = transform * inner;
            return true;
        }
        mat = SvgMatrix.identity;
        return false;
    }

    public SvgNode? GetParentNodeOfGraph(SvgGraphics graph)
    {
        if (this.graph == graph) return this;
        foreach (SvgNode child in children ?? [])
        {
            if (child.GetParentNodeOfGraph(graph) is { } found) return found;
        }
        return null;
    }
}
