namespace Tessary.Framework.Animation;

/// <summary>A clip under a name, with its time and its share in the mix.</summary>
public sealed class AnimationState(int id, string name, BoneClip clip)
{
    public const float ReallySmallWeight = 0.0001f;

    private const float AtOnce = 100_000;

    private float _weightDelta; // a second
    private float _weightTarget;
    private bool _stopWhenFadedOut;

    public int idx => id;

    public string stateName => name;

    public bool Enable { get; private set; } = true;

    public float Weight { get; private set; } = 1;

    public bool IsFadeBlend { get; private set; }

    /// <summary>Seconds since it began.</summary>
    public float Time { get; private set; }

    public bool IsDone => !Enable || !clip.IsLooping && Time >= clip.Length;

    public void Play() => Enable = true;

    public void Stop()
    {
        if (Enable) (Enable, Time, IsFadeBlend, _stopWhenFadedOut) = (false, 0, false, false);
    }

    public void SetTime(float time) => Time = time;

    /// <summary>A quicker fade to the same weight that is under way is kept.</summary>
    public void SetWeightTarget(float target, float length, bool stopWhenFaded)
    {
        float rate = length > KxAnimationBehaviour.ReallySmallFadeTime ? (target - Weight) / length : (target - Weight) * AtOnce;
        bool isUnderWay = IsFadeBlend && Math.Abs(_weightTarget - target) < ReallySmallWeight;
        if (!isUnderWay || Math.Abs(_weightDelta) <= Math.Abs(rate)) _weightDelta = rate;
        if (Math.Abs(_weightDelta) < ReallySmallWeight) _weightDelta = AtOnce;
        (_weightTarget, _stopWhenFadedOut, IsFadeBlend) = (target, stopWhenFaded, true);
    }

    public void SetWeightTargetImmediate(float target) => (Weight, IsFadeBlend, _stopWhenFadedOut) = (target, false, false);

    /// <returns>Whether a fade has just stopped it.</returns>
    public bool Update(float deltaTime) => IsFadeBlend && UpdateBlendingWeight(deltaTime, instantBlend: false);

    /// <inheritdoc cref="Update"/>
    public bool UpdateBlendingWeight(float deltaTime, bool instantBlend)
    {
        Weight += _weightDelta * deltaTime;
        bool hasArrived = instantBlend || (_weightDelta > 0 ? Weight > _weightTarget : Weight < _weightTarget);
        if (!hasArrived) return false;
        (Weight, IsFadeBlend) = (_weightTarget, false);
        if (!_stopWhenFadedOut) return false;
        Stop();
        return true;
    }

    /// <summary>Null when the clip doesn't move that bone.</summary>
    internal BonePose? PoseOf(string bone) => clip.Curves.GetValueOrDefault(bone)
        ?.Invoke(clip is { IsLooping: true, Length: > 0 } ? Time % clip.Length : Math.Min(Time, clip.Length));
}
