using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Tessary.Core;

internal static partial class ClassExtensions
{
    public static void Append2DigitsZeroPadded(this StringBuilder builder, int number) => AppendDigits(builder, number, 10);

    public static void Append3DigitsZeroPadded(this StringBuilder builder, int number) => AppendDigits(builder, number, 100);

    public static void Append4DigitsZeroPadded(this StringBuilder builder, int number) => AppendDigits(builder, number, 1000);

    /// <summary>After such a failure nothing can be trusted, so nobody may catch it and go on.</summary>
    public static bool MustBeRethrownImmediately(this Exception? exception) => exception is StackOverflowException or OutOfMemoryException;

    /// <summary>Turns escapes such as "\u4F60" into the characters that they stand for.</summary>
    public static string ConvertUnicodeToUtf8(this string? unicode) => string.IsNullOrEmpty(unicode)
        ? ""
        : UnicodeEscape().Replace(unicode, match => ((char)int.Parse(match.ValueSpan[2..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture)).ToString());

    /// <summary>The parts between delimiters without the blanks around them; empty ones are left out.</summary>
    public static string[] SplitAndTrimTokens(this string? value, char delimiter) =>
        value?.Split(delimiter, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) ?? [];

    private static void AppendDigits(StringBuilder builder, int number, int place)
    {
        for (; place > 0; place /= 10) builder.Append((char)('0' + number / place % 10));
    }

    [GeneratedRegex(@"\\[uU][0-9a-fA-F]{4}")]
    private static partial Regex UnicodeEscape();
}
