using System.Buffers.Binary;

namespace Tessary.Framework;

/// <summary>
/// A cursor over an array in the encoding of manifests, tables and packets: little-endian numbers, and texts as a 16-bit
/// count of bytes followed by UTF-8.
/// </summary>
public abstract class BytesData
{
    private protected readonly byte[] data;

    private protected BytesData(byte[] data, int len)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan((uint)len, (uint)data.Length, nameof(len));
        (this.data, Size) = (data, len);
    }

    public int Position { get; private protected set; }

    /// <summary>How many bytes of the array may be used.</summary>
    public int Size { get; private protected set; }

    private protected int Remaining => Size - Position;

    public static ushort ReverseUInt16(ushort value) => BinaryPrimitives.ReverseEndianness(value);

    public static uint ReverseUInt32(uint value) => BinaryPrimitives.ReverseEndianness(value);

    public static ulong ReverseUInt64(ulong value) => BinaryPrimitives.ReverseEndianness(value);

    public byte[] GetBuffer() => data;

    internal string Describe(string text) => $"{text}, pos={Position}, size={Size}";

    /// <summary>The next bytes; the cursor moves behind them, or stays where it is when there are too few.</summary>
    private protected Span<byte> Take(int count, string operation)
    {
        if (count < 0 || count > Remaining) throw Failure(operation);
        Position += count;
        return data.AsSpan(Position - count, count);
    }

    private protected abstract Exception Failure(string operation);
}
