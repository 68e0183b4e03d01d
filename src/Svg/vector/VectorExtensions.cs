using System.Numerics;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

public static class VectorExtensions
{
    // A vector shorter than 1e-5 counts as none.
    private const float SmallestSquaredLength = 9.9999994e-11f;
    private const float SmallestLength = 1e-5f;

    public static bool IsZero(this Vector2 v) => v.LengthSquared() < SmallestSquaredLength;

    /// <summary>Length 1, or zero for a vector without direction.</summary>
    public static Vector2 Unit(this Vector2 v)
    {
        float length = v.Length();
        return length > SmallestLength ? v / length : Vector2.Zero;
    }

    public static SKPoint ToSKPoint(this Vector2 v) => new(v.X, v.Y);

    public static Vector2 ToVector2(this SKPoint p) => new(p.X, p.Y);
}
