using System.Xml;

namespace Tessary.Blockwork;

/// <summary>Turns scripts into Blockwork XML and back.</summary>
internal static partial class Xml
{
    private static readonly XmlReaderSettings ReaderSettings = new()
    {
        DtdProcessing = DtdProcessing.Prohibit,
        XmlResolver = null,
        CheckCharacters = false,
    };

    private static readonly XmlWriterSettings IndentedText = new()
    {
        OmitXmlDeclaration = true,
        ConformanceLevel = ConformanceLevel.Auto,
        Indent = true,
        IndentChars = "    ",
        NewLineChars = "\n",
        CheckCharacters = false,
    };

    /// <summary>The top node of the text, which usually is the only one. Throws when the text is not well formed.</summary>
    public static XmlNode TextToDom(string text)
    {
        var document = new XmlDocument();
        using (var reader = XmlReader.Create(new StringReader(text), ReaderSettings)) document.Load(reader);
        if (document.ChildNodes.Count != 1)
            BlockLog.Warn($"Blockwork.Xml.TextToDom {text} did not obtain a valid XML tree");
        return document.FirstChild!; // Load throws when there is no root
    }

    /// <summary>Reads a piece of XML that needs no single root. Null unless it begins with an element.</summary>
    public static XmlElement? FirstElementOf(string text) => TextToDom("<xml>" + text + "</xml>").FirstChild as XmlElement;

    public static string DomToText(XmlNode dom)
    {
        var text = new StringWriter();
        using (var writer = XmlWriter.Create(text, IndentedText)) dom.WriteTo(writer);
        return text.ToString();
    }

    /// <summary>A deep copy without the white space that stands between elements.</summary>
    public static XmlNode cloneShadow(XmlNode shadow)
    {
        var copy = shadow.CloneNode(true);
        var blanks = new List<XmlNode>();
        for (var at = XmlUtil.Following(copy, copy, enter: true); at != null; at = XmlUtil.Following(at, copy, enter: true))
            if (at is XmlCharacterData { ParentNode.ChildNodes.Count: > 1 } && string.IsNullOrWhiteSpace(at.Value))
                blanks.Add(at);
        foreach (var blank in blanks) blank.ParentNode!.RemoveChild(blank); // only children were collected
        return copy;
    }
}
