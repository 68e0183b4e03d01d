using System.Xml;
using System.Xml.Linq;
using Engine;

namespace Toolkit;

/// <summary>
/// Elements described in XML, made anew by every clone. The document's root only holds them:
/// <code>&lt;UI&gt; &lt;Style src="card.css"/&gt; &lt;Label class="title" text="Hello"/&gt; &lt;/UI&gt;</code>
/// </summary>
public sealed class UiDocument
{
    private readonly Node _root;

    private UiDocument(Node root) => _root = root;

    /// <summary>
    /// Reads a document. Unknown elements, attributes, sheets and pictures are reported with file and line and left
    /// out; the rest is made.
    /// </summary>
    /// <exception cref="XmlException">The text is no XML at all.</exception>
    public static UiDocument Parse(
        string xml, string fileName = "document",
        Func<string, Picture?>? pictures = null, Func<string, StyleSheet?>? styleSheets = null)
    {
        XElement root = XDocument.Parse(xml, LoadOptions.SetLineInfo).Root!; // a parsed document has one
        return new(new Reader(fileName, pictures, styleSheets).Read(root));
    }

    /// <summary>A new plain element that holds the document's elements.</summary>
    public VisualElement Clone()
    {
        VisualElement holder = new();
        CloneInto(holder);
        return holder;
    }

    /// <summary>Adds new copies of the document's elements, and its sheets, to <paramref name="parent"/>.</summary>
    public void CloneInto(VisualElement parent) => Fill(parent, _root);

    private static void Fill(VisualElement element, Node node)
    {
        foreach (StyleSheet sheet in node.StyleSheets) element.styleSheets.Add(sheet);
        foreach (Node child in node.Children)
        {
            VisualElement made = MarkupFactory.Create(child.Type, child.Attributes);
            if (child.Style != null) made.style.TakeOver(child.Style);
            child.Attributes.Finish();
            element.Add(made);
            Fill(made, child);
        }
    }

    private sealed record Node(string Type, AttributeBag Attributes, StyleBlock? Style)
    {
        public List<Node> Children { get; } = [];
        public List<StyleSheet> StyleSheets { get; } = [];
    }

    private sealed class Reader(
        string fileName, Func<string, Picture?>? pictures, Func<string, StyleSheet?>? styleSheets)
    {
        public Node Read(XElement source)
        {
            Dictionary<string, string> texts = source.Attributes()
                .Where(attribute => !attribute.IsNamespaceDeclaration && attribute.Name.LocalName != "style")
                .ToDictionary(attribute => attribute.Name.LocalName, attribute => attribute.Value);
            string? style = source.Attribute("style")?.Value;
            Node node = new(
                source.Name.LocalName, new(texts, Place(source)),
                style == null ? null : new StyleSheetReader(fileName, pictures, LineOf(source)).ReadDeclarations(style));
            foreach (XElement child in source.Elements())
            {
                if (child.Name.LocalName == "Style") AddStyleSheet(node, child);
                else if (MarkupFactory.Knows(child.Name.LocalName)) node.Children.Add(Read(child));
                else EngineLog.Warning($"{Place(child)}: unknown element \"{child.Name.LocalName}\"");
            }
            return node;
        }

        private void AddStyleSheet(Node node, XElement source)
        {
            string path = source.Attribute("src")?.Value ?? "";
            if (styleSheets?.Invoke(path) is { } sheet) node.StyleSheets.Add(sheet);
            else EngineLog.Warning($"{Place(source)}: no style sheet \"{path}\"");
        }

        private string Place(XElement source) => $"{fileName}({LineOf(source)})";

        private static int LineOf(XElement source) => ((IXmlLineInfo)source).LineNumber;
    }
}
