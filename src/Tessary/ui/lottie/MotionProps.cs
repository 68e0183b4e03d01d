using System.Numerics;
using static Tessary.OVGUI.LottieContent;

namespace Tessary.OVGUI;

/// <summary>One animated property of a layer, on its way from one keyframe to the next.</summary>
internal struct MotionProps
{
    private LottieAnimatiedProperty[] _keyframes;
    private float startFrame, endFrame, percent;
    private Vector2 currentOutTangent, nextInTangent;
    private Vector3 startValue, endValue;

    public int key { get; private set; }

    /// <summary>0 for a property that is not animated.</summary>
    public int keys { get; private set; }

    /// <summary>The last keyframe has passed.</summary>
    public bool completed { get; private set; }

    public readonly Vector3 Value3 => Vector3.Lerp(startValue, endValue, BezierTiming.Ease(currentOutTangent, nextInTangent, percent));

    public readonly float Value1 => Value3.X;

    public static MotionProps MotionSetup(LottieAnimatiedProperty[] keyframes)
    {
        var props = new MotionProps { _keyframes = keyframes, keys = keyframes.Length };
        props.SetKeyframe(0);
        return props;
    }

    /// <summary>A property with a single segment that no keyframes describe.</summary>
    public static MotionProps CreateKeyframe(
        float startFrame, float endFrame, (Vector2 Out, Vector2 In) easeHandles, Vector3 startValue, Vector3 endValue, int key = 0) => new()
        {
            _keyframes = [], keys = 1, key = key, startFrame = startFrame, endFrame = endFrame,
            currentOutTangent = easeHandles.Out, nextInTangent = easeHandles.In, startValue = startValue, endValue = endValue,
        };

    /// <summary>Missing numbers are 0.</summary>
    public static Vector3 ToVector(float[] numbers) =>
        new(numbers.ElementAtOrDefault(0), numbers.ElementAtOrDefault(1), numbers.ElementAtOrDefault(2));

    /// <summary>Begins the segment that starts at a keyframe; beyond the last one, the first.</summary>
    public void SetKeyframe(int index)
    {
        (completed, percent) = (false, 0);
        if (_keyframes.Length == 0) return;

        key = index < keys ? index : 0;
        LottieAnimatiedProperty from = _keyframes[key], to = _keyframes[Math.Min(key + 1, keys - 1)];
        (startFrame, endFrame) = (from.t, to.t);
        (currentOutTangent, nextInTangent) = (ToVector(from.o).AsVector2(), ToVector(from.i).AsVector2());
        (startValue, endValue) = (ValueOf(from), ValueOf(to));
    }

    /// <summary>Moves on to a frame, over as many keyframes as lie before it.</summary>
    public void UpdateProperty(float frame)
    {
        while (frame >= endFrame && key + 2 < keys) SetKeyframe(key + 1);

        completed = frame >= endFrame;
        percent = completed ? 1 : MathF.Max(0, (frame - startFrame) / (endFrame - startFrame));
    }

    private static Vector3 ValueOf(LottieAnimatiedProperty keyframe) =>
        keyframe.s.Length > 0 ? ToVector(keyframe.s) : new(keyframe.sf, 0, 0);
}
