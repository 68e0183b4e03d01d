/*
 * Does the float arithmetic on coordinate pairs for polygon tests; the operators return new
 * values, and only Normalize and the setters change a vector in place.
 */
namespace Tessary.VM.PolygonIntersection;

/// <summary>A corner, an edge or an axis of a <see cref="Polygon"/>.</summary>
internal record struct Vector(float X, float Y)
{
    public readonly float Magnitude => MathF.Sqrt(X * X + Y * Y);

    public static Vector FromPoint(int x, int y) => new(x, y);

    /// <summary>
    /// Both parts are divided by the old length before the assignment; setting X first would alter
    /// the length used for Y.
    /// </summary>
    public void Normalize() => this = GetNormalized();

    /// <summary>Not a number for a vector without length.</summary>
    public readonly Vector GetNormalized() => new(X / Magnitude, Y / Magnitude);

    public readonly float DotProduct(Vector other) => X * other.X + Y * other.Y;

    /// <summary>
    /// Widened to double before subtracting, so large coordinates don't overflow on the way.
    /// </summary>
    public readonly float DistanceTo(Vector other) => (float)double.Hypot((double)other.X - X, (double)other.Y - Y);

    public static Vector operator +(Vector a, Vector b) => new(a.X + b.X, a.Y + b.Y);

    public static Vector operator -(Vector a, Vector b) => new(a.X - b.X, a.Y - b.Y);

    public static Vector operator -(Vector a) => new(-a.X, -a.Y);

    public static Vector operator *(Vector a, double factor) => new((float)(a.X * factor), (float)(a.Y * factor));

    public static Vector operator *(int factor, Vector a) => a * factor;

    public override readonly string ToString() => FormattableString.Invariant($"{X}, {Y}");

    /// <summary>
    /// Halves round to the even neighbour, so 2.5 gives 2.
    /// </summary>
    public readonly string ToString(bool rounded) => rounded ? $"{(int)MathF.Round(X)}, {(int)MathF.Round(Y)}" : ToString();
}
