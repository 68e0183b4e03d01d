using System.Numerics;

namespace Tessary.OVGUI;

/// <summary>Where one layer of an animation is at the present frame. The two kinds of layers add how it is shown.</summary>
internal abstract class LayerMotion(LottieContent.LottieLayer content)
{
    private const int Position = 0, Scale = 1, RotationX = 2, RotationY = 3, RotationZ = 4, Opacity = 5, AnchorPoint = 6;

    private readonly MotionProps[] _motions = Array.ConvertAll(
        [
            content.positionSets, content.scaleSets, content.rotationXSets, content.rotationYSets, content.rotationZSets,
            content.opacitySets, content.anchorSets,
        ],
        MotionProps.MotionSetup);

    public LottieContent.LottieLayer content { get; } = content;

    /// <summary>Follows the anchor's keyframes. The picture does not: it keeps its place by <see cref="Anchor"/>.</summary>
    public Vector2 currentAnchor => VectorOf(AnchorPoint, content.anchorPoint);

    protected bool IsShown { get; private set; }

    protected Vector2 Anchor { get; } = MotionProps.ToVector(content.anchorPoint).AsVector2();

    protected Vector2 CurrentPosition => VectorOf(Position, content.position) + MotionProps.ToVector(content.positionOffset).AsVector2();

    /// <summary>Layers are flat: turning one about x or y makes it look shorter.</summary>
    protected Vector2 CurrentScale => VectorOf(Scale, content.scale) * new Vector2(Shortening(RotationY), Shortening(RotationX));

    protected float CurrentDegrees => DegreesOf(RotationZ);

    /// <summary>From 0 to 1.</summary>
    protected float CurrentOpacity => (_motions[Opacity].keys > 0 ? _motions[Opacity].Value1 : content.opacity) / 100;

    /// <summary>Frames only grow until <see cref="ResetKeyframes"/>.</summary>
    public virtual void Update(float frame)
    {
        IsShown = frame >= content.inFrame && frame < content.outFrame;
        foreach (ref MotionProps motion in _motions.AsSpan())
        {
            if (!motion.completed) motion.UpdateProperty(frame);
        }
    }

    public void ResetKeyframes()
    {
        foreach (ref MotionProps motion in _motions.AsSpan()) motion.SetKeyframe(0);
    }

    private Vector2 VectorOf(int motion, float[] atRest) =>
        (_motions[motion].keys > 0 ? _motions[motion].Value3 : MotionProps.ToVector(atRest)).AsVector2();

    private float DegreesOf(int axis) =>
        _motions[axis].keys > 0 ? _motions[axis].Value1 : MotionProps.ToVector(content.rotationEuler)[axis - RotationX];

    private float Shortening(int axis) => float.CosPi(DegreesOf(axis) / 180);
}
