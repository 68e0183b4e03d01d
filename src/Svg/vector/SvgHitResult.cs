namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>What lies under the pointer: the item of the root that was hit.</summary>
public class SvgHitResult
{
    public SvgNode node = null!; // every test that returns a result sets it
}

public sealed class SvgFillHitResult : SvgHitResult
{
    public required SvgGraphics graph;
}

/// <summary>An end of an open line, where another line may join.</summary>
public sealed class SvgEndPointHitResult : SvgHitResult
{
    public SvgPath? path;
    public SvgBezierPath? curve;
    public SvgBezierPoint? point;

    public bool isFirst => point != null && curve?.points is [SvgBezierPoint first, ..] && first == point;
}

public sealed class SvgReshapeHitResult : SvgHitResult
{
    public required SvgGraphics graph;
    public SvgBezierPath? path;   // null when only a fill was hit
    public SvgBezierPoint? point; // null when no anchor or handle was hit

    /// <summary>0 for the anchor or no point, 1 for its first handle, 2 for its second.</summary>
    public int pointType;
}
