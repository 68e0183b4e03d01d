namespace Tessary.Core;

/// <summary>Chinese input methods type numbers in characters of their own, such as １２．５ or 12。5.</summary>
public static class TypedNumber
{
    /// <summary>The same text with the digits, point and minus that a number is read by.</summary>
    public static string Plain(string typed) => string.Create(typed.Length, typed, static (plain, typed) =>
    {
        for (int i = 0; i < plain.Length; i++) plain[i] = Plain(typed[i]);
    });

    private static char Plain(char typed) => typed switch
    {
        '．' or '。' or '｡' => '.',
        '－' or '−' => '-',
        _ when char.IsDigit(typed) => (char)('0' + (int)char.GetNumericValue(typed)),
        _ => typed,
    };
}
