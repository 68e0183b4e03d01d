using System.Numerics;

namespace Engine;

/// <summary>A named movement of a model.</summary>
/// <param name="PoseAt">For a node's place in its model and a time in seconds.</param>
internal sealed record Clip3D(float Seconds, Func<int, float, Pose3D> PoseAt);

internal readonly record struct Pose3D(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public static Pose3D Of(Node3D node) => new(node.Position, node.Rotation, node.Scale);

    public Pose3D Towards(in Pose3D other, float share) => new(
        Vector3.Lerp(Position, other.Position, share),
        Quaternion.Slerp(Rotation, other.Rotation, share),
        Vector3.Lerp(Scale, other.Scale, share));

    public void ApplyTo(Node3D node) => (node.Position, node.Rotation, node.Scale) = (Position, Rotation, Scale);
}
