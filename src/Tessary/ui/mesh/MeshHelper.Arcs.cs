/*
 * Builds triangle meshes for discs, pie pieces, rings and ring pieces. Circle or Arc first gives
 * directions from the centre, which are then scaled by a radius and shifted by the origin. Filled
 * shapes put the centre at vertex 0 and join it to the rim with Fan; rings go through Band, which
 * lays an inner and an outer row. Indices are ushort, so a mesh can address at most 65,536
 * vertices, and a ring needs two for each rim point.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

// Circles, rings and parts of them. Their points run counter-clockwise.
internal static partial class MeshHelper
{
    // Where the ring texture has its ring, measured from its centre.
    private const float RingInside = 5f / 16;
    private const float RingOutside = 7f / 16;

    public static MeshInfo GenerateCircleMesh(Vector2 origin, float radius, SKColorF color, int segments)
    {
        SKColor tint = color.ToColor32();
        Vector2[] rim = Circle(segments);
        Vertex[] vertices = [Corner(origin, tint), .. rim.Select(way => Corner(origin + way * radius, tint))];
        // Fan's last triangle points to vertex segments + 1, which doesn't exist here because the
        // rim doesn't repeat its first point. With 0 segments the array is empty and the next line
        // throws.
        ushort[] indices = Fan(segments);
        indices[^2] = 1; // the last triangle closes the circle
        indices[^1] = (ushort)segments;
        return new(vertices, indices);
    }

    public static MeshInfo GenerateSectorMesh(
        Vector2 origin, float radius, float startAngle, float endAngle, SKColorF color, int segments, bool largeArcFlag)
    {
        SKColor tint = color.ToColor32();
        Vector2[] rim = Arc(startAngle, endAngle, segments, largeArcFlag);
        return new([Corner(origin, tint), .. rim.Select(way => Corner(origin + way * radius, tint))], Fan(rim.Length - 1));
    }

    /// <summary>A piece of a square; the disc texture makes it a piece of pie.</summary>
    public static MeshInfo GenerateTexturedSectorMesh(
        Vector2 origin, float radius, float startAngle, float endAngle, SKColor color, int segments, bool largeArcFlag)
    {
        Vector2[] rim = Arc(startAngle, endAngle, segments, largeArcFlag);
        return new([Corner(origin, color, 0.5f, 0.5f), .. rim.Select(OnSquare)], Fan(rim.Length - 1));

        Vertex OnSquare(Vector2 way)
        {
            // Stretches the direction until it meets the square's edge: (0.6, 0.8) becomes (0.75,
            // 1), with texture coordinates (0.875, 1).
            Vector2 edge = way / MathF.Max(MathF.Abs(way.X), MathF.Abs(way.Y));
            return Corner(origin + edge * radius, color, 0.5f + edge.X / 2, 0.5f + edge.Y / 2);
        }
    }

    public static MeshInfo GenerateRingMesh(
        Vector2 origin, float innerRadius, float outerRadius, SKColorF color, int segmentPairs) =>
        Band(origin, Circle(segmentPairs), isClosed: true, innerRadius, outerRadius, color.ToColor32());

    public static MeshInfo GenerateSectorRingMesh(
        Vector2 origin, float innerRadius, float outerRadius, float startAngle, float endAngle, SKColorF color,
        int segmentPairs, bool largeArcFlag) =>
        Band(
            origin, Arc(startAngle, endAngle, segmentPairs, largeArcFlag), isClosed: false, innerRadius, outerRadius,
            color.ToColor32());

    /// <summary>A ring for the ring texture, which makes its edges soft.</summary>
    public static MeshInfo GenerateTexturedRingMesh(
        Vector2 origin, float radius, float strokeWidth, SKColor color, int segmentPairs) =>
        TexturedBand(origin, Circle(segmentPairs), isClosed: true, radius, strokeWidth, color);

    public static MeshInfo GenerateTexturedSectorRingMesh(
        Vector2 origin, float radius, float strokeWidth, float startAngle, float endAngle, SKColor color, int segmentPairs,
        bool largeArcFlag) =>
        TexturedBand(
            origin, Arc(startAngle, endAngle, segmentPairs, largeArcFlag), isClosed: false, radius, strokeWidth, color);

    private static Vector2[] Circle(int segments)
    {
        Vector2[] rim = new Vector2[segments];
        // Counts down from a full turn and leaves out the closing point: 4 segments give 1, 3/4,
        // 1/2 and 1/4 of a turn.
        for (int i = 0; i < segments; i++) rim[i] = Direction(MathF.Tau - i * MathF.Tau / segments);
        return rim;
    }

    /// <summary>Directions along an arc from its larger angle down: the short way, or the long one round.</summary>
    private static Vector2[] Arc(float startAngle, float endAngle, int segments, bool isLong)
    {
        float start = ValidAngle(startAngle), end = ValidAngle(endAngle), sweep = GetAcuteAngle(start, end);
        // The other way round has the opposite sign: 90 becomes -270. A sweep of 0 becomes a full
        // turn of -360.
        if (isLong) sweep = sweep >= 0 ? sweep - 360 : sweep + 360;
        // The segments are those of a full circle, and the arc gets its share rounded up: 90
        // degrees with 32 segments takes 8 steps and 9 points.
        int steps = (int)MathF.Ceiling(MathF.Abs(sweep) / 360 * segments);
        // The walk goes down from here. With start 10, end 100 and a sweep of 90 it runs from 100
        // to 10; the long way, at -270, runs from 10 to -260, which is 100 again.
        float first = sweep >= 0 ? end : start;
        Vector2[] rim = new Vector2[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            // Without steps there is a single point, and the test avoids 0 / 0.
            rim[i] = Direction(ToRadians(first - (steps == 0 ? 0 : i * MathF.Abs(sweep) / steps)));
        }
        return rim;
    }

    private static ushort[] Fan(int triangles)
    {
        ushort[] indices = new ushort[triangles * 3];
        for (int i = 0; i < triangles; i++)
        {
            // The first index of each triangle stays 0, the centre.
            indices[3 * i + 1] = (ushort)(i + 2);
            indices[3 * i + 2] = (ushort)(i + 1);
        }
        return indices;
    }

    private static MeshInfo TexturedBand(
        Vector2 origin, Vector2[] rim, bool isClosed, float radius, float strokeWidth, SKColor color)
    {
        // The stroke width counts to either side, plus half a unit: radius 20 and width 2 give a
        // band from 17.5 to 22.5.
        MeshInfo band = Band(origin, rim, isClosed, radius - strokeWidth - 0.5f, radius + strokeWidth + 0.5f, color);
        for (int i = 0; i < rim.Length; i++)
        {
            band.vertices[i].uv = new Vector2(0.5f) + rim[i] * RingInside;
            band.vertices[rim.Length + i].uv = new Vector2(0.5f) + rim[i] * RingOutside;
        }
        return band;
    }

    /// <summary>First the inner points, then the outer ones.</summary>
    private static MeshInfo Band(
        Vector2 origin, Vector2[] rim, bool isClosed, float innerRadius, float outerRadius, SKColor tint)
    {
        int points = rim.Length, steps = isClosed ? points : points - 1;
        Vertex[] vertices = new Vertex[2 * points];
        for (int i = 0; i < points; i++)
        {
            vertices[i] = Corner(origin + rim[i] * innerRadius, tint);
            vertices[points + i] = Corner(origin + rim[i] * outerRadius, tint);
        }
        ushort[] indices = new ushort[6 * steps];
        for (int k = 0; k < steps; k++)
        {
            // The modulo joins the last point to point 0 in a closed ring; in an open one k + 1
            // stays below the number of points.
            int next = (k + 1) % points;
            // Both triangles share the diagonal from next to points + k and turn the same way. In
            // a closed ring of 4 points, k = 3 gives 0, 4, 7 and 7, 3, 0.
            SetTriangle(indices, k, next, points + next, points + k);
            SetTriangle(indices, steps + k, points + k, k, next);
        }
        return new(vertices, indices);
    }

    private static void SetTriangle(ushort[] indices, int triangle, int a, int b, int c)
    {
        indices[3 * triangle] = (ushort)a;
        indices[3 * triangle + 1] = (ushort)b;
        indices[3 * triangle + 2] = (ushort)c;
    }
}
