/*
 * Removes colour tags from a text and returns, with the plain text, the spans they coloured. Read
 * walks the tags once, copying the text between them, and keeps the tags still open on a stack, so
 * they can nest.
 */
using System.Text;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Toolkit;

/// <summary>Reads texts with colours in them, such as "&lt;color=red&gt;*&lt;/color&gt; Name".</summary>
internal static partial class RichText
{
    public static (string Text, IReadOnlyList<ColorSpan> Colors) Read(string marked)
    {
        var text = new StringBuilder();
        var spans = new List<ColorSpan>();
        var open = new Stack<(int Start, SKColor Color)>();
        int done = 0;
        foreach (Match tag in ColorTag().Matches(marked))
        {
            bool isEnd = !tag.Groups["color"].Success;
            SKColor color = default;
            // A skipped tag does not move done, so a stray end or an unknown colour stays in the
            // text as written.
            if (isEnd ? open.Count == 0 : !StyleText.TryColor(tag.Groups["color"].Value, out color)) continue;

            text.Append(marked, done, tag.Index - done);
            done = tag.Index + tag.Length;
            if (!isEnd)
            {
                open.Push((text.Length, color));
                continue;
            }
            (int start, color) = open.Pop();
            // Inner colours end first, and of two spans the later one wins.
            spans.Insert(0, new ColorSpan(start, text.Length - start, color));
        }
        text.Append(marked, done, marked.Length - done);
        // Tags never closed reach to the end; the stack gives the innermost first, as above.
        foreach ((int start, SKColor color) in open) spans.Insert(0, new ColorSpan(start, text.Length - start, color));
        return (text.ToString(), spans);
    }

    [GeneratedRegex("""<color=(?<color>[^>]+)>|</color>""", RegexOptions.IgnoreCase)]
    private static partial Regex ColorTag();
}
