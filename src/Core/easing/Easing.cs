namespace Tessary.Core;

/// <summary>Turns an even ratio into an eased one; both usually lie between 0 and 1.</summary>
public delegate float EasingFunc(float ratio);

/// <summary>How a change speeds up and slows down. <see cref="Unset"/> is even.</summary>
public enum Easing
{
    Unset,
    QuadIn, QuadOut, QuadInOut,
    CubicIn, CubicOut, CubicInOut,
    QuartIn, QuartOut, QuartInOut,
    QuintIn, QuintOut, QuintInOut,
    SineIn, SineOut, SineInOut,
    ExpoIn, ExpoOut, ExpoInOut,
    CircIn, CircOut, CircInOut,
    ElasticIn, ElasticOut, ElasticInOut,
    BackIn, BackOut, BackInOut,
    BounceIn, BounceOut, BounceInOut,
}
