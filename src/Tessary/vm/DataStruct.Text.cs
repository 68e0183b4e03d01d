/*
 * Writes values as text and reads numbers from text, independent of the machine's culture. Reading
 * refuses most words at once, then tries hexadecimal, the infinities and decimal notation; a text
 * that fails there gets another try in the form that TypedNumber.Plain gives it. The caller
 * chooses whether failure shows as NaN or as 0. Conversions to whole numbers clamp what doesn't
 * fit instead of wrapping.
 */
using System.Globalization;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>Texts of values and the numbers that texts hold; the same on every machine.</summary>
internal readonly partial struct DataStruct
{
    // Whole numbers below this are written digit by digit; 1E+15 and up take an exponent.
    private const double FirstExponentNumber = 1e15;

    public override string ToString() => Type switch
    {
        EDataType.Boolean => _bits != 0 ? "true" : "false",
        EDataType.Long => _bits.ToString(CultureInfo.InvariantCulture),
        EDataType.Double => DoubleToText(RawDouble),
        EDataType.String => Text,
        EDataType.List => ListToText(Items),
        _ => "Undefined",
    };

    /// <summary>Strict reading gives NaN for what is no number, the lenient one 0.</summary>
    public static double ConvertToDouble(string? text, bool getRealValue)
    {
        double noNumber = getRealValue ? double.NaN : 0;
        // An 'I' may begin "Infinity", and characters from \x80 up may still become a number in
        // ReadTyped, so both go on.
        if (string.IsNullOrEmpty(text) || text[0] is > '9' and < '\x80' and not 'I') return noNumber; // words, quickly
        // 0x1F is 31. With a sign or a capital X the text goes on to the decimal parser, which
        // doesn't accept it.
        if (text.Length > 2 && text[0] == '0' && text[1] == 'x') return ReadHexadecimal(text.AsSpan(2), noNumber);

        ReadOnlySpan<char> trimmed = text.AsSpan().Trim();
        if (trimmed.IsEmpty) return noNumber;
        ReadOnlySpan<char> unsigned = trimmed[0] is '+' or '-' ? trimmed[1..] : trimmed;
        // TryParse would also take "NaN", and "infinity" in any case, so only texts with a digit
        // or point after the sign may reach it.
        if (unsigned.IsEmpty || !(char.IsAsciiDigit(unsigned[0]) || unsigned[0] == '.'))
        {
            return trimmed switch
            {
                "Infinity" => double.PositiveInfinity,
                "-Infinity" => double.NegativeInfinity,
                _ => ReadTyped(text, getRealValue),
            };
        }

        const NumberStyles Decimal = NumberStyles.Float | NumberStyles.AllowThousands;
        // Both "1,000" and "1e3" read as 1000.
        if (!double.TryParse(text, Decimal, CultureInfo.InvariantCulture, out double value)) return ReadTyped(text, getRealValue);
        return double.IsInfinity(value) ? Overflow(text) : value;
    }

    public static long ConvertToLong(string? text) =>
        string.IsNullOrEmpty(text) ? 0 : RoundToLong(ConvertToDouble(text, getRealValue: false));

    /// <summary>
    /// A plain cast would wrap: 3000000000 becomes 2147483647 here.
    /// </summary>
    public static int ConvertToInt(long value) => (int)Math.Clamp(value, int.MinValue, int.MaxValue);

    public static float ConvertToFloat(double value) => (float)value;

    /// <summary>An answer to a question may be typed with a Chinese input method.</summary>
    private static double ReadTyped(string text, bool getRealValue)
    {
        string plain = TypedNumber.Plain(text);
        // This ends the recursion: Plain must return the same object once nothing is left to
        // replace.
        if (!ReferenceEquals(plain, text)) return ConvertToDouble(plain, getRealValue);
        return getRealValue ? double.NaN : 0;
    }

    private static double ReadHexadecimal(ReadOnlySpan<char> digits, double noNumber)
    {
        foreach (char digit in digits)
        {
            if (!char.IsAsciiHexDigit(digit)) return noNumber;
        }

        // Leading zeros don't count towards the limit of eight digits.
        digits = digits.TrimStart('0');
        if (digits.IsEmpty) return 0;
        if (digits.Length > 8) return double.PositiveInfinity;
        // Eight digits fill all 32 bits, the sign included: 0xFFFFFFFF gives -1.
        return int.Parse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture);
    }

    private static double Overflow(string text) => text[0] == '-' ? double.NegativeInfinity : double.PositiveInfinity;

    /// <summary>
    /// The value must not be NaN, which would pass both comparisons below and end as the largest
    /// number; callers turn it into 0 first.
    /// </summary>
    private static long RoundToLong(double value)
    {
        // Halves go up: 2.5 becomes 3 and -2.5 becomes -2.
        double rounded = Math.Floor(value + 0.5);
        // Casts of what does not fit differ from machine to machine.
        if (rounded >= -9223372036854775808.0 && rounded < 9223372036854775808.0) return (long)rounded;
        return value < 0 ? long.MinValue : long.MaxValue;
    }

    private static string DoubleToText(double value)
    {
        if (value == Math.Truncate(value) && Math.Abs(value) < FirstExponentNumber)
        {
            return ((long)value).ToString(CultureInfo.InvariantCulture); // also makes -0 a plain 0
        }

        // Fifteen digits hide rounding errors: 0.1 + 0.2 is written as 0.3. NaN and the infinities
        // also come here.
        return value.ToString("G15", CultureInfo.InvariantCulture);
    }

    private static string ListToText(List<DataStruct> items)
    {
        // The texts "a" and "b" give "ab", but the Longs 1 and 2 give "1 2", since only items of
        // type String count as characters.
        bool onlyCharacters = items.TrueForAll(item => item.Type == EDataType.String && item.Text.Length == 1);
        return string.Join(onlyCharacters ? "" : " ", items);
    }
}
