/*
 * Draws a tinted picture stretched over the box between the element's anchor and another point.
 * SetOriginPos sizes and shifts the element and chooses how the picture is turned; OnDrawMesh
 * later makes a quad from that. The setters can come in any order, and without a loaded texture
 * nothing is drawn.
 */
using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.Core;
using Toolkit;

namespace Tessary.Blockwork;

/// <summary>An arrow between the element's anchor and another point, its origin.</summary>
internal class CenteripetalView : VisualElement
{
    /// <summary>
    /// Keeps a nearly level or upright arrow from shrinking to a box too thin for its picture.
    /// </summary>
    public const int MIN_SIZE = 30;

    /// <summary>
    /// Two triangles that run the same way round. The numbers point into k_Vertices, so its order
    /// can't change without these.
    /// </summary>
    private static readonly ushort[] k_Indices = [0, 3, 2, 2, 1, 0];

    /// <summary>Top left, bottom left, bottom right, top right.</summary>
    private readonly Vertex[] k_Vertices = new Vertex[4];

    private SKColorF arrowColor = new(1, 0, 0);
    private Texture? texture2D;
    /// <summary>
    /// Texture coordinates, one for each entry of k_Vertices and in the same order.
    /// </summary>
    private Vector2[] _corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    public CenteripetalView()
    {
        AddToClassList("blockwork-bubble-arrow");
        meshDrawing = OnDrawMesh;
    }

    public virtual void SetSprite(string? spriteUrl)
    {
        // An empty path keeps the picture that is already loaded.
        if (string.IsNullOrEmpty(spriteUrl)) return;
        texture2D = AssetLoad.LoadTexture2D(spriteUrl);
        MarkDirtyRepaint();
    }

    public virtual void SetArrowColor(SKColorF color)
    {
        if (color == arrowColor) return;
        arrowColor = color;
        MarkDirtyRepaint();
    }

    /// <summary>Stretches the box from the anchor to the origin, and turns the picture that way.</summary>
    public virtual void SetOriginPos(Vector2 originPos)
    {
        // For an origin of (-80, 10) the box is 80 by 30, as the 10 is raised to MIN_SIZE, and it
        // is shifted by (-80, 0) to lie left of the anchor.
        Vector2 size = Vector2.Max(Vector2.Abs(originPos), new(MIN_SIZE));
        (style.width, style.height) = (size.X, size.Y);
        translate = new(originPos.X < 0 ? -size.X : 0, originPos.Y < 0 ? -size.Y : 0);
        // Down to the right takes the picture as it is, down to the left mirrors it, up to the
        // left gives it a half turn and up to the right a quarter turn.
        _corners = (originPos.X > 0, originPos.Y > 0) switch
        {
            (true, true) => [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
            (true, false) => [new(1, 0), new(0, 0), new(0, 1), new(1, 1)],
            (false, false) => [new(1, 1), new(1, 0), new(0, 0), new(0, 1)],
            (false, true) => [new(1, 0), new(1, 1), new(0, 1), new(0, 0)],
        };
        MarkDirtyRepaint();
    }

    private void OnDrawMesh(MeshContext mesh)
    {
        Vector2 size = contentRect.size;
        // Before layout the box can still be empty, and then no quad is allocated.
        if (texture2D == null || size.X < 0.01f || size.Y < 0.01f) return;
        ReadOnlySpan<Vector2> places = [Vector2.Zero, new(0, size.Y), size, new(size.X, 0)];
        for (int i = 0; i < places.Length; i++)
            k_Vertices[i] = new() { position = new(places[i], 0), tint = arrowColor.ToColor32(), uv = _corners[i] };
        Mesh quad = mesh.Allocate(k_Vertices.Length, k_Indices.Length, texture2D);
        quad.SetAllVertices(k_Vertices);
        quad.SetAllIndices(k_Indices);
    }

    public class MarkupTraits : Toolkit.MarkupTraits
    {
        private readonly MarkupAttribute<string> _sprite = new("sprite", "");
        private readonly MarkupAttribute<SKColor> _arrowColor = new("arrowColor", SKColors.Red);

        public override void Init(VisualElement element, AttributeBag attributes)
        {
            base.Init(element, attributes);
            var arrow = (CenteripetalView)element;
            arrow.SetArrowColor(_arrowColor.Read(attributes));
            arrow.SetSprite(_sprite.Read(attributes));
        }
    }
}
