/*
 * Arithmetic reads both operands as doubles, with 0 for what is no number, and returns a new
 * value. Remainder and comparison first try a quick path that looks only at the stored bits; it
 * can succeed for numbers and for texts whose number WithNumber has stored. What it refuses goes
 * to slower code that looks at the type, reads texts and, when the two aren't both numbers,
 * compares what they are written as. So the quick path must refuse whatever the slow one would
 * answer differently.
 */
using System.Runtime.CompilerServices;

namespace Tessary.VM;

/// <summary>Arithmetic and comparison as children meet them in the operator blocks.</summary>
internal readonly partial struct DataStruct
{
    /// <summary>
    /// The result is a Double even for two Longs, so whole results are sure to be exact only up to
    /// 2^53. A word counts as 0: "abc" + 5 gives 5.
    /// </summary>
    public static DataStruct operator +(in DataStruct a, in DataStruct b) => new(a.DoubleValue + b.DoubleValue);

    public static DataStruct operator -(in DataStruct a, in DataStruct b) => new(a.DoubleValue - b.DoubleValue);

    public static DataStruct operator *(in DataStruct a, in DataStruct b) => new(a.DoubleValue * b.DoubleValue);

    /// <summary>
    /// A zero divisor throws nothing: 1 / 0 gives Infinity and 0 / 0 gives NaN, which the next
    /// calculation reads as 0.
    /// </summary>
    public static DataStruct operator /(in DataStruct a, in DataStruct b) => new(a.DoubleValue / b.DoubleValue);

    public static DataStruct operator -(in DataStruct a) => new(-a.DoubleValue);

    /// <summary>The result has the sign of the divisor; whole operands give a Long.</summary>
    public static DataStruct operator %(in DataStruct a, in DataStruct b)
    {
        if (a.HasWhole(out long x) && b.HasWhole(out long y) && y > 0)
        {
            // C# gives the remainder the sign of the dividend, and y is positive here: -7 % 3 is
            // -1, which becomes 2.
            long remainder = x % y;
            return new(remainder < 0 ? remainder + y : remainder);
        }

        double divisor = b.DoubleValue;
        if (divisor == 0) return new(double.NaN);
        // Whole operands that the quick path refused, such as Booleans or Longs from 2^53 up, are
        // worked out in 64 bits, because a double would lose the last digits of large ones.
        if (a.IsLong && b.IsLong) return WholeRemainder(a.LongValue, b.LongValue);
        double rest = a.DoubleValue % divisor;
        // 5.5 % -2 leaves 1.5, and adding the divisor gives -0.5.
        if ((rest > 0 && divisor < 0) || (rest < 0 && divisor > 0)) rest += divisor;
        return new(rest);
    }

    public static bool operator ==(in DataStruct a, in DataStruct b)
    {
        // Infinities go to SlowEquals, which compares them by their texts: the text "1e999" reads
        // as Infinity but doesn't equal it.
        if (a.HasNumber(out double x) && b.HasNumber(out double y) && double.IsFinite(x) && double.IsFinite(y)) return x == y;
        return SlowEquals(a, b);
    }

    public static bool operator !=(in DataStruct a, in DataStruct b) => !(a == b);

    public static bool operator <(in DataStruct a, in DataStruct b) =>
        a.HasNumber(out double x) && b.HasNumber(out double y) ? x < y : Compare(a, b) < 0;

    public static bool operator >(in DataStruct a, in DataStruct b) =>
        a.HasNumber(out double x) && b.HasNumber(out double y) ? x > y : Compare(a, b) > 0;

    /// <summary>
    /// Negating works because no pair is left without an order: HasNumber refuses NaN, and Compare
    /// counts it as 0.
    /// </summary>
    public static bool operator <=(in DataStruct a, in DataStruct b) => !(a > b);

    public static bool operator >=(in DataStruct a, in DataStruct b) => !(a < b);

    /// <summary>Quick, but false as well for numbers that take a closer look. Never gives NaN.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private bool HasNumber(out double value)
    {
        value = _reference == Long ? _bits : RawDouble;
        // The type must be checked too: the bits of a list or of Undefined are 0 and would pass
        // for the number 0.
        return !double.IsNaN(value) && (IsNumberType || IsString); // an unread text keeps a NaN
    }

    /// <summary>Quick, but false as well for whole numbers that take a closer look.</summary>
    private bool HasWhole(out long value)
    {
        const double exactBelow = 1L << 53;
        double number = _reference == Long ? _bits : RawDouble;
        value = (long)number;
        // From 2^53 up a double may stand for several whole numbers, so those are refused. A text
        // like "4.0" is refused because IsLong doesn't count it as whole, and its remainder has to
        // be a Double.
        return value == number && Math.Abs(number) < exactBelow && (IsNumberType || (IsString && !Text.Contains('.')));
    }

    public bool Equals(DataStruct other) => this == other;

    public override bool Equals(object? obj) => obj is DataStruct other && this == other;

    /// <summary>
    /// Values therefore can't be keys of a Dictionary or members of a HashSet, which ask for this
    /// hash.
    /// </summary>
    public override int GetHashCode() =>
        throw new NotSupportedException("Equality of values is not transitive (true equals 1 and the text \"true\"): no hash fits it.");

    /// <summary>The functions of the maths block; angles are in degrees.</summary>
    public DataStruct Mathop(string name)
    {
        const double Radian = Math.PI / 180;
        // Never NaN: a word counts as 0, so its "ln" is -Infinity. Outside the range of a function
        // the result is NaN, as for "sqrt" of -1.
        double x = DoubleValue;
        switch (name)
        {
            case "abs": return new(Math.Abs(x));
            case "floor": return new(Math.Floor(x));
            case "ceiling": return new(Math.Ceiling(x));
            case "sqrt": return new(Math.Sqrt(x));
            case "sin": return new(Math.Sin(x * Radian));
            case "cos": return new(Math.Cos(x * Radian));
            case "tan": return new(Math.Tan(x * Radian));
            case "asin": return new(Math.Asin(x) / Radian);
            case "acos": return new(Math.Acos(x) / Radian);
            case "atan": return new(Math.Atan(x) / Radian);
            case "ln": return new(Math.Log(x));
            case "log": return new(Math.Log10(x));
            case "e ^": return new(Math.Pow(Math.E, x));
            case "10 ^": return new(Math.Pow(10, x));
            default:
                ScriptLog.Error($"Operator {name} is unknown!");
                return new(double.NaN);
        }
    }

    private static DataStruct WholeRemainder(long a, long b)
    {
        if (b == 0) return new(double.NaN); // a text such as 4e-1 holds no point, so it counts as whole
        if (b == -1) return new(0L);        // the smallest number overflows here
        long rest = a % b;
        // 7 % -3 leaves 1, which becomes -2; -7 % -3 leaves -1, which has the sign of the divisor
        // already.
        if ((rest < 0 && b > 0) || (rest > 0 && b < 0)) rest += b;
        return new(rest);
    }

    [MethodImpl(MethodImplOptions.NoInlining)]
    private static bool SlowEquals(in DataStruct a, in DataStruct b)
    {
        if (a.IsString && b.IsString && a.Text == b.Text) return true;
        if (a.TryReadNumber(out double x) && b.TryReadNumber(out double y))
        {
            // Two Double NaN are equal here, unlike with == on doubles, since both are written as
            // "NaN".
            return double.IsFinite(x) && double.IsFinite(y) ? x == y : a.ToString() == b.ToString();
        }

        // A word is never what a number would be written as.
        if ((a.IsString && IsFinite(b)) || (b.IsString && IsFinite(a))) return false;
        // Booleans and lists can get here: true equals the text "TRUE", and a list holding just 5
        // equals the number 5.
        return EqualsIgnoringCase(a.ToString(), b.ToString());

        static bool IsFinite(in DataStruct value) => value.IsNumberType && !value.IsInfinity && !value.IsNaN;
    }

    /// <summary>True when the value is a number in the sense of <see cref="IsNumber"/>; a Double NaN is one.</summary>
    private bool TryReadNumber(out double value)
    {
        value = Type switch
        {
            EDataType.Boolean or EDataType.Long => _bits,
            EDataType.Double => RawDouble,
            EDataType.String => StrictNumber,
            _ => double.NaN,
        };
        return !double.IsNaN(value) || Type == EDataType.Double;
    }

    private static int Compare(in DataStruct a, in DataStruct b)
    {
        if (a.TryReadNumber(out double x) && b.TryReadNumber(out double y))
        {
            // With NaN as 0 any two numbers have an order: NaN < 1 holds.
            return (double.IsNaN(x) ? 0 : x).CompareTo(double.IsNaN(y) ? 0 : y);
        }

        return CompareTexts(a.ToString(), b.ToString(), ignoreCase: a.IsString && b.IsString);
    }

    /// <summary>Letters in alphabetical order, a small letter before its capital, whatever the machine's language.</summary>
    private static int CompareTexts(string a, string b, bool ignoreCase)
    {
        int length = Math.Min(a.Length, b.Length);
        int caseOrder = 0;
        for (int i = 0; i < length; i++)
        {
            if (a[i] == b[i]) continue;
            int order = char.ToLowerInvariant(a[i]) - char.ToLowerInvariant(b[i]);
            if (order != 0) return order;
            // Only the first difference in case is kept, and it counts only when letters and
            // lengths agree. For "a" and "A" it is 65 - 97 = -32, so "a" comes first.
            if (caseOrder == 0) caseOrder = b[i] - a[i];
        }

        if (a.Length != b.Length) return a.Length - b.Length;
        return ignoreCase ? 0 : caseOrder;
    }

    private static bool EqualsIgnoringCase(string a, string b) =>
        a.Length == b.Length && CompareTexts(a, b, ignoreCase: true) == 0;
}
