/*
 * Computes eased ratios with pure functions that share only constants. Execute picks a curve from
 * a table by the number of its Easing member, while EasingManager refers to the methods
 * themselves. In and Out forms mirror each other, Out(t) = 1 - In(1 - t), and InOut forms join two
 * halves at 0.5. The input isn't clamped.
 */
using static System.MathF;

namespace Tessary.Core;

/// <summary>Robert Penner's easing curves over 0 to 1.</summary>
public static class EasingExecutor
{
    private const float C1 = 1.70158f; // how far the "back" curves overshoot: a tenth
    /// <summary>
    /// BackInOut draws each half at half height, which would shrink the overshoot of C1; with this
    /// factor it is 0.2, halved to a tenth.
    /// </summary>
    private const float C2 = C1 * 1.525f;
    private const float C3 = C1 + 1;
    /// <summary>
    /// One sine wave for 3 units of 10 * t, so ElasticIn and ElasticOut swing with a period of 0.3.
    /// </summary>
    private const float C4 = 2 * PI / 3;
    private const float C5 = 2 * PI / 4.5f;

    /// <summary>
    /// Indexed by the numbers of Easing, so the order must match that enum; Unset, at 0, returns t
    /// unchanged.
    /// </summary>
    private static readonly EasingFunc[] Curves =
    [
        t => t,
        QuadIn, QuadOut, QuadInOut, CubicIn, CubicOut, CubicInOut, QuartIn, QuartOut, QuartInOut,
        QuintIn, QuintOut, QuintInOut, SineIn, SineOut, SineInOut, ExpoIn, ExpoOut, ExpoInOut,
        CircIn, CircOut, CircInOut, ElasticIn, ElasticOut, ElasticInOut, BackIn, BackOut, BackInOut,
        BounceIn, BounceOut, BounceInOut,
    ];

    /// <summary>
    /// The cast to uint turns negative numbers into huge ones, so one comparison catches both ends
    /// and unknown values stay linear.
    /// </summary>
    public static float Execute(float t, Easing easing) =>
        (uint)easing < Curves.Length ? Curves[(int)easing](t) : t;

    public static float QuadIn(float t) => t * t;
    public static float QuadOut(float t) => 1 - (1 - t) * (1 - t);
    public static float QuadInOut(float t) => PowerInOut(t, 2);

    public static float CubicIn(float t) => t * t * t;
    public static float CubicOut(float t) => 1 - Pow(1 - t, 3);
    public static float CubicInOut(float t) => PowerInOut(t, 3);

    public static float QuartIn(float t) => Pow(t, 4);
    public static float QuartOut(float t) => 1 - Pow(1 - t, 4);
    public static float QuartInOut(float t) => PowerInOut(t, 4);

    public static float QuintIn(float t) => Pow(t, 5);
    public static float QuintOut(float t) => 1 - Pow(1 - t, 5);
    public static float QuintInOut(float t) => PowerInOut(t, 5);

    public static float SineIn(float t) => 1 - Cos(t * PI / 2);
    public static float SineOut(float t) => Sin(t * PI / 2);
    public static float SineInOut(float t) => -(Cos(PI * t) - 1) / 2;

    /// <summary>
    /// Without the case for 0 the curve would start at 2^-10, about 0.001, instead of 0.
    /// </summary>
    public static float ExpoIn(float t) => t == 0 ? 0 : Pow(2, 10 * t - 10);
    public static float ExpoOut(float t) => t == 1 ? 1 : 1 - Pow(2, -10 * t);

    public static float ExpoInOut(float t) => t switch
    {
        0 or 1 => t,
        < 0.5f => Pow(2, 20 * t - 10) / 2,
        _ => (2 - Pow(2, 10 - 20 * t)) / 2,
    };

    public static float CircIn(float t) => 1 - Sqrt(1 - t * t);
    public static float CircOut(float t) => Sqrt(1 - (t - 1) * (t - 1));

    public static float CircInOut(float t) => t < 0.5f
        ? (1 - Sqrt(1 - 4 * t * t)) / 2
        : (Sqrt(1 - (2 - 2 * t) * (2 - 2 * t)) + 1) / 2;

    public static float ElasticIn(float t) => t is 0 or 1 ? t : -Pow(2, 10 * t - 10) * Sin((10 * t - 10.75f) * C4);
    public static float ElasticOut(float t) => t is 0 or 1 ? t : Pow(2, -10 * t) * Sin((10 * t - 0.75f) * C4) + 1;

    public static float ElasticInOut(float t) => t switch
    {
        0 or 1 => t,
        < 0.5f => -(Pow(2, 20 * t - 10) * Sin((20 * t - 11.125f) * C5)) / 2,
        _ => Pow(2, 10 - 20 * t) * Sin((20 * t - 11.125f) * C5) / 2 + 1,
    };

    public static float BackIn(float t) => C3 * t * t * t - C1 * t * t;
    public static float BackOut(float t) => 1 + C3 * Pow(t - 1, 3) + C1 * (t - 1) * (t - 1);

    public static float BackInOut(float t)
    {
        // Runs from 0 to 1 in the first half and from -1 to 0 in the second; the formulas meet at
        // 0.5.
        float v = t < 0.5f ? 2 * t : 2 * t - 2;
        return t < 0.5f ? v * v * ((C2 + 1) * v - C2) / 2 : (v * v * ((C2 + 1) * v + C2) + 2) / 2;
    }

    public static float BounceIn(float t) => 1 - BounceOut(1 - t);

    public static float BounceOut(float t)
    {
        // Four arcs of equal steepness meet at height 1; the later ones dip to 0.75, 0.9375 and
        // 0.984375. At t = 0.5 the second arc gives about 0.766.
        const float n = 7.5625f, d = 2.75f;
        if (t < 1 / d) return n * t * t;
        if (t < 2 / d) return n * (t - 1.5f / d) * (t - 1.5f / d) + 0.75f;
        if (t < 2.5 / d) return n * (t - 2.25f / d) * (t - 2.25f / d) + 0.9375f;
        return n * (t - 2.625f / d) * (t - 2.625f / d) + 0.984375f;
    }

    public static float BounceInOut(float t) => t < 0.5f
        ? (1 - BounceOut(1 - 2 * t)) / 2
        : (1 + BounceOut(2 * t - 1)) / 2;

    /// <summary>
    /// For power 2, t = 0.25 gives 0.5^2 / 2 = 0.125 and t = 0.75 gives 1 - 0.5^2 / 2 = 0.875.
    /// </summary>
    private static float PowerInOut(float t, int power) =>
        t < 0.5f ? Pow(2 * t, power) / 2 : 1 - Pow(2 - 2 * t, power) / 2;
}
