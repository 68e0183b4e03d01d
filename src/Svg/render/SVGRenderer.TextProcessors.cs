/*
 * Decides what a walk over a text yields: letters on the canvas, a width, bounds or outlines. The
 * caller sets the pen's start and hands the processor to enumerateTextSpans, which asks
 * doTextContainer before entering a nested container and calls processText for each piece. The
 * processors read the renderer's state anew on each call, since nested containers push their own.
 * They hold the result of a single walk, so each walk needs a new instance.
 */
using SkiaSharp;
using static Tessary.SvgEngine.SVGBase;
using Path = Tessary.SvgEngine.SVGBase.Path;

namespace Tessary.SvgEngine;

public sealed partial class SVGRenderer
{
    /// <summary>Receives the pieces of a text in order and keeps the place of the pen.</summary>
    private abstract class TextProcessor(SVGRenderer renderer)
    {
        protected readonly SVGRenderer renderer = renderer;
        public float x, y;

        /// <summary>Of what was processed so far; a space that follows is then dropped.</summary>
        public bool EndsWithSpace { get; set; }

        /// <summary>Draws on the canvas, so it needs layers.</summary>
        public virtual bool Draws => false;

        /// <summary>The pen goes where a tspan says.</summary>
        public virtual bool FollowsPositions => true;

        /// <summary>
        /// Gets text whose white space is already tidied, and it may be empty. An implementation
        /// must move x on by the width of the piece, or the next one lands on top of it.
        /// </summary>
        public abstract void processText(string text);

        /// <summary>False to skip the container.</summary>
        public virtual bool doTextContainer(TextContainer container) => true;
    }

    private class PlainTextDrawer(SVGRenderer renderer) : TextProcessor(renderer)
    {
        public override bool Draws => true;

        public override void processText(string text)
        {
            RendererState state = renderer.state;
            // A hidden piece is still passed on, without paints, because its width has to move the
            // pen. A stroke of width 0 is left out, as Skia would draw it as a hairline.
            bool isVisible = renderer.visible();
            x += renderer.DrawText(text, x, y, state.textSize,
                isVisible && state.hasFill ? state.fillPaint : null,
                isVisible && state.hasStroke && state.strokePaint.StrokeWidth > 0 ? state.strokePaint : null);
        }
    }

    /// <summary>For the texts of the paint editor, which have one paint and ignore the renderer's state.</summary>
    /// <param name="paint">Null only measures.</param>
    private sealed class SimpleTextDrawer(SVGRenderer renderer, SKPaint? paint, float size) : PlainTextDrawer(renderer)
    {
        public override void processText(string text) =>
            x += paint == null ? renderer.measureText(text, size) : renderer.DrawText(text, x, y, size, paint, null);
    }

    /// <summary>x runs along the path, y away from it.</summary>
    private sealed class PathTextDrawer(SVGRenderer renderer, SKPath path) : TextProcessor(renderer)
    {
        public override bool Draws => true;

        public override void processText(string text)
        {
            RendererState state = renderer.state;
            foreach (TextRun run in EnumerateEmoji(text))
            {
                using SKFont font = renderer.MakeFont(run, state.textSize);
                // The library counts the way to the first letter twice.
                using SKTextBlob? blob = SKTextBlob.CreatePathPositioned(run.Text, font, path, SKTextAlign.Left, new(x / 2, y));
                // A missing blob or hidden text draws nothing, but x still moves on below. The
                // stroke comes second so that it lies over the fill.
                if (blob != null && renderer.visible())
                {
                    if (state.hasFill) renderer.canvas.DrawText(blob, 0, 0, state.fillPaint);
                    if (state.hasStroke && state.strokePaint.StrokeWidth > 0) renderer.canvas.DrawText(blob, 0, 0, state.strokePaint);
                }
                x += font.MeasureText(run.Text);
            }
        }
    }

    /// <summary>Measures up to the next place that is given outright, for that is as far as an anchor reaches.</summary>
    private sealed class TextWidthCalculator(SVGRenderer renderer) : TextProcessor(renderer)
    {
        private bool _isDone;

        public override bool FollowsPositions => false;

        public override void processText(string text)
        {
            // Once a placed span has been met, later text adds nothing: "ab", a span with x and
            // "cd", then "ef" measures just "ab".
            if (!_isDone) x += renderer.measureText(text, renderer.state.textSize);
        }

        public override bool doTextContainer(TextContainer container)
        {
            // Asked only about nested containers, so a span that is itself being measured is not
            // stopped by its own x.
            if (container is TSpan { x.Count: > 0 }) _isDone = true;
            return !_isDone;
        }
    }

    private sealed class TextBoundsCalculator(SVGRenderer renderer) : TextProcessor(renderer)
    {
        public SKRect bbox;

        public override void processText(string text)
        {
            foreach (TextRun run in EnumerateEmoji(text))
            {
                float size = renderer.state.textSize;
                float width = renderer.measureText(run.Text, size);
                // A box relative to the pen on the baseline: at size 20 it reaches 20 above and 4
                // below. Other runs replace it with the bounds of their glyphs.
                SKRect bounds = SKRect.Create(0, -size, width, size * 1.2f); // emoji are pictures without outlines
                if (run.Type != ECharType.Emoji)
                {
                    using SKFont font = renderer.MakeFont(run, size);
                    font.MeasureText(run.Text, out bounds);
                }
                bounds.Offset(x, y);
                // Hidden text does not widen the box, yet it takes up room on the line.
                if (renderer.visible()) Add(bounds);
                x += width;
            }
        }

        public override bool doTextContainer(TextContainer container)
        {
            if (container is not TextPath textPath) return true;
            SvgObject? found = renderer.document.resolveIRI(textPath.href);
            if (found == null) SvgLog.Error($"TextPath path reference '{textPath.href}' not found");
            if (found is Path target)
            {
                using SKPath path = new PathConverter(target.d).getPath();
                path.Transform(in target.transform);
                // The bounds of the path stand in for those of the letters along it, and the
                // container is not entered.
                Add(path.ComputeTightBounds());
            }
            return false;
        }

        private void Add(SKRect bounds)
        {
            // The first bounds replace the empty box, because a union with it would stretch to the
            // origin: letters from (100, 50) to (140, 70) would give a box from (0, 0).
            if (bbox.IsEmpty) bbox = bounds;
            else if (!bounds.IsEmpty) bbox.Union(bounds);
        }
    }

    private sealed class PlainTextToPath(SVGRenderer renderer) : TextProcessor(renderer), IDisposable
    {
        public readonly SKPathBuilder textAsPath = new();

        public override void processText(string text)
        {
            foreach (TextRun run in EnumerateEmoji(text))
            {
                using SKFont font = renderer.MakeFont(run, renderer.state.textSize);
                using SKPath? outline = renderer.visible() ? font.GetTextPath(run.Text, new SKPoint(x, y)) : null;
                if (outline != null) textAsPath.AddPath(outline, SKPathAddMode.Append);
                x += renderer.measureText(run.Text, renderer.state.textSize);
            }
        }

        /// <summary>
        /// Text on a path adds no outline; the walk goes on with what follows it.
        /// </summary>
        public override bool doTextContainer(TextContainer container)
        {
            if (container is not TextPath) return true;
            SvgLog.Warning("Using <textPath> elements in a clip path is not supported.");
            return false;
        }

        /// <summary>
        /// Frees only the builder; a path already detached from it belongs to whoever took it.
        /// </summary>
        public void Dispose() => textAsPath.Dispose();
    }
}
