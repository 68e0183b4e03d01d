using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

// Lines and capsules.
internal static partial class MeshHelper
{
    private const float Fringe = 0.3f; // half-transparent copies so far to either side soften a line's edges

    public static MeshInfo GenerateLineMesh(Vector2 startPos, Vector2 endPos, float lineWidth, SKColorF color)
    {
        Vertex[] vertices = new Vertex[12];
        UpdateLineMesh(startPos, endPos, lineWidth, color, vertices);
        return new(vertices, [0, 1, 2, 2, 3, 0, 4, 5, 6, 6, 7, 4, 8, 9, 10, 10, 11, 8]);
    }

    public static void UpdateLineMesh(Vector2 startPos, Vector2 endPos, float lineWidth, SKColorF color, Vertex[] vertices)
    {
        Vector2 way = endPos - startPos;
        float length = way.Length();
        way = length > 1e-5f ? way / length : Vector2.Zero;
        Vector2 side = new Vector2(way.Y, -way.X) * (lineWidth / 2), fringe = new Vector2(-way.Y, way.X) * Fringe;
        SKColor tint = color.ToColor32(), soft = color.WithAlpha(color.Alpha / 2).ToColor32();
        ReadOnlySpan<Vector2> core = [startPos + side, endPos + side, endPos - side, startPos - side];
        for (int i = 0; i < 4; i++)
        {
            vertices[i] = Corner(core[i], tint);
            vertices[4 + i] = Corner(core[i] + fringe, soft);
            vertices[8 + i] = Corner(core[i] - fringe, soft);
        }
    }

    /// <summary>A capsule for the disc texture, whose halves make the ends and whose middle makes the rest.</summary>
    public static MeshInfo GenerateTexturedCapsuleMesh(Vector2 origin, Vector2 size, SKColorF color)
    {
        float left = origin.X - size.X / 2, right = origin.X + size.X / 2, end = size.Y / 2;
        ReadOnlySpan<float> columns = [left, left + end, right - end, right], u = [0, 0.5f, 0.5f, 1];
        SKColor tint = color.ToColor32();
        Vertex[] vertices = new Vertex[8];
        for (int i = 0; i < 4; i++)
        {
            vertices[i] = Corner(new(columns[i], origin.Y - end), tint, u[i], 1);
            vertices[4 + i] = Corner(new(columns[i], origin.Y + end), tint, u[i], 0);
        }
        return new(vertices, StripIndices(4));
    }

    /// <summary>A capsule for the disc texture with colours that run from left to right; at least two.</summary>
    public static MeshInfo GenerateTexturedCapsuleMesh(Vector2 origin, Vector2 size, IReadOnlyList<SKColorF> gradient)
    {
        float end = size.Y / 2;
        return Columns(origin, size, gradient, way => (0, PlaceInTexture(way), 1));

        // The round ends take one half of the texture each; its middle is stretched between them.
        float PlaceInTexture(float way)
        {
            if (way < end) return way / size.Y;
            return way <= size.X - end ? 0.5f : 1 - (size.X - way) / size.Y;
        }
    }

    /// <summary>A capsule with colours from left to right that needs no texture.</summary>
    public static MeshInfo GenerateCapsuleMesh(Vector2 origin, Vector2 size, IReadOnlyList<SKColorF> gradient)
    {
        float end = size.Y / 2;
        return Columns(origin, size, gradient, way =>
        {
            float outside = MathF.Max(0, end - MathF.Min(way, size.X - way));
            return (end - MathF.Sqrt(end * end - outside * outside), 0, 0);
        });
    }

    /// <param name="shape">For a distance from the left end: how far top and bottom move inwards, and the texture's u and top v.</param>
    private static MeshInfo Columns(
        Vector2 origin, Vector2 size, IReadOnlyList<SKColorF> gradient, Func<float, (float Inset, float U, float TopV)> shape)
    {
        int count = gradient.Count;
        Vertex[] vertices = new Vertex[2 * count];
        for (int i = 0; i < count; i++)
        {
            float way = i * size.X / (count - 1), x = origin.X - size.X / 2 + way;
            (float inset, float u, float topV) = shape(way);
            SKColor tint = gradient[i].ToColor32();
            vertices[i] = Corner(new(x, origin.Y - size.Y / 2 + inset), tint, u, topV);
            vertices[count + i] = Corner(new(x, origin.Y + size.Y / 2 - inset), tint, u, 0);
        }
        return new(vertices, StripIndices(count));
    }

    private static ushort[] StripIndices(int columns)
    {
        int steps = columns - 1;
        ushort[] indices = new ushort[6 * steps];
        for (int k = 0; k < steps; k++)
        {
            SetTriangle(indices, k, k, k + 1, columns + k + 1);
            SetTriangle(indices, steps + k, columns + k + 1, columns + k, k);
        }
        return indices;
    }
}
