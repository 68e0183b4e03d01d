using System.Globalization;
using System.Text.RegularExpressions;

namespace Tessary.Core;

public static partial class ClassExtensions
{
    /// <summary>Turns escapes such as "\u4F60" into the characters that they stand for.</summary>
    public static string ConvertUnicodeToUtf8(this string? unicode) => string.IsNullOrEmpty(unicode)
        ? ""
        : UnicodeEscape().Replace(unicode,
            match => ((char)int.Parse(match.ValueSpan[2..], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture)).ToString());

    /// <summary>The parts between delimiters without the blanks around them; empty ones are left out.</summary>
    public static string[] SplitAndTrimTokens(this string? value, char delimiter) =>
        value?.Split(delimiter, StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries) ?? [];

    [GeneratedRegex(@"\\[uU][0-9a-fA-F]{4}")]
    private static partial Regex UnicodeEscape();
}
