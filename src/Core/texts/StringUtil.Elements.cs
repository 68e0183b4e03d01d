using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Tessary.Core;

/// <summary>Texts cut and counted by what readers see as one character.</summary>
public static partial class StringUtil
{
    /// <summary>At most <paramref name="length"/> units from the start on, without half a character at either end.</summary>
    public static string UnicodeSafeSubstring(string str, int startIndex, int length)
    {
        ArgumentNullException.ThrowIfNull(str);
        if (startIndex < 0 || startIndex > str.Length) throw new ArgumentOutOfRangeException(nameof(startIndex));
        if (length < 0 || startIndex + (long)length > str.Length) throw new ArgumentOutOfRangeException(nameof(length));
        var result = new StringBuilder(length);
        var elements = StringInfo.GetTextElementEnumerator(str, startIndex);
        while (result.Length < length && elements.MoveNext())
        {
            string element = elements.GetTextElement();
            if (result.Length == 0 && IsRestOfCharacter(element[0])) continue;
            if (result.Length + element.Length <= length) result.Append(element);
        }

        return result.ToString();
    }

    /// <summary>A picture put into a text by a tag counts as one.</summary>
    public static int EmojisStringLength(string txt) => new StringInfo(SpriteTag().Replace(txt, "-")).LengthInTextElements;

    /// <summary>A part of a text, counted as <see cref="EmojisStringLength"/> does.</summary>
    public static string EmojisSubString(string txt, int startIndex, int length)
    {
        var units = new List<string>();
        int end = 0;
        foreach (Match tag in SpriteTag().Matches(txt))
        {
            AddElements(txt[end..tag.Index]);
            units.Add(tag.Value);
            end = tag.Index + tag.Length;
        }

        AddElements(txt[end..]);
        return string.Concat(units.Skip(startIndex).Take(length));

        void AddElements(string text)
        {
            var elements = StringInfo.GetTextElementEnumerator(text);
            while (elements.MoveNext()) units.Add(elements.GetTextElement());
        }
    }

    private static bool IsRestOfCharacter(char first) => char.IsLowSurrogate(first) || CharUnicodeInfo.GetUnicodeCategory(first)
        is UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark;

    [GeneratedRegex(@"<sprite index=\d+>")]
    private static partial Regex SpriteTag();
}
