/*
 * Combines and applies the affine maps that place nodes, gradients and edits, and converts
 * implicitly to and from the graphics library's matrix. In a product the right factor acts first:
 * an edit is multiplied on from the left, while a walk down the tree multiplies the child's
 * transform on from the right. This is a mutable struct, so an assignment copies it, and its
 * default value is the zero matrix, not the identity.
 */
using System.Numerics;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>
/// An affine transform. The fields stand in the order of SVG's matrix(a b c d e f); the constructor takes them row by
/// row, as the graphics library does.
/// </summary>
public struct SvgMatrix(float scaleX, float skewX, float transX, float skewY, float scaleY, float transY) : IEquatable<SvgMatrix>
{
    public static readonly SvgMatrix zero = default;
    public static readonly SvgMatrix identity = new(1, 0, 0, 0, 1, 0);

    /// <summary>
    /// About 1.1e-44, since float.Epsilon is the smallest positive float. Strong shrinking still
    /// has an inverse: a scale of 1e-6 gives a determinant of 1e-12, far above the limit.
    /// </summary>
    private const float SmallestDeterminant = 8 * float.Epsilon;

    /// <summary>
    /// The digits are row and column, so m02 and m12 hold the translation; the bottom row is
    /// implied to be 0 0 1.
    /// </summary>
    public float m00 = scaleX, m10 = skewY, m01 = skewX, m11 = scaleY, m02 = transX, m12 = transY;

    public float ScaleX { readonly get => m00; set => m00 = value; }
    public float SkewX { readonly get => m01; set => m01 = value; }
    public float TransX { readonly get => m02; set => m02 = value; }
    public float SkewY { readonly get => m10; set => m10 = value; }
    public float ScaleY { readonly get => m11; set => m11 = value; }
    public float TransY { readonly get => m12; set => m12 = value; }

    public static implicit operator SKMatrix(SvgMatrix m) => new(m.m00, m.m01, m.m02, m.m10, m.m11, m.m12, 0, 0, 1);

    /// <summary>
    /// Drops the perspective row, so only an affine matrix comes through unchanged.
    /// </summary>
    public static implicit operator SvgMatrix(SKMatrix m) => new(m.ScaleX, m.SkewX, m.TransX, m.SkewY, m.ScaleY, m.TransY);

    public static SvgMatrix MakeTranslate(Vector2 offset) => new(1, 0, offset.X, 0, 1, offset.Y);

    public static SvgMatrix MakeTranslate(float x, float y) => MakeTranslate(new Vector2(x, y));

    public static SvgMatrix MakeScale(Vector2 scale) => new(scale.X, 0, 0, 0, scale.Y, 0);

    public static SvgMatrix MakeScale(float sx, float sy) => MakeScale(new Vector2(sx, sy));

    /// <summary>
    /// The translation holds the pivot in place: scaling by 3 about x = 10 gives an offset of 10 -
    /// 30 = -20, and 10 maps to 30 - 20 = 10.
    /// </summary>
    public static SvgMatrix MakeScale(float sx, float sy, Vector2 pivot) =>
        new(sx, 0, pivot.X - sx * pivot.X, 0, sy, pivot.Y - sy * pivot.Y);

    public static SvgMatrix MakeScale(float sx, float sy, float px, float py) => MakeScale(sx, sy, new Vector2(px, py));

    /// <summary>Turns clockwise on the screen, like SVG's rotate().</summary>
    public static SvgMatrix MakeRotateRH(float angleRadians)
    {
        (float sin, float cos) = MathF.SinCos(angleRadians);
        // At 90 degrees (1, 0) maps to (0, 1), which lies below the origin because y grows
        // downwards.
        return new(cos, -sin, 0, sin, cos, 0);
    }

    public static SvgMatrix MakeRotateLH(float angleRadians) => MakeRotateRH(-angleRadians);

    /// <summary>
    /// Read from the right: the pivot moves to the origin, the turn is made, and the pivot moves
    /// back. The angle is in degrees here, but in radians in the other rotations and the skews.
    /// </summary>
    public static SvgMatrix MakeRotate(float angleDegrees, Vector2 pivot) =>
        MakeTranslate(pivot) * MakeRotateRH(angleDegrees * SVGBase.RadiansPerDegree) * MakeTranslate(-pivot);

    public static SvgMatrix MakeSkewX(float angleRadians) => new(1, MathF.Tan(angleRadians), 0, 0, 1, 0);

    public static SvgMatrix MakeSkewY(float angleRadians) => new(1, 0, 0, MathF.Tan(angleRadians), 1, 0);

    /// <summary>Maps by <paramref name="rhs"/> first, then by <paramref name="lhs"/>.</summary>
    public static SvgMatrix operator *(SvgMatrix lhs, SvgMatrix rhs) => new(
        lhs.m00 * rhs.m00 + lhs.m01 * rhs.m10, lhs.m00 * rhs.m01 + lhs.m01 * rhs.m11, lhs.m00 * rhs.m02 + lhs.m01 * rhs.m12 + lhs.m02,
        lhs.m10 * rhs.m00 + lhs.m11 * rhs.m10, lhs.m10 * rhs.m01 + lhs.m11 * rhs.m11, lhs.m10 * rhs.m02 + lhs.m11 * rhs.m12 + lhs.m12);

    public static Vector2 operator *(SvgMatrix matrix, Vector2 point) => matrix.MultiplyPoint(point);

    /// <summary>
    /// Compares exactly, without a tolerance, so a matrix that rounding has left just beside the
    /// identity does not equal it.
    /// </summary>
    public static bool operator ==(SvgMatrix a, SvgMatrix b) =>
        a.m00 == b.m00 && a.m10 == b.m10 && a.m01 == b.m01 && a.m11 == b.m11 && a.m02 == b.m02 && a.m12 == b.m12;

    public static bool operator !=(SvgMatrix a, SvgMatrix b) => !(a == b);

    public readonly Vector2 MultiplyPoint(Vector2 p) => new(m00 * p.X + m01 * p.Y + m02, m10 * p.X + m11 * p.Y + m12);

    /// <summary>Without the translation, for handles, which are offsets.</summary>
    public readonly Vector2 MultiplyVector(Vector2 v) => new(m00 * v.X + m01 * v.Y, m10 * v.X + m11 * v.Y);

    /// <summary>By how much lengths grow in the direction in which they grow most, and in which they grow least.</summary>
    public readonly (float Most, float Least) CalcStretch()
    {
        // The two lengths are the sum and the difference of the greatest and least stretch. A
        // scale of 3 by 2 gives 5 and 1, hence 3 and 2. Mirrored, 3 by -2 gives 1 and 5, and
        // Math.Abs keeps the least stretch at 2.
        float sum = new Vector2(m00 + m11, m10 - m01).Length(), difference = new Vector2(m00 - m11, m10 + m01).Length();
        return ((sum + difference) / 2, Math.Abs(sum - difference) / 2);
    }

    /// <summary>The zero matrix when there is none, so every point maps to the origin.</summary>
    public readonly SvgMatrix Inverse()
    {
        float determinant = m00 * m11 - m01 * m10;
        if (Math.Abs(determinant) < SmallestDeterminant) return zero;
        float r = 1 / determinant;
        // The translation is the old one mapped through the inverted linear part and negated: a
        // scale of 2 with an offset of 6 becomes a scale of 0.5 with an offset of -3.
        return new(
            m11 * r, -m01 * r, -(m11 * r * m02 - m01 * r * m12),
            -m10 * r, m00 * r, -(m00 * r * m12 - m10 * r * m02));
    }

    public readonly bool Equals(SvgMatrix other) => this == other;

    public override readonly bool Equals(object? obj) => obj is SvgMatrix other && this == other;

    public override readonly int GetHashCode() =>
        m00.GetHashCode() ^ m10.GetHashCode() ^ m01.GetHashCode() ^ m11.GetHashCode() ^ m02.GetHashCode() ^ m12.GetHashCode();
}
