using Tessary.Core;

namespace Tessary.Framework.Animation;

/// <summary>Whether an animator advances by itself in every frame of the app, or only when it is evaluated.</summary>
public enum AnimatorUpdateMode { GameTime, Manual }

/// <summary>Moves the bones of a character by clips, in layers. At first only layer 0 counts.</summary>
public sealed class MornakAnimator : IDisposable
{
    private readonly KxAnimationBehaviour[] _layers;
    private readonly (SceneObject Bone, BonePose AtRest)[] _bones;

    /// <param name="animator">The character; it stays where it is, and everything below it is a bone.</param>
    public MornakAnimator(SceneObject animator, uint numLayer = 1, AnimatorUpdateMode updateMode = AnimatorUpdateMode.GameTime)
    {
        _bones = [.. animator.GetChildrenRecursive().Select(bone => (bone, BonePose.Of(bone)))];
        _layers = [.. Enumerable.Range(0, (int)Math.Max(numLayer, 1)).Select(i => new KxAnimationBehaviour { Weight = i == 0 ? 1 : 0 })];
        if (updateMode == AnimatorUpdateMode.GameTime) AppModule.onUpdate += OnFrame;
    }

    /// <summary>The layers, the lowest first.</summary>
    public IReadOnlyList<KxAnimationBehaviour> Graph => _layers;

    public float Speed { get; private set; } = 1;

    public void SetSpeed(float speed) => Speed = speed;

    /// <param name="mask">The names of the bones that the layer moves; null for all.</param>
    public void SetLayerMask(uint layer, IReadOnlySet<string>? mask) => _layers[layer].Mask = mask;

    public void SetLayerWeight(uint layer, float weight) => _layers[layer].Weight = weight;

    public AnimationState AddState(string name, BoneClip clip, uint layer = 0) => _layers[layer].AddState(name, clip);

    public void Play(string stateName, uint layer = 0) => _layers[layer].Play(stateName);

    /// <param name="normalizedTimeOffset">Without effect.</param>
    public void CrossFade(string stateName, float fadeLength, uint layer = 0, float normalizedTimeOffset = 0) =>
        _layers[layer].CrossFade(stateName, fadeLength);

    public void Evaluate(float deltaTime)
    {
        foreach (KxAnimationBehaviour layer in _layers) layer.PrepareFrame(deltaTime * Speed);
        foreach (var (bone, rest) in _bones)
        {
            BonePose pose = rest;
            foreach (KxAnimationBehaviour layer in _layers) pose = layer.Mix(bone.name, pose);
            (bone.localPosition, bone.localRotation) = pose;
        }
    }

    public void Dispose() => AppModule.onUpdate -= OnFrame;

    private void OnFrame() => Evaluate((float)AppEnvironment.Current.Loop.DeltaSeconds);
}
