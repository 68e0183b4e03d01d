/*
 * Answers questions about one cubic segment: position, direction, normal, bend, length, nearest
 * point and likeness to another segment. The overloads that take handles pass through Absolute,
 * which turns them into eight coordinates, and Evaluate then does the curve arithmetic for either
 * form. Hit testing takes a closed formula for a segment without handles and samples the curve
 * otherwise, with the length deciding how densely. An instance holds an unchanging segment for the
 * comparisons, which work with tolerances rather than exact equality.
 */
using System.Numerics;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>
/// One cubic segment. Handles are offsets from their end point. The static queries take a segment this way, or as the
/// eight coordinates of its four control points.
/// </summary>
public sealed class SvgBezierCurve(Vector2 endpt1, Vector2 h1, Vector2 h2, Vector2 endpt2)
{
    /// <summary>
    /// NearestOnCurve divides the curve time into this many parts and looks at the inner divisions,
    /// so the least count of 2 still tests the middle.
    /// </summary>
    private const int MinSamples = 2, MaxSamples = 100;

    /// <summary>
    /// The first two are distances; the third is a cosine, so directions up to about 8 degrees
    /// apart count as the same.
    /// </summary>
    private const float SamePlace = 0.2f, NoHandle = 0.01f, SameDirection = 0.99f;

    private readonly Vector2 endPoint1 = endpt1;
    private readonly Vector2 endPoint2 = endpt2;
    private readonly Vector2 handle1 = h1;
    private readonly Vector2 handle2 = h2;

    public SvgBezierCurve(Vector2 endpt1, Vector2 endpt2) : this(endpt1, Vector2.Zero, Vector2.Zero, endpt2) { }

    public enum Query { Point, Tangent, Normal, Curvature }

    public Vector2 EndPoint1 => endPoint1;
    public Vector2 EndPoint2 => endPoint2;
    public Vector2 Handle1 => handle1;
    public Vector2 Handle2 => handle2;

    public static Vector2 GetPoint(float[] v, float t) => Evaluate(v, t, Query.Point, false);
    public static Vector2 GetTangent(float[] v, float t) => Evaluate(v, t, Query.Tangent, true);
    public static Vector2 GetWeightedTangent(float[] v, float t) => Evaluate(v, t, Query.Tangent, false);
    public static Vector2 GetNormal(float[] v, float t) => Evaluate(v, t, Query.Normal, true);
    public static Vector2 GetWeightedNormal(float[] v, float t) => Evaluate(v, t, Query.Normal, false);

    /// <summary>Has the sign of the curvature, not its size.</summary>
    public static float GetCurvature(float[] v, float t) => Evaluate(v, t, Query.Curvature, false).X;

    public static Vector2 GetPoint(Vector2 p1, Vector2 h1, Vector2 h2, Vector2 p2, float t) => GetPoint(Absolute(p1, h1, h2, p2), t);
    public static Vector2 GetTangent(Vector2 p1, Vector2 h1, Vector2 h2, Vector2 p2, float t) => GetTangent(Absolute(p1, h1, h2, p2), t);
    public static Vector2 GetWeightedTangent(Vector2 p1, Vector2 h1, Vector2 h2, Vector2 p2, float t) =>
        GetWeightedTangent(Absolute(p1, h1, h2, p2), t);
    public static Vector2 GetNormal(Vector2 p1, Vector2 h1, Vector2 h2, Vector2 p2, float t) => GetNormal(Absolute(p1, h1, h2, p2), t);
    public static Vector2 GetWeightedNormal(Vector2 p1, Vector2 h1, Vector2 h2, Vector2 p2, float t) =>
        GetWeightedNormal(Absolute(p1, h1, h2, p2), t);
    public static float GetCurvature(Vector2 p1, Vector2 h1, Vector2 h2, Vector2 p2, float t) => GetCurvature(Absolute(p1, h1, h2, p2), t);

    /// <summary>How fast the point moves at a curve time.</summary>
    public static Func<float, float> GetLengthIntegrand(float[] v)
    {
        // Coefficients of the derivative, at² + bt + c for each axis. From (0, 0) to (30, 0) with
        // both handles zero, ax = -180, bx = 180 and cx = 0, so the speed at time 0.5 is 45,
        // though the mean speed is 30.
        float ax = 9 * (v[2] - v[4]) + 3 * (v[6] - v[0]), bx = 6 * (v[0] + v[4]) - 12 * v[2], cx = 3 * (v[2] - v[0]);
        float ay = 9 * (v[3] - v[5]) + 3 * (v[7] - v[1]), by = 6 * (v[1] + v[5]) - 12 * v[3], cy = 3 * (v[3] - v[1]);
        return t => new Vector2((ax * t + bx) * t + cx, (ay * t + by) * t + cy).Length();
    }

    /// <summary>
    /// The limits are the orders for which Numerical has tables; another number would index outside
    /// them. A time span of 0.25 gives 8 points, and anything from half the curve upwards gives 16.
    /// </summary>
    public static int GetIterations(float a, float b) => (int)Math.Clamp(MathF.Ceiling(Math.Abs(b - a) * 32), 2, 16);

    public static float GetCurveLength(Vector2 p1, Vector2 h1, Vector2 h2, Vector2 p2)
    {
        // Without handles the curve runs straight along its chord, so no integration is needed.
        if (h1.IsZero() && h2.IsZero()) return (p1 - p2).Length();
        return Numerical.Integrate(GetLengthIntegrand(Absolute(p1, h1, h2, p2)), 0, 1, GetIterations(0, 1));
    }

    /// <summary>Where a segment passes within the tolerance of a point. The ends themselves are never hit.</summary>
    public static bool GetHitPointOnCurve(
        Vector2 p1, Vector2 h1, Vector2 h2, Vector2 p2, Vector2 point, float tolerance, out float distance, out float time)
    {
        (distance, time) = h1.IsZero() && h2.IsZero()
            ? NearestOnLine(p1, p2, point)
            : NearestOnCurve(Absolute(p1, h1, h2, p2), point, tolerance, GetCurveLength(p1, h1, h2, p2));
        // A miss resets both results, so a distance that was found but lies outside the tolerance
        // does not reach the caller.
        if (distance < tolerance) return true;
        (distance, time) = (float.MaxValue, 0);
        return false;
    }

    public bool IsPoint() => IsNear(endPoint1, endPoint2) && IsNear(handle1, default) && IsNear(handle2, default);

    /// <summary>Each handle is negligible or points along the chord.</summary>
    public bool IsLine()
    {
        // Only directions are compared: a handle longer than the chord still passes. The second
        // handle points back from its end, hence its changed sign in the last test.
        Vector2 direction = (endPoint2 - endPoint1).Unit();
        bool Follows(Vector2 handle) => Vector2.Dot(direction, handle.Length() < NoHandle ? direction : handle.Unit()) > SameDirection;
        return Follows(handle1) && Follows(-handle2);
    }

    /// <summary>Within a fifth of a unit. Two lines are equal whatever their handles.</summary>
    public bool IsEqual(SvgBezierCurve other)
    {
        // The end points must match in order; a segment that runs the other way needs
        // IsReverseEqual.
        if (!IsNear(endPoint1, other.endPoint1) || !IsNear(endPoint2, other.endPoint2)) return false;
        if (IsLine() && other.IsLine()) return true;
        // Compares where the handles end, not their offsets, so a small shift of the anchor counts
        // as part of the handle's difference.
        return IsNear(endPoint1 + handle1, other.endPoint1 + other.handle1) && IsNear(endPoint2 + handle2, other.endPoint2 + other.handle2);
    }

    /// <summary>
    /// Swapping ends and handles is enough to turn a segment round. The handles keep their signs,
    /// because each stays relative to its own end point.
    /// </summary>
    public bool IsReverseEqual(SvgBezierCurve other) => IsEqual(new(other.endPoint2, other.handle2, other.handle1, other.endPoint1));

    internal static bool IsNear(Vector2 a, Vector2 b) => Vector2.Distance(a, b) < SamePlace;

    private static float[] Absolute(Vector2 p1, Vector2 h1, Vector2 h2, Vector2 p2) =>
        [p1.X, p1.Y, p1.X + h1.X, p1.Y + h1.Y, p2.X + h2.X, p2.Y + h2.Y, p2.X, p2.Y];

    private static (float Distance, float Time) NearestOnLine(Vector2 p1, Vector2 p2, Vector2 point)
    {
        const float shortest = 0.01f;
        Vector2 chord = p2 - p1;
        // Too short a chord has no usable direction and would divide by almost nothing, so its
        // middle stands for all of it.
        if (chord.Length() < shortest) return (((p1 + p2) * 0.5f - point).Length(), 0.5f);
        // Projects the point onto the chord as a fraction of its length. For a chord from (0, 0)
        // to (10, 0) and the point (4, 3) this is 40 / 100 = 0.4, at distance 3.
        float along = Vector2.Dot(chord, point - p1) / chord.LengthSquared();
        return along is > 0 and < 1 ? ((p1 + chord * along - point).Length(), along) : (float.MaxValue, 0);
    }

    private static (float Distance, float Time) NearestOnCurve(float[] v, Vector2 point, float tolerance, float length)
    {
        (float Distance, float Time) best = (float.MaxValue, 0);
        // A Bézier curve stays within the box around its control points, so a point outside that
        // box, widened by the tolerance, needs no sampling.
        bool isNear = point.X > Min(v, 0) - tolerance && point.X < Max(v, 0) + tolerance
            && point.Y > Min(v, 1) - tolerance && point.Y < Max(v, 1) + tolerance;
        if (!isNear) return best;

        // Roughly one sample per unit of length. A curve 250 long stops at 100 parts, so its
        // samples lie about 2.5 apart on average and the distance found is an approximation.
        int count = (int)Math.Clamp(MathF.Ceiling(length), MinSamples, MaxSamples);
        for (int i = 1; i < count; i++)
        {
            float t = (float)i / count, distance = (GetPoint(v, t) - point).Length();
            if (distance < best.Distance) best = (distance, t);
        }
        return best;
    }

    /// <summary>
    /// Coordinates alternate, so first is 0 for x and 1 for y.
    /// </summary>
    private static float Min(float[] v, int first) => Math.Min(Math.Min(v[first], v[first + 2]), Math.Min(v[first + 4], v[first + 6]));

    private static float Max(float[] v, int first) => Math.Max(Math.Max(v[first], v[first + 2]), Math.Max(v[first + 4], v[first + 6]));

    public static Vector2 Evaluate(float[] v, float t, Query query, bool normalized)
    {
        // Also catches NaN, which fails both comparisons.
        if (t is not (>= 0 and <= 1)) return new(float.NegativeInfinity);
        Vector2 p0 = new(v[0], v[1]), p1 = new(v[2], v[3]), p2 = new(v[4], v[5]), p3 = new(v[6], v[7]);
        if (Numerical.isZero(p1.X - p0.X) && Numerical.isZero(p1.Y - p0.Y)) p1 = p0;
        if (Numerical.isZero(p2.X - p3.X) && Numerical.isZero(p2.Y - p3.Y)) p2 = p3;
        // Power form of the curve, p0 + ct + bt² + at³, from which the derivatives below follow
        // directly.
        Vector2 c = 3 * (p1 - p0), b = 3 * (p2 - p1) - c, a = p3 - p0 - c - b;
        // The ends are returned as given, free of rounding.
        if (query == Query.Point) return t switch { 0 => p0, 1 => p3, _ => p0 + (c + (b + a * t) * t) * t };

        bool isStart = t < Numerical.CURVETIME_EPSILON;
        Vector2 d = isStart ? c : c + (2 * b + 3 * a * t) * t;
        if (normalized)
        {
            if (d == Vector2.Zero && isStart) d = p2 - p1; // without a handle the curve leaves towards the other one
            if (d != Vector2.Zero) d /= d.Length();
        }
        if (query == Query.Tangent) return d;
        if (query == Query.Normal) return new(d.Y, -d.X);
        Vector2 turn = 2 * b + 6 * a * t;
        // Cross product of the first and second derivatives, carried in X. A point without speed
        // gives zero instead of a division by zero.
        return d == Vector2.Zero ? Vector2.Zero : new((d.X * turn.Y - d.Y * turn.X) / d.LengthSquared(), 0);
    }
}
