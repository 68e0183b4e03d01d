using System.Numerics;
using Tessary.Core;

namespace Tessary.Framework.Animation;

/// <summary>
/// Turns a bone's up axis towards a point, on top of the pose that it has: call it once a frame, after the animation. Angles are
/// degrees.
/// </summary>
public class MornakBoneIK
{
    public SceneObject? Bone { get; set; }

    public SceneObject? BoneParent => Bone?.parent;

    /// <summary>A second.</summary>
    public float Speed { get; set; } = 30;

    /// <summary>A second, on the way back.</summary>
    public float RecoverSpeed { get; set; } = 20;

    /// <summary>What it adds to the pose at present.</summary>
    public Quaternion currentQuaternion { get; private set; } = Quaternion.Identity;

    public Vector3 transformAxis => Bone?.up ?? Vector3.UnitY;

    public Vector3 localTransformAxis => Vector3.Transform(Vector3.UnitY, Bone?.localRotation ?? Quaternion.Identity);

    /// <param name="targetPosition">In the world.</param>
    public virtual void RotateToTarget(Vector3 targetPosition) { }

    private protected static Quaternion Turn(float degrees, Vector3 axis) => axis.Normalized() is var unit && unit != Vector3.Zero
        ? Quaternion.CreateFromAxisAngle(unit, float.DegreesToRadians(degrees))
        : Quaternion.Identity;

    /// <param name="target">Null goes back to the pose.</param>
    private protected void EaseTowards(Quaternion? target)
    {
        Quaternion goal = target ?? Quaternion.Identity;
        float closeness = Math.Min(Math.Abs(Quaternion.Dot(currentQuaternion, goal)), 1);
        float angle = closeness > 0.999999f ? 0 : float.RadiansToDegrees(2 * MathF.Acos(closeness));
        float step = (target is null ? RecoverSpeed : Speed) * (float)AppEnvironment.Current.Loop.DeltaSeconds;
        currentQuaternion = step >= angle ? goal : Quaternion.Normalize(Quaternion.Slerp(currentQuaternion, goal, step / angle));
    }
}

public sealed class MornakBoneHeadIK : MornakBoneIK
{
    /// <summary>Nearer to the axis than this, a target moves nothing.</summary>
    public float AngleMove { get; set; } = 4;

    /// <summary>The head follows up to here.</summary>
    public float AngleStay { get; set; } = 60;

    /// <summary>Beyond this it gives up.</summary>
    public float AngleRecover { get; set; } = 90;

    public bool InRecover { get; private set; }

    public override void RotateToTarget(Vector3 targetPosition)
    {
        if (Bone is not { } bone) return;
        Vector3 direction = targetPosition - bone.position;
        float angle = transformAxis.AngleTo(direction);
        InRecover = angle > AngleRecover;
        EaseTowards(angle <= AngleMove || InRecover ? null : TurnTo(bone, direction, angle));
        bone.rotation = currentQuaternion * bone.rotation;
    }

    private Quaternion TurnTo(SceneObject bone, Vector3 direction, float angle)
    {
        Quaternion turn = Turn(Math.Min(angle, AngleStay) - AngleMove, Vector3.Cross(transformAxis, direction));
        // Keeps the head level.
        float tilt = Vector3.Transform(bone.forward, turn).AngleTo(Vector3.UnitY);
        return Turn(90 - tilt, bone.up) * turn;
    }
}

public sealed class MornakBoneEyeIK : MornakBoneIK
{
    /// <summary>The limit about an axis across the bone's forward direction.</summary>
    public float AngleX { get; set; } = 4;

    /// <summary>The limit about an axis along it.</summary>
    public float AngleY { get; set; } = 1;

    public bool NeedRecoverEye { get; set; }

    public override void RotateToTarget(Vector3 targetPosition)
    {
        if (Bone is not { } bone) return;
        EaseTowards(NeedRecoverEye ? null : TurnTo(InParent(targetPosition - bone.position), InParent(bone.forward)));
        bone.localRotation = currentQuaternion * bone.localRotation;
    }

    private Vector3 InParent(Vector3 direction) => BoneParent?.InverseTransformDirection(direction) ?? direction;

    private Quaternion TurnTo(Vector3 direction, Vector3 forward)
    {
        Vector3 axis = Vector3.Cross(localTransformAxis, direction);
        float along = Math.Min(Math.Abs(Vector3.Dot(axis.Normalized(), forward.Normalized())), 1);
        float limit = float.Lerp(AngleX, AngleY, along * along * (3 - 2 * along));
        return Turn(Math.Min(localTransformAxis.AngleTo(direction), limit), axis);
    }
}
