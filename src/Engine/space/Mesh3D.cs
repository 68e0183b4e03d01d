using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>
/// A convex body with flat faces of one colour each; anything else is put together from several. Faces are drawn in their order,
/// so one that lies on an earlier one is a painted detail.
/// </summary>
public sealed record Mesh3D(Vector3[] Points, Face3D[] Faces);

/// <param name="Corners">Places in the mesh's points, going round a convex polygon.</param>
/// <param name="Normal">Points outwards.</param>
public readonly record struct Face3D(int[] Corners, Vector3 Normal, SKColor Colour)
{
    public bool IsOpaque => Colour.Alpha == byte.MaxValue;
}
