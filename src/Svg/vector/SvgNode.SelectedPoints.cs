namespace Tessary.SvgEngine.SimpleSvg;

// What the reshape tool does with the selected points of the whole subtree.
public sealed partial class SvgNode
{
    /// <summary>Appends the selected points in tree order and returns how many there were.</summary>
    public int GetSelectedPoints(List<SvgBezierPoint> points)
    {
        int count = children?.Sum(child => child.GetSelectedPoints(points)) ?? 0;
        return count + (SelectedPath?.GetSelectedPoints(points) ?? 0);
    }

    public bool HasSelectedPoint() =>
        children?.Any(child => child.HasSelectedPoint()) == true || SelectedPath?.HasSelectedPoint() == true;

    /// <summary>Whether the selection holds a point that could be made smooth.</summary>
    public bool HasSelectedUncurvedPoint() =>
        children?.Any(child => child.HasSelectedUncurvedPoint()) == true || SelectedPath?.HasSelectedUncurvedPoint() == true;

    /// <summary>Whether the selection holds a point that could be made a corner.</summary>
    public bool HasSelectedUnpointedPoint() =>
        children?.Any(child => child.HasSelectedUnpointedPoint()) == true || SelectedPath?.HasSelectedUnpointedPoint() == true;

    public void CurvedSelectedPoints()
    {
        foreach (SvgNode child in children ?? []) child.CurvedSelectedPoints();
        SelectedPath?.CurvedSelectedPoints();
    }

    public void PointedSelectedPoints()
    {
        foreach (SvgNode child in children ?? []) child.PointedSelectedPoints();
        SelectedPath?.PointedSelectedPoints();
    }

    /// <summary>True when nothing is left of the node, so that its parent removes it.</summary>
    public bool DeleteSelectedPoint()
    {
        RemoveChildrenWhere(child => child.DeleteSelectedPoint());
        if (SelectedPath?.DeleteSelectedPoint() == true) graph = null;
        return IsEmpty;
    }

    /// <summary>As <see cref="DeleteSelectedPoint"/>, for whole subpaths, texts and images.</summary>
    public bool DeleteSelectedGraph()
    {
        RemoveChildrenWhere(child => child.DeleteSelectedGraph());
        if (graph is { Selected: true } && SelectedPath?.DeleteSelectedPath() != false) graph = null;
        return IsEmpty;
    }

    private SvgPath? SelectedPath => graph is SvgPath { Selected: true } path ? path : null;

    private bool IsEmpty => children is not { Count: > 0 } && graph == null;

    private void RemoveChildrenWhere(Func<SvgNode, bool> becomesEmpty)
    {
        if (children == null) return;
        for (int i = children.Count - 1; i >= 0; i--)
        {
            if (becomesEmpty(children[i])) children.RemoveAt(i);
        }
    }
}
