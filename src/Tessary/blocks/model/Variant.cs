namespace Tessary.Blockwork;

/// <summary>A value that is exactly one of a fixed list of alternative types, with its place in that list.</summary>
internal abstract class VariantBase
{
    private readonly IVariantHolder variant;

    protected VariantBase(IVariantHolder item, byte index)
    {
        variant = item;
        Index = index;
    }

    public byte Index { get; private set; }

    /// <summary>Compares with the declared type of the alternative, not with the run-time type of the value.</summary>
    public bool Is<T>() => variant.Is<T>();

    public T Get<T>() => ((VariantHolder<T>)variant).Item;

    public object? Get() => variant.Get();

    public override bool Equals(object? obj) =>
        obj is VariantBase other && other.GetType() == GetType() && other.Index == Index && Equals(Get(), other.Get());

    public override int GetHashCode() => Get()?.GetHashCode() ?? 0;
}

internal interface IVariantHolder
{
    bool Is<T>();
    object? Get();
}

internal sealed class VariantHolder<T>(T item) : IVariantHolder
{
    public T Item { get; } = item;

    public bool Is<U>() => typeof(U) == typeof(T);

    public object? Get() => Item;
}

internal sealed class Variant<T1> : VariantBase
{
    private Variant(IVariantHolder item, byte index) : base(item, index) { }

    public Variant(T1 item) : this(new VariantHolder<T1>(item), 0) { }
    public static Variant<T1> Make1(T1 item) => new(new VariantHolder<T1>(item), 0);
    public static implicit operator Variant<T1>(T1 item) => Make1(item);
    public static explicit operator T1(Variant<T1> variant) => variant.Get<T1>();
}

internal sealed class Variant<T1, T2> : VariantBase
{
    private Variant(IVariantHolder item, byte index) : base(item, index) { }

    public Variant(T1 item) : this(new VariantHolder<T1>(item), 0) { }
    public static Variant<T1, T2> Make1(T1 item) => new(new VariantHolder<T1>(item), 0);
    public static implicit operator Variant<T1, T2>(T1 item) => Make1(item);
    public static explicit operator T1(Variant<T1, T2> variant) => variant.Get<T1>();

    public Variant(T2 item) : this(new VariantHolder<T2>(item), 1) { }
    public static Variant<T1, T2> Make2(T2 item) => new(new VariantHolder<T2>(item), 1);
    public static implicit operator Variant<T1, T2>(T2 item) => Make2(item);
    public static explicit operator T2(Variant<T1, T2> variant) => variant.Get<T2>();
}

internal sealed class Variant<T1, T2, T3> : VariantBase
{
    private Variant(IVariantHolder item, byte index) : base(item, index) { }

    public Variant(T1 item) : this(new VariantHolder<T1>(item), 0) { }
    public static Variant<T1, T2, T3> Make1(T1 item) => new(new VariantHolder<T1>(item), 0);
    public static implicit operator Variant<T1, T2, T3>(T1 item) => Make1(item);
    public static explicit operator T1(Variant<T1, T2, T3> variant) => variant.Get<T1>();

    public Variant(T2 item) : this(new VariantHolder<T2>(item), 1) { }
    public static Variant<T1, T2, T3> Make2(T2 item) => new(new VariantHolder<T2>(item), 1);
    public static implicit operator Variant<T1, T2, T3>(T2 item) => Make2(item);
    public static explicit operator T2(Variant<T1, T2, T3> variant) => variant.Get<T2>();

    public Variant(T3 item) : this(new VariantHolder<T3>(item), 2) { }
    public static Variant<T1, T2, T3> Make3(T3 item) => new(new VariantHolder<T3>(item), 2);
    public static implicit operator Variant<T1, T2, T3>(T3 item) => Make3(item);
    public static explicit operator T3(Variant<T1, T2, T3> variant) => variant.Get<T3>();
}

internal sealed class Variant<T1, T2, T3, T4> : VariantBase
{
    private Variant(IVariantHolder item, byte index) : base(item, index) { }

    public Variant(T1 item) : this(new VariantHolder<T1>(item), 0) { }
    public static Variant<T1, T2, T3, T4> Make1(T1 item) => new(new VariantHolder<T1>(item), 0);
    public static implicit operator Variant<T1, T2, T3, T4>(T1 item) => Make1(item);
    public static explicit operator T1(Variant<T1, T2, T3, T4> variant) => variant.Get<T1>();

    public Variant(T2 item) : this(new VariantHolder<T2>(item), 1) { }
    public static Variant<T1, T2, T3, T4> Make2(T2 item) => new(new VariantHolder<T2>(item), 1);
    public static implicit operator Variant<T1, T2, T3, T4>(T2 item) => Make2(item);
    public static explicit operator T2(Variant<T1, T2, T3, T4> variant) => variant.Get<T2>();

    public Variant(T3 item) : this(new VariantHolder<T3>(item), 2) { }
    public static Variant<T1, T2, T3, T4> Make3(T3 item) => new(new VariantHolder<T3>(item), 2);
    public static implicit operator Variant<T1, T2, T3, T4>(T3 item) => Make3(item);
    public static explicit operator T3(Variant<T1, T2, T3, T4> variant) => variant.Get<T3>();

    public Variant(T4 item) : this(new VariantHolder<T4>(item), 3) { }
    public static Variant<T1, T2, T3, T4> Make4(T4 item) => new(new VariantHolder<T4>(item), 3);
    public static implicit operator Variant<T1, T2, T3, T4>(T4 item) => Make4(item);
    public static explicit operator T4(Variant<T1, T2, T3, T4> variant) => variant.Get<T4>();
}

internal sealed class Variant<T1, T2, T3, T4, T5> : VariantBase
{
    private Variant(IVariantHolder item, byte index) : base(item, index) { }

    public Variant(T1 item) : this(new VariantHolder<T1>(item), 0) { }
    public static Variant<T1, T2, T3, T4, T5> Make1(T1 item) => new(new VariantHolder<T1>(item), 0);
    public static implicit operator Variant<T1, T2, T3, T4, T5>(T1 item) => Make1(item);
    public static explicit operator T1(Variant<T1, T2, T3, T4, T5> variant) => variant.Get<T1>();

    public Variant(T2 item) : this(new VariantHolder<T2>(item), 1) { }
    public static Variant<T1, T2, T3, T4, T5> Make2(T2 item) => new(new VariantHolder<T2>(item), 1);
    public static implicit operator Variant<T1, T2, T3, T4, T5>(T2 item) => Make2(item);
    public static explicit operator T2(Variant<T1, T2, T3, T4, T5> variant) => variant.Get<T2>();

    public Variant(T3 item) : this(new VariantHolder<T3>(item), 2) { }
    public static Variant<T1, T2, T3, T4, T5> Make3(T3 item) => new(new VariantHolder<T3>(item), 2);
    public static implicit operator Variant<T1, T2, T3, T4, T5>(T3 item) => Make3(item);
    public static explicit operator T3(Variant<T1, T2, T3, T4, T5> variant) => variant.Get<T3>();

    public Variant(T4 item) : this(new VariantHolder<T4>(item), 3) { }
    public static Variant<T1, T2, T3, T4, T5> Make4(T4 item) => new(new VariantHolder<T4>(item), 3);
    public static implicit operator Variant<T1, T2, T3, T4, T5>(T4 item) => Make4(item);
    public static explicit operator T4(Variant<T1, T2, T3, T4, T5> variant) => variant.Get<T4>();

    public Variant(T5 item) : this(new VariantHolder<T5>(item), 4) { }
    public static Variant<T1, T2, T3, T4, T5> Make5(T5 item) => new(new VariantHolder<T5>(item), 4);
    public static implicit operator Variant<T1, T2, T3, T4, T5>(T5 item) => Make5(item);
    public static explicit operator T5(Variant<T1, T2, T3, T4, T5> variant) => variant.Get<T5>();
}

internal sealed class Variant<T1, T2, T3, T4, T5, T6> : VariantBase
{
    private Variant(IVariantHolder item, byte index) : base(item, index) { }

    public Variant(T1 item) : this(new VariantHolder<T1>(item), 0) { }
    public static Variant<T1, T2, T3, T4, T5, T6> Make1(T1 item) => new(new VariantHolder<T1>(item), 0);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T1 item) => Make1(item);
    public static explicit operator T1(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T1>();

    public Variant(T2 item) : this(new VariantHolder<T2>(item), 1) { }
    public static Variant<T1, T2, T3, T4, T5, T6> Make2(T2 item) => new(new VariantHolder<T2>(item), 1);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T2 item) => Make2(item);
    public static explicit operator T2(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T2>();

    public Variant(T3 item) : this(new VariantHolder<T3>(item), 2) { }
    public static Variant<T1, T2, T3, T4, T5, T6> Make3(T3 item) => new(new VariantHolder<T3>(item), 2);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T3 item) => Make3(item);
    public static explicit operator T3(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T3>();

    public Variant(T4 item) : this(new VariantHolder<T4>(item), 3) { }
    public static Variant<T1, T2, T3, T4, T5, T6> Make4(T4 item) => new(new VariantHolder<T4>(item), 3);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T4 item) => Make4(item);
    public static explicit operator T4(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T4>();

    public Variant(T5 item) : this(new VariantHolder<T5>(item), 4) { }
    public static Variant<T1, T2, T3, T4, T5, T6> Make5(T5 item) => new(new VariantHolder<T5>(item), 4);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T5 item) => Make5(item);
    public static explicit operator T5(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T5>();

    public Variant(T6 item) : this(new VariantHolder<T6>(item), 5) { }
    public static Variant<T1, T2, T3, T4, T5, T6> Make6(T6 item) => new(new VariantHolder<T6>(item), 5);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6>(T6 item) => Make6(item);
    public static explicit operator T6(Variant<T1, T2, T3, T4, T5, T6> variant) => variant.Get<T6>();
}

internal sealed class Variant<T1, T2, T3, T4, T5, T6, T7> : VariantBase
{
    private Variant(IVariantHolder item, byte index) : base(item, index) { }

    public Variant(T1 item) : this(new VariantHolder<T1>(item), 0) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make1(T1 item) => new(new VariantHolder<T1>(item), 0);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T1 item) => Make1(item);
    public static explicit operator T1(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T1>();

    public Variant(T2 item) : this(new VariantHolder<T2>(item), 1) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make2(T2 item) => new(new VariantHolder<T2>(item), 1);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T2 item) => Make2(item);
    public static explicit operator T2(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T2>();

    public Variant(T3 item) : this(new VariantHolder<T3>(item), 2) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make3(T3 item) => new(new VariantHolder<T3>(item), 2);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T3 item) => Make3(item);
    public static explicit operator T3(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T3>();

    public Variant(T4 item) : this(new VariantHolder<T4>(item), 3) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make4(T4 item) => new(new VariantHolder<T4>(item), 3);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T4 item) => Make4(item);
    public static explicit operator T4(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T4>();

    public Variant(T5 item) : this(new VariantHolder<T5>(item), 4) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make5(T5 item) => new(new VariantHolder<T5>(item), 4);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T5 item) => Make5(item);
    public static explicit operator T5(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T5>();

    public Variant(T6 item) : this(new VariantHolder<T6>(item), 5) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make6(T6 item) => new(new VariantHolder<T6>(item), 5);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T6 item) => Make6(item);
    public static explicit operator T6(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T6>();

    public Variant(T7 item) : this(new VariantHolder<T7>(item), 6) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7> Make7(T7 item) => new(new VariantHolder<T7>(item), 6);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7>(T7 item) => Make7(item);
    public static explicit operator T7(Variant<T1, T2, T3, T4, T5, T6, T7> variant) => variant.Get<T7>();
}

internal sealed class Variant<T1, T2, T3, T4, T5, T6, T7, T8> : VariantBase
{
    private Variant(IVariantHolder item, byte index) : base(item, index) { }

    public Variant(T1 item) : this(new VariantHolder<T1>(item), 0) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make1(T1 item) => new(new VariantHolder<T1>(item), 0);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T1 item) => Make1(item);
    public static explicit operator T1(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T1>();

    public Variant(T2 item) : this(new VariantHolder<T2>(item), 1) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make2(T2 item) => new(new VariantHolder<T2>(item), 1);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T2 item) => Make2(item);
    public static explicit operator T2(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T2>();

    public Variant(T3 item) : this(new VariantHolder<T3>(item), 2) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make3(T3 item) => new(new VariantHolder<T3>(item), 2);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T3 item) => Make3(item);
    public static explicit operator T3(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T3>();

    public Variant(T4 item) : this(new VariantHolder<T4>(item), 3) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make4(T4 item) => new(new VariantHolder<T4>(item), 3);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T4 item) => Make4(item);
    public static explicit operator T4(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T4>();

    public Variant(T5 item) : this(new VariantHolder<T5>(item), 4) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make5(T5 item) => new(new VariantHolder<T5>(item), 4);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T5 item) => Make5(item);
    public static explicit operator T5(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T5>();

    public Variant(T6 item) : this(new VariantHolder<T6>(item), 5) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make6(T6 item) => new(new VariantHolder<T6>(item), 5);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T6 item) => Make6(item);
    public static explicit operator T6(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T6>();

    public Variant(T7 item) : this(new VariantHolder<T7>(item), 6) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make7(T7 item) => new(new VariantHolder<T7>(item), 6);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T7 item) => Make7(item);
    public static explicit operator T7(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T7>();

    public Variant(T8 item) : this(new VariantHolder<T8>(item), 7) { }
    public static Variant<T1, T2, T3, T4, T5, T6, T7, T8> Make8(T8 item) => new(new VariantHolder<T8>(item), 7);
    public static implicit operator Variant<T1, T2, T3, T4, T5, T6, T7, T8>(T8 item) => Make8(item);
    public static explicit operator T8(Variant<T1, T2, T3, T4, T5, T6, T7, T8> variant) => variant.Get<T8>();
}
