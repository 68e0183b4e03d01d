using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

// Records what is drawn into the editable model, so that a drawing can be opened, changed and saved without looking
// different. What the model has no means for becomes other shapes that look the same, or an image.
public sealed partial class SVGRenderer
{
    private const int MaxRecordedImages = 50;
    private const float RecordedImageScale = 3; // sharp on a large window too
    private const float MaxRecordedSide = 3000;
    private static readonly SKRect FurthestRecorded = new(-1e6f, -1e6f, 1e6f, 1e6f); // beyond, pixels are no longer exact

    private const int MaxRecordedPoints = 50_000; // of a line that becomes a shape
    private const float FurthestToCut = 10_000;   // the outline of a very wide line can keep the cutting busy for ever

    private const int SmallCopySide = 400;

    // The default takes several times as long, and somebody waits for the editor.
    private static readonly SKPngEncoderOptions QuickPng = new(SKPngEncoderFilterFlags.Sub, zLibLevel: 1);

    private bool _isRecording;
    private SKRect _recordedArea; // where images for the model may lie
    private bool _cannotBeEdited; // raised where the model cannot follow the element being drawn
    private int _recordedImages;

    private float CurrentOpacity => state.groupOpacity * state.style.opacity;

    /// <summary>The canvas and as much around it; for a drawing without a view box that leaves this behind, where it lies.</summary>
    private SKRect AreaToRecord(Svg svg, Box canvasSize)
    {
        float width = Math.Clamp(canvasSize.width, 1, MaxRecordedSide), height = Math.Clamp(canvasSize.height, 1, MaxRecordedSide);
        var aroundCanvas = SKRect.Create(-width, -height, 3 * width, 3 * height);
        if (svg.viewBox != null || svg.boundingBox?.ToRect() is not { } drawn || aroundCanvas.Contains(drawn)) return aroundCanvas;

        drawn.Inflate(document.largestStrokeWidth / 2, document.largestStrokeWidth / 2);
        bool isUsable = Math.Max(drawn.Width, drawn.Height) <= 3 * MaxRecordedSide && FurthestRecorded.Contains(drawn);
        return isUsable ? drawn : aroundCanvas;
    }

    private void Record(SvgNode node, SKPath path, PaintGradients gradients, bool isFilled)
    {
        SKMatrix toCanvas = canvas.TotalMatrix;
        bool hasFill = state.hasFill && isFilled;
        using SKPath? stroke = state.hasStroke ? state.strokePaint.GetFillPath(path, toCanvas) : null;
        bool fits = gradients.Stroke == null && (stroke == null || !HasUnevenWidth(toCanvas) && !IsClipped(stroke)) && !IsClipped(path);
        if (fits || IsTooMuch(path) || stroke != null && IsTooMuch(stroke))
        {
            node.graph = MakeGraph(path, gradients.Fill, hasFill);
            _cannotBeEdited |= !fits;
            return;
        }

        // The model's lines have one colour, one width and no clip, so the line becomes a shape of its own.
        if (hasFill) node.AddChild(MakeArea(path, state.fillPaint, gradients.Fill, state.style.fillOpacity));
        if (stroke != null) node.AddChild(MakeArea(stroke, state.strokePaint, gradients.Stroke, state.style.strokeOpacity));
    }

    /// <summary>Whether an outline is too large or has too many points to become a shape cut by the clip.</summary>
    private bool IsTooMuch(SKPath outline)
    {
        if (state.clipRegion == null) return outline.PointCount > MaxRecordedPoints;
        using SKPath drawn = OnCanvas(outline);
        return !PathJoining.CanJoin(FurthestToCut, drawn, state.clipRegion);
    }

    private SKPath OnCanvas(SKPath path)
    {
        SKMatrix toCanvas = canvas.TotalMatrix;
        var drawn = new SKPath(path);
        drawn.Transform(in toCanvas);
        return drawn;
    }

    /// <summary>Whether the line is visibly thicker in one direction than in another, as in a squeezed drawing.</summary>
    private bool HasUnevenWidth(SKMatrix toCanvas)
    {
        const float visible = 0.75f; // canvas pixels
        float sum = new Vector2(toCanvas.ScaleX + toCanvas.ScaleY, toCanvas.SkewY - toCanvas.SkewX).Length();
        float difference = new Vector2(toCanvas.ScaleX - toCanvas.ScaleY, toCanvas.SkewY + toCanvas.SkewX).Length();
        return Math.Min(sum, difference) * state.strokePaint.StrokeWidth > visible;
    }

    private SvgPath MakeGraph(SKPath path, SvgGradient? gradient, bool hasFill)
    {
        SvgMatrix toCanvas = canvas.TotalMatrix;
        float scale = MathF.Sqrt(Math.Abs(toCanvas.m00 * toCanvas.m11 - toCanvas.m01 * toCanvas.m10));
        var graph = new SvgPath { opacity = CurrentOpacity };
        if (hasFill)
        {
            graph.hasFill = true;
            graph.fillColor = PackedColour.Pack(state.fillPaint.Color);
            graph.gradient = Faded(gradient, state.style.fillOpacity);
        }
        if (state.hasStroke)
        {
            SKPaint stroke = state.strokePaint;
            graph.hasStroke = true;
            graph.strokeColor = PackedColour.Pack(stroke.Color);
            graph.strokeWidth = stroke.StrokeWidth * scale;
            graph.strokeLineCap = stroke.StrokeCap.ToString().ToLowerInvariant();
            graph.strokeLineJoin = stroke.StrokeJoin.ToString().ToLowerInvariant();
            graph.strokeMiterLimit = stroke.StrokeMiter;
            (float[]? dashes, float offset) = CurrentDashes(state.style);
            if (dashes != null)
            {
                graph.strokeDashArray = Array.ConvertAll(dashes, dash => dash * scale);
                graph.strokeDashOffset = offset * scale;
            }
        }
        graph.RestoreFromGraphicsPath(path);
        graph.TransformPath(toCanvas);
        return graph;
    }

    private SvgNode MakeArea(SKPath path, SKPaint paint, SvgGradient? gradient, float paintOpacity)
    {
        SKPath area = OnCanvas(path);
        if (state.clipRegion != null) area = PathJoining.Intersect(area, state.clipRegion);
        SvgGradient? fill = Faded(gradient, paintOpacity);
        fill?.Transform(canvas.TotalMatrix);
        var graph = new SvgPath { hasFill = true, fillColor = PackedColour.Pack(paint.Color), gradient = fill, opacity = CurrentOpacity };
        graph.RestoreFromGraphicsPath(area);
        area.Dispose();
        return new SvgNode { graph = graph };
    }

    private void Record(SvgNode node, Box place, PreserveAspectRatio? positioning, SKImage bitmap, byte[] bytes, string imageType)
    {
        SKMatrix toCanvas = canvas.TotalMatrix;
        SKRect rect = place.ToRect();
        if (IsClipped(rect)) _cannotBeEdited = true;
        if (positioning != null && positioning != PreserveAspectRatio.LETTERBOX)
        {
            // The model always fits an image whole, so any other placing goes into the transform.
            var whole = new Box(0, 0, bitmap.Width, bitmap.Height);
            toCanvas = toCanvas.PreConcat(calculateViewBoxTransform(place, whole, positioning));
            rect = whole.ToRect();
            if (positioning.scale == PreserveAspectRatio.Scale.slice) _cannotBeEdited = true; // it is cut as well
        }
        node.graph = new SvgImage(rect, bytes, imageType) { opacity = CurrentOpacity };
        node.transform = toCanvas;
    }

    /// <summary>Draws an element once more, alone, and puts the picture in its place.</summary>
    private void RecordAsImage(SvgObject element, SvgNode node)
    {
        _cannotBeEdited = false;
        if (++_recordedImages > MaxRecordedImages) return; // stays as the model can show it
        SKCanvas target = canvas;
        SKMatrix toCanvas = target.TotalMatrix;
        using var recorder = new SKPictureRecorder();
        canvas = recorder.BeginRecording(_recordedArea);
        if (state.clipRegion != null) canvas.ClipPath(state.clipRegion, antialias: true);
        canvas.SetMatrix(in toCanvas);
        render(element, null);
        canvas = target;
        _cannotBeEdited = false;

        using SKPicture picture = recorder.EndRecording();
        (node.children, node.transform, node.opacity) = (null, SvgMatrix.identity, 1);
        node.graph = MakeImage(picture);
    }

    private SvgImage? MakeImage(SKPicture picture)
    {
        SKRectI area = FindDrawnArea(picture);
        if (area.Width <= 0 || area.Height <= 0) return null;
        float scale = Math.Min(RecordedImageScale, MaxRecordedSide / Math.Max(area.Width, area.Height));
        var size = new SKImageInfo((int)Math.Ceiling(area.Width * scale), (int)Math.Ceiling(area.Height * scale));
        using SKSurface surface = SKSurface.Create(size);
        surface.Canvas.Scale(scale);
        surface.Canvas.Translate(-area.Left, -area.Top);
        surface.Canvas.DrawPicture(picture);
        using SKPixmap pixels = surface.PeekPixels();
        using SKData? bytes = pixels.Encode(QuickPng);
        return bytes == null ? null : new SvgImage(area, bytes.ToArray(), "png") { opacity = state.groupOpacity };
    }

    /// <summary>Looks at a small copy of the picture for where something is drawn.</summary>
    private SKRectI FindDrawnArea(SKPicture picture)
    {
        using var small = new SKBitmap(SmallCopySide, SmallCopySide);
        (float scaleX, float scaleY) = (SmallCopySide / _recordedArea.Width, SmallCopySide / _recordedArea.Height);
        using (var canvas = new SKCanvas(small))
        {
            canvas.Scale(scaleX, scaleY);
            canvas.Translate(-_recordedArea.Left, -_recordedArea.Top);
            canvas.DrawPicture(picture);
        }
        ReadOnlySpan<uint> pixels = MemoryMarshal.Cast<byte, uint>(small.GetPixelSpan());
        SKRect area = SKRect.Empty;
        for (int y = 0; y < SmallCopySide; y++)
        {
            ReadOnlySpan<uint> row = pixels.Slice(y * SmallCopySide, SmallCopySide);
            int left = row.IndexOfAnyExcept(0u);
            if (left < 0) continue;
            var drawn = new SKRect(left - 1, y - 1, row.LastIndexOfAnyExcept(0u) + 2, y + 2);
            area = area.IsEmpty ? drawn : SKRect.Union(area, drawn);
        }
        if (area.IsEmpty) return SKRectI.Empty;
        var drawnArea = new SKRect(
            _recordedArea.Left + area.Left / scaleX, _recordedArea.Top + area.Top / scaleY,
            _recordedArea.Left + area.Right / scaleX, _recordedArea.Top + area.Bottom / scaleY);
        return SKRectI.Ceiling(drawnArea, outwards: true);
    }

    /// <summary>Keeps in mind where drawing is clipped to, as the model has to cut its shapes itself.</summary>
    private void NoteClip(SKPath path)
    {
        if (!_isRecording) return;
        SKPath region = OnCanvas(path);
        state.clipRegion = state.clipRegion == null ? region : PathJoining.Intersect(region, state.clipRegion);
    }

    private bool IsClipped(SKRect area)
    {
        if (state.clipRegion == null) return false;
        using SKPath outline = RectPath(area);
        return IsClipped(outline);
    }

    /// <summary>Whether the clip takes anything away from an area in the current coordinates.</summary>
    private bool IsClipped(SKPath area)
    {
        const float tolerance = 0.1f;
        if (state.clipRegion == null) return false;
        using SKPath drawn = OnCanvas(area);
        if (state.clipRegion.IsRect) return !SKRect.Inflate(state.clipRegion.Bounds, tolerance, tolerance).Contains(drawn.Bounds);
        if (!PathJoining.CanJoin(FurthestToCut, drawn, state.clipRegion)) return true; // as an image it is right in any case
        using SKPath? lost = drawn.Op(state.clipRegion, SKPathOp.Difference);
        return lost is { IsEmpty: false } && Math.Min(lost.Bounds.Width, lost.Bounds.Height) > tolerance;
    }

    private static SKPath RectPath(SKRect rect)
    {
        using var outline = new SKPathBuilder();
        outline.AddRect(rect, SKPathDirection.Clockwise);
        return outline.Detach();
    }

    private static SvgGradient? Faded(SvgGradient? gradient, float opacity)
    {
        SvgGradient? copy = gradient?.Clone();
        if (copy == null || opacity == 1) return copy;
        uint Fade(uint colour) => PackedColour.Pack(PackedColour.Unpack(colour, opacity));
        copy.color1 = Fade(copy.color1);
        copy.color2 = Fade(copy.color2);
        copy.stops = copy.stops?.Select(stop => stop with { color = Fade(stop.color) }).ToArray();
        return copy;
    }
}
