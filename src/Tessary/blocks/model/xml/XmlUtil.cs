using System.Diagnostics.CodeAnalysis;
using System.Xml;

namespace Tessary.Blockwork;

/// <summary>
/// Builds and reads the nodes of Blockwork XML. Text is stored in them encoded once more than XML itself asks for:
/// what <see cref="CreateDom(string, string, string)"/> is given comes back only through <see cref="TextContent"/>.
/// </summary>
internal static class XmlUtil
{
    private const string XmlNamespace = "http://www.w3.org/XML/1998/namespace";

    /// <summary>Owns every node made here, so that the results of separate calls can be joined.</summary>
    public static readonly XmlDocument mDocument = new();

    /// <summary>Makes an element that keeps its white space, with <paramref name="value"/> as its text.</summary>
    public static XmlElement CreateDom(string name, string? attributes = null, string? value = null)
    {
        var element = mDocument.CreateElement(name);
        var space = mDocument.CreateAttribute("xml", "space", XmlNamespace);
        space.Value = "preserve";
        element.Attributes.Append(space);
        if (!string.IsNullOrEmpty(value)) element.AppendChild(CreateTextDom(value));
        return element;
    }

    public static XmlElement CreateDom(string name, string? attributes, XmlNode value)
    {
        var element = mDocument.CreateElement(name);
        element.AppendChild(value);
        return element;
    }

    public static XmlText CreateTextDom(string text) => mDocument.CreateTextNode(TextCode.Encode(text));

    public static string NodeName(XmlNode self) => self.Name;

    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static string? GetAttribute(XmlNode self, string attribName, string? defaultValue = null)
    {
        if (self is XmlElement element) return element.GetAttributeNode(attribName)?.Value ?? defaultValue;
        BlockLog.Warn($"try get attribute {attribName} from {self.OuterXml} has exception {self.NodeType} has no attributes");
        return defaultValue;
    }

    /// <summary>An attribute that is there already keeps its place.</summary>
    public static void SetAttribute(XmlNode self, string attribName, string? value) =>
        ((XmlElement)self).SetAttribute(attribName, TextCode.WithoutIllegalCharacters(value ?? ""));

    /// <summary>The text that the node was made with.</summary>
    public static string TextContent(XmlNode self) => xmlUnescape(self.InnerText);

    /// <summary>Decodes a text as XML content; tags are dropped, their text stays.</summary>
    public static string xmlUnescape(string escaped) => TextCode.Decode(escaped);

    /// <summary>All descendants of that exact name, parents before their children.</summary>
    public static List<XmlNode> GetElementsByTagName(XmlNode self, string tagName) => GetElementsByTagName(self, tagName, null);

    public static List<XmlNode> GetElementsByTagName(XmlNode node, string tagName, List<XmlNode>? nodeList)
    {
        nodeList ??= [];
        for (var at = Following(node, node, enter: true); at != null; at = Following(at, node, enter: true))
            if (at.Name == tagName)
                nodeList.Add(at);
        return nodeList;
    }

    /// <summary>The next node in document order below <paramref name="root"/>; scripts nest too deep for recursion.</summary>
    internal static XmlNode? Following(XmlNode node, XmlNode root, bool enter)
    {
        if (enter && node.FirstChild is { } child) return child;
        for (var at = node; at != root && at != null; at = at.ParentNode)
            if (at.NextSibling is { } sibling)
                return sibling;
        return null;
    }
}
