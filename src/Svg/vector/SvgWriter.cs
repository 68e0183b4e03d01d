using System.Globalization;
using System.Text;

namespace Tessary.SvgEngine.SimpleSvg;

/// <summary>How values are written into SVG text: the same under every culture.</summary>
public static class SvgWriter
{
    /// <summary>At most seven digits. What is no number becomes 0, or the whole drawing could not be read again.</summary>
    public static string Number(float value) => (float.IsFinite(value) ? value : 0).ToString("G7", CultureInfo.InvariantCulture);

    public static string Matrix(SvgMatrix m) =>
        $"matrix({Number(m.m00)} {Number(m.m10)} {Number(m.m01)} {Number(m.m11)} {Number(m.m02)} {Number(m.m12)})";

    /// <summary>Escapes a text and leaves out what XML forbids, as pasted text may hold it.</summary>
    public static string Text(string text)
    {
        var result = new StringBuilder(text.Length);
        for (int i = 0; i < text.Length; i++)
        {
            char c = text[i];
            if (i + 1 < text.Length && char.IsSurrogatePair(c, text[i + 1])) result.Append(c).Append(text[++i]);
            else if (c == '&') result.Append("&amp;");
            else if (c == '<') result.Append("&lt;");
            else if (c == '>') result.Append("&gt;");
            else if (System.Xml.XmlConvert.IsXmlChar(c)) result.Append(c);
        }
        return result.ToString();
    }
}
