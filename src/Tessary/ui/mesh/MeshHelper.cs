using System.Numerics;
using SkiaSharp;
using Toolkit;

namespace Tessary.OVGUI;

/// <summary>
/// Triangles for what elements draw themselves. Angles are degrees and grow clockwise. Round edges of the textured shapes
/// come from the texture. The Update methods write new places and colours into vertices made before.
/// </summary>
internal static partial class MeshHelper
{
    private static readonly ushort[] QuadIndices = [0, 1, 2, 2, 3, 0];

    /// <summary>The same angle, above -180 and up to 180.</summary>
    public static float ValidAngle(float angle)
    {
        float rest = angle % 360;
        return rest switch { <= -180 => rest + 360, > 180 => rest - 360, _ => rest };
    }

    /// <summary>How far it is from one angle to the other the short way, negative when counter-clockwise.</summary>
    public static float GetAcuteAngle(float startAngle, float endAngle) => ValidAngle(endAngle - startAngle);

    public static Vector2 RotationVectorAccordingOrigin(Vector2 vector, float rotation)
    {
        (float sin, float cos) = MathF.SinCos(ToRadians(rotation));
        return new(vector.X * cos - vector.Y * sin, vector.X * sin + vector.Y * cos);
    }

    public static MeshInfo GenerateRectMesh(Rect rect, SKColor color)
    {
        Vertex[] vertices = new Vertex[4];
        SetQuad(vertices, rect, color);
        return new(vertices, [.. QuadIndices]);
    }

    public static MeshInfo GenerateTexturedCircleMesh(Vector2 origin, float radius, SKColor color) =>
        GenerateRectMesh(Around(origin, radius), color);

    public static void UpdateTexturedCircleMesh(Vector2 origin, float radius, SKColor color, Vertex[] vertices) =>
        SetQuad(vertices, Around(origin, radius), color);

    /// <summary>A turned white quad. The anchor, from (0, 0) to (1, 1), is the point of it that lies on the origin.</summary>
    public static MeshInfo GenerateSpriteMesh(Vector2 origin, Vector2 anchor, Vector2 size, float rotationAngle)
    {
        Vector2 start = -size * Vector2.Clamp(anchor, Vector2.Zero, Vector2.One);
        MeshInfo quad = GenerateRectMesh(new(start.X, start.Y, size.X, size.Y), SKColors.White);
        foreach (ref Vertex vertex in quad.vertices.AsSpan())
        {
            Vector2 corner = new(vertex.position.X, vertex.position.Y);
            vertex.position = new(origin + RotationVectorAccordingOrigin(corner, rotationAngle), 0);
        }
        return quad;
    }

    /// <summary>Lets triangles made for a whole texture show a part of it.</summary>
    public static void RemapUV(Vertex[] vertices, Rect uvRegion) => RemapUV(vertices, new Rect(0, 0, 1, 1), uvRegion);

    /// <summary>Lets triangles that show one part of a texture show another.</summary>
    public static void RemapUV(Vertex[] vertices, Rect oldUVRegion, Rect uvRegion)
    {
        foreach (ref Vertex vertex in vertices.AsSpan())
        {
            vertex.uv = uvRegion.position + (vertex.uv - oldUVRegion.position) / oldUVRegion.size * uvRegion.size;
        }
    }

    /// <summary>Puts several meshes into one. Arrays that are too short are replaced by somewhat longer ones.</summary>
    public static void JoinMeshInfos(IReadOnlyList<MeshInfo> meshInfos, ref Vertex[] vertices, ref ushort[] indices)
    {
        int vertexCount = meshInfos.Sum(part => part.vertices.Length), indexCount = meshInfos.Sum(part => part.indices.Length);
        if (vertices.Length < vertexCount) vertices = new Vertex[vertexCount + 10];
        if (indices.Length < indexCount) indices = new ushort[indexCount + 30];

        int vertexOffset = 0, indexOffset = 0;
        foreach (MeshInfo part in meshInfos)
        {
            part.vertices.CopyTo(vertices, vertexOffset);
            foreach (ushort index in part.indices) indices[indexOffset++] = (ushort)(index + vertexOffset);
            vertexOffset += part.vertices.Length;
        }
        indices.AsSpan(indexOffset).Clear(); // the rest are triangles without area
    }

    private static void SetQuad(Vertex[] vertices, in Rect rect, SKColor color)
    {
        vertices[0] = Corner(rect.position, color, 0, 1);
        vertices[1] = Corner(new(rect.xMax, rect.y), color, 1, 1);
        vertices[2] = Corner(new(rect.xMax, rect.yMax), color, 1, 0);
        vertices[3] = Corner(new(rect.x, rect.yMax), color, 0, 0);
    }

    private static Vertex Corner(Vector2 place, SKColor color, float u = 0, float v = 0) =>
        new() { position = new(place, 0), tint = color, uv = new(u, v) };

    private static Rect Around(Vector2 origin, float radius) =>
        new(origin.X - radius, origin.Y - radius, 2 * radius, 2 * radius);

    private static float ToRadians(float degrees) => degrees * (MathF.PI / 180);

    private static Vector2 Direction(float radians)
    {
        (float sin, float cos) = MathF.SinCos(radians);
        return new(cos, sin);
    }
}
