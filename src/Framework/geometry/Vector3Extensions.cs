using System.Numerics;

namespace Tessary.Framework;

public static class Vector3Extensions
{
    public static Vector3 YZero(this Vector3 vec) => vec with { Y = 0 };

    /// <summary>Degrees from <paramref name="from"/> to this vector, negative against the turn about the axis.</summary>
    public static float SignedAngle(this Vector3 to, Vector3 from, Vector3 axis)
    {
        Vector3 f = from.Normalized(), t = to.Normalized();
        float angle = DegreesOf(Vector3.Dot(f, t));
        return Vector3.Dot(axis, Vector3.Cross(f, t)) >= 0 ? angle : -angle;
    }

    /// <summary>Zero for a vector that is too short to have a direction.</summary>
    internal static Vector3 Normalized(this Vector3 vec) => vec.Length() > 0.00001f ? Vector3.Normalize(vec) : Vector3.Zero;

    /// <summary>Degrees; 0 when one of them has no length.</summary>
    internal static float AngleTo(this Vector3 u, Vector3 v)
    {
        float lengths = u.Length() * v.Length();
        return lengths < 1e-15f ? 0 : DegreesOf(Vector3.Dot(u, v) / lengths);
    }

    private static float DegreesOf(float cosine) => float.RadiansToDegrees(MathF.Acos(Math.Clamp(cosine, -1, 1)));
}
