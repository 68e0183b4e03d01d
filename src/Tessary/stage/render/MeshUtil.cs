using SkiaSharp;

namespace Tessary.VM;

internal static class MeshUtil
{
    /// <summary>Two triangles from the origin to (width, height), with texture coordinates from 0 to 1.</summary>
    public static SKVertices CreateQuad(float width, float height) => SKVertices.CreateCopy(
        SKVertexMode.Triangles,
        positions: [new(0, 0), new(width, 0), new(0, height), new(width, height)],
        texs: [new(0, 0), new(1, 0), new(0, 1), new(1, 1)],
        colors: null,
        indices: [0, 2, 1, 2, 3, 1]);
}
