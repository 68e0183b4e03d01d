using System.Numerics;
using SkiaSharp;

namespace Toolkit;

/// <summary>One corner of a triangle.</summary>
public struct Vertex
{
    /// <summary>In the element's coordinates; z counts for nothing.</summary>
    public Vector3 position;

    /// <summary>Multiplies the texture, or is the colour when there is none.</summary>
    public SKColor tint;

    /// <summary>Place in the texture, 0 to 1; y is 1 at the top.</summary>
    public Vector2 uv;
}
