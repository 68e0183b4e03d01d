/*
 * Reads Blockwork XML text into a DOM, writes a DOM back as text, and copies or trims the DOM
 * trees of blocks. TextToDom and DomToText rely on the reader and writer settings at the top;
 * DomToPrettyText reworks the output of DomToText tag by tag.
 */
using System.Text.RegularExpressions;
using System.Xml;

namespace Tessary.Blockwork;

/// <summary>Turns scripts into Blockwork XML and back.</summary>
internal partial class Xml
{
    /// <summary>
    /// A text with a DTD throws, and no outside resource is fetched. Character checks are off here
    /// and in the writer, so characters that XML forbids can go out as character references and be
    /// read back.
    /// </summary>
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
    public static XmlNode? TextToDom(string text)
    {
        var document = new XmlDocument();
        using (var reader = XmlReader.Create(new StringReader(text), ReaderSettings)) document.Load(reader);
        if (document.ChildNodes.Count != 1)
            BlockLog.Warn($"Blockwork.Xml.TextToDom {text} did not obtain a valid XML tree");
        return document.FirstChild;
    }

    public static string DomToText(XmlNode dom)
    {
        var text = new StringWriter();
        using (var writer = XmlWriter.Create(text, IndentedText)) dom.WriteTo(writer);
        return text.ToString();
    }

    public static string DomToPrettyText(XmlNode dom)
    {
        var pieces = DomToText(dom).Split('<');
        var indent = "";
        for (var i = 1; i < pieces.Length; i++)
        {
            var piece = pieces[i];
            if (piece.StartsWith('/')) indent = indent[Math.Min(2, indent.Length)..];
            pieces[i] = indent + "<" + piece;
            if (!piece.StartsWith('/') && !piece.EndsWith("/>")) indent += "  ";
        }
        // Joins a closing tag to the line of its opening tag when only a line break and spaces
        // part them.
        var text = Regex.Replace(string.Join('\n', pieces), @"(<(\w+)\b[^>]*>[^\n]*)\n *<\/\2>", "$1</$2>");
        // The piece before the first bracket is empty, so the joined text starts with a line
        // break.
        return text.StartsWith('\n') ? text[1..] : text;
    }

    /// <summary>A deep copy without the white space that stands between elements.</summary>
    public static XmlNode cloneShadow(XmlNode shadow)
    {
        var copy = shadow.CloneNode(true);
        var blanks = new List<XmlNode>();
        // Collects first and removes afterwards, since the walk could not go on from a node
        // already cut out. Blank text that is an only child is kept as content.
        for (var at = XmlUtil.Following(copy, copy, enter: true); at != null; at = XmlUtil.Following(at, copy, enter: true))
            if (at is XmlCharacterData && string.IsNullOrWhiteSpace(at.Value) && at.ParentNode!.ChildNodes.Count > 1)
                blanks.Add(at);
        foreach (var blank in blanks) blank.ParentNode!.RemoveChild(blank);
        return copy;
    }

    /// <summary>Cuts the blocks below from a block's element.</summary>
    public void DeleteNext(XmlNode xmlBlock)
    {
        foreach (XmlNode child in xmlBlock.ChildNodes)
            if (child.Name.Equals("next", StringComparison.OrdinalIgnoreCase))
            {
                // Only the first match goes, with everything nested in it; the loop ends here
                // because the child list has changed.
                xmlBlock.RemoveChild(child);
                return;
            }
    }
}
