namespace Tessary.VM.PolygonIntersection;

/// <summary>Two convex shapes are apart exactly when a line along one of their edges runs between them.</summary>
internal static class PolygonCollisions
{
    /// <param name="MinimumTranslationVector">Always zero: shapes are not pushed apart.</param>
    public readonly record struct PolygonCollisionResult(bool Intersect, Vector MinimumTranslationVector = default);

    /// <summary>Shapes that only share an edge intersect too.</summary>
    public static PolygonCollisionResult PolygonCollision(Polygon a, Polygon b) =>
        new(Intersect: !AnySeparates(a.edges, a, b) && !AnySeparates(b.edges, a, b));

    public static (float min, float max) ProjectPolygon(Vector axis, Polygon polygon)
    {
        float min = float.PositiveInfinity, max = float.NegativeInfinity;
        foreach (Vector point in polygon.points)
        {
            float place = axis.DotProduct(point);
            min = Math.Min(min, place);
            max = Math.Max(max, place);
        }
        return (min, max);
    }

    /// <summary>Negative when the intervals overlap.</summary>
    public static float IntervalDistance(float minA, float maxA, float minB, float maxB) => minA < minB ? minB - maxA : minA - maxB;

    private static bool AnySeparates(List<Vector> edges, Polygon a, Polygon b)
    {
        foreach (Vector edge in edges)
        {
            // An edge without length gives NaN, which separates nothing.
            Vector axis = new Vector(-edge.Y, edge.X).GetNormalized();
            var (minA, maxA) = ProjectPolygon(axis, a);
            var (minB, maxB) = ProjectPolygon(axis, b);
            if (IntervalDistance(minA, maxA, minB, maxB) > 0) return true;
        }
        return false;
    }
}
