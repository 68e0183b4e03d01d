using System.Text;

namespace Tessary.Core;

public static partial class StringUtil
{
    public static string withoutTrailingDigits(string s) => s.TrimEnd('0', '1', '2', '3', '4', '5', '6', '7', '8', '9');

    /// <summary>The name itself while it is free, else the name with the smallest free number from 2 on.</summary>
    public static string unusedName(string name, IEnumerable<string> existingNames)
    {
        var taken = new HashSet<string>(existingNames);
        if (!taken.Contains(name)) return name;
        string stem = withoutTrailingDigits(name);
        for (int number = 2; ; number++)
        {
            if (!taken.Contains(stem + number)) return stem + number;
        }
    }

    /// <summary>The text before the first separator and the text after it; the second is null when there is none.</summary>
    public static string?[] SplitFirst(string text, string separator)
    {
        int at = text.IndexOf(separator, StringComparison.Ordinal);
        return at < 0 ? [text, null] : [text[..at], text[(at + 1)..]];
    }

    /// <summary>Old project files name their variables so: "a&lt;b" is known as "altb".</summary>
    public static string ReplaceUnsafeChars(string unsafeStr) => unsafeStr
        .Replace("<", "lt").Replace(">", "rt").Replace("&", "amp").Replace("'", "apos").Replace("\"", "quot");

    public static string ReplaceUnsafeChars(string[] unsafeStr) => ReplaceUnsafeChars(string.Join(",", unsafeStr));

    public static string GetUTF8StringWithoutBOM(byte[] data)
    {
        ReadOnlySpan<byte> bytes = data;
        return Encoding.UTF8.GetString(bytes.StartsWith(Encoding.UTF8.Preamble) ? bytes[3..] : bytes);
    }
}
