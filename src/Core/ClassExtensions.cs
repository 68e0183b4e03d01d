using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace Tessary.Core;

public static partial class ClassExtensions
{
    /// <summary>Turns escapes such as "\u4F60" into the characters that they stand for.</summary>
    public static string ConvertUnicodeToUtf8(this string? unicode) =>
        UnicodeEscape().Replace(unicode ?? "", escape => ((char)Convert.ToUInt16(escape.Value[2..], fromBase: 16)).ToString());

    /// <summary>The parts between delimiters without the blanks around them; empty ones are left out.</summary>
    public static string[] SplitAndTrimTokens(this string? value, char delimiter) =>
        value?.Split(delimiter, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) ?? [];

    public static void Append2DigitsZeroPadded(this StringBuilder builder, int number) =>
        builder.Append(CultureInfo.InvariantCulture, $"{number % 100:D2}");

    public static void Append3DigitsZeroPadded(this StringBuilder builder, int number) =>
        builder.Append(CultureInfo.InvariantCulture, $"{number % 1000:D3}");

    public static void Append4DigitsZeroPadded(this StringBuilder builder, int number) =>
        builder.Append(CultureInfo.InvariantCulture, $"{number % 10000:D4}");

    /// <summary>True for failures after which nothing can be repaired.</summary>
    public static bool MustBeRethrownImmediately(this Exception? exception) =>
        exception is StackOverflowException or ThreadAbortException or OutOfMemoryException;

    [GeneratedRegex(@"\\[uU][0-9a-fA-F]{4}")]
    private static partial Regex UnicodeEscape();
}
