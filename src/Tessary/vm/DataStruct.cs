using System.Runtime.CompilerServices;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>
/// The one value of the block language. Assignment shares a list; whoever keeps a value that others
/// may change (a variable, a list item, an argument) stores <see cref="Copy"/> of it.
/// </summary>
internal readonly partial struct DataStruct : IEquatable<DataStruct>
{
    // Two fields fit into registers: loops run a third faster than with a third field for the type.
    private readonly object? _reference; // text, list, or the kind of a number or Boolean; null for Undefined
    private readonly long _bits;         // Boolean, Long, the bits of a Double, or those of the number that a text holds

    private static readonly Kind Boolean = new(EDataType.Boolean);
    private static readonly Kind Long = new(EDataType.Long);
    private static readonly Kind Double = new(EDataType.Double);

    // A text whose number nobody has read yet; the reading of a word is another NaN.
    private const long Unread = 0x7FF8_0000_0000_0001;

    public DataStruct(bool value) => (_reference, _bits) = (Boolean, value ? 1 : 0);

    public DataStruct(long value) => (_reference, _bits) = (Long, value);

    public DataStruct(double value) => (_reference, _bits) = (Double, BitConverter.DoubleToInt64Bits(value));

    public DataStruct(string? value) => (_reference, _bits) = (value ?? "", Unread);

    /// <summary>The given list itself becomes the value's list.</summary>
    public DataStruct(List<DataStruct> value) => _reference = value;

    private DataStruct(string text, double number) => (_reference, _bits) = (text, BitConverter.DoubleToInt64Bits(number));

    public static DataStruct Undefined => default;

    public static DataStruct EmptyString => new("");

    public static DataStruct Zero => new(0L);

    public static DataStruct True => new(true);

    public static DataStruct False => new(false);

    public EDataType Type => _reference switch
    {
        null => EDataType.Undefined,
        Kind kind => kind.Type,
        string => EDataType.String,
        _ => EDataType.List,
    };

    public bool IsUndefined => _reference == null;

    public bool IsBoolean => _reference == Boolean;

    public bool IsString => _reference is string;

    public bool IsList => _reference is List<DataStruct>;

    public bool IsNumberType => _reference == Double || _reference == Long;

    /// <summary>Booleans and texts that read as numbers count too; the text "NaN" does not.</summary>
    public bool IsNumber => Type switch
    {
        EDataType.Boolean or EDataType.Long or EDataType.Double => true,
        EDataType.String => !double.IsNaN(StrictNumber),
        _ => false,
    };

    /// <summary>Any text without a point counts as whole, even one that is no number.</summary>
    public bool IsLong => Type switch
    {
        EDataType.Boolean or EDataType.Long => true,
        EDataType.Double => double.IsInteger(RawDouble),
        EDataType.String => !TypedNumber.Plain(Text).Contains('.'),
        _ => false,
    };

    public bool IsNaN => Type switch
    {
        EDataType.Double => double.IsNaN(RawDouble),
        EDataType.String or EDataType.List => double.IsNaN(ConvertToDouble(ToString(), getRealValue: true)),
        _ => false,
    };

    public bool IsInfinity => Type switch
    {
        EDataType.Double => double.IsInfinity(RawDouble),
        EDataType.String or EDataType.List => double.IsInfinity(ConvertToDouble(ToString(), getRealValue: true)),
        _ => false,
    };

    /// <summary>Every text but the empty one is true, the texts "false" and "0" included.</summary>
    public bool BooleanValue => Type switch
    {
        EDataType.Boolean or EDataType.Long => _bits != 0,
        EDataType.Double => RawDouble is not (0 or double.NaN),
        EDataType.String => Text.Length > 0,
        _ => Type == EDataType.List,
    };

    /// <summary>Never NaN: what is no number reads as 0.</summary>
    public double DoubleValue
    {
        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        get
        {
            if (_reference != Double) return ReadDouble();
            double value = RawDouble;
            return double.IsNaN(value) ? 0 : value;
        }
    }

    /// <summary>Rounded, halves upwards, and held within 64 bits.</summary>
    public long LongValue => Type switch
    {
        EDataType.Boolean or EDataType.Long => _bits,
        EDataType.Double => double.IsNaN(RawDouble) ? 0 : RoundToLong(RawDouble),
        EDataType.Undefined => 0,
        EDataType.String => RoundToLong(ReadDouble()),
        _ => ConvertToLong(ToString()),
    };

    public int IntValue => ConvertToInt(LongValue);

    public float FloatValue => ConvertToFloat(DoubleValue);

    public string StringValue => ToString();

    /// <summary>The value's own list; a new list of one item for anything else; null for Undefined.</summary>
    public List<DataStruct>? ListValue => Type switch
    {
        EDataType.List => Items,
        EDataType.Undefined => null,
        _ => [this],
    };

    /// <summary>The same value; a text remembers the number it holds, for those that are read again and again.</summary>
    public DataStruct WithNumber() => _reference is string text ? new(text, StrictNumber) : this;

    private double StrictNumber => _bits != Unread ? RawDouble : ConvertToDouble(Text, getRealValue: true);

    private double RawDouble => BitConverter.Int64BitsToDouble(_bits);

    private string Text => Unsafe.As<string>(_reference!); // never null while Type is String

    private List<DataStruct> Items => Unsafe.As<List<DataStruct>>(_reference!); // never null while Type is List

    public static implicit operator DataStruct(bool value) => new(value);

    public static implicit operator DataStruct(int value) => new((long)value);

    public static implicit operator DataStruct(long value) => new(value);

    public static implicit operator DataStruct(double value) => new(value);

    public static implicit operator DataStruct(string? value) => new(value);

    // The setters return the new value, which the caller stores.

    public DataStruct SetValue(double value) => new(value);

    public DataStruct SetValue(long value) => new(value);

    public DataStruct SetValue(bool value) => new(value);

    public DataStruct SetValue(string? value) => new(value);

    public DataStruct SetValue(List<DataStruct> value) => new(value);

    public DataStruct SetValue(DataStruct other) => other.Copy();

    public DataStruct ToBoolean() => new(BooleanValue);

    public DataStruct ToDouble() => new(DoubleValue);

    public DataStruct ToLong() => new(LongValue);

    public DataStruct ToStringData() => new(ToString());

    public DataStruct ToList() => new(ListValue ?? []);

    /// <summary>The value with a list of its own; scalars are returned as they are.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public DataStruct Copy() => _reference is List<DataStruct> ? CopyList() : this;

    private DataStruct CopyList()
    {
        List<DataStruct> items = Items;
        var copy = new List<DataStruct>(items.Count);
        foreach (DataStruct item in items) copy.Add(item.Copy());
        return new(copy);
    }

    private double ReadDouble() => Type switch
    {
        EDataType.Boolean or EDataType.Long => _bits,
        EDataType.Undefined => 0,
        EDataType.String when _bits != Unread => double.IsNaN(RawDouble) ? 0 : RawDouble,
        _ => ConvertToDouble(ToString(), getRealValue: false),
    };

    private sealed class Kind(EDataType type)
    {
        public readonly EDataType Type = type;
    }
}
