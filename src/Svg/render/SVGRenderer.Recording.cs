using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

// Tells the recorder of the editable model what is drawn. How the model is made of it is the recorder's business.
public sealed partial class SVGRenderer
{
    private ModelRecorder? _recorder; // null when the document is only drawn

    private ModelRecorder Recorder => _recorder!; // there is one wherever an element has a node

    private Placement CurrentPlacement => new(canvas.TotalMatrix, state.clipRegion, CurrentOpacity);

    private float CurrentOpacity => state.groupOpacity * state.style.opacity;

    private void Record(SvgNode node, SKPath path, PaintGradients gradients, bool isFilled)
    {
        Style style = state.style;
        var fill = new DrawnPaint(state.hasFill && isFilled, state.fillPaint, gradients.Fill, style.fillOpacity);
        bool hasLine = state.hasStroke && state.strokePaint.StrokeWidth > 0;
        var stroke = new DrawnPaint(hasLine, state.strokePaint, gradients.Stroke, style.strokeOpacity);
        (float[]? dashes, float dashOffset) = CurrentDashes(style);
        Recorder.Add(node, new DrawnShape(path, fill, stroke, dashes, dashOffset), CurrentPlacement);
    }

    private void Record(SvgNode node, Text text, SKPoint pen, SvgGradient? gradient)
    {
        var pieces = new DrawnText(text.boundingBox!.ToRect(), gradient); // the caller has measured it
        PushState();
        state.groupOpacity = CurrentOpacity; // the pieces have an opacity of their own
        state.style.opacity = 1;
        enumerateTextSpans(text, new TextRecorder(this, pieces) { x = pen.X, y = pen.Y });
        PopState();
        Recorder.Add(node, pieces, CurrentPlacement);
    }

    private sealed class TextRecorder(SVGRenderer renderer, DrawnText pieces) : TextProcessor(renderer)
    {
        public override void processText(string text)
        {
            RendererState state = renderer.state;
            float width = renderer.measureText(text, state.textSize);
            bool hasOutlinedLetters = state.hasStroke && state.strokePaint.StrokeWidth > 0;
            if (hasOutlinedLetters) renderer.Recorder.MarkUneditable();
            bool hasGradient = pieces.HasGradient && state.hasFill && state.style.fill is PaintReference;
            float opacity = renderer.CurrentOpacity * (hasGradient ? state.style.fillOpacity : 1);
            var look = new DrawnText.Look(state.textSize, PackedColour.Pack(state.fillPaint.Color), hasGradient, opacity);
            if (renderer.visible() && state.hasFill) pieces.Add(text, x, y, width, look);
            x += width;
        }
    }

    /// <summary>Like <see cref="pushLayer"/>. The node fades as a whole, too, so that its shapes don't show through each other.</summary>
    private bool PushContainerLayer(SvgNode? node)
    {
        float opacityAround = state.groupOpacity;
        if (!pushLayer()) return false;
        if (node != null) (node.opacity, state.groupOpacity) = (state.style.opacity, opacityAround);
        return true;
    }

    private void PopContainerLayer(SvgElement container, SvgNode? node)
    {
        if (node is { children.Count: 1 }) node.ShareOpacity(); // a single shape can be faded itself
        popLayer(container);
    }

    private void FinishRecording(SvgNode node, SvgObject element) =>
        Recorder.Finish(node, area => DrawAlone(element, area), state.groupOpacity);

    private SKPicture DrawAlone(SvgObject element, SKRect area)
    {
        SKCanvas target = canvas;
        SKMatrix toCanvas = target.TotalMatrix;
        using var recorder = new SKPictureRecorder();
        canvas = recorder.BeginRecording(area);
        if (state.clipRegion != null) canvas.ClipPath(state.clipRegion, antialias: true);
        canvas.SetMatrix(in toCanvas);
        render(element, null);
        canvas = target;
        return recorder.EndRecording();
    }

    /// <summary>Keeps in mind where drawing is clipped to, as the model has to cut its shapes itself.</summary>
    private void NoteClip(SKPath area)
    {
        if (_recorder != null) state.clipRegion = CurrentPlacement.Cut(area);
    }

    private void NoteClip(SKRect area)
    {
        if (_recorder != null) state.clipRegion = CurrentPlacement.Cut(area);
    }
}
