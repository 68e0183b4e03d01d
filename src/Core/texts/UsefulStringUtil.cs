using System.Globalization;
using System.Text;

namespace Tessary.Core;

/// <summary>Short previews of long names, for the titles of monitors.</summary>
public static class UsefulStringUtil
{
    private const string ZeroWidthJoiner = "\u200D";

    /// <summary>How wide one text element shows: 1 for plain Latin, 2 for most others.</summary>
    public static int GetByteLength(string ch)
    {
        if (ch == ZeroWidthJoiner) return 0;
        return Encoding.UTF8.GetByteCount(ch) <= 1 ? 1 : 2;
    }

    public static string GetPreViewText(string input, int limitByteNum) => GetPreViewText(input, limitByteNum, limitByteNum);

    /// <summary>Keeps the head and the tail within their widths and puts "..." for what lies between.</summary>
    public static string GetPreViewText(string input, int headByteNum, int tailByteNum)
    {
        string[] elements = SplitElements(input);
        int headEnd = 0;
        for (int width = 0; headEnd < elements.Length; headEnd++)
        {
            width += GetByteLength(elements[headEnd]);
            if (width > headByteNum) break;
        }

        int tailStart = elements.Length;
        for (int width = 0; tailStart > headEnd; tailStart--)
        {
            width += GetByteLength(elements[tailStart - 1]);
            if (width > tailByteNum) break;
        }

        if (tailStart - headEnd <= 1) return input;
        return string.Concat(elements[..headEnd]) + "..." + string.Concat(elements[tailStart..]);
    }

    /// <summary>Joined emoji are cut at their joiners, so a preview never grows too wide for them.</summary>
    private static string[] SplitElements(string input)
    {
        var elements = new List<string>();
        TextElementEnumerator walker = StringInfo.GetTextElementEnumerator(input);
        while (walker.MoveNext())
        {
            string[] parts = walker.GetTextElement().Split(ZeroWidthJoiner);
            for (int i = 0; i < parts.Length; i++)
            {
                if (i > 0) elements.Add(ZeroWidthJoiner);
                if (parts[i].Length > 0) elements.Add(parts[i]);
            }
        }

        return [.. elements];
    }
}
