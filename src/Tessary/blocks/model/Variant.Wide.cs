/*
 * Extends the variants to lists of five to eight alternative types, with one sealed class for each
 * length. A constructor hands VariantBase the value, the declared type of its alternative and its
 * place, counted from 0; the Make methods and the implicit conversions end in those constructors.
 * The explicit conversions go the other way through Get, which checks the declared type before it
 * gives the value back. The four classes follow one pattern, so a change to one belongs in the
 * others as well.
 */
namespace Tessary.Blockwork;

/// <summary>
/// No conversion leads from one length to another: to widen a variant, read its value and build a
/// new one.
/// </summary>
internal sealed class Variant<T1, T2, T3, T4, T5> : VariantBase
{
    /// <summary>
    /// The place is written by hand and must match the order of the type parameters, since Equals
    /// compares it.
    /// </summary>
    public Variant(T1 item) : base(item, typeof(T1), 0) { }
    public Variant(T2 item) : base(item, typeof(T2), 1) { }
    public Variant(T3 item) : base(item, typeof(T3), 2) { }
    public Variant(T4 item) : base(item, typeof(T4), 3) { }
    public Variant(T5 item) : base(item, typeof(T5), 4) { }

    /// <summary>
    /// Here T1 to T5 count as distinct types, so new(item) is bound to the constructor of that one
    /// place even if a caller fills two of them with the same type.
    /// </summary>
    public static Variant<T1, T2, T3, T4, T5> Make1(T1 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5> Make2(T2 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5> Make3(T3 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5> Make4(T4 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5> Make5(T5 item) => new(item);

    /// <summary>
    /// Lets a caller pass a bare value where a variant is expected. If two alternatives are the
    /// same type, converting a value of that type is ambiguous and does not compile; Make1 to Make5
    /// still work.
    /// </summary>
    public static implicit operator Variant<T1, T2, T3, T4, T5>(T1 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5>(T2 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5>(T3 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5>(T4 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5>(T5 item) => new(item);

    /// <summary>
    /// Throws InvalidCastException when another alternative is held, so test with Is or Index
    /// first.
    /// </summary>
    public static explicit operator T1(Variant<T1, T2, T3, T4, T5> variant) => variant.Get<T1>();
    public static explicit operator T2(Variant<T1, T2, T3, T4, T5> variant) => variant.Get<T2>();
    public static explicit operator T3(Variant<T1, T2, T3, T4, T5> variant) => variant.Get<T3>();
    public static explicit operator T4(Variant<T1, T2, T3, T4, T5> variant) => variant.Get<T4>();
    public static explicit operator T5(Variant<T1, T2, T3, T4, T5> variant) => variant.Get<T5>();
}

/// <summary>
/// A six-type variant never equals a five-type one, even with the same value at the same place,
/// because Equals compares the run-time classes.
/// </summary>
internal sealed class Variant<T1, T2, T3, T4, T5, T6> : VariantBase
{
    /// <summary>
    /// A null item of a reference type is kept like a value: its type and place are recorded, so Is
    /// still answers for it.
    /// </summary>
    public Variant(T1 item) : base(item, typeof(T1), 0) { }
    public Variant(T2 item) : base(item, typeof(T2), 1) { }
    public Variant(T3 item) : base(item, typeof(T3), 2) { }
    public Variant(T4 item) : base(item, typeof(T4), 3) { }
    public Variant(T5 item) : base(item, typeof(T5), 4) { }
    public Variant(T6 item) : base(item, typeof(T6), 5) { }

    /// <summary>
    /// The number in the name is one above Index: Make1 gives Index 0 and Make6 gives Index 5.
    /// </summary>
    public static Variant<T1, T2, T3, T4, T5, T6> Make1(T1 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6> Make2(T2 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6> Make3(T3 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6> Make4(T4 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6> Make5(T5 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6> Make6(T6 item) => new(item);

    /// <summary>
    /// C# applies no user-defined conversion from an interface type, so a value typed as an
    /// interface needs a constructor or a Make method.
    /// </summary>
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T1 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T2 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T3 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T4 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T5 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T6 item) => new(item);

    /// <summary>
    /// The check is on the declared type: a string stored under an object alternative comes back as
    /// object, while a request for string throws.
    /// </summary>
    public static explicit operator T1(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T1>();
    public static explicit operator T2(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T2>();
    public static explicit operator T3(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T3>();
    public static explicit operator T4(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T4>();
    public static explicit operator T5(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T5>();
    public static explicit operator T6(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T6>();
}

/// <summary>
/// The type parameters have no constraints, so value types are allowed; they are boxed, as
/// VariantBase keeps the value as object.
/// </summary>
internal sealed class Variant<T1, T2, T3, T4, T5, T6, T7> : VariantBase
{
    public Variant(T1 item) : base(item, typeof(T1), 0) { }
    public Variant(T2 item) : base(item, typeof(T2), 1) { }
    public Variant(T3 item) : base(item, typeof(T3), 2) { }
    public Variant(T4 item) : base(item, typeof(T4), 3) { }
    public Variant(T5 item) : base(item, typeof(T5), 4) { }
    public Variant(T6 item) : base(item, typeof(T6), 5) { }
    /// <summary>
    /// Adding an alternative at the end keeps the places of the others; putting one in the middle
    /// would shift Index for those that follow.
    /// </summary>
    public Variant(T7 item) : base(item, typeof(T7), 6) { }

    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make1(T1 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make2(T2 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make3(T3 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make4(T4 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make5(T5 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make6(T6 item) => new(item);
    /// <summary>
    /// With int as both T1 and T7, Make1(3) and Make7(3) differ in Index, 0 against 6, and are not
    /// equal.
    /// </summary>
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make7(T7 item) => new(item);

    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T1 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T2 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T3 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T4 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T5 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T6 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T7 item) => new(item);

    public static explicit operator T1(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T1>();
    public static explicit operator T2(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T2>();
    public static explicit operator T3(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T3>();
    public static explicit operator T4(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T4>();
    public static explicit operator T5(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T5>();
    public static explicit operator T6(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T6>();
    /// <summary>
    /// The variant must not be null, because Get is called on it.
    /// </summary>
    public static explicit operator T7(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T7>();
}

/// <summary>
/// Index runs from 0 for T1 to 7 for T8.
/// </summary>
internal sealed class Variant<T1, T2, T3, T4, T5, T6, T7, T8> : VariantBase
{
    public Variant(T1 item) : base(item, typeof(T1), 0) { }
    public Variant(T2 item) : base(item, typeof(T2), 1) { }
    public Variant(T3 item) : base(item, typeof(T3), 2) { }
    public Variant(T4 item) : base(item, typeof(T4), 3) { }
    public Variant(T5 item) : base(item, typeof(T5), 4) { }
    public Variant(T6 item) : base(item, typeof(T6), 5) { }
    public Variant(T7 item) : base(item, typeof(T7), 6) { }
    public Variant(T8 item) : base(item, typeof(T8), 7) { }

    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make1(T1 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make2(T2 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make3(T3 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make4(T4 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make5(T5 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make6(T6 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make7(T7 item) => new(item);
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make8(T8 item) => new(item);

    /// <summary>
    /// The compiler picks the operator by the static type of the argument, not by what the value
    /// turns out to be at run time.
    /// </summary>
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T1 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T2 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T3 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T4 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T5 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T6 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T7 item) => new(item);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T8 item) => new(item);

    public static explicit operator T1(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T1>();
    public static explicit operator T2(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T2>();
    public static explicit operator T3(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T3>();
    public static explicit operator T4(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T4>();
    public static explicit operator T5(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T5>();
    public static explicit operator T6(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T6>();
    public static explicit operator T7(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T7>();
    /// <summary>
    /// When T8 repeats an earlier type the cast is ambiguous; Get with that type works for either
    /// place, and only Index tells which one was filled.
    /// </summary>
    public static explicit operator T8(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T8>();
}
