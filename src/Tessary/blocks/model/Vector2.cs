/*
 * Gives small vectors of any number type, changeable in place, and a Translate for
 * System.Numerics.Vector2 that returns a moved copy.
 */
using System.Numerics;

namespace Tessary.Blockwork;

internal record struct Vector2<T>(T x, T y) where T : INumber<T>
{
    public T x = x;
    public T y = y;

    /// <summary>
    /// Large integers lose digits in a float: 16777217 becomes 16777216.
    /// </summary>
    public static implicit operator Vector2(Vector2<T> vector) => new(float.CreateChecked(vector.x), float.CreateChecked(vector.y));

    /// <summary>Moves the vector in place.</summary>
    public void translate(T tx, T ty)
    {
        x += tx;
        y += ty;
    }
}

internal record struct Vector3<T>(T x, T y, T z) where T : INumber<T>
{
    public T x = x;
    public T y = y;
    public T z = z;
}

internal static class VectorExtension
{
    public static Vector2 Translate(this Vector2 self, float x, float y) => self + new Vector2(x, y);
}
