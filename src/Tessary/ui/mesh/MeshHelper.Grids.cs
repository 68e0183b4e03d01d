/*
 * Builds nine-cell grids so that a rectangle of any size keeps undistorted round corners from one
 * texture while its middle stretches. The Generate methods make 16 vertices, let the matching
 * Update method fill them and add the triangles from GridIndices; a later Update call changes
 * places and colours in the same array, and the triangles stay valid. Points are numbered row by
 * row from the top left, so index % 4 is the column and index / 4 the row. The position methods,
 * both UV tables and GridIndices all rely on that numbering and must change together.
 */
using System.Numerics;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.OVGUI;

// Rectangles of 4 x 4 points whose corners show the corners of a texture: round with a disc.
internal static partial class MeshHelper
{
    /// <summary>
    /// The two middle columns share u = 0.5, so the cells between them repeat the texture's centre
    /// line however wide they get, and the outer columns show one half each.
    /// </summary>
    private static readonly float[] xUVMap = [0, 0.5f, 0.5f, 1, 0, 0.5f, 0.5f, 1, 0, 0.5f, 0.5f, 1, 0, 0.5f, 0.5f, 1];
    /// <summary>
    /// One value per point, four to a row: rows 1 and 2 share v = 0.5, which lets the middle row
    /// stretch in height.
    /// </summary>
    private static readonly float[] yUVMap = [0, 0, 0, 0, 0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 0.5f, 1, 1, 1, 1];

    /// <param name="origin">The centre.</param>
    public static MeshInfo GenerateRoundedRectangMesh(
        Vector2 origin, Vector2 size, SKColorF color,
        float leftTopRadius, float rightTopRadius, float leftBottomRadius, float rightBottomRadius) =>
        GenerateRoundedRectangMeshWithFixedPosAndSize(
            origin - size / 2, size, color, leftTopRadius, rightTopRadius, leftBottomRadius, rightBottomRadius);

    /// <summary>
    /// Takes the centre and passes on the top left corner: origin (50, 50) with size (40, 20)
    /// starts at (30, 40).
    /// </summary>
    public static void UpdateRoundedRectangMesh(
        Vector2 origin, Vector2 size, SKColorF color,
        float leftTopRadius, float rightTopRadius, float leftBottomRadius, float rightBottomRadius, Vertex[] vertices) =>
        UpdateRoundedRectangMeshWithFixedPosAndSize(
            origin - size / 2, size, color, leftTopRadius, rightTopRadius, leftBottomRadius, rightBottomRadius, vertices);

    /// <param name="startPos">The top left corner.</param>
    public static MeshInfo GenerateRoundedRectangMeshWithFixedPosAndSize(
        Vector2 startPos, Vector2 size, SKColorF color,
        float leftTopRadius, float rightTopRadius, float leftBottomRadius, float rightBottomRadius)
    {
        Vertex[] vertices = new Vertex[16];
        UpdateRoundedRectangMeshWithFixedPosAndSize(
            startPos, size, color, leftTopRadius, rightTopRadius, leftBottomRadius, rightBottomRadius, vertices);
        return new(vertices, GridIndices());
    }

    /// <summary>
    /// Writes vertices 0 to 15 only, so the array needs at least 16 places; a shorter one throws
    /// after some points are already changed, and further places in a longer one stay as they are.
    /// </summary>
    public static void UpdateRoundedRectangMeshWithFixedPosAndSize(
        Vector2 startPos, Vector2 size, SKColorF color,
        float leftTopRadius, float rightTopRadius, float leftBottomRadius, float rightBottomRadius, Vertex[] vertices)
    {
        SKColor tint = color.ToColor32();
        for (int k = 0; k < 16; k++)
        {
            // Each radius serves as both width and height of its corner cell, so the corner stays
            // circular. Where neighbouring radii differ, the inner points do not line up and the
            // cells between them get slanted edges.
            Vector2 place = new(
                GetXPos(size, leftTopRadius, rightTopRadius, leftBottomRadius, rightBottomRadius, k),
                GetYPos(size, leftTopRadius, rightTopRadius, leftBottomRadius, rightBottomRadius, k));
            vertices[k] = Corner(startPos + place, tint, xUVMap[k], yUVMap[k]);
        }
    }

    /// <param name="origin">The centre.</param>
    /// <param name="topLeft">Width of the left column.</param>
    /// <param name="topRight">Width of the right column.</param>
    /// <param name="rightUp">Height of the upper row.</param>
    /// <param name="rightDown">Height of the lower row.</param>
    public static MeshInfo GenerateRectangMesh(
        Vector2 origin, Vector2 size, SKColorF color, float topLeft, float topRight, float rightUp, float rightDown)
    {
        Vertex[] vertices = new Vertex[16];
        UpdateRectangMesh(origin, size, color, topLeft, topRight, rightUp, rightDown, vertices);
        return new(vertices, GridIndices());
    }

    /// <summary>
    /// Here column widths and row heights are independent, so grid lines stay straight and a corner
    /// may be elliptical: topLeft 20 with rightUp 10 gives a corner 20 wide and 10 high. The array
    /// needs at least 16 places.
    /// </summary>
    public static void UpdateRectangMesh(
        Vector2 origin, Vector2 size, SKColorF color, float topLeft, float topRight, float rightUp, float rightDown,
        Vertex[] vertices)
    {
        SKColor tint = color.ToColor32();
        for (int k = 0; k < 16; k++)
        {
            Vector2 place = new(GetXPos_9(size, topLeft, topRight, k), GetYPos_9(size, rightUp, rightDown, k));
            vertices[k] = Corner(origin - size / 2 + place, tint, xUVMap[k], yUVMap[k]);
        }
    }

    public static float GetXPos(
        Vector2 size, float leftTopRadius, float rightTopRadius, float leftBottomRadius, float rightBottomRadius, int index)
    {
        // Indices 0 to 7 are the two upper rows and take the top radii. With size.X 100 and
        // rightTopRadius 5, index 6 is in column 2 and gets x = 95.
        bool isUpper = index < 8;
        return GetXPos_9(
            size, isUpper ? leftTopRadius : leftBottomRadius, isUpper ? rightTopRadius : rightBottomRadius, index);
    }

    public static float GetYPos(
        Vector2 size, float leftTopRadius, float rightTopRadius, float leftBottomRadius, float rightBottomRadius, int index)
    {
        // Columns 0 and 1 belong to the left corners, so here the side picks the pair of radii,
        // and the row then picks the upper or lower one of it.
        bool isLeft = index % 4 < 2;
        return GetYPos_9(
            size, isLeft ? leftTopRadius : rightTopRadius, isLeft ? leftBottomRadius : rightBottomRadius, index);
    }

    public static float GetXPos_9(Vector2 size, float leftTop, float rightTop, int index) =>
        Line(index % 4, size.X, leftTop, rightTop);

    public static float GetYPos_9(Vector2 size, float rightUp, float rightDown, int index) =>
        Line(index / 4, size.Y, rightUp, rightDown);

    private static float Line(int line, float length, float first, float last) =>
        line switch { 0 => 0, 1 => first, 2 => length - last, _ => length };

    /// <summary>
    /// Makes a new array on each call, so no two meshes share their indices. Its 54 places are 9
    /// cells of 2 triangles with 3 corners each.
    /// </summary>
    private static ushort[] GridIndices()
    {
        ushort[] indices = new ushort[54];
        for (int cell = 0; cell < 9; cell++)
        {
            // The top left point of the cell. Rows hold four points but only three cells, hence
            // the two factors: cell 4 starts at point 5 and gets the triangles 5, 6, 10 and 10, 9,
            // 5.
            int corner = cell / 3 * 4 + cell % 3;
            SetTriangle(indices, cell, corner, corner + 1, corner + 5);
            // The second triangles follow all nine first ones, and both run round the cell in the
            // same direction.
            SetTriangle(indices, 9 + cell, corner + 5, corner + 4, corner);
        }
        return indices;
    }
}
