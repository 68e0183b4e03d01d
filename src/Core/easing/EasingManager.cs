using static Tessary.Core.EasingExecutor;

namespace Tessary.Core;

/// <summary>The easing curves by their longer list of names, which also has "OutIn" forms.</summary>
public static partial class EasingManager
{
    private static readonly (EasingFunc Out, EasingFunc In, EasingFunc InOut)[] Families =
    [
        (QuadOut, QuadIn, QuadInOut),
        (ExpoOut, ExpoIn, ExpoInOut),
        (CubicOut, CubicIn, CubicInOut),
        (QuartOut, QuartIn, QuartInOut),
        (QuintOut, QuintIn, QuintInOut),
        (CircOut, CircIn, CircInOut),
        (SineOut, SineIn, t => OutIn(SineOut, SineIn, t)), // by tradition
        (ElasticOut, ElasticIn, ElasticInOut),
        (BounceOut, BounceIn, BounceInOut),
        (BackOut, BackIn, BackInOut),
    ];

    /// <summary>The eased progress; unknown equations are linear.</summary>
    public static float GetEaseProgress(EasingEquation ease_type, float linear_progress)
    {
        if (ease_type == EasingEquation.InStart) return 0;
        if (ease_type == EasingEquation.InEnd) return 1;
        if (ease_type is <= EasingEquation.Linear or > EasingEquation.InEnd) return linear_progress;
        (int family, int form) = Math.DivRem((int)ease_type - 1, 4);
        var (easeOut, easeIn, easeInOut) = Families[family];
        return form switch
        {
            0 => easeOut(linear_progress),
            1 => easeIn(linear_progress),
            2 => easeInOut(linear_progress),
            _ => OutIn(easeOut, easeIn, linear_progress),
        };
    }

    /// <summary>The curve seen from its end: "In" for "Out", "InOut" for "OutIn" and the other way round.</summary>
    public static EasingEquation GetEaseTypeOpposite(EasingEquation ease_type) =>
        ease_type is <= EasingEquation.Linear or >= EasingEquation.InStart
            ? EasingEquation.Linear
            : (EasingEquation)((((int)ease_type - 1) ^ 1) + 1);

    private static float OutIn(EasingFunc easeOut, EasingFunc easeIn, float u) =>
        u < 0.5f ? easeOut(2 * u) / 2 : 0.5f + easeIn(2 * u - 1) / 2;
}
