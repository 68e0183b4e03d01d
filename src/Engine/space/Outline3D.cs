/*
 * Strokes the joined paths of the nodes' opaque faces with a blurred paint and keeps only what
 * falls outside them. The paths are those that each solid holds from its last projection, so the
 * solids have to be projected before this draws.
 */
using SkiaSharp;

namespace Engine;

/// <summary>A soft coloured edge around chosen things.</summary>
public sealed class Outline3D
{
    private const float WidthPerSquaredBlur = 1.5f;

    public List<Node3D> Nodes { get; } = [];

    /// <summary>Its alpha does not count.</summary>
    public SKColorF Colour { get; set; }

    /// <summary>In pixels.</summary>
    public float BlurSize { get; init; } = 2;

    public float MaxOpacity { get; init; } = 0.99f;

    public float Opacity { get; set; } = 0.99f;

    internal void Draw(SKCanvas canvas)
    {
        if (Nodes.Count == 0 || Opacity <= 0) return;
        using var builder = new SKPathBuilder();
        var shapes = Nodes.Where(node => node.IsActive).SelectMany(node => node.PlacedSolids()).SelectMany(solid => solid.Shapes);
        foreach (var (path, _) in shapes.Where(shape => shape.Colour.Alpha == byte.MaxValue)) builder.AddPath(path);
        using var silhouette = builder.Detach();
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, BlurSize / 2);
        using var paint = new SKPaint
        {
            ColorF = Colour.WithAlpha(Opacity), MaskFilter = blur,
            IsStroke = true, StrokeWidth = BlurSize * BlurSize * WidthPerSquaredBlur, StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.Save();
        // The stroke runs along the middle of each edge, so this cuts away its inner half and the
        // edges between faces. A BlurSize of 2 gives a width of 6 pixels, 3 of them outside.
        canvas.ClipPath(silhouette, SKClipOperation.Difference, antialias: true);
        canvas.DrawPath(silhouette, paint);
        canvas.Restore();
    }
}
