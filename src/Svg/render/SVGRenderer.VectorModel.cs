/*
 * Draws the tree of an SvgDocument, or measures one of its texts. renderDocument sets up the clip
 * and the view, renderNode walks the tree and hands each graphic to the method for its type, and
 * these take their paints from FillWith and _pen. Both paints are shared between shapes, so
 * whatever one shape sets must be set again or cleared for the next. Matrix changes made for a
 * graphic last until renderNode restores the canvas.
 */
using System.Runtime.CompilerServices;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

// Draws the editable model, whose graphics carry their own colours: no cascade, no inheritance.
public sealed partial class SVGRenderer
{
    // The editor draws an image again with every move. Copies of it share their bytes, and so their pixels.
    private static readonly ConditionalWeakTable<byte[], SKImage?> DecodedImages = [];

    // One of each serves all shapes: making them anew is slow in a drawing of 2,000 paths (PaintBenchmark).
    private SKPaint? _fill, _pen;

    public void renderDocument(SvgDocument document, RenderOptionsBase renderOptions)
    {
        // Without a port in the options the default picture size is used.
        Box viewPort = renderOptions.viewPort ?? new Box(0, 0, DEFAULT_PICTURE_WIDTH, DEFAULT_PICTURE_HEIGHT);
        canvas.SaveLayer();
        // The port is given in canvas units, so the clip has to come before the view box changes
        // the matrix.
        canvas.ClipRect(viewPort.ToRect());
        if (renderOptions.viewBox is { } viewBox) Concat(calculateViewBoxTransform(viewPort, viewBox, renderOptions.preserveAspectRatio));
        if (document.root != null) renderNode(document.root);
        canvas.Restore();
    }

    /// <summary>The box of a text's lines, measured without drawing.</summary>
    public SKRect CalcTextBoundingRect(SvgText text)
    {
        if (text.tspans == null) return default;
        // DefaultIfEmpty gives a width of 0 for a text without lines, where Max alone would throw.
        float width = text.tspans.Select(line => measureText(line.text, text.fontSize)).DefaultIfEmpty().Max();
        // The first baseline is at y = 0, so the box starts one font size above it. Size 16 with
        // three rows of 20 runs from -16 to 44.
        return SKRect.Create(0, -text.fontSize, width, text.rowHeight * text.tspans.Count);
    }

    /// <summary>
    /// A hidden node hides its whole subtree. The node's own graphic is drawn after its children
    /// and so lies over them.
    /// </summary>
    internal void renderNode(SvgNode node)
    {
        if (!node.visible) return;
        // The layer fades the subtree as one picture. Either branch saves once, to match the
        // single Restore below.
        if (node.opacity < 1) SaveFaded(node.opacity, null);
        else canvas.Save();
        Concat(node.transform);
        foreach (SvgNode child in node.children ?? []) renderNode(child);
        switch (node.graph)
        {
            case SvgPath path: renderSvgPath(path); break;
            case SvgImage image: renderSvgImage(image); break;
            case SvgText text: renderSvgText(text); break;
        }
        canvas.Restore();
    }

    private void renderSvgPath(SvgPath path)
    {
        using SKPath? outline = path.GetGraphicsPath();
        if (outline == null) return;
        SKPaint pen = _pen ??= new();
        // The pen must be shaped before DrawnBounds gets it below, and DrawLine later adds only
        // colour and dashes.
        if (path.hasStroke) path.ShapePen(pen);
        // Both fade together, or the area would show through its line.
        bool isFadedWhole = path is { hasFill: true, hasStroke: true, opacity: < 1 };
        // The opacity is applied once: with 0.5 and both fill and line, the layer fades by 0.5 and
        // the paints use 1; with a fill alone, its paint takes the 0.5 and no layer is needed.
        float opacity = isFadedWhole ? 1 : path.opacity;
        if (isFadedWhole) SaveFaded(path.opacity, DrawnBounds(outline, pen));
        if (path.hasFill) canvas.DrawPath(outline, FillWith(path.gradient, path.fillColor, opacity));
        if (path.hasStroke) DrawLine(path, outline, pen, opacity);
        if (isFadedWhole) canvas.Restore();
    }

    private void DrawLine(SvgPath path, SKPath outline, SKPaint pen, float opacity)
    {
        using SKPathEffect? dashes = path.strokeDashArray is { Length: > 0 } lengths
            ? SKPathEffect.CreateDash(lengths, path.strokeDashOffset)
            : null;
        pen.Color = PackedColour.Unpack(path.strokeColor, opacity);
        // Assigned even when null, or the dashes of the previous path would stay on the shared
        // pen.
        pen.PathEffect = dashes;
        canvas.DrawPath(outline, pen);
    }

    private void renderSvgImage(SvgImage image)
    {
        if (image.rect.Width == 0 || image.rect.Height == 0) return;
        // The key is the array itself, not its contents: bytes changed in place would still show
        // the old picture. A null result is remembered too.
        SKImage? bitmap = DecodedImages.GetValue(image.imageBytes, Decode);
        if (bitmap == null) return;
        var pixels = new Box(0, 0, bitmap.Width, bitmap.Height);
        // Maps pixels onto the image's rectangle, which is why the picture can be drawn at 0, 0.
        Concat(calculateViewBoxTransform(Box.FromRect(image.rect), pixels, PreserveAspectRatio.LETTERBOX));
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White.WithAlpha(clamp255(image.opacity)) };
        canvas.DrawImage(bitmap, 0, 0, ImageSampling, paint);
    }

    private void renderSvgText(SvgText text)
    {
        if (text.tspans is not { } lines) return;
        SKPaint paint = FillWith(text.gradient, text.textColor, text.opacity);
        // Baselines lie one row apart, starting at 0: with rows of 20 the third line is at 40.
        for (int i = 0; i < lines.Count; i++)
            new SimpleTextDrawer(this, paint, text.fontSize) { y = text.rowHeight * i }.processText(lines[i].text);
    }

    /// <summary>
    /// Returns the shared paint, which holds good only until the next call; callers must not
    /// dispose it.
    /// </summary>
    private SKPaint FillWith(SvgGradient? gradient, uint colour, float opacity)
    {
        using SKShader? shader = gradient?.GetGraphicsShader();
        _fill ??= new() { IsAntialias = true };
        // A null shader clears the gradient of the shape before. The paint keeps its own
        // reference, so the wrapper can be disposed here.
        _fill.Shader = shader;
        // Under a gradient the colour is opaque white, so that only the opacity acts on the
        // shader.
        _fill.Color = PackedColour.Unpack(gradient == null ? colour : uint.MaxValue, opacity);
        return _fill;
    }
}
