/*
 * Names the curves that EasingManager turns into progress; their numbers are read as data, so
 * their order matters.
 */
namespace Tessary.Core;

/// <summary>How an animation speeds up and slows down. "OutIn" rests in the middle.</summary>
public enum EasingEquation
{
    Linear,
    /// <summary>
    /// The families keep the order Out, In, InOut, OutIn: CubicEaseInOut is 11, and 11 - 1 = 10
    /// gives family 2, form 2.
    /// </summary>
    QuadEaseOut, QuadEaseIn, QuadEaseInOut, QuadEaseOutIn,
    ExpoEaseOut, ExpoEaseIn, ExpoEaseInOut, ExpoEaseOutIn,
    CubicEaseOut, CubicEaseIn, CubicEaseInOut, CubicEaseOutIn,
    QuartEaseOut, QuartEaseIn, QuartEaseInOut, QuartEaseOutIn,
    QuintEaseOut, QuintEaseIn, QuintEaseInOut, QuintEaseOutIn,
    CircEaseOut, CircEaseIn, CircEaseInOut, CircEaseOutIn,
    SineEaseOut, SineEaseIn, SineEaseInOut, SineEaseOutIn,
    ElasticEaseOut, ElasticEaseIn, ElasticEaseInOut, ElasticEaseOutIn,
    BounceEaseOut, BounceEaseIn, BounceEaseInOut, BounceEaseOutIn,
    BackEaseOut, BackEaseIn, BackEaseInOut, BackEaseOutIn,
    InStart, InEnd,
}
