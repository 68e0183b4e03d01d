using System.Numerics;

namespace Engine;

/// <param name="Direction">Of length 1.</param>
public readonly record struct Ray3D(Vector3 Origin, Vector3 Direction)
{
    public Vector3 At(float distance) => Origin + Direction * distance;

    /// <summary>Null when the ray runs along the plane or away from it.</summary>
    public float? DistanceTo(in Plane plane)
    {
        float distance = -Plane.DotCoordinate(plane, Origin) / Vector3.Dot(plane.Normal, Direction);
        return float.IsFinite(distance) && distance >= 0 ? distance : null;
    }
}
