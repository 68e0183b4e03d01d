/*
 * Turns texts into a form that XML can carry, and back. Encode replaces only the characters that
 * NeedsCode picks out, and Decode undoes this through TryReadReference. Decode also takes text
 * with real tags, which TryReadContent reads with an XML parser, and falls back to its own scan
 * when that fails. WithoutIllegalCharacters drops what XML cannot hold instead of encoding it.
 */
using System.Globalization;
using System.Text;
using System.Xml;

namespace Tessary.Blockwork;

/// <summary>
/// The inner encoding of texts in Blockwork XML. Whatever a child types survives it, characters included that XML
/// itself cannot hold.
/// </summary>
internal static class TextCode
{
    public static string Encode(string text)
    {
        // A text that needs no code is returned as it is, without a builder. Otherwise the part
        // before the first such character is copied in one go.
        var first = 0;
        while (first < text.Length && !NeedsCode(text, first)) first++;
        if (first == text.Length) return text;

        var result = new StringBuilder(text, 0, first, text.Length + 16);
        for (var i = first; i < text.Length; i++)
        {
            if (!NeedsCode(text, i)) result.Append(text[i]);
            else if (text[i] == '&') result.Append("&amp;");
            else if (text[i] == '<') result.Append("&lt;");
            else result.Append(CultureInfo.InvariantCulture, $"&#x{(int)text[i]:X};");
        }
        return result.ToString();
    }

    /// <summary>Also reads texts that were encoded only in part, as some files hold them: what is no reference stays.</summary>
    public static string Decode(string text)
    {
        // Encode leaves no "<" behind, so one here means that the text was written another way.
        // Well-formed tags are dropped and their text is kept; "1 < 2" is not well formed and goes
        // on to the scan below.
        if (text.Contains('<') && TryReadContent(text) is { } content) return content;

        var at = text.IndexOf('&');
        if (at < 0) return text;
        var result = new StringBuilder(text.Length);
        // Everything before this position is in the result already.
        var copied = 0;
        for (; at >= 0; at = text.IndexOf('&', at + 1))
        {
            var end = text.IndexOf(';', at);
            // With no semicolon after this "&", no later one can end a reference either.
            if (end < 0) break;
            // The search goes on just behind this "&", not behind the semicolon, so in "a & b &lt;
            // c" the second "&" is still found and read.
            if (!TryReadReference(text.AsSpan(at + 1, end - at - 1), out var value)) continue;
            result.Append(text, copied, at - copied).Append(value);
            copied = end + 1;
            at = end;
        }
        return result.Append(text, copied, text.Length - copied).ToString();
    }

    /// <summary>For attribute values, which are encoded only once.</summary>
    public static string WithoutIllegalCharacters(string text)
    {
        // Each character is judged by its neighbours in the unchanged text, so removing one cannot
        // split or form a surrogate pair in the check.
        for (var i = 0; i < text.Length; i++)
            if (IsIllegal(text, i))
                return string.Concat(text.Where((_, at) => !IsIllegal(text, at)));
        return text;
    }

    // A carriage return is legal, but every XML parser turns it into a line feed.
    private static bool NeedsCode(string text, int i) => text[i] is '&' or '<' or '\r' || IsIllegal(text, i);

    private static bool IsIllegal(string text, int i)
    {
        var c = text[i];
        // IsXmlChar is false for either half of a surrogate pair, so these are handled first: a
        // half is illegal only without its partner.
        if (char.IsHighSurrogate(c)) return i + 1 == text.Length || !char.IsLowSurrogate(text[i + 1]);
        if (char.IsLowSurrogate(c)) return i == 0 || !char.IsHighSurrogate(text[i - 1]);
        return !XmlConvert.IsXmlChar(c);
    }

    private static bool TryReadReference(ReadOnlySpan<char> name, out string value)
    {
        value = name switch
        {
            "amp" => "&",
            "lt" => "<",
            "gt" => ">",
            "quot" => "\"",
            "apos" => "'",
            _ => "",
        };
        if (value != "") return true;
        if (name is not ['#', .. var digits]) return false;

        int code;
        var read = digits is ['x', .. var hex]
            ? int.TryParse(hex, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out code)
            : int.TryParse(digits, NumberStyles.None, CultureInfo.InvariantCulture, out code);
        // Eight hexadecimal digits can read as a negative number, FFFFFFFF as -1, so both ends of
        // the range are checked.
        if (!read || code is < 0 or > 0x10FFFF) return false;
        // The cast also brings back a lone surrogate such as D800, which ConvertFromUtf32 would
        // reject. Codes above FFFF need that method, as they take two characters.
        value = code > 0xFFFF ? char.ConvertFromUtf32(code) : ((char)code).ToString();
        return true;
    }

    /// <summary>The text between well-formed tags, or null when the tags are not well formed.</summary>
    private static string? TryReadContent(string text)
    {
        try
        {
            var result = new StringBuilder(text.Length);
            using var reader = XmlReader.Create(new StringReader(text), Settings);
            while (reader.Read())
                if (reader.NodeType is XmlNodeType.Text or XmlNodeType.CDATA or XmlNodeType.Whitespace or XmlNodeType.SignificantWhitespace)
                    result.Append(reader.Value);
            return result.ToString();
        }
        catch (XmlException)
        {
            return null;
        }
    }

    /// <summary>
    /// Fragment lets text stand without a single root element, and CheckCharacters is off so that
    /// references to characters outside XML's range can be read. A document type declaration raises
    /// an XmlException, which TryReadContent turns into null.
    /// </summary>
    private static readonly XmlReaderSettings Settings = new()
    {
        ConformanceLevel = ConformanceLevel.Fragment,
        DtdProcessing = DtdProcessing.Prohibit,
        XmlResolver = null,
        CheckCharacters = false,
    };
}
