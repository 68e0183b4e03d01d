/*
 * Holds an axis-aligned box as four edges and does the arithmetic on it: fitting to points,
 * clamping, moving, scaling, overlap tests and combining. Instance methods that alter a box do so
 * in place, while intersect and union return a new one. The edges are stored as given, neither
 * checked nor sorted, so callers keep left at most right and bottom at most top.
 */
using System.Numerics;

namespace Tessary.VM;

/// <summary>A box on the stage. y grows upward, so <c>top</c> is at least <c>bottom</c>.</summary>
internal record struct Rectangle
{
    public const int StageWidth = 480, StageHeight = 360;

    /// <summary>The whole stage, with its centre at (0, 0).</summary>
    public static readonly Rectangle Stage = new(-StageWidth / 2, StageWidth / 2, -StageHeight / 2, StageHeight / 2);

    public double left, right, top, bottom;

    public Rectangle(double left, double right, double bottom, double top) => initFromBounds(left, right, bottom, top);

    public readonly double width => Math.Abs(left - right);
    public readonly double height => Math.Abs(top - bottom);
    public readonly Vector2Double center => new((left + right) / 2, (top + bottom) / 2);
    public readonly Vector2 centerF => new((float)((left + right) / 2), (float)((top + bottom) / 2));

    public void initFromBounds(double left, double right, double bottom, double top)
    {
        this.left = left;
        this.right = right;
        this.bottom = bottom;
        this.top = top;
    }

    public void initFromPointsAABB(ReadOnlySpan<Vector2> points)
    {
        // Starts inside out, so the first point sets all four edges. With no points it stays so,
        // left at plus infinity and right at minus infinity.
        initFromBounds(double.PositiveInfinity, double.NegativeInfinity, double.PositiveInfinity, double.NegativeInfinity);
        foreach (var point in points)
        {
            left = Math.Min(left, point.X);
            right = Math.Max(right, point.X);
            top = Math.Max(top, point.Y);
            bottom = Math.Min(bottom, point.Y);
        }
    }

    /// <summary>Boxes that share an edge intersect.</summary>
    public readonly bool intersects(in Rectangle other) =>
        other.right >= left && other.left <= right && other.bottom <= top && other.top >= bottom;

    /// <summary>True only when the other box lies inside without sharing an edge.</summary>
    public readonly bool contains(in Rectangle other) =>
        other.left > left && other.right < right && other.top < top && other.bottom > bottom;

    /// <summary>Cuts the box to the given one; a box wholly outside collapses onto its nearest edge.</summary>
    public void clamp(double left, double right, double bottom, double top) => initFromBounds(
        Math.Min(Math.Max(this.left, left), right),
        Math.Max(Math.Min(this.right, right), left),
        Math.Min(Math.Max(this.bottom, bottom), top),
        Math.Max(Math.Min(this.top, top), bottom));

    /// <summary>
    /// A box from 300 to 400 across ends with left and right both at 240, so its width is 0.
    /// </summary>
    public void clampToStage() => clamp(Stage.left, Stage.right, Stage.bottom, Stage.top);

    /// <summary>
    /// Rounds outward, so the result still covers the old box: -1.5 to 1.2 becomes -2 to 2.
    /// </summary>
    public void snapToInt() => initFromBounds(Math.Floor(left), Math.Ceiling(right), Math.Floor(bottom), Math.Ceiling(top));

    public void Move(double dx, double dy) => initFromBounds(left + dx, right + dx, bottom + dy, top + dy);

    /// <summary>
    /// Scales about (0, 0), not the box's centre, so 10 to 20 doubled becomes 20 to 40. A negative
    /// factor leaves left above right.
    /// </summary>
    public void Scale(double factor) => initFromBounds(left * factor, right * factor, bottom * factor, top * factor);

    /// <summary>
    /// Boxes that lie apart give crossed edges: 0 to 1 with 3 to 4 gives left 3 and right 1. Width
    /// is absolute and still reads 2, so only intersects tells whether they meet.
    /// </summary>
    public static Rectangle intersect(in Rectangle a, in Rectangle b) =>
        new(Math.Max(a.left, b.left), Math.Min(a.right, b.right), Math.Max(a.bottom, b.bottom), Math.Min(a.top, b.top));

    public static Rectangle union(in Rectangle a, in Rectangle b) =>
        new(Math.Min(a.left, b.left), Math.Max(a.right, b.right), Math.Min(a.bottom, b.bottom), Math.Max(a.top, b.top));

    public override readonly string ToString() =>
        $"left:{left}, right:{right}, bottom:{bottom}, top:{top}, width:{width}, height:{height}";
}
