/*
 * Turns the XML events of a drawing into a tree of elements under one SVGBase. A loop pulls nodes
 * from an XmlReader and hands them to start, end and text handlers, which share their state
 * through fields. The element that is open decides where new children and text go, and its end tag
 * moves back to the parent. Titles, descriptions and style sheets never become the open element:
 * their text is gathered in buffers and handed to the document at the end tag. Skipped subtrees
 * are only counted until they close. Every start must therefore meet its end under the same tests.
 */
using System.Text;
using System.Xml;
using static Tessary.SvgEngine.SVGBase;

namespace Tessary.SvgEngine;

/// <summary>Reads the text of one drawing into a document. One parser serves one document.</summary>
public sealed partial class SVGParser
{
    private const string SVG_NAMESPACE = "http://www.w3.org/2000/svg";
    private const string XLINK_NAMESPACE = "http://www.w3.org/1999/xlink";
    private const string FEATURE_STRING_PREFIX = "http://www.w3.org/TR/SVG11/feature#";

    /// <summary>
    /// Going over this limit makes the reader throw an XmlException, so parseStream gives null. A
    /// value of 0 would mean no limit at all.
    /// </summary>
    private const int MostCharactersFromEntities = 5_000_000;

    // Some programs write namespaces and styles as entities. Nothing outside the text is ever loaded, and no entity can grow.
    private static readonly XmlReaderSettings xmlReaderSettings = new()
    {
        DtdProcessing = DtdProcessing.Parse,
        MaxCharactersFromEntities = MostCharactersFromEntities,
        IgnoreComments = true,
        IgnoreProcessingInstructions = true,
        ValidationType = ValidationType.None,
        XmlResolver = null,
    };

    private SVGBase svgDocument = null!; // made by startDocument, before anything reads it
    /// <summary>
    /// The innermost open element, or null before the root. Elements that are skipped, foreign, or
    /// hold metadata or styles leave it alone.
    /// </summary>
    private ISvgContainer? currentElement;
    private SvgObject? spaceAfter; // the last child that nothing but white space followed
    /// <summary>
    /// While this is set, tags only change ignoreDepth and text is dropped.
    /// </summary>
    private bool ignoring;
    private int ignoreDepth;
    private bool inMetadataElement;
    private SVGElem metadataTag = SVGElem.UNSUPPORTED;
    private StringBuilder? metadataElementContents;
    private bool inStyleElement;
    private StringBuilder? styleElementContents;

    /// <summary>Null, with the reason in the log, when the text is no readable drawing.</summary>
    public SVGBase? parseStream(TextReader text)
    {
        try
        {
            using XmlReader reader = OpenReader(text);
            // A parser cannot be used again, because startDocument renews only svgDocument; the
            // open element, the flags and the buffers would carry over.
            parseUsingSAX(reader);
            return svgDocument;
        }
        catch (SVGParseException e)
        {
            SvgLog.Error("Parse SVG Exception: " + e);
            return null;
        }
    }

    internal static XmlReader OpenReader(TextReader text)
    {
        // The context and the namespace manager must share this one table, or the XmlParserContext
        // constructor throws.
        var names = new NameTable();
        return XmlReader.Create(text, xmlReaderSettings, new XmlParserContext(names, new LenientPrefixes(names), null, XmlSpace.None));
    }

    private void parseUsingSAX(XmlReader reader)
    {
        try
        {
            startDocument();
            while (reader.Read())
            {
                switch (reader.NodeType)
                {
                    case XmlNodeType.Element:
                        (string uri, string localName, string qName) = (reader.NamespaceURI, reader.LocalName, reader.Name);
                        // Read before ReadAttributes, which moves the reader onto the attributes,
                        // where the name and this flag are no longer those of the element. The
                        // reader reports no end for <a/>-like elements, so endElement is called by
                        // hand to keep starts and ends paired.
                        bool isEmpty = reader.IsEmptyElement;
                        startElement(uri, localName, qName, ReadAttributes(reader));
                        if (isEmpty) endElement(uri, localName, qName);
                        break;
                    case XmlNodeType.Text or XmlNodeType.CDATA:
                        this.text(reader.Value);
                        break;
                    case XmlNodeType.Whitespace or XmlNodeType.SignificantWhitespace:
                        WhiteSpace(reader.Value);
                        break;
                    case XmlNodeType.EndElement:
                        endElement(reader.NamespaceURI, reader.LocalName, reader.Name);
                        break;
                }
            }
        }
        catch (Exception e) when (e is XmlException or SVGParseException or FormatException)
        {
            // Wrapping gives parseStream a single type to catch, and the inner exception keeps the
            // cause for the log. Exceptions outside the filter reach the caller of parseStream.
            throw new SVGParseException("parse error", e);
        }
    }

    private static Attributes ReadAttributes(XmlReader reader)
    {
        var attributes = new Attributes();
        // Namespace declarations come through here as attributes too. The reader stays on the last
        // attribute, and the next Read goes on from there to the following node.
        while (reader.MoveToNextAttribute())
            attributes.AddAttribute(reader.NamespaceURI, reader.LocalName, reader.Name, reader.Value);
        return attributes;
    }

    private void startDocument() => svgDocument = new SVGBase();

    private void startElement(string uri, string localName, string qName, Attributes attributes)
    {
        // Comes before the namespace test, so foreign elements inside a skipped subtree count as
        // well; endElement has the same order.
        if (ignoring)
        {
            ignoreDepth++;
            return;
        }
        // No namespace at all is accepted, for drawings without a declaration. A foreign element
        // is passed over without Ignore, so SVG elements inside it are still read and join the
        // element that is open around it.
        if (uri != SVG_NAMESPACE && uri != "") return;

        SVGElem kind = SVGElemFromString(localName.Length > 0 ? localName : qName);
        switch (kind)
        {
            case SVGElem.UNSUPPORTED:
                Ignore();
                break;
            case SVGElem.title or SVGElem.desc:
                RequireCurrent();
                inMetadataElement = true;
                metadataTag = kind;
                break;
            case SVGElem.style:
                StartStyle(attributes);
                break;
            // endElement looks up the rule of a, not of tspan, so the two rules must agree on
            // BecomesCurrent, or currentElement would no longer match the open tags.
            case SVGElem.a when currentElement is TextContainer:
                StartSvgElement(ElementRules[SVGElem.tspan], attributes); // a link in a text is a piece of it
                break;
            default:
                StartSvgElement(ElementRules[kind], attributes);
                break;
        }
    }

    private void endElement(string uri, string localName, string qName)
    {
        if (ignoring)
        {
            // For a skipped element with one child the depth goes 1, 2, 1, 0, and reading resumes
            // after the element's own end tag.
            ignoring = --ignoreDepth > 0;
            return;
        }
        if (uri != SVG_NAMESPACE && uri != "") return;

        SVGElem kind = SVGElemFromString(localName.Length > 0 ? localName : qName);
        switch (kind)
        {
            case SVGElem.title or SVGElem.desc:
                EndMetadata();
                break;
            case SVGElem.style:
                EndStyle();
                break;
            default:
                // Only elements that became current on their start may step back to the parent
                // here; for others it would close an element that is still open.
                if (!ElementRules.TryGetValue(kind, out ElementRule? rule) || !rule.BecomesCurrent) break;
                if (currentElement == null) throw new SVGParseException($"Unbalanced end element </{qName}> found");
                currentElement = ((SvgObject)currentElement).parent;
                break;
        }
    }

    private void text(string characters)
    {
        if (ignoring) return;
        // The order matters: a title inside a text goes to the metadata buffer and not into the
        // visible text.
        if (inMetadataElement) (metadataElementContents ??= new()).Append(characters);
        else if (inStyleElement) (styleElementContents ??= new()).Append(characters);
        else if (currentElement is TextContainer container) AppendText(container, characters);
    }

    /// <summary>White space counts where it is all that a piece of text holds, and between two pieces.</summary>
    private void WhiteSpace(string characters)
    {
        // A tspan without children keeps its white space, as one space if there is a line break in
        // it. Elsewhere only the last child is remembered, or null if there is none.
        if (currentElement is TSpan { children: [] }) text(characters.Contains('\n') ? " " : characters);
        else spaceAfter = currentElement?.GetChildren() is [.., var last] ? last : null;
    }

    private static void AppendText(TextContainer container, string characters)
    {
        // One run of text can arrive in several nodes, for example around a CDATA section: ab
        // followed by a CDATA of cd becomes one sequence, abcd. A child element in between starts
        // a new sequence.
        if (container.children is [.., TextSequence last])
        {
            last.text += characters;
            return;
        }
        container.AddChild(new TextSequence(characters) { document = container.document, parent = container });
    }

    private void Ignore()
    {
        ignoring = true;
        // The 1 stands for the element whose start is being handled, so its own end tag brings the
        // depth to 0.
        ignoreDepth = 1;
    }

    private ISvgContainer RequireCurrent() =>
        currentElement ?? throw new SVGParseException("Invalid document. Root element must be <svg>");

    private void StartStyle(Attributes attributes)
    {
        RequireCurrent();
        string media = "all";
        bool isTextCSS = true;
        foreach (var (kind, value) in attributes)
        {
            if (kind == SVGAttr.media) media = value;
            // A style element without a type counts as CSS, since the flag starts as true.
            if (kind == SVGAttr.type) isTextCSS = value == CSSParser.CSS_MIME_TYPE;
        }
        // With Ignore, the end tag is taken by the ignoring branch of endElement, so EndStyle runs
        // only for sheets that were accepted.
        if (isTextCSS && CSSParser.mediaMatches(media, CSSParser.MediaType.screen)) inStyleElement = true;
        else Ignore();
    }

    private void EndStyle()
    {
        inStyleElement = false;
        // Null when the element held no text. Parsing waits for the end tag because a sheet may
        // come in several text and CDATA nodes.
        if (styleElementContents == null) return;
        parseCSSStyleSheet(styleElementContents.ToString());
        styleElementContents = null;
    }

    private void parseCSSStyleSheet(string sheet) =>
        svgDocument.addCSSRules(new CSSParser(CSSParser.MediaType.screen, CSSParser.Source.Document).parse(sheet));

    private void EndMetadata()
    {
        inMetadataElement = false;
        if (metadataElementContents == null) return;
        // The text goes to the document as a whole, even when the title or description stands
        // inside a nested element.
        if (metadataTag == SVGElem.title) svgDocument.setTitle(metadataElementContents.ToString());
        else svgDocument.setDesc(metadataElementContents.ToString());
        metadataElementContents = null;
    }

    /// <summary>Drawings that were cut out of others often lack the declarations of their prefixes.</summary>
    private sealed class LenientPrefixes(XmlNameTable names) : XmlNamespaceManager(names)
    {
        /// <summary>
        /// A null would make the reader reject the undeclared prefix. An unknown prefix becomes its
        /// own namespace instead, so foo:bar gets the namespace foo and startElement passes over it
        /// as foreign.
        /// </summary>
        public override string? LookupNamespace(string prefix) => base.LookupNamespace(prefix) ?? prefix switch
        {
            "xlink" => XLINK_NAMESPACE,
            "svg" => SVG_NAMESPACE,
            _ => prefix,
        };
    }
}
