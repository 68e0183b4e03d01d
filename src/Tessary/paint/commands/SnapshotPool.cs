using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.ZedavuzPaint;

/// <summary>
/// Makes the copies that a history keeps, with equal subpaths and points held only once. A stroke changes a few of the ten
/// thousand points of a scribble; with whole copies, 1,000 strokes take a gigabyte.
/// </summary>
internal sealed class SnapshotPool
{
    private static readonly EqualityComparer<SvgBezierPoint> SamePoint = EqualityComparer<SvgBezierPoint>.Create(
        (a, b) => (a?.point, a?.handle1, a?.handle2, a?.pointSelected, a?.handleSelected)
            == (b?.point, b?.handle1, b?.handle2, b?.pointSelected, b?.handleSelected),
        point => point.point.GetHashCode());

    private static readonly EqualityComparer<SvgBezierPath> SameSubpath = EqualityComparer<SvgBezierPath>.Create(
        (a, b) => (a?.closed, a?.Selected) == (b?.closed, b?.Selected) && (a?.points ?? []).SequenceEqual(b?.points ?? [], SamePoint),
        subpath => HashCode.Combine(subpath.LastPoint, subpath.points?.Count));

    private readonly HashSet<SvgBezierPoint> _points = new(SamePoint);
    private readonly HashSet<SvgBezierPath> _subpaths = new(SameSubpath);

    /// <summary>The copy must never be changed, only cloned.</summary>
    public SvgNode Copy(SvgNode node)
    {
        SvgNode copy = node.Clone();
        foreach (SvgPath shape in copy.Graphics().OfType<SvgPath>()) shape.paths = shape.paths?.ConvertAll(Share);
        return copy;
    }

    private SvgBezierPath Share(SvgBezierPath subpath)
    {
        if (_subpaths.TryGetValue(subpath, out SvgBezierPath? known)) return known;
        subpath.points = subpath.points?.ConvertAll(Share);
        _subpaths.Add(subpath);
        return subpath;
    }

    private SvgBezierPoint Share(SvgBezierPoint point)
    {
        if (_points.TryGetValue(point, out SvgBezierPoint? known)) return known;
        _points.Add(point);
        return point;
    }
}
