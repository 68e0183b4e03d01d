/*
 * Reads a decimal or hexadecimal integer from a position in a text and gives its value with the
 * index after its last digit, or null when no digit stands there or the number is too large.
 */
namespace Tessary.SvgEngine;

/// <summary>One integer read from a text, and where it ended.</summary>
public sealed class IntegerParser(long value, int pos)
{
    public int getEndPos() => pos;

    /// <summary>The low 32 bits, so colours above 7FFFFFFF keep their pattern.</summary>
    public int Value => unchecked((int)value);

    public static IntegerParser? parseInt(string input, int startpos, int len, bool includeSign)
    {
        int at = startpos;
        if (at >= len) return null;
        bool isNegative = includeSign && input[at] == '-';
        if (isNegative || includeSign && input[at] == '+') at++;

        int first = at;
        long value = 0;
        for (; at < len && char.IsAsciiDigit(input[at]); at++)
        {
            value = value * 10 + (input[at] - '0');
            // Checked at each digit, so the long can't overflow; -2147483648 passes, 2147483648
            // does not.
            if (isNegative ? -value < int.MinValue : value > int.MaxValue) return null;
        }
        return at == first ? null : new(isNegative ? -value : value, at);
    }

    public static IntegerParser? parseHex(string input, int startpos, int len)
    {
        int at = startpos;
        long value = 0;
        for (; at < len && char.IsAsciiHexDigit(input[at]); at++)
        {
            value = value * 16 + CSSTextScanner.hexChar(input[at]);
            // A ninth digit is refused only if it passes 32 bits: 000000001 gives 1.
            if (value > 0xFFFFFFFF) return null;
        }
        return at == startpos ? null : new(value, at);
    }
}
