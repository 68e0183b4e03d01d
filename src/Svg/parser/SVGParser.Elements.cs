using static Tessary.SvgEngine.SVGBase;
using Path = Tessary.SvgEngine.SVGBase.Path;

namespace Tessary.SvgEngine;

// How each element is made: its class, the attributes it reads and whether it takes children.
public sealed partial class SVGParser
{
    private delegate void AttributeGroup(SvgElementBase element, Attributes attributes);

    private sealed record ElementRule(Func<SvgElementBase> Create, bool BecomesCurrent, params AttributeGroup[] Groups);

    private static readonly Dictionary<SVGElem, ElementRule> ElementRules = new()
    {
        [SVGElem.svg] = new(() => new Svg(), true, Core, StyleGroup, Conditional, ViewBox, For<Svg>(parseAttributesSVG)),
        [SVGElem.g] = new(() => new Group(), true, Core, StyleGroup, Transform, Conditional),
        [SVGElem.defs] = new(() => new Defs(), true, Core, StyleGroup, Transform),
        [SVGElem.a] = new(() => new A(), true, Core, StyleGroup, Transform, Conditional, For<A>(parseAttributesA)),
        [SVGElem.use] = new(() => new Use(), true, Core, StyleGroup, Transform, Conditional, For<Use>(parseAttributesUse)),
        [SVGElem.SWITCH] = new(() => new Switch(), true, Core, StyleGroup, Transform, Conditional),
        [SVGElem.path] = new(() => new Path(), false, Core, StyleGroup, Transform, Conditional, For<Path>(parseAttributesPath)),
        [SVGElem.rect] = new(() => new Rect(), false, Core, StyleGroup, Transform, Conditional, For<Rect>(parseAttributesRect)),
        [SVGElem.circle] = new(() => new Circle(), false, Core, StyleGroup, Transform, Conditional, For<Circle>(parseAttributesCircle)),
        [SVGElem.ellipse] = new(() => new Ellipse(), false, Core, StyleGroup, Transform, Conditional, For<Ellipse>(parseAttributesEllipse)),
        [SVGElem.line] = new(() => new Line(), false, Core, StyleGroup, Transform, Conditional, For<Line>(parseAttributesLine)),
        [SVGElem.polyline] =
            new(() => new PolyLine(), false, Core, StyleGroup, Transform, Conditional, For<PolyLine>(parseAttributesPolyLine)),
        [SVGElem.polygon] =
            new(() => new Polygon(), false, Core, StyleGroup, Transform, Conditional, For<PolyLine>(parseAttributesPolyLine)),
        [SVGElem.text] = new(() => new Text(), true, Core, StyleGroup, Transform, Conditional,
            For<TextPositionedContainer>(parseAttributesTextPosition)),
        [SVGElem.tspan] =
            new(() => new TSpan(), true, Core, StyleGroup, Conditional, For<TextPositionedContainer>(parseAttributesTextPosition)),
        [SVGElem.tref] = new(() => new TRef(), false, Core, StyleGroup, Conditional, For<TRef>(parseAttributesTRef)),
        [SVGElem.textPath] = new(() => new TextPath(), true, Core, StyleGroup, Conditional, For<TextPath>(parseAttributesTextPath)),
        [SVGElem.symbol] = new(() => new Symbol(), true, Core, StyleGroup, Conditional, ViewBox),
        [SVGElem.marker] = new(() => new Marker(), true, Core, StyleGroup, Conditional, ViewBox, For<Marker>(parseAttributesMarker)),
        [SVGElem.linearGradient] = new(() => new SVGBase.SvgLinearGradient(), true, Core, StyleGroup,
            For<GradientElement>(parseAttributesGradient), For<SVGBase.SvgLinearGradient>(parseAttributesLinearGradient)),
        [SVGElem.radialGradient] = new(() => new SVGBase.SvgRadialGradient(), true, Core, StyleGroup,
            For<GradientElement>(parseAttributesGradient), For<SVGBase.SvgRadialGradient>(parseAttributesRadialGradient)),
        [SVGElem.stop] = new(() => new Stop(), true, Core, StyleGroup, For<Stop>(parseAttributesStop)),
        [SVGElem.clipPath] =
            new(() => new ClipPath(), true, Core, StyleGroup, Transform, Conditional, For<ClipPath>(parseAttributesClipPath)),
        [SVGElem.pattern] = new(() => new Pattern(), true, Core, StyleGroup, Conditional, ViewBox, For<Pattern>(parseAttributesPattern)),
        [SVGElem.image] = new(() => new Image(), true, Core, StyleGroup, Transform, Conditional, For<Image>(parseAttributesImage)),
        [SVGElem.view] = new(() => new View(), true, Core, Conditional, ViewBox),
        [SVGElem.mask] = new(() => new Mask(), true, Core, StyleGroup, Conditional, For<Mask>(parseAttributesMask)),
        [SVGElem.solidColor] = new(() => new SolidColor(), true, Core, StyleGroup),
    };

    private void StartSvgElement(ElementRule rule, Attributes attributes)
    {
        SvgElementBase element = rule.Create();
        if (element is not Svg) RequireCurrent();
        if (!IsInPlace(element))
        {
            SvgLog.Warning($"<{element.GetNodeName()}> is skipped: it can't stand there");
            Ignore();
            return;
        }

        // An attribute that can't be read costs only itself.
        if (!TryRead(rule, element, attributes))
            TryRead(rule, element = rule.Create(), attributes.Where(single => TryRead(rule, rule.Create(), single)));
        element.document = svgDocument;
        element.parent = currentElement;
        KeepSpaceBefore(element);
        if (element is ITextChild child) child.SetTextRoot(TextRootOf(currentElement));

        if (currentElement != null)
        {
            element.childIndex = currentElement.GetChildren().Count;
            currentElement.AddChild(element);
        }
        else svgDocument.setRootElement((Svg)element);
        if (rule.BecomesCurrent) currentElement = (ISvgContainer)element;
    }

    private static bool TryRead(ElementRule rule, SvgElementBase element, Attributes attributes)
    {
        try
        {
            foreach (AttributeGroup read in rule.Groups) read(element, attributes);
            return true;
        }
        catch (SVGParseException e)
        {
            if (attributes.getLength() == 1) SvgLog.Warning(e.Message);
            return false;
        }
    }

    private bool IsInPlace(SvgElementBase element) => currentElement switch
    {
        TextContainer => element is ITextChild,
        GradientElement => element is Stop,
        _ => element is not (ITextChild or Stop),
    };

    /// <summary>White space between two pieces of a text is a space, unless the second has a place of its own.</summary>
    private void KeepSpaceBefore(SvgElementBase element)
    {
        if (element is not TSpan { x: null } || currentElement is not TextContainer { children: [.., var last] } text) return;
        if (last == spaceAfter) AppendText(text, " ");
    }

    private static ITextRoot? TextRootOf(ISvgContainer? parent) =>
        parent as ITextRoot ?? (parent as ITextChild)?.GetTextRoot();

    private static AttributeGroup For<T>(Action<T, Attributes> read) where T : SvgElementBase =>
        (element, attributes) => read((T)element, attributes);
}
