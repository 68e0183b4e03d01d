/*
 * Copies the attributes of a start tag into the fields of a newly made element. Each method
 * handles one group and passes over kinds it doesn't know, so ElementRules can chain several of
 * them over the same list, and one attribute may be seen by more than one group. Values are
 * converted by the parser's value methods or by the helpers at the end. A value that can't be
 * accepted raises SVGParseException, which TryRead catches; StartSvgElement then reads the tag
 * again without the attributes that fail, so these methods may leave an element half filled when
 * they throw.
 */
using static Tessary.SvgEngine.SVGBase;
using Path = Tessary.SvgEngine.SVGBase.Path;

namespace Tessary.SvgEngine;

// The attributes that several elements share, and those of the drawn elements.
public sealed partial class SVGParser
{
    private static void Common(SvgConditionalElement element, Attributes attributes)
    {
        Core(element, attributes);
        StyleGroup(element, attributes);
        Conditional(element, attributes);
    }

    /// <summary>
    /// Compares the qualified name as written, prefix included, because the kind of an attribute is
    /// UNSUPPORTED in any namespace other than none and XLink, which would hide the xml: names.
    /// </summary>
    private static void Core(SvgElementBase element, Attributes attributes)
    {
        for (int i = 0; i < attributes.getLength(); i++)
        {
            switch (attributes.getQName(i))
            {
                case "id" or "xml:id":
                    element.id = attributes.getValue(i).Trim();
                    break;
                case "xml:space":
                    string value = attributes.getValue(i).Trim();
                    // Only the two exact words are accepted. Any other value, even an empty one,
                    // throws, and the element then keeps its default for spacePreserve.
                    element.spacePreserve = value switch
                    {
                        "default" => false,
                        "preserve" => true,
                        _ => throw new SVGParseException("Invalid value for \"xml:space\" attribute: " + value),
                    };
                    break;
            }
        }
    }

    /// <summary>
    /// Walks by index rather than with foreach, since the enumerator gives only kind and value and
    /// the style code needs the local name. Empty values are passed over, so they neither set a
    /// property nor create a base style.
    /// </summary>
    private static void StyleGroup(SvgElementBase element, Attributes attributes)
    {
        for (int i = 0; i < attributes.getLength(); i++)
        {
            string value = attributes.getValue(i).Trim();
            if (value.Length == 0) continue;
            switch (attributes.getKind(i))
            {
                case SVGAttr.UNSUPPORTED: break;
                case SVGAttr.style: parseStyle(element, value); break;
                case SVGAttr.CLASS: element.classNames = CSSParser.parseClassAttribute(value); break;
                default:
                    // Every kind without a case above lands here, including geometry such as width
                    // or cx, so processStyleProperty is also handed names that are no style
                    // properties. baseStyle is made on the first such attribute and stays null if
                    // there is none.
                    Style.processStyleProperty(element.baseStyle ??= new Style(), attributes.getLocalName(i), value, true);
                    break;
            }
        }
    }

    private static void Conditional(ISvgConditional conditional, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.requiredFeatures: conditional.SetRequiredFeatures(parseRequiredFeatures(value)); break;
                case SVGAttr.requiredExtensions: conditional.SetRequiredExtensions(value); break;
                case SVGAttr.systemLanguage: conditional.SetSystemLanguage(parseSystemLanguage(value)); break;
                case SVGAttr.requiredFormats: conditional.SetRequiredFormats(parseRequiredFormats(value)); break;
                // A null from parseFontFamily becomes an empty collection, so the setter is called
                // whenever the attribute is present.
                case SVGAttr.requiredFonts: conditional.SetRequiredFonts([.. parseFontFamily(value) ?? []]); break;
            }
        }
    }

    private static void Transform(IHasTransform element, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            if (kind == SVGAttr.transform) element.SetTransform(parseTransformList(value));
        }
    }

    private static void ViewBox(SvgViewBoxContainer container, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            // This parser writes into the container itself, while parseViewBox returns a value to
            // be stored.
            if (kind == SVGAttr.preserveAspectRatio) parsePreserveAspectRatio(container, value);
            if (kind == SVGAttr.viewBox) container.viewBox = parseViewBox(value);
        }
    }

    private static void parseAttributesSVG(Svg svg, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.x: svg.x = parseLength(value); break;
                case SVGAttr.y: svg.y = parseLength(value); break;
                case SVGAttr.width: svg.width = ParseSize(value, "svg", "width"); break;
                case SVGAttr.height: svg.height = ParseSize(value, "svg", "height"); break;
                case SVGAttr.version: svg.version = value; break;
            }
        }
    }

    /// <summary>
    /// Without an href the value the element was created with is kept. An empty href is not null
    /// and does replace it.
    /// </summary>
    private static void parseAttributesA(A a, Attributes attributes) => a.href = FindHref(attributes) ?? a.href;

    private static void parseAttributesTRef(TRef tref, Attributes attributes) => tref.href = FindHref(attributes) ?? tref.href;

    private static void parseAttributesUse(Use use, Attributes attributes)
    {
        // Read outside the switch because FindHref also looks at the namespace; unlike for a and
        // tref, a missing href sets null here.
        use.href = FindHref(attributes);
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.x: use.x = parseLength(value); break;
                case SVGAttr.y: use.y = parseLength(value); break;
                case SVGAttr.width: use.width = ParseSize(value, "use", "width"); break;
                case SVGAttr.height: use.height = ParseSize(value, "use", "height"); break;
            }
        }
    }

    private static void parseAttributesImage(Image image, Attributes attributes)
    {
        image.href = FindHref(attributes);
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.x: image.x = parseLength(value); break;
                case SVGAttr.y: image.y = parseLength(value); break;
                case SVGAttr.width: image.width = ParseSize(value, "image", "width"); break;
                case SVGAttr.height: image.height = ParseSize(value, "image", "height"); break;
                case SVGAttr.preserveAspectRatio: parsePreserveAspectRatio(image, value); break;
            }
        }
    }

    private static void parseAttributesPath(Path path, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            if (kind == SVGAttr.d) path.d = parsePath(value);
            if (kind != SVGAttr.pathLength) continue;
            path.pathLength = parseFloat(value);
            // The negative number is already stored at this point, which does no harm because
            // StartSvgElement drops this element and fills a new one. With d="M0 0" and
            // pathLength="-1" the second reading keeps d and leaves pathLength at its default.
            if (path.pathLength < 0) throw new SVGParseException("Invalid <path> element. pathLength cannot be negative");
        }
    }

    private static void parseAttributesRect(Rect rect, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.x: rect.x = parseLength(value); break;
                case SVGAttr.y: rect.y = parseLength(value); break;
                case SVGAttr.width: rect.width = ParseSize(value, "rect", "width"); break;
                case SVGAttr.height: rect.height = ParseSize(value, "rect", "height"); break;
                case SVGAttr.rx: rect.rx = ParseSize(value, "rect", "rx"); break;
                case SVGAttr.ry: rect.ry = ParseSize(value, "rect", "ry"); break;
            }
        }
    }

    private static void parseAttributesCircle(Circle circle, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.cx: circle.cx = parseLength(value); break;
                case SVGAttr.cy: circle.cy = parseLength(value); break;
                case SVGAttr.r: circle.r = ParseSize(value, "circle", "r"); break;
            }
        }
    }

    private static void parseAttributesEllipse(Ellipse ellipse, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.cx: ellipse.cx = parseLength(value); break;
                case SVGAttr.cy: ellipse.cy = parseLength(value); break;
                case SVGAttr.rx: ellipse.rx = ParseSize(value, "ellipse", "rx"); break;
                case SVGAttr.ry: ellipse.ry = ParseSize(value, "ellipse", "ry"); break;
            }
        }
    }

    private static void parseAttributesLine(Line line, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.x1: line.x1 = parseLength(value); break;
                case SVGAttr.y1: line.y1 = parseLength(value); break;
                case SVGAttr.x2: line.x2 = parseLength(value); break;
                case SVGAttr.y2: line.y2 = parseLength(value); break;
            }
        }
    }

    /// <summary>
    /// Serves both polyline and polygon in ElementRules. The points are stored as written, with no
    /// closing point added for a polygon.
    /// </summary>
    private static void parseAttributesPolyLine(PolyLine line, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            if (kind == SVGAttr.points) line.points = ParsePoints(value);
        }
    }

    /// <summary>The whole pairs up to the first mistake.</summary>
    private static float[] ParsePoints(string value)
    {
        var points = new List<float>();
        var scan = new TextScanner(value);
        while (!scan.empty())
        {
            float x = scan.nextFloat(), y = scan.possibleNextFloat();
            // Both numbers must be read before either is added, so the array has an even length
            // with x at even indexes. In "0,0 10,20 30" the lone 30 is dropped, and the result is
            // 0, 0, 10, 20. Stopping instead of throwing keeps the good points.
            if (float.IsNaN(x) || float.IsNaN(y)) break;
            points.Add(x);
            points.Add(y);
            // Moves past the separator before empty() is asked again, so the next round starts at
            // a number.
            scan.skipCommaWhitespace();
        }
        return [.. points];
    }

    private static void parseAttributesTextPosition(TextPositionedContainer text, Attributes attributes)
    {
        foreach (var (kind, value) in attributes)
        {
            switch (kind)
            {
                case SVGAttr.x: text.x = parseLengthList(value); break;
                case SVGAttr.y: text.y = parseLengthList(value); break;
                case SVGAttr.dx: text.dx = parseLengthList(value); break;
                case SVGAttr.dy: text.dy = parseLengthList(value); break;
            }
        }
    }

    /// <summary>
    /// For lengths that may not be negative, such as widths and radii; zero passes. Positions like
    /// x and cx go straight to parseLength, as they may lie on either side of the origin. tag and
    /// name serve only the message.
    /// </summary>
    private static Length ParseSize(string value, string tag, string name)
    {
        Length size = parseLength(value);
        if (size.isNegative()) throw new SVGParseException($"Invalid <{tag}> element. {name} cannot be negative");
        return size;
    }

    /// <summary>
    /// Accepts a plain href as well as one in the XLink namespace. If a tag has both, the later one
    /// in document order wins, whichever form it has. The result is trimmed, and null means that no
    /// href was written, as distinct from an empty one.
    /// </summary>
    private static string? FindHref(Attributes attributes)
    {
        string? href = null;
        for (int i = 0; i < attributes.getLength(); i++)
        {
            if (attributes.getKind(i) == SVGAttr.href && attributes.getURI(i) is "" or XLINK_NAMESPACE)
                href = attributes.getValue(i).Trim();
        }
        return href;
    }
}
