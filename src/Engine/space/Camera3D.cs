using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>Looks along its own z. Add it to the root of its world.</summary>
public sealed class Camera3D(string name) : Node3D(name)
{
    // In diagonals of what is framed. From so far, rows at the back are hardly smaller than those in front.
    private const float Distance = 3;

    /// <summary>Bit n is set when it sees layer n.</summary>
    public int LayerMask { get; set; } = -1;

    public View3D View { get; private set; } = new(default, Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ, default, 1);

    /// <summary>Keeps its direction, and moves and zooms so that the box just fits into a rectangle of the canvas.</summary>
    public void Frame(in Box3D box, SKRect place)
    {
        if (box.IsEmpty || place.Width <= 0 || place.Height <= 0) return;
        Vector3 forward = Turned(Vector3.UnitZ);
        Position = box.Centre - forward * Distance * box.Size.Length();
        var plain = new View3D(Position, Turned(Vector3.UnitX), Turned(Vector3.UnitY), forward, Vector2.Zero, 1);
        SKRect seen = plain.Project(box);
        float zoom = MathF.Min(place.Width / seen.Width, place.Height / seen.Height);
        View = plain with { Centre = new(place.MidX - seen.MidX * zoom, place.MidY - seen.MidY * zoom), FocalLength = zoom };
    }

    private Vector3 Turned(Vector3 axis) => Vector3.Transform(axis, Rotation);
}
