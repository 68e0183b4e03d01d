/*
 * Compares floats with a tolerance relative to the larger magnitude; gt and lt exclude what eq
 * accepts.
 */
namespace Tessary.Core;

/// <summary>Comparisons that forgive rounding.</summary>
public static class FloatUtil
{
    /// <summary>
    /// Near 1000 the tolerance is about 0.001; near zero 8 * float.Epsilon is the floor.
    /// </summary>
    public static bool eq(float a, float b) =>
        Math.Abs(b - a) < Math.Max(0.000001f * Math.Max(Math.Abs(a), Math.Abs(b)), 8 * float.Epsilon);

    public static bool gt(float a, float b) => a > b && !eq(a, b);

    public static bool lt(float a, float b) => a < b && !eq(a, b);

    public static bool ge(float a, float b) => a > b || eq(a, b);

    public static bool le(float a, float b) => a < b || eq(a, b);
}
