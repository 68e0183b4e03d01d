/*
 * Draws a round, magnified piece of a picture around the picked pixel, inside a ring of that
 * pixel's colour. SetImageTexture supplies the picture; UpdatePickInfo then works out which part
 * of it to show and where the canvas ends, and asks for a repaint. The repaint calls
 * OnGenerateVisualContent, which builds a fan of triangles and shortens its spokes with ClipVector
 * at the canvas's edge.
 */
using System.Numerics;
using Engine;
using SkiaSharp;
using Tessary.OVGUI;
using Tessary.ZedavuzPaint;
using Toolkit;

namespace Tessary.IDEGUI;

/// <summary>The eyedropper's magnifying glass. Its ring takes the colour of the pixel in its middle.</summary>
internal sealed class PaintColorPicker : VisualElement
{
    private const float Radius = 63, Magnification = 3;
    private const int Segments = 180;

    private static readonly Vector2 Middle = new(Radius);

    private readonly VisualElement _image = new() { name = "image" }, _colorCircle = new() { name = "colorCircle" };
    private Texture? _pickTexture;
    /// <summary>
    /// Fractions of the texture's size, with y counted from the bottom.
    /// </summary>
    private Vector2 _uvCenter, _uvRadius;
    /// <summary>
    /// In the local units of _image, after magnification.
    /// </summary>
    private Rect _pickClipRect;

    public PaintColorPicker()
    {
        // The glass lies over the canvas and must not take the pointer from it.
        pickingMode = PickingMode.IgnoreSubtree;
        _image.meshDrawing = OnGenerateVisualContent;
        var borderCircle = new VisualElement { name = "borderCircle" };
        _colorCircle.Add(new VisualElement { name = "centerRect" });
        borderCircle.Add(_colorCircle);
        Add(_image);
        Add(borderCircle);
    }

    public Vector2 HalfSize => new(64);

    public SKColorF PickedColor { get; private set; }

    /// <summary>
    /// Only stores the texture. Its size enters the uv values, so UpdatePickInfo has to follow.
    /// </summary>
    public void SetImageTexture(Texture? texture) => _pickTexture = texture;

    /// <param name="center">In paper pixels.</param>
    /// <param name="scale">Layout units for each unit of the stage.</param>
    /// <param name="clipBox">The canvas's place in the window.</param>
    public void UpdatePickInfo(Vector2 center, SKColorF color, float scale, Rect clipBox)
    {
        PickedColor = color;
        _colorCircle.SetImageColor(color);
        _colorCircle.style.opacity = color.Alpha;
        if (_pickTexture == null) return;

        Vector2 size = new(_pickTexture.Width, _pickTexture.Height);
        _uvCenter = new(center.X / size.X, 1 - center.Y / size.Y);
        // The glass covers 63 / 3 = 21 layout units of the canvas each way. At a scale of 2 that
        // is 10.5 stage units, turned here into paper pixels and then into a share of the texture.
        _uvRadius = new Vector2(Radius * PaperSize.PixelsPerUnit / scale / Magnification) / size;
        // An edge 10 units left of the middle moves to 30 units left, that is to x = 33. It
        // depends on where _image is now, so the glass must be moved before this call.
        Vector2 Magnified(Vector2 place) => Middle + (_image.WorldToLocal(place) - Middle) * Magnification;
        _pickClipRect = SVGUtility.Span(Magnified(clipBox.position), Magnified(clipBox.position + clipBox.size));
        _image.MarkDirtyRepaint();
    }

    /// <summary>Shortens a direction so that it ends on the canvas; false when it did so already.</summary>
    public bool ClipVector(ref Vector2 direction, Vector2 origin, float radius)
    {
        Vector2 reach = direction * radius;
        Vector2 allowed = Vector2.Clamp(origin + reach, _pickClipRect.position, _pickClipRect.position + _pickClipRect.size) - origin;
        // The comparison also catches 0 / 0, as for the y of a level spoke.
        static float Share(float part, float whole) => Math.Abs(part - whole) < 0.001f ? 1 : part / whole;
        // With the edge at x = 33, a spoke to the left reaches 30 of its 63 units, a share of
        // 0.48. The smaller share applies to both axes, so the direction stays; an edge behind the
        // origin gives a negative share, which becomes 0.
        float share = Math.Clamp(Math.Min(Share(allowed.X, reach.X), Share(allowed.Y, reach.Y)), 0, 1);
        direction *= share;
        return share < 1;
    }

    /// <summary>A fan of triangles with the picture on it; white where the canvas ends.</summary>
    public void OnGenerateVisualContent(MeshContext context)
    {
        if (_pickTexture == null) return;
        var vertices = new Vertex[Segments + 1];
        var indices = new List<ushort>();
        bool isClipped = false;
        vertices[0] = VertexAt(Vector2.Zero);
        for (int k = 1; k <= Segments; k++)
        {
            (float sin, float cos) = MathF.SinCos(MathF.Tau * (1 - (k - 1f) / Segments));
            var direction = new Vector2(cos, sin);
            // The operator |= calls ClipVector for each spoke; || would stop clipping after the
            // first hit.
            isClipped |= ClipVector(ref direction, Middle, Radius);
            vertices[k] = VertexAt(direction);
            // The rim runs anticlockwise from the right, so naming the next vertex before k makes
            // the triangles clockwise. At k = 180 the next one is 1, which closes the circle.
            indices.AddRange([0, (ushort)(k % Segments + 1), (ushort)k]);
        }

        // Goes first, so that the picture covers it.
        if (isClipped) Write(context, MeshHelper.GenerateCircleMesh(Middle, Radius, SKColors.White, Segments), null);
        Write(context, new(vertices, [.. indices]), _pickTexture);
    }

    private static void Write(MeshContext context, MeshInfo triangles, Texture? texture)
    {
        Mesh mesh = context.Allocate(triangles.vertices.Length, triangles.indices.Length, texture);
        mesh.SetAllVertices(triangles.vertices);
        mesh.SetAllIndices(triangles.indices);
    }

    /// <summary>
    /// A shortened spoke shortens position and uv alike, so the picture is cut off and not
    /// squeezed.
    /// </summary>
    private Vertex VertexAt(Vector2 direction) => new()
    {
        position = new(Middle + Radius * direction, 0),
        tint = SKColors.White,
        uv = _uvCenter + new Vector2(direction.X, -direction.Y) * _uvRadius,
    };
}
