/*
 * Gives small vectors of any type, whose translate adds each part through Sum, and a Translate for
 * float pairs that returns a moved copy.
 */
namespace Tessary.Blockwork;

internal record struct Vector2<T>(T x, T y)
{
    public T x = x;
    public T y = y;

    /// <summary>Moves the vector in place; only 32-bit integers and floats can be moved.</summary>
    public void translate(T tx, T ty)
    {
        x = VectorExtension.Sum(x, tx);
        y = VectorExtension.Sum(y, ty);
    }
}

internal record struct Vector3<T>(T x, T y, T z)
{
    public T x = x;
    public T y = y;
    public T z = z;
}

internal static class VectorExtension
{
    public static (float x, float y) Translate(this (float x, float y) self, float x, float y) => (self.x + x, self.y + y);

    /// <summary>
    /// The cast through object turns the sum back into T; an int sum wraps, so int.MaxValue plus 1
    /// gives int.MinValue.
    /// </summary>
    internal static T Sum<T>(T a, T b) => (a, b) switch
    {
        (float fa, float fb) => (T)(object)(fa + fb),
        (int ia, int ib) => (T)(object)unchecked(ia + ib),
        _ => a,
    };
}
