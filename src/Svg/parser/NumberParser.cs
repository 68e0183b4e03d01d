/*
 * Turns decimal text into a float by collecting up to 18 significant digits in a long beside a
 * separate power of ten, then multiplying by a table entry. parseNumber drives the work, with
 * TryReadExponent for an exponent part and Scale for the last step. The position lives in the
 * instance, so getEndPos must be called after parseNumber and before the next number is read.
 */
namespace Tessary.SvgEngine;

/// <summary>Reads SVG numbers: the same under every culture and without allocating.</summary>
public sealed class NumberParser
{
    // What 64 bits hold; further digits are far beyond a float's precision, and count as zeroes.
    private const int MostDigits = 18;

    private static readonly float[] positivePowersOf10 = [.. Enumerable.Range(0, 39).Select(i => (float)Math.Pow(10, i))];
    private static readonly float[] negativePowersOf10 = [.. Enumerable.Range(0, 39).Select(i => (float)Math.Pow(10, -i))];

    private int pos;

    public int getEndPos() => pos;

    /// <summary>NaN when no number starts there or it does not fit a float.</summary>
    public float parseNumber(string input, int startpos, int len)
    {
        pos = startpos;
        if (pos >= len) return float.NaN;
        bool isNegative = input[pos] == '-';
        if (isNegative || input[pos] == '+') pos++;
        if (pos >= len) return float.NaN;

        int start = pos;
        long significand = 0;
        int digits = 0, leadingZeroes = 0, trailingZeroes = 0, point = -1;
        for (; pos < len; pos++)
        {
            char c = input[pos];
            if (c == '0' || char.IsAsciiDigit(c) && digits + trailingZeroes >= MostDigits)
            {
                if (digits == 0) leadingZeroes++;
                else trailingZeroes++;
            }
            else if (c is >= '1' and <= '9')
            {
                // Zeroes count only once a digit follows them.
                for (; trailingZeroes > 0; trailingZeroes--, digits++) significand *= 10;
                significand = significand * 10 + (c - '0');
                digits++;
            }
            else if (c == '.' && point < 0) point = pos - start;
            else break;
        }

        if (digits == 0)
        {
            // A lone sign or point has no digit and is no number.
            if (leadingZeroes == 0) return float.NaN;
            digits = 1;
        }
        // 0.0120 has its point at 1, two leading zeroes and the digits 12, so the exponent is 1 -
        // 2 - 2 = -3 and the result 0.012. Without a point, 1200 is 12 with exponent 2.
        int exponent = point >= 0 ? point - leadingZeroes - digits : trailingZeroes;
        if (pos < len && input[pos] is 'e' or 'E' && !TryReadExponent(input, len, ref exponent)) return float.NaN;
        // digits is at least 1, so an exponent that passes is at most 38, the last index of the
        // power table.
        if (digits + exponent > 39) return float.NaN;
        if (digits + exponent < -44) return 0;

        float value = Scale(significand, exponent);
        return isNegative ? -value : value;
    }

    // Leaves an "e" that begins a unit, as in 1em, where it is.
    private bool TryReadExponent(string input, int len, ref int exponent)
    {
        int at = pos + 1;
        if (at == len) return false;
        bool isNegative = input[at] == '-';
        if (isNegative || input[at] == '+') at++;
        else if (!char.IsAsciiDigit(input[at])) return true;

        int first = at, value = 0;
        for (; at < len && char.IsAsciiDigit(input[at]); at++)
        {
            if (value > 214748364) return false;
            value = value * 10 + (input[at] - '0');
        }
        // A sign without digits, as in 2e+, makes the whole number NaN.
        if (at == first || value < 0) return false;
        pos = at;
        exponent = isNegative ? exponent - value : exponent + value;
        return true;
    }

    private static float Scale(float significand, int exponent)
    {
        if (significand == 0 || exponent == 0) return significand;
        if (exponent > 0) return significand * positivePowersOf10[exponent];
        // The table ends at 10^-38, so smaller powers take two steps: 1e-40 is 1 * 1e-20, then *
        // 10^-20.
        if (exponent < -38)
        {
            significand *= 1e-20f;
            exponent += 20;
            if (exponent < -38) return 0;
        }
        return significand * negativePowersOf10[-exponent];
    }
}
