/*
 * Lets a Vector2 be taken apart in one assignment, as in var (x, y) = point.
 */
using System.Numerics;

namespace Toolkit;

public static class VectorExtensions
{
    public static void Deconstruct(this Vector2 vector, out float x, out float y) => (x, y) = (vector.X, vector.Y);
}
