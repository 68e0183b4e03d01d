using System.Numerics;

namespace Engine;

/// <summary>A box whose edges run along the axes.</summary>
public readonly record struct Box3D(Vector3 Min, Vector3 Max)
{
    /// <summary>Inside out, so that whatever is added becomes the box.</summary>
    public static readonly Box3D Empty = new(new(10000), new(-10000));

    public bool IsEmpty => Min.X > Max.X;

    public Vector3 Centre => (Min + Max) / 2;

    public Vector3 Size => Max - Min;

    public Box3D With(Vector3 point) => new(Vector3.Min(Min, point), Vector3.Max(Max, point));

    public Box3D With(in Box3D other) => new(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    /// <param name="index">0 to 7; its bits choose the far side of x, y and z, from the highest down.</param>
    public Vector3 Corner(int index) =>
        new((index & 4) == 0 ? Min.X : Max.X, (index & 2) == 0 ? Min.Y : Max.Y, (index & 1) == 0 ? Min.Z : Max.Z);
}
