/*
 * Replaces the five characters that XML reserves by entities, so that a text can stand in an
 * element or in an attribute with either kind of quote; null and empty texts give an empty one.
 */
using System.Text;

namespace Tessary.VM;

internal static class XmlEscape
{
    public static string xmlEscape(string? @unsafe)
    {
        if (string.IsNullOrEmpty(@unsafe)) return "";
        // With nothing to replace the same string goes back, without a copy.
        if (@unsafe.AsSpan().IndexOfAny("&<>'\"") < 0) return @unsafe;

        var escaped = new StringBuilder(@unsafe.Length + 16);
        foreach (char c in @unsafe)
        {
            switch (c)
            {
                case '&': escaped.Append("&amp;"); break;
                case '<': escaped.Append("&lt;"); break;
                case '>': escaped.Append("&gt;"); break;
                case '\'': escaped.Append("&apos;"); break;
                case '"': escaped.Append("&quot;"); break;
                default: escaped.Append(c); break;
            }
        }

        return escaped.ToString();
    }
}
