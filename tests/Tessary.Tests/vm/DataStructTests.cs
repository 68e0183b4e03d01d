/*
 * Checks how a DataStruct reads, rounds, writes, compares, joins and saves its value, and how Cast
 * turns one into a list position. The tests share no state and can run in any order. Rows hold raw
 * objects, because attributes cannot hold a DataStruct; where the kind matters, Value converts
 * them by their runtime type, so 5 and "5" reach the code as a number and as text. Results are
 * mostly compared as text, which checks the value and its written form at once.
 */
using System.Globalization;
using Tessary.Core;
using Tessary.VM;

namespace Tessary.Tests.VM;

public class DataStructTests
{
    [Theory]
    [InlineData("0xFF", 255.0)]
    [InlineData("0xFFFFFFFF", -1.0)]
    [InlineData("0X1F", null)]
    [InlineData("0x", null)]
    [InlineData("0x-1", null)]
    [InlineData("0x100000000", double.PositiveInfinity)]
    [InlineData("1,000", 1000.0)]
    [InlineData(" 12 ", 12.0)]
    [InlineData("-.5e1", -5.0)]
    [InlineData("1e400", double.PositiveInfinity)]
    [InlineData("-1e400", double.NegativeInfinity)]
    [InlineData(" Infinity", double.PositiveInfinity)]
    [InlineData("infinity", null)]
    [InlineData("∞", null)]
    [InlineData("NaN", null)]
    [InlineData("", null)]
    [InlineData("12 apples", null)]
    [InlineData("－１２．５", -12.5)]
    [InlineData("3。5", 3.5)]
    [InlineData("１２个", null)]
    public void A_text_reads_as_a_number(string text, double? expected)
    {
        // An expected null stands for text that is no number: it must read as 0 and also deny
        // being a number. A hex value past 32 bits still counts as a number, but an infinite one,
        // while 0xFFFFFFFF wraps to -1.
        DataStruct value = text;
        Assert.Equal(expected ?? 0, value.DoubleValue);
        Assert.Equal(expected != null, value.IsNumber);
    }

    [Theory]
    [InlineData(2.5, 3)]
    [InlineData(-2.5, -2)]
    [InlineData(1e30, long.MaxValue)]
    [InlineData(double.NegativeInfinity, long.MinValue)]
    [InlineData(double.NaN, 0)]
    public void A_fraction_rounds_to_a_whole_number(double value, long expected)
    {
        // Halves go up, not away from zero, so 2.5 gives 3 but -2.5 gives -2. Values beyond the
        // range of long stop at its ends, and NaN gives 0. The next line expects the same when the
        // number arrives as text.
        Assert.Equal(expected, new DataStruct(value).LongValue);
        Assert.Equal(expected, new DataStruct(value.ToString(CultureInfo.InvariantCulture)).LongValue);
    }

    [Theory]
    [InlineData(0.1 + 0.2, "0.3")]
    [InlineData(3.0, "3")]
    [InlineData(-0.0, "0")]
    [InlineData(100000000000001.0, "100000000000001")]
    [InlineData(1e15, "1E+15")]
    [InlineData(0.0001, "0.0001")]
    [InlineData(0.00001, "1E-05")]
    [InlineData(-1.5e300, "-1.5E+300")]
    [InlineData(double.NaN, "NaN")]
    [InlineData(double.NegativeInfinity, "-Infinity")]
    public void A_number_is_written_with_15_digits_in_every_language(double value, string expected)
    {
        CultureInfo before = CultureInfo.CurrentCulture;
        try
        {
            // A comma and a "~" for minus reveal any use of the current culture: -1.5e300 would
            // come out as "~1,5E+300". The culture outlives the test on its thread, hence the
            // finally.
            CultureInfo.CurrentCulture = new CultureInfo("en") { NumberFormat = { NumberDecimalSeparator = ",", NegativeSign = "~" } };
            Assert.Equal(expected, new DataStruct(value).ToString());
        }
        finally
        {
            CultureInfo.CurrentCulture = before;
        }
    }

    /// <summary>
    /// Two values that both read as numbers compare as numbers, so "10" is above "9"; otherwise
    /// they compare as text without regard to case. "0X1F" is no number, so it equals "0x1f" only
    /// as text. NaN equals itself and sorts below 1, unlike a plain double.
    /// </summary>
    public static TheoryData<object, char, object> Comparisons => new()
    {
        { "1.0", '=', 1 }, { " 1", '=', 1 }, { true, '=', 1 }, { "true", '=', true }, { "ABC", '=', "abc" }, { "0X1F", '=', "0x1f" },
        { double.NaN, '=', double.NaN }, { "NaN", '=', double.NaN }, { "Infinity", '=', double.PositiveInfinity },
        { "10", '>', "9" }, { "apple", '<', "Banana" }, { 5, '<', "abc" }, { "", '<', 0 }, { 1, '>', double.NaN },
        { "zebra", '>', "Apple" }, { 2.5, '>', "2" }, { "１２", '=', 12 },
    };

    [Theory]
    [MemberData(nameof(Comparisons))]
    public void Values_compare(object a, char relation, object b)
    {
        DataStruct left = Value(a), right = Value(b);
        // One relation fixes the result of all six operators, so a row also proves that exactly
        // one of <, == and > holds.
        Assert.Equal((relation == '<', relation == '=', relation == '>'), (left < right, left == right, left > right));
        Assert.Equal((relation != '>', relation != '=', relation != '<'), (left <= right, left != right, left >= right));
    }

    [Theory]
    [InlineData(-7, 3, "2", "Long")]
    [InlineData(7, -3, "-2", "Long")]
    [InlineData(-5.5, 2, "0.5", "Double")]
    [InlineData(5.5, -2, "-0.5", "Double")]
    [InlineData(7, 0, "NaN", "Double")]
    [InlineData(5, "4e-1", "NaN", "Double")]
    [InlineData("１２。５", 5, "2.5", "Double")]
    [InlineData(long.MinValue, -1, "0", "Long")]
    [InlineData(-5e12, 7, "2", "Long")]
    [InlineData(9007199254740993, 2, "1", "Long")] // no Double holds it
    public void Remainders_have_the_sign_of_the_divisor(object a, object b, string expected, string type)
    {
        // C# gives -7 % 3 as -1, so the divisor is added to reach 2. Whole doubles such as -5e12
        // count as Long. long.MinValue % -1 would throw in plain C#, yet 0 is expected.
        DataStruct rest = Value(a) % Value(b);
        Assert.Equal((expected, type), (rest.ToString(), rest.Type.ToString()));
    }

    /// <summary>
    /// Comparing the written form hides the last bits: Math.Sin of 30 degrees is
    /// 0.49999999999999994, which 15 digits turn into 0.5. Names must match in case, so "Sqrt"
    /// gives NaN even for 4.
    /// </summary>
    [Theory]
    [InlineData("sin", 30, "0.5")]
    [InlineData("tan", 45, "1")]
    [InlineData("acos", 0, "90")]
    [InlineData("ln", 1, "0")]
    [InlineData("log", 1000, "3")]
    [InlineData("e ^", 0, "1")]
    [InlineData("10 ^", 2, "100")]
    [InlineData("ceiling", -1.5, "-1")]
    [InlineData("sqrt", -1, "NaN")]
    [InlineData("Sqrt", 4, "NaN")]
    public void Maths_functions_work_in_degrees(string name, double operand, string expected) =>
        Assert.Equal(expected, new DataStruct(operand).Mathop(name).ToString());

    /// <summary>
    /// Text holds whenever it is not empty, even "false" and "0"; a number holds unless it is 0 or
    /// NaN.
    /// </summary>
    [Theory]
    [InlineData("false", true)]
    [InlineData("0", true)]
    [InlineData("", false)]
    [InlineData(double.NaN, false)]
    [InlineData(double.PositiveInfinity, true)]
    [InlineData(0, false)]
    public void Conditions_hold(object value, bool expected) => Assert.Equal(expected, Value(value).BooleanValue);

    [Fact]
    public void Lists_join_letters_closely_and_words_with_spaces_and_copies_are_independent()
    {
        var letters = new DataStruct(new List<DataStruct> { "a", "b" });
        DataStruct copy = letters.Copy();
        // If the copy shared its list, the first text would change too. The added 1 is a number,
        // not a one-letter text, so the copy is joined with spaces.
        copy.ListValue!.Add(1);
        Assert.Equal(("ab", "a b 1", ""), (letters.ToString(), copy.ToString(), new DataStruct(new List<DataStruct>()).ToString()));
        Assert.Equal(12, new DataStruct(new List<DataStruct> { "1", "2" }).DoubleValue);
    }

    /// <summary>
    /// Items of a list are saved as text, and so is infinity, which JSON has no number for. The
    /// date must stay the text it was, and 9007199254740993 would lose its last digit as a double.
    /// </summary>
    [Theory]
    [InlineData("3.14", "3.14")]
    [InlineData("3000000000", "3000000000")]
    [InlineData("9007199254740993", "9007199254740993")]
    [InlineData("100.0", "100.0")]
    [InlineData("true", "true")]
    [InlineData("\"2020-01-01T00:00:00\"", "\"2020-01-01T00:00:00\"")]
    [InlineData("[1,\"x\",2.5]", "[\"1\",\"x\",\"2.5\"]")]
    [InlineData("1e999", "\"Infinity\"")]
    [InlineData("100000000000000000000", "1E+20")]
    public void Saved_values_come_back_whole(string json, string saved) =>
        Assert.Equal(saved, DataStruct.FromJson(JsonExtension.Parse(json)).ToJson()!.ToString(Newtonsoft.Json.Formatting.None));

    /// <summary>
    /// Positions count from 1 in the value and from 0 in the result; -1 means no place and -2 the
    /// whole list. Fractions are cut, not rounded: 1.9 gives 1, hence index 0. A single item makes
    /// "any" predictable.
    /// </summary>
    [Theory]
    [InlineData("all", 3, -2)]
    [InlineData("last", 3, 2)]
    [InlineData("last", 0, -1)]
    [InlineData("random", 0, -1)]
    [InlineData("any", 1, 0)]
    [InlineData("LAST", 3, -1)]
    [InlineData(1.9, 3, 0)]
    [InlineData("3", 3, 2)]
    [InlineData(4, 3, -1)]
    [InlineData(0, 3, -1)]
    [InlineData(1e20, 3, -1)]
    public void A_value_names_a_place_in_a_list(object index, int length, int expected) =>
        Assert.Equal(expected, Cast.ToListIndex(Value(index), length));

    /// <summary>
    /// The arms have no common type, so each is converted to DataStruct on its own and an int is
    /// not widened to double first. Anything else must be a string, or the cast throws.
    /// </summary>
    private static DataStruct Value(object value) => value switch
    {
        int whole => whole,
        long whole => whole,
        double fraction => fraction,
        bool truth => truth,
        _ => (string)value,
    };
}
