using System.Numerics;
using SkiaSharp;

namespace Engine;

/// <summary>How a camera maps the world onto a canvas.</summary>
/// <param name="Centre">The pixel that lies straight ahead.</param>
/// <param name="FocalLength">Pixels for one unit at a distance of one unit.</param>
public readonly record struct View3D(Vector3 Eye, Vector3 Right, Vector3 Up, Vector3 Forward, Vector2 Centre, float FocalLength)
{
    public float DepthOf(Vector3 point) => Vector3.Dot(point - Eye, Forward);

    public float PixelsPerUnitAt(Vector3 point) => FocalLength / DepthOf(point);

    public Vector2 Project(Vector3 point) =>
        Centre + new Vector2(Vector3.Dot(point - Eye, Right), -Vector3.Dot(point - Eye, Up)) * PixelsPerUnitAt(point);

    /// <summary>The rectangle around the corners of a box.</summary>
    public SKRect Project(in Box3D box)
    {
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        for (int i = 0; i < 8; i++)
        {
            Vector2 corner = Project(box.Corner(i));
            (least, most) = (Vector2.Min(least, corner), Vector2.Max(most, corner));
        }
        return new(least.X, least.Y, most.X, most.Y);
    }

    public Ray3D RayThrough(Vector2 pixel)
    {
        Vector2 slope = (pixel - Centre) / FocalLength;
        return new(Eye, Vector3.Normalize(Forward + Right * slope.X - Up * slope.Y));
    }
}
