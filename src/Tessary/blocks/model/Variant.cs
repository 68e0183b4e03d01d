/*
 * Defines a tagged value that stands for one of several types, and its forms for one to four
 * alternatives. VariantBase keeps the value as object beside the declared type and the place of
 * its alternative, and nothing replaces them after construction. Values enter through a
 * constructor, a Make method or an implicit conversion, and leave through Get, which the explicit
 * conversions call. Is and Index tell which alternative is held.
 */
namespace Tessary.Blockwork;

/// <summary>A value that is exactly one of a fixed list of alternative types.</summary>
/// <remarks>The Make methods choose an alternative by its place, for lists in which a type occurs twice.</remarks>
internal abstract class VariantBase(object? value, Type type, byte index)
{
    /// <summary>The place of the value's type in the list.</summary>
    public byte Index { get; } = index;

    /// <summary>Compares with the declared type of the alternative, not with the run-time type of the value.</summary>
    public bool Is<T>() => typeof(T) == type;

    /// <summary>
    /// For a variant of int and string that holds 5, asking for int gives 5, while asking for
    /// string or object throws, as the type must match exactly.
    /// </summary>
    public T Get<T>() => Is<T>()
        ? (T)value! // null only where T allows it
        : throw new InvalidCastException($"The variant holds {type}, not {typeof(T)}.");

    /// <summary>
    /// Needs no type and never throws, for code that handles the value whatever it is; a value type
    /// comes boxed.
    /// </summary>
    public object? Get() => value;

    /// <summary>
    /// Asks for the same class, the same place and equal values: with int listed twice, Make1(3)
    /// and Make2(3) are not equal. The operator == is not overloaded and compares references.
    /// </summary>
    public override bool Equals(object? obj) =>
        obj is VariantBase other && other.GetType() == GetType() && other.Index == Index && Equals(value, other.Get());

    /// <summary>
    /// Leaves Index out, so those two share a hash code, which is allowed: equal variants still
    /// hash alike. A null value gives 0.
    /// </summary>
    public override int GetHashCode() => value?.GetHashCode() ?? 0;
}

internal sealed class Variant<T1> : VariantBase
{
    public Variant(T1 item) : base(item, typeof(T1), 0) { }

    public static Variant<T1> Make1(T1 item) => new(item);

    public static implicit operator Variant<T1>(T1 item) => new(item);

    public static explicit operator T1(Variant<T1> variant) => variant.Get<T1>();
}

internal sealed class Variant<T1, T2> : VariantBase
{
    public Variant(T1 item) : base(item, typeof(T1), 0) { }
    public Variant(T2 item) : base(item, typeof(T2), 1) { }

    public static Variant<T1, T2> Make1(T1 item) => new(item);
    public static Variant<T1, T2> Make2(T2 item) => new(item);

    /// <summary>
    /// For a variant of int and string, assigning 5 picks place 0 and assigning "a" picks place 1.
    /// </summary>
    public static implicit operator Variant<T1, T2>(T1 item) => new(item);
    public static implicit operator Variant<T1, T2>(T2 item) => new(item);

    public static explicit operator T1(Variant<T1, T2> variant) => variant.Get<T1>();
    public static explicit operator T2(Variant<T1, T2> variant) => variant.Get<T2>();
}

internal sealed class Variant<T1, T2, T3> : VariantBase
{
    public Variant(T1 item) : base(item, typeof(T1), 0) { }
    public Variant(T2 item) : base(item, typeof(T2), 1) { }
    public Variant(T3 item) : base(item, typeof(T3), 2) { }

    public static Variant<T1, T2, T3> Make1(T1 item) => new(item);
    public static Variant<T1, T2, T3> Make2(T2 item) => new(item);
    public static Variant<T1, T2, T3> Make3(T3 item) => new(item);

    public static implicit operator Variant<T1, T2, T3>(T1 item) => new(item);
    public static implicit operator Variant<T1, T2, T3>(T2 item) => new(item);
    public static implicit operator Variant<T1, T2, T3>(T3 item) => new(item);

    /// <summary>
    /// A cast to an alternative that is not held throws InvalidCastException from Get.
    /// </summary>
    public static explicit operator T1(Variant<T1, T2, T3> variant) => variant.Get<T1>();
    public static explicit operator T2(Variant<T1, T2, T3> variant) => variant.Get<T2>();
    public static explicit operator T3(Variant<T1, T2, T3> variant) => variant.Get<T3>();
}

internal sealed class Variant<T1, T2, T3, T4> : VariantBase
{
    public Variant(T1 item) : base(item, typeof(T1), 0) { }
    public Variant(T2 item) : base(item, typeof(T2), 1) { }
    public Variant(T3 item) : base(item, typeof(T3), 2) { }
    public Variant(T4 item) : base(item, typeof(T4), 3) { }

    public static Variant<T1, T2, T3, T4> Make1(T1 item) => new(item);
    public static Variant<T1, T2, T3, T4> Make2(T2 item) => new(item);
    public static Variant<T1, T2, T3, T4> Make3(T3 item) => new(item);
    public static Variant<T1, T2, T3, T4> Make4(T4 item) => new(item);

    public static implicit operator Variant<T1, T2, T3, T4>(T1 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4>(T2 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4>(T3 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4>(T4 item) => new(item);

    public static explicit operator T1(Variant<T1, T2, T3, T4> variant) => variant.Get<T1>();
    public static explicit operator T2(Variant<T1, T2, T3, T4> variant) => variant.Get<T2>();
    public static explicit operator T3(Variant<T1, T2, T3, T4> variant) => variant.Get<T3>();
    public static explicit operator T4(Variant<T1, T2, T3, T4> variant) => variant.Get<T4>();
}
