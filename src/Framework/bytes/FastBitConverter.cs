/*
 * Writes integers through .NET's generic math, and floats and doubles by first taking their bits
 * as an int or long, so that 1.0f is stored as 00 00 80 3F.
 */
using System.Numerics;

namespace Tessary.Framework;

/// <summary>Stores numbers in arrays, the lowest byte first.</summary>
public static class FastBitConverter
{
    /// <summary>
    /// The type of the value sets the length: a short needs 2 bytes from the offset on, a long 8.
    /// Too little room throws.
    /// </summary>
    public static void WriteLittleEndian<T>(byte[] buffer, int offset, T value) where T : IBinaryInteger<T> =>
        value.WriteLittleEndian(buffer, offset);

    public static void GetBytes<T>(byte[] bytes, int startIndex, T value) where T : IBinaryInteger<T> =>
        WriteLittleEndian(bytes, startIndex, value);

    public static void GetBytes(byte[] bytes, int startIndex, float value) =>
        WriteLittleEndian(bytes, startIndex, BitConverter.SingleToInt32Bits(value));

    public static void GetBytes(byte[] bytes, int startIndex, double value) =>
        WriteLittleEndian(bytes, startIndex, BitConverter.DoubleToInt64Bits(value));
}
