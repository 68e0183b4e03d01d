/*
 * Keeps an anchor, its two handles and what the reshape tool has selected of it. The stored
 * handles stay relative to the anchor, so moving the anchor carries them along; Handle1 and
 * Handle2 add the anchor to give positions in the path's coordinates. The three selection methods
 * write both flags together, so after any of them at most one is set.
 */
using System.Numerics;
using SkiaSharp;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>
/// An anchor of a subpath. Its handles are offsets: the first bends the segment that arrives, the second the one that leaves.
/// </summary>
public sealed class SvgBezierPoint(Vector2 point, Vector2 handle1, Vector2 handle2)
{
    public Vector2 point = point;
    public Vector2 handle1 = handle1;
    public Vector2 handle2 = handle2;
    public bool pointSelected;
    public bool handleSelected;

    public SvgBezierPoint(Vector2 point) : this(point, Vector2.Zero, Vector2.Zero) { }

    public SvgBezierPoint(SvgBezierPoint other) : this(other.point, other.handle1, other.handle2)
    {
        pointSelected = other.pointSelected;
        handleSelected = other.handleSelected;
    }

    public SKPoint Point => point.ToSKPoint();
    public SKPoint Handle1 => (point + handle1).ToSKPoint();
    public SKPoint Handle2 => (point + handle2).ToSKPoint();

    public bool PointSelected => pointSelected;
    public bool HandleSelected => handleSelected;
    public bool Selected => pointSelected || handleSelected;

    /// <summary>
    /// The 0 stands for the anchor itself: with point.X 10 and handle X values of -4 and 3, the
    /// range is 6 to 13.
    /// </summary>
    public float MinX => point.X + Math.Min(0, Math.Min(handle1.X, handle2.X));
    public float MinY => point.Y + Math.Min(0, Math.Min(handle1.Y, handle2.Y));
    public float MaxX => point.X + Math.Max(0, Math.Max(handle1.X, handle2.X));
    public float MaxY => point.Y + Math.Max(0, Math.Max(handle1.Y, handle2.Y));

    public void SelectPoint() => (pointSelected, handleSelected) = (true, false);

    public void SelectHandle() => (pointSelected, handleSelected) = (false, true);

    public void UnSelect() => (pointSelected, handleSelected) = (false, false);

    public void Transform(SvgMatrix matrix)
    {
        // The anchor takes the translation and the handles do not, or a mere move would bend the
        // curve.
        point = matrix.MultiplyPoint(point);
        handle1 = matrix.MultiplyVector(handle1);
        handle2 = matrix.MultiplyVector(handle2);
    }

    /// <summary>The handles lie on one line, in either direction.</summary>
    public bool IsColinear()
    {
        if (handle1.IsZero() || handle2.IsZero()) return false;
        float cross = handle1.X * handle2.Y - handle1.Y * handle2.X;
        // The cross product is both lengths times the sine of the angle between them, so scaling
        // the limit by the lengths makes it an angle of about 1e-5 radians, however long the
        // handles are.
        return Math.Abs(cross) <= MathF.Sqrt(handle1.LengthSquared() * handle2.LengthSquared()) * 1e-5f;
    }
}
