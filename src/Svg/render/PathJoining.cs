using SkiaSharp;

namespace Tessary.SvgEngine;

/// <summary>Joins outlines exactly where that ends soon, else roughly.</summary>
internal static class PathJoining
{
    private const int MaxPoints = 3000; // the time grows with the square of their number

    // Further out numbers are so coarse that joining may never end.
    private const float Furthest = 1e7f;

    /// <summary>Takes the paths over.</summary>
    public static SKPath Unite(List<SKPath> paths)
    {
        if (paths.Count == 1) return paths[0];

        var result = new SKPath();
        if (CanJoin(Furthest, [.. paths]))
        {
            using var union = new SKPath.OpBuilder();
            foreach (SKPath path in paths) union.Add(path, SKPathOp.Union);
            union.Resolve(result);
        }
        else
        {
            using var all = new SKPathBuilder();
            foreach (SKPath path in paths) all.AddPath(path, SKPathAddMode.Append);
            result = all.Detach();
        }
        foreach (SKPath path in paths) path.Dispose();
        return result;
    }

    /// <summary>Takes the path over, but not the region. Leaves the path as it is when the two can't be joined.</summary>
    public static SKPath Intersect(SKPath path, SKPath region)
    {
        if (!CanJoin(Furthest, path, region)) return path;
        SKPath both = path.Op(region, SKPathOp.Intersect) ?? new SKPath();
        path.Dispose();
        return both;
    }

    public static bool CanJoin(float furthestPlace, params ReadOnlySpan<SKPath> paths)
    {
        int points = 0;
        foreach (SKPath path in paths)
        {
            SKRect bounds = path.Bounds;
            float furthest = Math.Max(Math.Max(-bounds.Left, bounds.Right), Math.Max(-bounds.Top, bounds.Bottom));
            if (!(furthest < furthestPlace)) return false;
            points += path.PointCount;
        }
        return points <= MaxPoints;
    }
}
