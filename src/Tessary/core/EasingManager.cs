/*
 * Computes eased progress by splitting the equation's number into a curve family and one of four
 * forms. GetEaseProgress takes the pure Out and In forms from two parallel tables and joins scaled
 * halves of them for the two-part forms, going through InOut because elastic and back need
 * formulas of their own there. Nothing here keeps state between calls.
 */
using static System.MathF;

namespace Tessary.Core;

/// <summary>Robert Penner's easing equations over a progress from 0 to 1.</summary>
internal static class EasingManager
{
    /// <summary>
    /// Makes the back curves pass their ends by about 0.1: the In curve dips to about -0.1 near u =
    /// 0.42 before it rises to 1.
    /// </summary>
    private const float Overshoot = 1.70158f;
    private const float WideOvershoot = Overshoot * 1.525f;

    /// <summary>
    /// The index is the family, so this table, InCurves and the enum's groups of four must keep the
    /// same order. The exponential curve tests for 1 because its formula would stop at 1 - 2^-10.
    /// </summary>
    private static readonly Func<float, float>[] OutCurves =
    [
        u => u * (2 - u),
        u => u == 1 ? 1 : 1 - Pow(2, -10 * u),
        u => Pow(u - 1, 3) + 1,
        u => 1 - Pow(u - 1, 4),
        u => Pow(u - 1, 5) + 1,
        u => Sqrt(1 - (u - 1) * (u - 1)),
        u => Sin(u * PI / 2),
        u => u == 1 ? 1 : Pow(2, -10 * u) * Sin((u - 0.075f) * Tau / 0.3f) + 1,
        BounceOut,
        u => (u - 1) * (u - 1) * ((Overshoot + 1) * (u - 1) + Overshoot) + 1,
    ];

    /// <summary>
    /// The exponential curve needs its test at 0 here, where the formula would still give 2^-10.
    /// </summary>
    private static readonly Func<float, float>[] InCurves =
    [
        u => u * u,
        u => u == 0 ? 0 : Pow(2, 10 * (u - 1)),
        u => u * u * u,
        u => Pow(u, 4),
        u => Pow(u, 5),
        u => 1 - Sqrt(1 - u * u),
        u => 1 - Cos(u * PI / 2),
        u => u == 1 ? 1 : -Pow(2, 10 * (u - 1)) * Sin((u - 1.075f) * Tau / 0.3f),
        u => 1 - BounceOut(1 - u),
        u => u * u * ((Overshoot + 1) * u - Overshoot),
    ];

    /// <summary>The eased progress; unknown equations are linear.</summary>
    public static float GetEaseProgress(EasingEquation ease_type, float linear_progress)
    {
        // InStart and InEnd must be caught before the range check below, which would let them
        // through to the table lookup.
        if (ease_type == EasingEquation.InStart) return 0;
        if (ease_type == EasingEquation.InEnd) return 1;
        // Past this check the numbers count from 1 in fours: Out, In, InOut, OutIn. Number 6 gives
        // 5 = 4 * 1 + 1, so family 1 and form 1, the exponential In.
        if (ease_type is <= EasingEquation.Linear or > EasingEquation.InEnd) return linear_progress;
        (int family, int form) = Math.DivRem((int)ease_type - 1, 4);
        // Not clamped: callers keep it from 0 to 1, as the circular In curve is NaN above 1.
        float u = linear_progress;
        return form switch
        {
            0 => OutCurves[family](u),
            1 => InCurves[family](u),
            2 when ease_type != EasingEquation.SineEaseInOut => InOut(family, u), // the sine's is its "OutIn" by tradition
            _ => u < 0.5f ? OutCurves[family](2 * u) / 2 : 0.5f + InCurves[family](2 * u - 1) / 2,
        };
    }

    /// <summary>The curve seen from its end: "In" for "Out", "InOut" for "OutIn" and the other way round.</summary>
    public static EasingEquation GetEaseTypeOpposite(EasingEquation ease_type) =>
        ease_type is <= EasingEquation.Linear or >= EasingEquation.InStart
            ? EasingEquation.Linear
            : (EasingEquation)((((int)ease_type - 1) ^ 1) + 1);

    /// <summary>Two halves, except that elastic and back swing wider here.</summary>
    private static float InOut(int family, float u)
    {
        float v = 2 * u - 1; // from -1 to 1
        // Rebuilds the enum number of the family's InOut form; elastic, family 7, gives 31.
        EasingEquation curve = (EasingEquation)(4 * family + 3);
        return curve switch
        {
            EasingEquation.ElasticEaseInOut when u == 1 => 1,
            EasingEquation.ElasticEaseInOut when v < 0 => -0.5f * Pow(2, 10 * v) * Sin((v - 0.1125f) * Tau / 0.45f),
            EasingEquation.ElasticEaseInOut => 0.5f * Pow(2, -10 * v) * Sin((v - 0.1125f) * Tau / 0.45f) + 1,
            EasingEquation.BackEaseInOut when v < 0 => 2 * u * u * ((WideOvershoot + 1) * 2 * u - WideOvershoot),
            EasingEquation.BackEaseInOut => 0.5f * ((v - 1) * (v - 1) * ((WideOvershoot + 1) * (v - 1) + WideOvershoot) + 2),
            _ => v < 0 ? InCurves[family](2 * u) / 2 : 0.5f + OutCurves[family](v) / 2,
        };
    }

    private static float BounceOut(float u)
    {
        // k is d squared, so the first parabola reaches 1 at u = 1 / d. The added constants make
        // the later arcs meet at 1 too: at u = 2 / d both neighbours give 0.25 + 0.75 and 0.0625 +
        // 0.9375.
        const float k = 7.5625f, d = 2.75f;
        if (u < 1 / d) return k * u * u;
        if (u < 2 / d) return k * (u - 1.5f / d) * (u - 1.5f / d) + 0.75f;
        if (u < 2.5f / d) return k * (u - 2.25f / d) * (u - 2.25f / d) + 0.9375f;
        return k * (u - 2.625f / d) * (u - 2.625f / d) + 0.984375f;
    }
}
