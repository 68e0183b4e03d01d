/*
 * Turns a drawn text into text nodes of the editable model. Record walks the spans with a
 * TextRecorder, which collects visible pieces with their place and look; MakeBlocks then groups
 * them into blocks of evenly spaced lines. Positions stay in the text's own coordinates until a
 * block gets its transform to the canvas.
 */
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

public sealed partial class SVGRenderer
{
    private void Record(SvgNode node, Text text, SKPoint pen, SvgGradient? gradient)
    {
        if (IsClipped(text.boundingBox!.ToRect())) _cannotBeEdited = true; // the caller has measured it
        PushState();
        // With a group opacity of 0.5 and a style opacity of 0.5, the group becomes 0.25 and the
        // style 1. A span's own opacity is then multiplied onto 0.25, and the text's is not
        // counted twice.
        state.groupOpacity = CurrentOpacity; // the pieces have an opacity of their own
        state.style.opacity = 1;
        var recorder = new TextRecorder(this, gradient) { x = pen.X, y = pen.Y };
        enumerateTextSpans(text, recorder);
        PopState();
        List<SvgNode> blocks = recorder.MakeBlocks(canvas.TotalMatrix);
        // A single block goes into the node itself, several become its children, and without any
        // the node stays as it is.
        if (blocks is [SvgNode single]) (node.graph, node.transform) = (single.graph, single.transform);
        else if (blocks.Count > 0) node.children = blocks;
    }

    /// <summary>
    /// Notes where each piece of a text stands. Lines that stand under each other at even steps become one text of the
    /// model, as the editor writes them; all others a text for each.
    /// </summary>
    private sealed class TextRecorder(SVGRenderer renderer, SvgGradient? gradient) : TextProcessor(renderer)
    {
        /// <summary>
        /// Tolerance for comparing positions, in the text's own units, before the canvas matrix.
        /// </summary>
        private const float SamePlace = 0.01f;

        /// <summary>
        /// End is where the pen stands after the piece, which shows whether the next one goes on
        /// from there.
        /// </summary>
        private sealed record Piece(string Text, float X, float Y, float End, Look Look);

        /// <summary>
        /// Compared by value: pieces share a line or a block only if all of this is equal.
        /// </summary>
        private readonly record struct Look(float Size, uint Colour, bool HasGradient, float Opacity);

        private readonly List<Piece> _pieces = [];

        public override void processText(string text)
        {
            RendererState state = renderer.state;
            float width = renderer.measureText(text, state.textSize);
            if (state.hasStroke && state.strokePaint.StrokeWidth > 0) renderer._cannotBeEdited = true; // the model has no outlined letters
            bool hasGradient = gradient != null && state.hasFill && state.style.fill is PaintReference;
            // A plain colour already carries the fill opacity in its alpha. A gradient doesn't, so
            // it goes into the opacity of the text.
            float opacity = renderer.CurrentOpacity * (hasGradient ? state.style.fillOpacity : 1);
            var look = new Look(state.textSize, PackedColour.Pack(state.fillPaint.Color), hasGradient, opacity);
            if (renderer.visible() && state.hasFill) Add(new Piece(text, x, y, x + width, look));
            // Pieces that aren't recorded move the pen too, or the text after them would shift to
            // the left.
            x += width;
        }

        public List<SvgNode> MakeBlocks(SvgMatrix toCanvas)
        {
            var blocks = new List<SvgNode>();
            // EndOfBlock returns at least first + 1, so the loop always moves on.
            for (int first = 0; first < _pieces.Count;)
            {
                int end = EndOfBlock(first, out float step);
                Piece start = _pieces[first];
                var text = new SvgText
                {
                    tspans = [.. _pieces[first..end].Select(piece => new SvgTspan(piece.Text))],
                    fontSize = start.Look.Size,
                    rowHeight = step,
                    textColor = start.Look.Colour,
                    gradient = start.Look.HasGradient ? gradient?.Clone() : null,
                    opacity = start.Look.Opacity,
                };
                // The block starts at its first piece, so the gradient is moved back by as much to
                // stay in place. Each block moves a clone, as several may share the gradient.
                text.gradient?.Transform(SvgMatrix.MakeTranslate(-start.X, -start.Y));
                blocks.Add(new SvgNode { graph = text, transform = toCanvas * SvgMatrix.MakeTranslate(start.X, start.Y) });
                first = end;
            }
            return blocks;
        }

        // A piece that goes on where the last one ended belongs to the same line.
        private void Add(Piece piece)
        {
            // "Hel" ending at 15 and "lo" starting at 15 on the same line become "Hello". Empty
            // pieces are never joined and stay lines of their own.
            if (piece.Text.Length > 0 && _pieces is [.., Piece last] && last.Text.Length > 0 && last.Look == piece.Look
                && Math.Abs(last.End - piece.X) < SamePlace && Math.Abs(last.Y - piece.Y) < SamePlace)
                _pieces[^1] = last with { Text = last.Text + piece.Text, End = piece.End };
            else _pieces.Add(piece);
        }

        /// <summary>
        /// Returns the index after the last line of the block. Lines at 0, 12, 24 and 40 with the
        /// same look and left edge give a step of 12 and an end of 3, as the last one is 16 further
        /// down.
        /// </summary>
        private int EndOfBlock(int first, out float step)
        {
            Piece start = _pieces[first];
            step = start.Look.Size * SvgText.LineHeight;
            int end = first + 1;
            for (; end < _pieces.Count; end++)
            {
                Piece next = _pieces[end];
                float down = next.Y - _pieces[end - 1].Y;
                // Only the second line sets the step. If it is not lower than the first, the
                // default from the font size stays and the comparison below ends the block.
                if (end == first + 1 && down > SamePlace) step = down;
                if (start.Look != next.Look || Math.Abs(next.X - start.X) > SamePlace || Math.Abs(down - step) > SamePlace) break;
            }
            return end;
        }
    }
}
