/*
 * Builds the element for each start tag and hangs it into the document tree. ElementRules maps a
 * tag to a rule that can create the element, read its attributes and say whether later elements go
 * inside it. StartSvgElement applies the rule: it checks the place, reads the attributes, links
 * the element to currentElement and, for a container, makes it the new currentElement. The state
 * that carries over from tag to tag is therefore currentElement, together with spaceAfter for
 * white space in texts.
 */
using static Tessary.SvgEngine.SVGBase;
using Path = Tessary.SvgEngine.SVGBase.Path;

namespace Tessary.SvgEngine;

// How each element is made: its class, the attributes it reads and whether it takes children.
public sealed partial class SVGParser
{
    /// <summary>
    /// Create may run several times for one tag, since every attempt at reading needs an untouched
    /// element.
    /// </summary>
    private sealed record ElementRule(Func<SvgElementBase> Create, bool BecomesCurrent, Action<SvgElementBase, Attributes> Read);

    /// <summary>
    /// The groups run in the order listed. Common includes the conditional attributes and accepts
    /// only an SvgConditionalElement; other elements list Core and StyleGroup themselves.
    /// </summary>
    private static readonly Dictionary<SVGElem, ElementRule> ElementRules = new()
    {
        [SVGElem.svg] = Container<Svg>(Common, ViewBox, parseAttributesSVG),
        [SVGElem.g] = Container<Group>(Common, Transform),
        [SVGElem.defs] = Container<Defs>(Core, StyleGroup, Transform),
        [SVGElem.a] = Container<A>(Common, Transform, parseAttributesA),
        [SVGElem.use] = Container<Use>(Common, Transform, parseAttributesUse),
        [SVGElem.SWITCH] = Container<Switch>(Common, Transform),
        [SVGElem.path] = Leaf<Path>(Common, Transform, parseAttributesPath),
        [SVGElem.rect] = Leaf<Rect>(Common, Transform, parseAttributesRect),
        [SVGElem.circle] = Leaf<Circle>(Common, Transform, parseAttributesCircle),
        [SVGElem.ellipse] = Leaf<Ellipse>(Common, Transform, parseAttributesEllipse),
        [SVGElem.line] = Leaf<Line>(Common, Transform, parseAttributesLine),
        [SVGElem.polyline] = Leaf<PolyLine>(Common, Transform, parseAttributesPolyLine),
        [SVGElem.polygon] = Leaf<Polygon>(Common, Transform, parseAttributesPolyLine),
        [SVGElem.text] = Container<Text>(Common, Transform, parseAttributesTextPosition),
        [SVGElem.tspan] = Container<TSpan>(Common, parseAttributesTextPosition),
        [SVGElem.tref] = Leaf<TRef>(Common, parseAttributesTRef),
        [SVGElem.textPath] = Container<TextPath>(Common, parseAttributesTextPath),
        [SVGElem.symbol] = Container<Symbol>(Common, ViewBox),
        [SVGElem.marker] = Container<Marker>(Common, ViewBox, parseAttributesMarker),
        [SVGElem.linearGradient] = Container<SvgLinearGradient>(Core, StyleGroup, parseAttributesGradient, parseAttributesLinearGradient),
        [SVGElem.radialGradient] = Container<SvgRadialGradient>(Core, StyleGroup, parseAttributesGradient, parseAttributesRadialGradient),
        [SVGElem.stop] = Container<Stop>(Core, StyleGroup, parseAttributesStop),
        [SVGElem.clipPath] = Container<ClipPath>(Common, Transform, parseAttributesClipPath),
        [SVGElem.pattern] = Container<Pattern>(Common, ViewBox, parseAttributesPattern),
        [SVGElem.image] = Container<Image>(Common, Transform, parseAttributesImage),
        [SVGElem.view] = Container<View>(Core, Conditional, ViewBox),
        [SVGElem.mask] = Container<Mask>(Common, parseAttributesMask),
        [SVGElem.solidColor] = Container<SolidColor>(Core, StyleGroup),
    };

    private static ElementRule Leaf<T>(params Action<T, Attributes>[] groups) where T : SvgElementBase, new() =>
        new(() => new T(), BecomesCurrent: false, (element, attributes) =>
        {
            // The cast holds because Create in the same rule makes a T.
            foreach (var read in groups) read((T)element, attributes);
        });

    /// <summary>
    /// The ISvgContainer constraint is what makes the cast at the end of StartSvgElement valid.
    /// </summary>
    private static ElementRule Container<T>(params Action<T, Attributes>[] groups) where T : SvgElementBase, ISvgContainer, new() =>
        Leaf(groups) with { BecomesCurrent = true };

    private void StartSvgElement(ElementRule rule, Attributes attributes)
    {
        SvgElementBase element = rule.Create();
        // Only an svg element may come without a parent; the cast to Svg for the root below relies
        // on this.
        if (element is not Svg) RequireCurrent();
        if (!IsInPlace(element))
        {
            SvgLog.Warning($"<{element.GetNodeName()}> is skipped: it can't stand there");
            Ignore();
            return;
        }

        // An attribute that can't be read costs only itself.
        if (!TryRead(rule, element, attributes))
        {
            element = rule.Create();
            // Each attribute is first tried alone on an element of its own, and those that pass
            // are read together into the new one. A rect with width="-5" and height="10" keeps its
            // height.
            TryRead(rule, element, attributes.Where(single => TryRead(rule, rule.Create(), single)));
        }
        element.document = svgDocument;
        element.parent = currentElement;
        // Must come after the attributes are read, as it looks at x, and before AddChild, as it
        // looks at the parent's last child.
        KeepSpaceBefore(element);
        if (element is ITextChild child) child.SetTextRoot(TextRootOf(currentElement));

        if (currentElement != null)
        {
            // The count before adding is the element's own index.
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
            rule.Read(element, attributes);
            return true;
        }
        catch (SVGParseException e)
        {
            // With a single attribute the message belongs to that attribute. A longer list is
            // about to be tried one by one, so warning here would repeat it.
            if (attributes.getLength() == 1) SvgLog.Warning(e.Message);
            return false;
        }
    }

    /// <summary>
    /// Text children and stops are refused outside their own parents, and those parents accept
    /// nothing else. With no current element the last case applies.
    /// </summary>
    private bool IsInPlace(SvgElementBase element) => currentElement switch
    {
        TextContainer => element is ITextChild,
        GradientElement => element is Stop,
        _ => element is not (ITextChild or Stop),
    };

    /// <summary>White space between two pieces of a text is a space, unless the second has a place of its own.</summary>
    private void KeepSpaceBefore(SvgElementBase element)
    {
        // Only x counts as a place of its own, and a text without children gets no space.
        if (element is not TSpan { x: null } || currentElement is not TextContainer { children: [.., var last] } text) return;
        if (last == spaceAfter) AppendText(text, " ");
    }

    /// <summary>
    /// One step up is enough, because each text child was given its root when it was added. The
    /// result is null outside a text.
    /// </summary>
    private static ITextRoot? TextRootOf(ISvgContainer? parent) =>
        parent as ITextRoot ?? (parent as ITextChild)?.GetTextRoot();
}
