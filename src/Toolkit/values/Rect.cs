/*
 * Keeps a corner and a size and derives right and bottom edges from them, with y growing
 * downwards. Union and Transform work on edges and return through FromEdges. Sizes are not checked
 * on the way in, so a width or height may be negative, and isEmpty counts such a rectangle as
 * empty.
 */
using System.Globalization;
using System.Numerics;

namespace Toolkit;

/// <summary>A rectangle with its origin at the top left. It holds its left and top edges, not its right and bottom ones.</summary>
public readonly record struct Rect(float x, float y, float width, float height)
{
    public static readonly Rect Zero = default;

    public float xMin => x;
    public float yMin => y;
    public float xMax => x + width;
    public float yMax => y + height;
    public Vector2 position => new(x, y);
    public Vector2 size => new(width, height);
    public Vector2 center => new(x + width / 2, y + height / 2);
    public bool isEmpty => width <= 0 || height <= 0;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"({x}, {y}, {width}, {height})");

    /// <summary>
    /// The edges are not sorted: a right edge left of the left one gives a negative width.
    /// </summary>
    public static Rect FromEdges(float left, float top, float right, float bottom) =>
        new(left, top, right - left, bottom - top);

    /// <summary>
    /// Left and top edges belong to the rectangle, right and bottom ones do not, so a point on the
    /// border between two neighbours lies in just one of them.
    /// </summary>
    public bool Contains(Vector2 point) =>
        point.X >= x && point.X < xMax && point.Y >= y && point.Y < yMax;

    /// <summary>
    /// Rectangles that merely touch do not overlap, as the comparisons are strict.
    /// </summary>
    public bool Overlaps(in Rect other) =>
        other.x < xMax && x < other.xMax && other.y < yMax && y < other.yMax;

    public Rect Offset(Vector2 by) => new(x + by.X, y + by.Y, width, height);

    /// <summary>
    /// A negative amount shrinks, without a stop at 0: width 4 inflated by -3 becomes -2.
    /// </summary>
    public Rect Inflate(float by) => new(x - by, y - by, width + 2 * by, height + 2 * by);

    /// <summary>
    /// An empty rectangle still counts with its position: (5, 5, 1, 1) joined with Zero gives (0,
    /// 0, 6, 6).
    /// </summary>
    public Rect Union(in Rect other) => FromEdges(
        MathF.Min(x, other.x), MathF.Min(y, other.y), MathF.Max(xMax, other.xMax), MathF.Max(yMax, other.yMax));

    /// <summary>The common part; of size 0 when there is none.</summary>
    public Rect Intersect(in Rect other)
    {
        float left = MathF.Max(x, other.x), top = MathF.Max(y, other.y);
        float right = MathF.Min(xMax, other.xMax), bottom = MathF.Min(yMax, other.yMax);
        // Spans 0 to 10 and 20 to 30 give left 20 and right 10; the clamp turns that -10 into
        // width 0.
        return new(left, top, MathF.Max(0, right - left), MathF.Max(0, bottom - top));
    }

    /// <summary>The upright rectangle around the four moved corners.</summary>
    public Rect Transform(in Matrix3x2 matrix)
    {
        // A mere shift keeps width and height exactly, with no rounding through the edges.
        if (matrix is { M11: 1, M12: 0, M21: 0, M22: 1 }) return new(x + matrix.M31, y + matrix.M32, width, height);
        // Positive scales keep the edges in order. A mirroring matrix must take the way over the
        // corners, or the size would turn negative.
        if (matrix is { M12: 0, M21: 0, M11: > 0, M22: > 0 })
        {
            return new(x * matrix.M11 + matrix.M31, y * matrix.M22 + matrix.M32, width * matrix.M11, height * matrix.M22);
        }
        // After a turn or skew, which corner lies outermost depends on the matrix, so all four are
        // compared. A quarter turn makes 4 by 2 into 2 by 4.
        Vector2 a = Vector2.Transform(new(x, y), matrix), b = Vector2.Transform(new(xMax, y), matrix);
        Vector2 c = Vector2.Transform(new(x, yMax), matrix), d = Vector2.Transform(new(xMax, yMax), matrix);
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        Vector2 max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return FromEdges(min.X, min.Y, max.X, max.Y);
    }
}
