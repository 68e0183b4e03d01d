using System.Numerics;
using Tessary.Core;

namespace Tessary.Framework.Animation;

/// <summary>A bone's place and rotation in its parent.</summary>
public readonly record struct BonePose(Vector3 Position, Quaternion Rotation)
{
    public static BonePose Of(SceneObject bone) => new(bone.localPosition, bone.localRotation);

    public static BonePose Lerp(BonePose from, BonePose to, float part) =>
        new(Vector3.Lerp(from.Position, to.Position, part), Quaternion.Slerp(from.Rotation, to.Rotation, part));
}

/// <summary>A movement of some bones.</summary>
/// <param name="Length">Seconds.</param>
/// <param name="Curves">By the bones' names: the pose at a time from 0 to the length.</param>
public sealed record BoneClip(float Length, bool IsLooping, IReadOnlyDictionary<string, Func<float, BonePose>> Curves);
