using SkiaSharp;

namespace Tessary.SvgEngine;

/// <summary>Where something is drawn on the canvas, what the clip leaves of it there, and how opaque it is.</summary>
/// <param name="Clip">The region on the canvas outside which nothing is drawn; null without a clip.</param>
internal readonly record struct Placement(SKMatrix ToCanvas, SKPath? Clip, float Opacity)
{
    private const float FurthestToCut = 10_000; // the outline of a very wide line can keep the cutting busy for ever

    /// <summary>Whether the clip takes anything away from an area.</summary>
    public bool IsClipped(SKRect area)
    {
        if (Clip == null) return false;
        using SKPath outline = OutlineOf(area);
        return IsClipped(outline);
    }

    public bool IsClipped(SKPath area)
    {
        const float tolerance = 0.1f;
        if (Clip == null) return false;
        using SKPath drawn = OnCanvas(area);
        if (Clip.IsRect) return !SKRect.Inflate(Clip.Bounds, tolerance, tolerance).Contains(drawn.Bounds);
        if (!PathJoining.CanJoin(FurthestToCut, drawn, Clip)) return true; // as an image it is right in any case
        using SKPath? lost = drawn.Op(Clip, SKPathOp.Difference);
        return lost is { IsEmpty: false } && Math.Min(lost.Bounds.Width, lost.Bounds.Height) > tolerance;
    }

    /// <summary>False for an area whose outline is too large or has too many points to become a shape of its own.</summary>
    public bool CanCut(SKPath outline)
    {
        const int maxPoints = 50_000;
        if (Clip == null) return outline.PointCount <= maxPoints;
        using SKPath drawn = OnCanvas(outline);
        return PathJoining.CanJoin(FurthestToCut, drawn, Clip);
    }

    /// <summary>What can be seen of an area, on the canvas.</summary>
    public SKPath Cut(SKPath area) => Clip == null ? OnCanvas(area) : PathJoining.Intersect(OnCanvas(area), Clip);

    public SKPath Cut(SKRect area)
    {
        using SKPath outline = OutlineOf(area);
        return Cut(outline);
    }

    private SKPath OnCanvas(SKPath path)
    {
        SKMatrix toCanvas = ToCanvas;
        var drawn = new SKPath(path);
        drawn.Transform(in toCanvas);
        return drawn;
    }

    private static SKPath OutlineOf(SKRect rect)
    {
        using var outline = new SKPathBuilder();
        outline.AddRect(rect, SKPathDirection.Clockwise);
        return outline.Detach();
    }
}
