/*
 * Lays out and draws a text element with its nested spans, references and text along a path.
 * render fixes the starting point and the bounding box and then draws; each walk goes through
 * enumerateTextSpans, which tidies the white space and hands the pieces to a TextProcessor, while
 * processTextChild gives each nested container a state of its own. Widths and anchors are worked
 * out from the renderer's current state, so a container's style must be applied before they are
 * asked for.
 */
using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;
using static Tessary.SvgEngine.SVGBase;
using Path = Tessary.SvgEngine.SVGBase.Path;

namespace Tessary.SvgEngine;

// Texts are walked several times: to measure, to find their bounds, to draw, to record.
public sealed partial class SVGRenderer
{
    /// <summary>
    /// The style and the transform are still in force on return; nothing here puts them back.
    /// </summary>
    private void render(Text text, SvgNode? node)
    {
        updateStyleForElement(state, text);
        if (!display()) return;
        Concat(text.transform);
        SKPoint pen = StartOf(text);
        // Measured once and kept on the element. It has to be there before the parent's box is
        // updated and before gradients and patterns are looked up.
        if (text.boundingBox == null)
        {
            var bounds = new TextBoundsCalculator(this) { x = pen.X, y = pen.Y };
            enumerateTextSpans(text, bounds);
            text.boundingBox = Box.FromRect(bounds.bbox);
        }
        updateParentBoundingBox(text);
        if (state.hasStroke) NoteLineWidth();
        SvgGradient? gradient = checkForGradientsAndPatterns(text).Fill;
        checkForClipPath(text);
        if (node != null) Record(node, text, pen, gradient);

        bool hasLayer = pushLayer();
        if (FindPattern(state.style.fill) is { } pattern)
        {
            using SKPath letters = makePathAndBoundingBox(text);
            fillWithPattern(text, letters, pattern, state.style.fillOpacity);
            // The pattern has already filled the letters, so the pass below must only add the
            // stroke, not a second fill on top.
            state.hasFill = false;
        }
        enumerateTextSpans(text, new PlainTextDrawer(this) { x = pen.X, y = pen.Y });
        if (hasLayer) popLayer(text);
    }

    /// <summary>
    /// Only the first value of each list counts, and a missing one is 0. With x 100, dx 5 and a
    /// middle anchor on a width of 40, the pen starts at 105 - 20 = 85.
    /// </summary>
    private SKPoint StartOf(TextPositionedContainer text)
    {
        float x = (First(text.x)?.floatValueX(this) ?? 0) + (First(text.dx)?.floatValueX(this) ?? 0);
        float y = (First(text.y)?.floatValueY(this) ?? 0) + (First(text.dy)?.floatValueY(this) ?? 0);
        return new(x + AnchorShift(text), y);
    }

    /// <summary>
    /// Null for a missing list and for an empty one, so callers can treat both alike.
    /// </summary>
    private static Length? First(List<Length>? list) => list?.FirstOrDefault();

    /// <summary>
    /// Start and end swap sides when the direction is not left to right: a start anchor then puts
    /// the right edge of the text at x.
    /// </summary>
    private Style.TextAnchor getAnchorPosition()
    {
        Style.TextAnchor anchor = state.style.textAnchor;
        if (state.style.direction == Style.TextDirection.LTR || anchor == Style.TextAnchor.Middle) return anchor;
        return anchor == Style.TextAnchor.Start ? Style.TextAnchor.End : Style.TextAnchor.Start;
    }

    /// <summary>
    /// How far to move left so that the anchor falls on x: for a width of 80 this is 0, -40 or -80.
    /// </summary>
    private float AnchorShift(TextContainer container) => getAnchorPosition() switch
    {
        Style.TextAnchor.Start => 0,
        Style.TextAnchor.Middle => -calculateTextWidth(container) / 2,
        _ => -calculateTextWidth(container),
    };

    private float calculateTextWidth(TextContainer container)
    {
        var width = new TextWidthCalculator(this);
        enumerateTextSpans(container, width);
        return width.x;
    }

    /// <summary>
    /// A space at the end of one piece swallows those at the start of the next: "Hello " followed
    /// by a span with " world" gives "Hello " and "world". A piece that becomes empty leaves
    /// EndsWithSpace alone, so the space before it still counts.
    /// </summary>
    private void enumerateTextSpans(TextContainer container, TextProcessor processor)
    {
        if (!display()) return;
        List<SvgObject> children = container.children;
        if (children.Count == 0) processor.processText(""); // an empty line is still a line
        for (int i = 0; i < children.Count; i++)
        {
            if (children[i] is TextSequence sequence)
            {
                bool followsSpace = processor.EndsWithSpace || StartsLine(container, i);
                string text = textXMLSpaceTransform(sequence.text, followsSpace, EndsLine(container, i));
                if (text.Length > 0) processor.EndsWithSpace = text[^1] == ' ';
                processor.processText(text);
            }
            else if (_limits.TryEnter())
            {
                processTextChild(children[i], processor);
                _limits.Leave();
            }
        }
    }

    /// <summary>Whether nothing of its line stands before the child at this index. A piece with an x of its own begins a line.</summary>
    private static bool StartsLine(TextContainer container, int index) =>
        index == 0 && (container is not TSpan { x: null, parent: TextContainer around } || StartsLine(around, container.childIndex));

    /// <summary>
    /// Climbs through enclosing spans while the container is the last child. In "a ", a span "b "
    /// and then a span with its own x, "b " ends its line and loses its space, while "a " keeps its
    /// own.
    /// </summary>
    private static bool EndsLine(TextContainer container, int index)
    {
        if (index + 1 < container.children.Count) return container.children[index + 1] is TSpan { x: not null };
        return container is not TSpan { parent: TextContainer around } || EndsLine(around, container.childIndex);
    }

    /// <summary>
    /// The processor is asked before the push, so a skipped container leaves the state untouched. A
    /// text path is drawn by a drawer of its own and does not move this processor's pen.
    /// </summary>
    private void processTextChild(SvgObject child, TextProcessor processor)
    {
        if (child is not TextContainer container || !processor.doTextContainer(container)) return;
        statePush();
        updateStyleForElement(state, container);
        if (display())
        {
            switch (container)
            {
                case TSpan span: ProcessSpan(span, processor); break;
                case TRef reference: ProcessTRef(reference, processor); break;
                case TextPath path when processor.Draws: renderTextPath(path); break;
            }
        }
        statePop();
    }

    /// <summary>
    /// Without an x the span goes on where the pen stands. With x 50, a middle anchor on a width of
    /// 30 and dx 4, it begins at 50 - 15 + 4 = 39.
    /// </summary>
    private void ProcessSpan(TSpan span, TextProcessor processor)
    {
        if (processor.FollowsPositions)
        {
            if (First(span.x) is { } x) processor.x = x.floatValueX(this) + AnchorShift(span);
            if (First(span.y) is { } y) processor.y = y.floatValueY(this);
            processor.x += First(span.dx)?.floatValueX(this) ?? 0;
            processor.y += First(span.dy)?.floatValueY(this) ?? 0;
        }
        UseRootPaints(span);
        bool hasLayer = processor.Draws && pushLayer();
        enumerateTextSpans(span, processor);
        if (hasLayer) popLayer(span);
    }

    // Gradients span the whole text, not each piece of it.
    private void UseRootPaints(ITextChild child)
    {
        // During the first measuring walk the root has no box yet, so there is nothing to span a
        // gradient over.
        if (child.GetTextRoot() is Text { boundingBox: not null } root) checkForGradientsAndPatterns(root);
    }

    private void ProcessTRef(TRef reference, TextProcessor processor)
    {
        UseRootPaints(reference);
        if (document.resolveIRI(reference.href) is not TextContainer target)
        {
            SvgLog.Error($"Tref reference '{reference.href}' not found");
            return;
        }
        // The target lends only its characters; they are processed as one piece in the style of
        // the reference.
        var text = new StringBuilder();
        extractRawText(target, text, 0);
        if (text.Length > 0) processor.processText(text.ToString());
    }

    /// <summary>
    /// Trims at the ends of each container by itself, and containers nested deeper than maxDepth
    /// are left out.
    /// </summary>
    private void extractRawText(TextContainer container, StringBuilder builder, int depth)
    {
        const int maxDepth = 100;
        for (int i = 0; i < container.children.Count; i++)
        {
            if (container.children[i] is TextSequence sequence)
                builder.Append(textXMLSpaceTransform(sequence.text, i == 0, i == container.children.Count - 1));
            else if (container.children[i] is TextContainer inner && depth < maxDepth)
                extractRawText(inner, builder, depth + 1);
        }
    }

    private void renderTextPath(TextPath textPath)
    {
        if (!visible()) return;
        SvgObject? found = document.resolveIRI(textPath.href);
        if (found == null) SvgLog.Error($"TextPath reference '{textPath.href}' not found");
        if (found is not Path target) return;

        _recorder?.MarkUneditable();
        using SKPath path = new PathConverter(target.d).getPath();
        // The transform goes into the outline before measuring, so the length and the start offset
        // are those of the path as drawn. If the offset comes to 100 and a middle anchor has a
        // width of 60, the text starts at 70.
        path.Transform(in target.transform);
        using var measure = new SKPathMeasure(path, false, 1);
        float start = (textPath.startOffset?.floatValue(this, measure.Length) ?? 0) + AnchorShift(textPath);
        UseRootPaints(textPath);
        bool hasLayer = pushLayer();
        enumerateTextSpans(textPath, new PathTextDrawer(this, path) { x = start });
        if (hasLayer) popLayer(textPath);
    }

    /// <summary>The outlines of the letters, for clip paths.</summary>
    private SKPath makePathAndBoundingBox(Text text)
    {
        // Needs the text's own style in the state. Detach passes the finished path to the caller,
        // who has to dispose of it.
        SKPoint pen = StartOf(text);
        using var outlines = new PlainTextToPath(this) { x = pen.X, y = pen.Y };
        enumerateTextSpans(text, outlines);
        return outlines.textAsPath.Detach();
    }

    /// <summary>
    /// Unless space is preserved, newlines vanish and tabs become spaces before trimming, so "a\nb"
    /// gives "ab" and "a\n\t b" gives "a b". Preserved text keeps its length, with a space for each
    /// newline or tab.
    /// </summary>
    private string textXMLSpaceTransform(string text, bool isFirstChild, bool isLastChild)
    {
        if (state.spacePreserve) return text.Replace('\n', ' ').Replace('\t', ' ');
        text = text.Replace("\n", "").Replace('\t', ' ');
        if (isFirstChild) text = text.TrimStart(' ');
        if (isLastChild) text = text.TrimEnd(' ');
        return SpaceRuns().Replace(text, " ");
    }

    [GeneratedRegex(" {2,}")]
    private static partial Regex SpaceRuns();
}
