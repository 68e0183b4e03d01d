/*
 * Gives the named curves methods of their own, for callers that work with times and values rather
 * than ratios. Each method passes its enum member to Ease, which turns the time into a ratio, has
 * GetEaseProgress shape it and scales the outcome to the caller's range. No state is kept, so
 * calls may come in any order. A new curve needs its place in EasingEquation and in Families
 * before a method here can reach it.
 */
namespace Tessary.Core;

// Each curve in its general form: the value at time t of a change by c that starts at b and takes the time d.
public static partial class EasingManager
{
    /// <summary>
    /// GetEaseProgress hands the ratio back as it is: t = 1, b = 10, c = 20, d = 4 gives 10 + 20 *
    /// 0.25 = 15.
    /// </summary>
    public static float Linear(float t, float b, float c, float d) => Ease(EasingEquation.Linear, t, b, c, d);

    public static float QuadEaseOut(float t, float b, float c, float d) => Ease(EasingEquation.QuadEaseOut, t, b, c, d);
    public static float QuadEaseIn(float t, float b, float c, float d) => Ease(EasingEquation.QuadEaseIn, t, b, c, d);
    public static float QuadEaseInOut(float t, float b, float c, float d) => Ease(EasingEquation.QuadEaseInOut, t, b, c, d);
    /// <summary>
    /// Built from the Out and In curves at half size: a quarter of the way gives QuadOut(0.5) / 2 =
    /// 0.375, where QuadEaseInOut gives 0.125.
    /// </summary>
    public static float QuadEaseOutIn(float t, float b, float c, float d) => Ease(EasingEquation.QuadEaseOutIn, t, b, c, d);

    /// <summary>
    /// Reaches b + c exactly at t = d, because t / d is then exactly 1 and ExpoOut has a case for
    /// it.
    /// </summary>
    public static float ExpoEaseOut(float t, float b, float c, float d) => Ease(EasingEquation.ExpoEaseOut, t, b, c, d);
    public static float ExpoEaseIn(float t, float b, float c, float d) => Ease(EasingEquation.ExpoEaseIn, t, b, c, d);
    public static float ExpoEaseInOut(float t, float b, float c, float d) => Ease(EasingEquation.ExpoEaseInOut, t, b, c, d);
    public static float ExpoEaseOutIn(float t, float b, float c, float d) => Ease(EasingEquation.ExpoEaseOutIn, t, b, c, d);

    public static float CubicEaseOut(float t, float b, float c, float d) => Ease(EasingEquation.CubicEaseOut, t, b, c, d);
    public static float CubicEaseIn(float t, float b, float c, float d) => Ease(EasingEquation.CubicEaseIn, t, b, c, d);
    public static float CubicEaseInOut(float t, float b, float c, float d) => Ease(EasingEquation.CubicEaseInOut, t, b, c, d);
    public static float CubicEaseOutIn(float t, float b, float c, float d) => Ease(EasingEquation.CubicEaseOutIn, t, b, c, d);

    public static float QuartEaseOut(float t, float b, float c, float d) => Ease(EasingEquation.QuartEaseOut, t, b, c, d);
    public static float QuartEaseIn(float t, float b, float c, float d) => Ease(EasingEquation.QuartEaseIn, t, b, c, d);
    public static float QuartEaseInOut(float t, float b, float c, float d) => Ease(EasingEquation.QuartEaseInOut, t, b, c, d);
    public static float QuartEaseOutIn(float t, float b, float c, float d) => Ease(EasingEquation.QuartEaseOutIn, t, b, c, d);

    public static float QuintEaseOut(float t, float b, float c, float d) => Ease(EasingEquation.QuintEaseOut, t, b, c, d);
    public static float QuintEaseIn(float t, float b, float c, float d) => Ease(EasingEquation.QuintEaseIn, t, b, c, d);
    public static float QuintEaseInOut(float t, float b, float c, float d) => Ease(EasingEquation.QuintEaseInOut, t, b, c, d);
    public static float QuintEaseOutIn(float t, float b, float c, float d) => Ease(EasingEquation.QuintEaseOutIn, t, b, c, d);

    public static float CircEaseOut(float t, float b, float c, float d) => Ease(EasingEquation.CircEaseOut, t, b, c, d);
    /// <summary>
    /// Needs t between 0 and d: past d the root in CircIn gets a negative operand and the result is
    /// NaN.
    /// </summary>
    public static float CircEaseIn(float t, float b, float c, float d) => Ease(EasingEquation.CircEaseIn, t, b, c, d);
    public static float CircEaseInOut(float t, float b, float c, float d) => Ease(EasingEquation.CircEaseInOut, t, b, c, d);
    public static float CircEaseOutIn(float t, float b, float c, float d) => Ease(EasingEquation.CircEaseOutIn, t, b, c, d);

    public static float SineEaseOut(float t, float b, float c, float d) => Ease(EasingEquation.SineEaseOut, t, b, c, d);
    public static float SineEaseIn(float t, float b, float c, float d) => Ease(EasingEquation.SineEaseIn, t, b, c, d);
    /// <summary>
    /// Gives the same values as SineEaseOutIn, since Families builds this form with OutIn. A
    /// quarter of the way it yields about 0.354 of c, while EasingExecutor.SineInOut would yield
    /// 0.146.
    /// </summary>
    public static float SineEaseInOut(float t, float b, float c, float d) => Ease(EasingEquation.SineEaseInOut, t, b, c, d);
    public static float SineEaseOutIn(float t, float b, float c, float d) => Ease(EasingEquation.SineEaseOutIn, t, b, c, d);

    /// <summary>
    /// Swings past the target before it settles: at t / d = 0.15 it stands at about b + 1.354 * c.
    /// </summary>
    public static float ElasticEaseOut(float t, float b, float c, float d) => Ease(EasingEquation.ElasticEaseOut, t, b, c, d);
    public static float ElasticEaseIn(float t, float b, float c, float d) => Ease(EasingEquation.ElasticEaseIn, t, b, c, d);
    public static float ElasticEaseInOut(float t, float b, float c, float d) => Ease(EasingEquation.ElasticEaseInOut, t, b, c, d);
    public static float ElasticEaseOutIn(float t, float b, float c, float d) => Ease(EasingEquation.ElasticEaseOutIn, t, b, c, d);

    /// <summary>
    /// Stays between b and b + c, and first touches b + c at t / d = 1 / 2.75, about 0.364.
    /// </summary>
    public static float BounceEaseOut(float t, float b, float c, float d) => Ease(EasingEquation.BounceEaseOut, t, b, c, d);
    public static float BounceEaseIn(float t, float b, float c, float d) => Ease(EasingEquation.BounceEaseIn, t, b, c, d);
    public static float BounceEaseInOut(float t, float b, float c, float d) => Ease(EasingEquation.BounceEaseInOut, t, b, c, d);
    public static float BounceEaseOutIn(float t, float b, float c, float d) => Ease(EasingEquation.BounceEaseOutIn, t, b, c, d);

    /// <summary>
    /// Passes b + c by about a tenth of c and then returns, so the range must allow for that.
    /// </summary>
    public static float BackEaseOut(float t, float b, float c, float d) => Ease(EasingEquation.BackEaseOut, t, b, c, d);
    public static float BackEaseIn(float t, float b, float c, float d) => Ease(EasingEquation.BackEaseIn, t, b, c, d);
    public static float BackEaseInOut(float t, float b, float c, float d) => Ease(EasingEquation.BackEaseInOut, t, b, c, d);
    public static float BackEaseOutIn(float t, float b, float c, float d) => Ease(EasingEquation.BackEaseOutIn, t, b, c, d);

    /// <summary>
    /// A negative c makes the value fall from b. The ratio isn't clamped, so a t outside 0 to d
    /// carries most curves beyond their ends. d must not be 0: float division then gives NaN or
    /// infinity instead of an exception.
    /// </summary>
    private static float Ease(EasingEquation equation, float t, float b, float c, float d) => b + c * GetEaseProgress(equation, t / d);
}
