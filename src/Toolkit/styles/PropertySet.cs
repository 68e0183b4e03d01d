/*
 * Keeps the set in one 64-bit number, with the property's enum value as its bit position.
 */
using System.Numerics;

namespace Toolkit;

/// <summary>A set of style properties; enumerates without allocating.</summary>
internal struct PropertySet
{
    private ulong _bits; // one for each property: there may be 64

    public readonly bool IsEmpty => _bits == 0;

    public readonly bool Contains(StyleProperty property) => (_bits & Bit(property)) != 0;

    public void Add(StyleProperty property) => _bits |= Bit(property);

    public bool Remove(StyleProperty property)
    {
        bool had = Contains(property);
        _bits &= ~Bit(property);
        return had;
    }

    public readonly Enumerator GetEnumerator() => new(_bits);

    /// <summary>
    /// C# uses only the low six bits of the shift count, so a value of 64 would collide with 0.
    /// </summary>
    private static ulong Bit(StyleProperty property) => 1ul << (int)property;

    public struct Enumerator(ulong rest)
    {
        public StyleProperty Current { get; private set; }

        public bool MoveNext()
        {
            if (rest == 0) return false;
            Current = (StyleProperty)BitOperations.TrailingZeroCount(rest);
            // Clears the lowest set bit: 1010 becomes 1000, so properties come in ascending order.
            rest &= rest - 1;
            return true;
        }
    }
}
