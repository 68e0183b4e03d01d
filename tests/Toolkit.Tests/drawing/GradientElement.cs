/*
 * Fills its content box with two triangles that blend from a left to a right colour.
 * OnCustomStyleResolved reads both colours from the sheet and asks for a repaint, and DrawGradient
 * then builds the mesh from them.
 */
using System.Numerics;
using SkiaSharp;

namespace Toolkit.Tests;

/// <summary>Triangles in two colours that the sheet chooses.</summary>
internal sealed class GradientElement : VisualElement
{
    private static readonly CustomStyleProperty<SKColor> From = new("--from"), To = new("--to");

    private SKColor _from, _to;

    public GradientElement()
    {
        meshDrawing = DrawGradient;
        RegisterCallback<CustomStyleResolvedEvent>(OnCustomStyleResolved);
    }

    private void OnCustomStyleResolved(CustomStyleResolvedEvent e)
    {
        // A failed lookup overwrites the field too, so a colour that the sheet no longer gives
        // turns gray.
        if (!e.customStyle.TryGetValue(From, out _from)) _from = SKColors.Gray;
        if (!e.customStyle.TryGetValue(To, out _to)) _to = SKColors.Gray;
        MarkDirtyRepaint();
    }

    private void DrawGradient(MeshContext context)
    {
        Rect room = contentRect;
        Mesh mesh = context.Allocate(4, 6);
        // Clockwise from the top left; the triangles share the diagonal from corner 0 to corner 2.
        mesh.SetAllVertices(
        [
            Corner(room.x, room.y, _from), Corner(room.xMax, room.y, _to),
            Corner(room.xMax, room.yMax, _to), Corner(room.x, room.yMax, _from),
        ]);
        mesh.SetAllIndices([0, 1, 2, 2, 3, 0]);
    }

    private static Vertex Corner(float x, float y, SKColor color) => new() { position = new Vector3(x, y, 0), tint = color };
}
