/*
 * Copies paths, images and texts into the graphs of `SvgNode`, with the look that the renderer's
 * state gives them. The `Record` methods read the current state and the matrix of the canvas, so
 * they have to be called while both still belong to the element. Paths are converted to canvas
 * coordinates, whereas images and texts keep coordinates of their own and carry the matrix as the
 * node's transform. A text is walked span by span with a `TextRecorder`, which gathers pieces
 * first and groups them into nodes at the end.
 */
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

// Records what is drawn into the editable model, so that a drawing can be opened, changed and saved without looking different.
internal sealed partial class SVGRenderer
{
    /// <summary>
    /// The model gets one number for both: a group at 0.5 with an element at 0.5 gives 0.25.
    /// </summary>
    private float CurrentOpacity => state.groupOpacity * state.style.opacity;

    private void Record(SvgNode node, SKPath path, SvgGradient? gradient, bool isFilled)
    {
        SvgMatrix toCanvas = canvas.TotalMatrix;
        // Root of the determinant, the mean scale of the matrix. A stroke has a single width, so
        // stretching by 2 and 8 makes it 4 times as wide.
        float scale = MathF.Sqrt(Math.Abs(toCanvas.m00 * toCanvas.m11 - toCanvas.m01 * toCanvas.m10));
        var graph = new SvgPath { opacity = CurrentOpacity };
        if (state.hasFill && isFilled)
        {
            graph.hasFill = true;
            graph.fillColor = PackedColour.Pack(state.fillPaint.Color);
            // The node's opacity leaves out that of the fill, as it holds for the stroke too. So
            // the fill's goes into the colours of the gradient.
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
                // Dashes are measured in the units of the element, like the width, and must grow
                // with it to keep the pattern.
                graph.strokeDashArray = Array.ConvertAll(dashes, dash => dash * scale);
                graph.strokeDashOffset = offset * scale;
            }
        }
        graph.RestoreFromGraphicsPath(path);
        // The path comes in the element's units and is moved to the canvas here. Width and dashes
        // were scaled by hand above to match.
        graph.TransformPath(toCanvas);
        node.graph = graph;
    }

    private void Record(SvgNode node, Box place, PreserveAspectRatio? positioning, SKImage bitmap, byte[] bytes, string imageType)
    {
        SKMatrix toCanvas = canvas.TotalMatrix;
        SKRect rect = place.ToRect();
        if (positioning != null && positioning != PreserveAspectRatio.LETTERBOX)
        {
            // The model always fits an image whole, so any other placing goes into the transform.
            var whole = new Box(0, 0, bitmap.Width, bitmap.Height);
            // The matrix works from right to left: a pixel of the bitmap goes to its place in the
            // element first, then to the canvas. The rectangle therefore changes to the bitmap's
            // own size.
            toCanvas = toCanvas.PreConcat(calculateViewBoxTransform(place, whole, positioning));
            rect = whole.ToRect();
        }
        node.graph = new SvgImage(rect, bytes, imageType) { opacity = CurrentOpacity };
        node.transform = toCanvas;
    }

    private void Record(SvgNode node, Text text, SKPoint pen, SvgGradient? gradient)
    {
        // The opacities are changed only for the walk through the spans; `PopState` brings the old
        // ones back.
        PushState();
        // Must be read before the style is set to 1, or the element's own share would be lost.
        // With 0.5 and 0.5, the group becomes 0.25 and the style 1.
        state.groupOpacity = CurrentOpacity; // the pieces have an opacity of their own
        state.style.opacity = 1;
        var recorder = new TextRecorder(this, gradient) { x = pen.X, y = pen.Y };
        enumerateTextSpans(text, recorder);
        PopState();
        List<SvgNode> blocks = recorder.MakeBlocks(canvas.TotalMatrix);
        // A single block becomes the node itself. Several become its children, and with none the
        // node stays as it was.
        if (blocks is [SvgNode single]) (node.graph, node.transform) = (single.graph, single.transform);
        else if (blocks.Count > 0) node.children = blocks;
    }

    private static SvgGradient? Faded(SvgGradient? gradient, float opacity)
    {
        // Works on a clone, so the gradient that was passed in keeps its colours for whatever else
        // uses it.
        SvgGradient? copy = gradient?.Clone();
        if (copy == null || opacity == 1) return copy;
        uint Fade(uint colour) => PackedColour.Pack(PackedColour.Unpack(colour, opacity));
        copy.color1 = Fade(copy.color1);
        copy.color2 = Fade(copy.color2);
        copy.stops = copy.stops?.Select(stop => stop with { color = Fade(stop.color) }).ToArray();
        return copy;
    }

    /// <summary>
    /// Notes where each piece of a text stands. Lines that stand under each other at even steps become one text of the
    /// model, as the editor writes them; all others a text for each.
    /// </summary>
    private sealed class TextRecorder(SVGRenderer renderer, SvgGradient? gradient) : TextProcessor(renderer)
    {
        /// <summary>
        /// In units of the text. Positions are sums of measured widths, so they are compared with
        /// some play, not for equality.
        /// </summary>
        private const float SamePlace = 0.01f;

        /// <summary>
        /// End is where the pen stands after the piece; the next one must start there to join it.
        /// </summary>
        private sealed record Piece(string Text, float X, float Y, float End, Look Look);

        /// <summary>
        /// A text of the model has one value for each of these, so pieces share a block only when
        /// all four are equal.
        /// </summary>
        private readonly record struct Look(float Size, uint Colour, bool HasGradient, float Opacity);

        private readonly List<Piece> _pieces = [];

        public override void processText(string text)
        {
            RendererState state = renderer.state;
            float width = renderer.measureText(text, state.textSize);
            SKPaint paint = state.hasFill || !state.hasStroke ? state.fillPaint : state.strokePaint; // the model has no outlined letters
            bool hasGradient = gradient != null && state.hasFill && state.style.fill is PaintReference;
            // The gradient is cloned unfaded for texts, unlike for paths, so the opacity of the
            // fill is multiplied in here.
            float opacity = renderer.CurrentOpacity * (hasGradient ? state.style.fillOpacity : 1);
            var piece = new Piece(text, x, y, x + width, new(state.textSize, PackedColour.Pack(paint.Color), hasGradient, opacity));
            if (renderer.visible() && (state.hasFill || state.hasStroke)) Add(piece);
            // Moves on for hidden pieces too, as they still take up room in the line.
            x += width;
        }

        public List<SvgNode> MakeBlocks(SvgMatrix toCanvas)
        {
            var blocks = new List<SvgNode>();
            for (int first = 0; first < _pieces.Count;)
            {
                // Takes in at least the piece at first, so the loop always gets ahead.
                int end = EndOfBlock(first, out float step);
                Piece start = _pieces[first];
                var text = new SvgText
                {
                    tspans = [.. _pieces[first..end].Select(piece => new SvgTspan(piece.Text))],
                    fontSize = start.Look.Size,
                    rowHeight = step,
                    textColor = start.Look.Colour,
                    gradient = start.Look.HasGradient ? gradient!.Clone() : null,
                    opacity = start.Look.Opacity,
                };
                // The node is moved to the start of its block, and the gradient is shifted back by
                // as much to stay in place. For a start at (40, 100) that is (-40, -100). Each
                // block shifts by its own amount and so needs its own clone.
                text.gradient?.Transform(SvgMatrix.MakeTranslate(-start.X, -start.Y));
                blocks.Add(new SvgNode { graph = text, transform = toCanvas * SvgMatrix.MakeTranslate(start.X, start.Y) });
                first = end;
            }
            return blocks;
        }

        // A piece that goes on where the last one ended belongs to the same line.
        private void Add(Piece piece)
        {
            // Empty pieces are never joined to others, so an empty line keeps its place among the
            // rows.
            if (piece.Text.Length > 0 && _pieces is [.., Piece last] && last.Text.Length > 0 && last.Look == piece.Look
                && Math.Abs(last.End - piece.X) < SamePlace && Math.Abs(last.Y - piece.Y) < SamePlace)
                _pieces[^1] = last with { Text = last.Text + piece.Text, End = piece.End };
            else _pieces.Add(piece);
        }

        private int EndOfBlock(int first, out float step)
        {
            Piece start = _pieces[first];
            // Used as the row height when the block has only one line.
            step = start.Look.Size * SvgText.LineHeight;
            int end = first + 1;
            for (; end < _pieces.Count; end++)
            {
                Piece next = _pieces[end];
                float down = next.Y - _pieces[end - 1].Y;
                // The second line sets the step for the rest. With lines at 10, 30, 50 and 75 the
                // step is 20, and the fourth, 25 further down, begins a new block.
                if (end == first + 1 && down > SamePlace) step = down;
                if (start.Look != next.Look || Math.Abs(next.X - start.X) > SamePlace || Math.Abs(down - step) > SamePlace) break;
            }
            return end;
        }
    }
}
