using System.Numerics;

namespace Tessary.Framework;

/// <summary>A place among pixels or cells. A comparison holds only when it holds for both parts.</summary>
public record struct Vector2I(int x, int y) : IComparable<Vector2I>
{
    public static readonly Vector2I zero = new(0, 0), one = new(1, 1), minusone = new(-1, -1);

    public readonly int magnitudeSqr => x * x + y * y;

    public static implicit operator Vector2(Vector2I v) => new(v.x, v.y);

    public static Vector2I operator +(Vector2I u, Vector2I v) => new(u.x + v.x, u.y + v.y);

    public static Vector2I operator -(Vector2I u, Vector2I v) => new(u.x - v.x, u.y - v.y);

    public static Vector2I operator *(Vector2I u, Vector2I v) => new(u.x * v.x, u.y * v.y);

    /// <summary>A part that is divided by 0 becomes 0.</summary>
    public static Vector2I operator /(Vector2I u, Vector2I v) => new(Divide(u.x, v.x), Divide(u.y, v.y));

    public static Vector2I operator +(Vector2I u, int scalar) => u + new Vector2I(scalar, scalar);

    public static Vector2I operator -(Vector2I u, int scalar) => u - new Vector2I(scalar, scalar);

    public static Vector2I operator *(Vector2I u, int scalar) => u * new Vector2I(scalar, scalar);

    public static Vector2I operator /(Vector2I u, int scalar) => u / new Vector2I(scalar, scalar);

    public static bool operator <(Vector2I u, Vector2I v) => u.x < v.x && u.y < v.y;

    public static bool operator >(Vector2I u, Vector2I v) => v < u;

    public static bool operator <=(Vector2I u, Vector2I v) => u.x <= v.x && u.y <= v.y;

    public static bool operator >=(Vector2I u, Vector2I v) => v <= u;

    public static bool operator <=(Vector2I u, Vector2 w) => u.x <= w.X && u.y <= w.Y;

    public static bool operator >=(Vector2I u, Vector2 w) => u.x >= w.X && u.y >= w.Y;

    public static bool operator <=(Vector2 w, Vector2I u) => u >= w;

    public static bool operator >=(Vector2 w, Vector2I u) => u <= w;

    public static Vector2I Min(Vector2I v, Vector2I w) => new(Math.Min(v.x, w.x), Math.Min(v.y, w.y));

    public static Vector2I Max(Vector2I v, Vector2I w) => new(Math.Max(v.x, w.x), Math.Max(v.y, w.y));

    /// <summary>Row by row.</summary>
    public readonly int CompareTo(Vector2I other) => (y, x).CompareTo((other.y, other.x));

    public override readonly int GetHashCode() => x ^ y;

    public override readonly string ToString() => $"{x}, {y}";

    private static int Divide(int value, int divisor) => divisor == 0 ? 0 : (int)((long)value / divisor);
}
