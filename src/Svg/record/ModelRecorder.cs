using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

/// <summary>
/// Puts what the renderer draws into the editable model, so that a drawing can be opened, changed and saved without
/// looking different. What the model has no means for becomes other shapes that look the same, or an image.
/// </summary>
internal sealed class ModelRecorder
{
    private const int MaxImages = 50;

    private readonly SKRect _imageArea; // where images for the model may lie
    private bool _cannotBeEdited;
    private int _images;

    /// <param name="widestLine">Half of it may reach over the drawing's bounds.</param>
    public ModelRecorder(Svg drawing, Box canvasSize, float widestLine) => _imageArea = FindImageArea(drawing, canvasSize, widestLine);

    /// <summary>The model has no means for something in the element that is being drawn.</summary>
    public void MarkUneditable() => _cannotBeEdited = true;

    /// <summary>Called once an element is drawn. One that cannot be edited becomes an image.</summary>
    /// <param name="drawAlone">Draws the element once more, without the others, into a picture of the given area.</param>
    /// <param name="opacity">Of the layers around the element.</param>
    public void Finish(SvgNode node, Func<SKRect, SKPicture> drawAlone, float opacity)
    {
        if (!_cannotBeEdited) return;
        _cannotBeEdited = false;
        if (++_images > MaxImages) return; // stays as the model can show it
        using SKPicture picture = drawAlone(_imageArea);
        _cannotBeEdited = false; // it was marked again
        (node.children, node.transform, node.opacity) = (null, SvgMatrix.identity, 1);
        node.graph = PictureImage.Make(picture, _imageArea, opacity);
    }

    public void Add(SvgNode node, DrawnShape shape, Placement place)
    {
        (SKPath path, DrawnPaint fill, DrawnPaint stroke) = (shape.Path, shape.Fill, shape.Stroke);
        using SKPath? line = stroke.IsUsed ? stroke.Paint.GetFillPath(path, place.ToCanvas) : null;
        bool lineFits = line == null || !HasUnevenWidth(stroke.Paint, place.ToCanvas) && !place.IsClipped(line);
        bool fits = stroke.Gradient == null && lineFits && !place.IsClipped(path);
        if (fits || !place.CanCut(path) || line != null && !place.CanCut(line))
        {
            node.graph = MakePath(shape, place);
            if (!fits) MarkUneditable();
            return;
        }

        // The model's lines have one colour, one width and no clip, so the line becomes a shape of its own.
        // Both fade together, or the area would show through its line.
        if (fill.IsUsed && line != null) (node.opacity, place) = (place.Opacity, place with { Opacity = 1 });
        if (fill.IsUsed) node.AddChild(MakeArea(path, fill, place));
        if (line != null) node.AddChild(MakeArea(line, stroke, place));
    }

    public void Add(SvgNode node, DrawnImage image, Placement place)
    {
        bool isCut = image.Positioning.scale == PreserveAspectRatio.Scale.slice || place.IsClipped(image.Place.ToRect());
        if (isCut) MarkUneditable();
        // The model always fits an image whole, so any other placing goes into the transform.
        bool isFittedWhole = image.Positioning == PreserveAspectRatio.LETTERBOX;
        SKRect rect = (isFittedWhole ? image.Place : image.Pixels).ToRect();
        node.graph = new SvgImage(rect, image.Bytes, image.Type) { opacity = place.Opacity };
        node.transform = isFittedWhole ? place.ToCanvas : place.ToCanvas.PreConcat(image.PixelsToPlace);
    }

    public void Add(SvgNode node, DrawnText text, Placement place)
    {
        if (place.IsClipped(text.Bounds)) MarkUneditable();
        List<SvgNode> blocks = text.MakeBlocks(place.ToCanvas);
        if (blocks is [SvgNode single]) (node.graph, node.transform) = (single.graph, single.transform);
        else if (blocks.Count > 0) node.children = blocks;
    }

    /// <summary>The canvas and as much around it; for a drawing without a view box that leaves this behind, where it lies.</summary>
    private static SKRect FindImageArea(Svg drawing, Box canvasSize, float widestLine)
    {
        const float maxSide = PictureImage.MaxSide;
        float width = Math.Clamp(canvasSize.width, 1, maxSide), height = Math.Clamp(canvasSize.height, 1, maxSide);
        var aroundCanvas = SKRect.Create(-width, -height, 3 * width, 3 * height);
        if (drawing.viewBox != null || drawing.boundingBox?.ToRect() is not { } drawn || aroundCanvas.Contains(drawn)) return aroundCanvas;

        drawn.Inflate(widestLine / 2, widestLine / 2);
        bool isUsable = Math.Max(drawn.Width, drawn.Height) <= 3 * maxSide && PictureImage.Furthest.Contains(drawn);
        return isUsable ? drawn : aroundCanvas;
    }

    /// <summary>Whether the line is visibly thicker in one direction than in another, as in a squeezed drawing.</summary>
    private static bool HasUnevenWidth(SKPaint stroke, SKMatrix toCanvas)
    {
        const float visible = 0.75f; // canvas pixels
        (float most, float least) = ((SvgMatrix)toCanvas).CalcStretch();
        return (most - least) * stroke.StrokeWidth > visible;
    }

    private static SvgPath MakePath(DrawnShape shape, Placement place)
    {
        SvgMatrix toCanvas = place.ToCanvas;
        float scale = MathF.Sqrt(Math.Abs(toCanvas.m00 * toCanvas.m11 - toCanvas.m01 * toCanvas.m10));
        var path = new SvgPath { opacity = place.Opacity };
        if (shape.Fill.IsUsed)
        {
            path.hasFill = true;
            path.fillColor = PackedColour.Pack(shape.Fill.Paint.Color);
            path.gradient = Faded(shape.Fill);
        }
        if (shape.Stroke.IsUsed)
        {
            SKPaint stroke = shape.Stroke.Paint;
            path.hasStroke = true;
            path.strokeColor = PackedColour.Pack(stroke.Color);
            path.strokeWidth = stroke.StrokeWidth * scale;
            path.strokeLineCap = stroke.StrokeCap.ToString().ToLowerInvariant();
            path.strokeLineJoin = stroke.StrokeJoin.ToString().ToLowerInvariant();
            path.strokeMiterLimit = stroke.StrokeMiter;
            if (shape.Dashes != null)
            {
                path.strokeDashArray = Array.ConvertAll(shape.Dashes, dash => dash * scale);
                path.strokeDashOffset = shape.DashOffset * scale;
            }
        }
        path.RestoreFromGraphicsPath(shape.Path);
        path.TransformPath(toCanvas);
        return path;
    }

    private static SvgNode MakeArea(SKPath outline, DrawnPaint paint, Placement place)
    {
        SvgGradient? gradient = Faded(paint);
        gradient?.Transform(place.ToCanvas);
        var path = new SvgPath
        {
            hasFill = true, fillColor = PackedColour.Pack(paint.Paint.Color), gradient = gradient, opacity = place.Opacity,
        };
        using SKPath area = place.Cut(outline);
        path.RestoreFromGraphicsPath(area);
        return new SvgNode { graph = path };
    }

    private static SvgGradient? Faded(DrawnPaint paint)
    {
        SvgGradient? copy = paint.Gradient?.Clone();
        if (copy == null || paint.Opacity == 1) return copy;
        uint Fade(uint colour) => PackedColour.Pack(PackedColour.Unpack(colour, paint.Opacity));
        copy.color1 = Fade(copy.color1);
        copy.color2 = Fade(copy.color2);
        copy.stops = copy.stops?.Select(stop => stop with { color = Fade(stop.color) }).ToArray();
        return copy;
    }
}
