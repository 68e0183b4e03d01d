/*
 * Blends named clips by weight and lays the result over the pose of the layers below. CrossFade
 * queues a state and sets the weights of the queued states moving; PrepareFrame advances weights
 * and times and drops what has stopped; Mix then reads both for one bone. So PrepareFrame has to
 * run once a frame, before Mix is called for the bones.
 */
namespace Tessary.Framework.Animation;

/// <summary>One layer of an animator: it fades between named clips.</summary>
public sealed class KxAnimationBehaviour
{
    /// <summary>Seconds; a fade that is no longer is a switch.</summary>
    public const float ReallySmallFadeTime = 0.001f;

    private const int QueueSize = 8;

    private readonly Dictionary<string, AnimationState> _states = [];
    private readonly List<AnimationState> _fadeQueue = new(QueueSize);

    internal float Weight { get; set; }

    /// <summary>The bones that it moves; null for all.</summary>
    internal IReadOnlySet<string>? Mask { get; set; }

    /// <summary>It begins stopped.</summary>
    public AnimationState AddState(string name, BoneClip clip)
    {
        var state = new AnimationState(_states.Count, name, clip);
        if (!_states.TryAdd(name, state)) throw new ArgumentException($"KxAnimationPlayable: State '{name}' is exists");
        // A new state is enabled and has weight 1; the time of 0 takes the branch that sets the
        // weight to 0 and stops it.
        SetWeightTarget0(state, 0);
        return state;
    }

    public void Play(string stateName) => CrossFade(stateName, 0);

    /// <summary>Starts the state from its beginning, and fades all others out.</summary>
    public void CrossFade(string stateName, float time)
    {
        if (!_states.TryGetValue(stateName, out AnimationState? target))
        {
            InternalLog.Error($"CrossFade: '{stateName}' is not exists");
            return;
        }

        if (_fadeQueue.Count == QueueSize)
        {
            InternalLog.Error("CrossFade: fade queue is overflow");
            return;
        }

        // A state that is still fading out is queued already; a second entry would advance its
        // time twice a frame and count its weight twice.
        if (!_fadeQueue.Contains(target)) _fadeQueue.Add(target);
        foreach (AnimationState state in _fadeQueue)
        {
            if (state == target) SetWeightTarget1(state, time);
            else SetWeightTarget0(state, time);
        }
    }

    public void PrepareFrame(float deltaTime)
    {
        foreach (AnimationState state in _fadeQueue)
        {
            state.Update(deltaTime);
            if (state.Enable) state.SetTime(state.Time + deltaTime);
        }

        // A clip without a loop stays enabled at its end, so it remains queued and holds its last
        // pose.
        _fadeQueue.RemoveAll(static state => !state.Enable);
    }

    /// <summary>Lays this layer's mix over the pose of the layers below.</summary>
    internal BonePose Mix(string bone, BonePose below)
    {
        if (Mask?.Contains(bone) == false) return below;
        BonePose mixed = below;
        float total = 0;
        foreach (AnimationState state in _fadeQueue)
        {
            if (state.Weight <= 0 || state.PoseOf(bone) is not { } pose) continue;
            total += state.Weight;
            // Keeps a running average: weights of 0.25 and 0.75 give the parts 0.25/0.25 = 1,
            // which replaces the pose below, and then 0.75/1 = 0.75.
            mixed = BonePose.Lerp(mixed, pose, state.Weight / total);
        }

        // Weights that add up to less than 1 let the pose below show through: a total of 0.4 in a
        // layer of weight 1 gives 40% of the mix.
        return BonePose.Lerp(below, mixed, Weight * Math.Min(total, 1));
    }

    private static void SetWeightTarget1(AnimationState state, float time)
    {
        state.SetTime(0);
        state.Play();
        if (time > ReallySmallFadeTime) state.SetWeightTarget(1, time, stopWhenFaded: false);
        else state.SetWeightTargetImmediate(1);
    }

    private static void SetWeightTarget0(AnimationState state, float time)
    {
        if (time > ReallySmallFadeTime)
        {
            state.SetWeightTarget(0, time, stopWhenFaded: true);
            return;
        }

        state.SetWeightTargetImmediate(0);
        state.Stop();
    }
}
