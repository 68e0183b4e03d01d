using System.Diagnostics.CodeAnalysis;
using SkiaSharp;
using Tessary.SvgEngine.SimpleSvg;

namespace Tessary.SvgEngine;

/// <summary>
/// A drawing read from SVG text. Parse it once, then draw it into a picture, which can be played at any scale.
/// Documents share nothing, so several threads may each work on their own.
/// </summary>
public sealed partial class SVGBase
{
    public const int DEFAULT_PICTURE_WIDTH = 512;
    public const int DEFAULT_PICTURE_HEIGHT = 512;

    // A picture is left out where its bounds aren't seen, and a drawing may lie anywhere around its canvas.
    private static readonly SKRect Everywhere = new(-1e9f, -1e9f, 1e9f, 1e9f);

    public const double SQRT2 = 1.414213562373095;
    public const float RadiansPerDegree = 0.017453292f;

    private readonly CSSParser.Ruleset cssRules = new();
    private Dictionary<string, SvgElementBase>? idToElementMap; // made when first asked, for nothing changes after reading
    private Svg? rootElement;

    public string title { get; private set; } = "";
    public string desc { get; private set; } = "";

    /// <summary>Dots per inch, for lengths in inches and the like.</summary>
    public readonly float renderDPI = 96;

    /// <summary>The widest line met while drawing; a drawing without a view box is that much larger than its shapes.</summary>
    public float largestStrokeWidth;

    /// <summary>Asked before an image in the drawing takes that many bytes. An image that is refused is left out.</summary>
    public Predicate<long>? TryReserve { get; set; }

    /// <summary>Null when the text cannot be read; the log says why.</summary>
    public static SVGBase? getFromString(string svg)
    {
        SvgLog.Restart();
        using var reader = new StringReader(WithoutDeclaration(svg));
        return new SVGParser().parseStream(reader);
    }

    /// <summary>Draws the document at its own size. The caller disposes the picture.</summary>
    public SKPicture renderToPicture(out SKSize canvasSize, out SKRect viewBox)
    {
        SKSize size = SizeToDraw;
        return renderToPicture(size.Width, size.Height, out canvasSize, out viewBox);
    }

    /// <summary>
    /// Draws the document at a size in pixels. <paramref name="viewBox"/> is what the picture shows, in the drawing's
    /// coordinates; without a view box of its own these are the bounds of what was drawn. <paramref name="canvasSize"/>
    /// is empty when the document has no size either.
    /// </summary>
    public SKPicture renderToPicture(float widthInPixels, float heightInPixels, out SKSize canvasSize, out SKRect viewBox)
    {
        SKPicture picture = Record(widthInPixels, heightInPixels, null);
        if (rootElement?.viewBox is { } box)
        {
            viewBox = box.ToRect();
            canvasSize = HasOwnSize ? new(widthInPixels, heightInPixels) : new(box.width, box.height);
            return picture;
        }

        viewBox = SKRect.Empty;
        if (rootElement?.boundingBox is { } drawn)
        {
            float margin = largestStrokeWidth / 2;
            viewBox = SKRect.Inflate(drawn.ToRect(), margin, margin);
        }
        canvasSize = HasOwnSize ? new(widthInPixels, heightInPixels) : SKSize.Empty;
        return picture;
    }

    /// <summary>The drawing as a tree that the paint editor can change, as large as the costume that is shown.</summary>
    public SvgNode ToSvgNode()
    {
        var root = new SvgNode();
        SKSize size = SizeToDraw;
        // Without a view box, only drawing it shows where everything lies.
        if (rootElement is { viewBox: null, boundingBox: null }) Record(size.Width, size.Height, null).Dispose();
        Record(size.Width, size.Height, root).Dispose();
        return root;
    }

    public Svg? getRootElement() => rootElement;

    public void setRootElement(Svg root) => rootElement = root;

    public void setTitle(string text) => title = text;

    public void setDesc(string text) => desc = text;

    public void addCSSRules(CSSParser.Ruleset rules) => cssRules.addAll(rules);

    public List<CSSParser.Rule>? getCSSRules() => cssRules.getRules();

    public bool hasCSSRules() => !cssRules.isEmpty();

    public void clearRenderCSSRules() => cssRules.removeFromSource(CSSParser.Source.RenderOptions);

    public SvgElementBase? getElementById(string? id)
    {
        if (string.IsNullOrEmpty(id)) return null;
        return (idToElementMap ??= MapIds()).GetValueOrDefault(id);
    }

    public List<SvgObject> getElementsByTagName(string nodeName) => [.. AllObjects().Where(element => element.GetNodeName() == nodeName)];

    /// <summary>The element that "#id" names; null for anything else.</summary>
    public SvgObject? resolveIRI(string? iri)
    {
        if (iri == null) return null;
        iri = cssQuotedString(iri);
        return iri.Length > 1 && iri[0] == '#' ? getElementById(iri[1..]) : null;
    }

    /// <summary>The document's size in pixels, or -1 where it cannot tell.</summary>
    public Box getDocumentDimensions(float dpi)
    {
        if (rootElement == null || !IsAbsolute(rootElement.width)) return new(-1, -1, -1, -1);
        float width = rootElement.width.floatValue(dpi);
        if (rootElement.height == null)
        {
            float height = rootElement.viewBox is { } box ? width * box.height / box.width : width;
            return new(0, 0, width, height);
        }
        return IsAbsolute(rootElement.height) ? new(0, 0, width, rootElement.height.floatValue(dpi)) : new(-1, -1, -1, -1);
    }

    /// <summary>Half a size and a relative one, as icon sets have them, say nothing about a picture by itself.</summary>
    internal bool HasOwnSize => rootElement is { width: { } width, height: { } height } && !IsRelative(width) && !IsRelative(height);

    /// <summary>Percentages count in it, so there is one even when the document names no size.</summary>
    private SKSize SizeToDraw
    {
        get
        {
            Box? box = rootElement?.viewBox;
            if (rootElement is { width: { } width, height: { } height } && (box == null || HasOwnSize))
                return new(width.floatValue(renderDPI), height.floatValue(renderDPI));
            return box == null ? new(DEFAULT_PICTURE_WIDTH, DEFAULT_PICTURE_HEIGHT) : new(box.width, box.height);
        }
    }

    public static string cssQuotedString(string str)
    {
        foreach (string quote in (string[])["\"", "'"])
        {
            if (str.Length < 2 || !str.StartsWith(quote, StringComparison.Ordinal) || !str.EndsWith(quote, StringComparison.Ordinal))
                continue;
            str = str[1..^1].Replace("\\" + quote, quote);
            break;
        }
        return str.Replace("\\\n", "").Replace("\\A", "\n");
    }

    private static bool IsAbsolute([NotNullWhen(true)] Length? length) => length != null && !length.isZero() && !IsRelative(length);

    private static bool IsRelative(Length length) => length.unit is Unit.em or Unit.ex or Unit.percent;

    // The text is decoded already, so its XML declaration says nothing more, and .NET refuses that of XML 1.1.
    private static string WithoutDeclaration(string svg)
    {
        const string start = "<?xml";
        svg = svg.TrimStart('\uFEFF', '\r', '\n', '\t', ' ');
        bool hasDeclaration = svg.StartsWith(start, StringComparison.Ordinal) && svg.Length > start.Length && svg[start.Length] <= ' ';
        int end = hasDeclaration ? svg.IndexOf("?>", StringComparison.Ordinal) : -1;
        return end < 0 ? svg : svg[(end + 2)..];
    }

    // Of several elements with one id the first counts.
    private Dictionary<string, SvgElementBase> MapIds()
    {
        var map = new Dictionary<string, SvgElementBase>();
        foreach (SvgElementBase element in AllObjects().OfType<SvgElementBase>())
        {
            if (element.id != null) map.TryAdd(element.id, element);
        }
        return map;
    }

    // Hostile drawings nest thousands of levels, so the walk keeps its own stack.
    private IEnumerable<SvgObject> AllObjects()
    {
        var waiting = new Stack<SvgObject>();
        if (rootElement != null) waiting.Push(rootElement);
        while (waiting.TryPop(out SvgObject? next))
        {
            yield return next;
            if (next is not ISvgContainer container) continue;
            List<SvgObject> children = container.GetChildren();
            for (int i = children.Count - 1; i >= 0; i--) waiting.Push(children[i]);
        }
    }

    private SKPicture Record(float width, float height, SvgNode? model)
    {
        SvgLog.Restart();
        using var recorder = new SKPictureRecorder();
        SKCanvas canvas = recorder.BeginRecording(Everywhere);
        using (var renderer = new SVGRenderer(canvas, renderDPI))
        {
            renderer.renderDocument(this, new RenderOptions().ViewPort(0, 0, width, height), model);
        }
        return recorder.EndRecording();
    }
}
