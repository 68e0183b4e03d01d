/*
 * Writes values into an array of fixed size, in the layout that BytesReader reads. A write claims
 * its room through Take, which moves the cursor or throws BytesWriteException when too little is
 * left, and then fills the span it got. ToArray ends at the cursor, Reset sets the cursor back so
 * that the array can be reused, and the Modify methods overwrite a given place without moving it.
 */
using System.Text;
using static System.Buffers.Binary.BinaryPrimitives;

namespace Tessary.Framework;

/// <summary>Its array never grows, and a write that fails changes nothing.</summary>
public sealed class BytesWriter(byte[] data, int len) : BytesData(data, len)
{
    public BytesWriter(int size) : this(new byte[size], size) { }

    /// <summary>
    /// The old bytes stay in the array until they are overwritten.
    /// </summary>
    public void Reset() => Position = 0;

    /// <summary>A copy of what has been written.</summary>
    public byte[] ToArray() => GetBuffer()[..Position];

    public void WriteUint8(byte value) => Take(1, "WriteUInt8")[0] = value;

    public void WriteInt8(sbyte value) => Take(1, "WriteInt8")[0] = (byte)value;

    public void WriteBool(bool value) => Take(1, "WriteBool")[0] = value ? (byte)1 : (byte)0;

    public void WriteUint16(ushort value) => WriteUInt16LittleEndian(Take(2, "WriteUInt16"), value);

    public void WriteInt16(short value) => WriteInt16LittleEndian(Take(2, "WriteInt16"), value);

    public void WriteUint32(uint value) => WriteUInt32LittleEndian(Take(4, "WriteUInt32"), value);

    public void WriteInt32(int value) => WriteInt32LittleEndian(Take(4, "WriteInt32"), value);

    public void WriteInt64(long value) => WriteInt64LittleEndian(Take(8, "WriteInt64"), value);

    public void WriteUint64(ulong value) => WriteUInt64LittleEndian(Take(8, "WriteUInt64"), value);

    public void WriteFloat(float value) => WriteSingleLittleEndian(Take(4, "WriteFloat"), value);

    public void WriteDouble(double value) => WriteDoubleLittleEndian(Take(8, "WriteDouble"), value);

    /// <summary>
    /// High byte first, to match ReadChar: 'A' is stored as 00 41.
    /// </summary>
    public void WriteChar(char value) => WriteUInt16BigEndian(Take(2, "WriteUInt8"), value);

    /// <summary>
    /// Takes 4 bytes whatever the enum's underlying type, as ReadEnum expects. Convert throws an
    /// OverflowException for a value outside the range of int.
    /// </summary>
    public void WriteEnum<T>(T value) where T : struct, Enum => WriteInt32(Convert.ToInt32(value));

    public void WriteString(string? src)
    {
        // Null is stored like an empty text, so ReadString gives back an empty string, not null.
        if (src is null)
        {
            WriteUint16(0);
            return;
        }

        int count = Encoding.UTF8.GetByteCount(src);
        // The limit is 65535 bytes, not characters: 30000 characters of 3 bytes each make 90000
        // and fail.
        if (count > ushort.MaxValue) throw Failure("WriteString");
        // Claims the room for count and text together, so a text that doesn't fit leaves no lone
        // count behind. "ab" takes 4 bytes: 02 00 61 62.
        Span<byte> room = Take(sizeof(ushort) + count, "WriteString");
        WriteUInt16LittleEndian(room, (ushort)count);
        Encoding.UTF8.GetBytes(src, room[sizeof(ushort)..]);
    }

    /// <summary>A 16-bit count and that many texts.</summary>
    public void WriteStrings(IReadOnlyCollection<string> texts)
    {
        // More than 65535 texts throw here, before anything is written, instead of storing a
        // wrapped count.
        WriteUint16(checked((ushort)texts.Count));
        foreach (string text in texts) WriteString(text);
    }

    /// <param name="count">0 for the whole array.</param>
    public void WriteBytes(byte[] bytes, int count = 0)
    {
        if (count < 0 || count > bytes.Length) throw Failure("WriteBytes");
        // An empty array keeps the count at 0 and is stored as just its 4-byte length.
        if (count == 0) count = bytes.Length;
        Span<byte> room = Take(sizeof(int) + count, "WriteBytes");
        WriteInt32LittleEndian(room, count);
        bytes.AsSpan(0, count).CopyTo(room[sizeof(int)..]);
    }

    /// <summary>Fills in a value whose place was kept free; the cursor stays.</summary>
    public void ModifyUint16(ushort src, int thePos) =>
        WriteUInt16LittleEndian(Holds(thePos, 2) ? GetBuffer().AsSpan(thePos) : throw Failure("ModifyUInt16"), src);

    public void ModifyUint32(uint src, int thePos) =>
        WriteUInt32LittleEndian(Holds(thePos, 4) ? GetBuffer().AsSpan(thePos) : throw Failure($"ModifyUInt32, thePos={thePos}"), src);

    private protected override Exception Failure(string operation) => new BytesWriteException(this, operation);

    /// <summary>
    /// The bound is Size, not the cursor. Subtracting avoids the overflow that position + count
    /// would have near int.MaxValue. With a Size of 10, a 4-byte value fits at 6 but not at 7.
    /// </summary>
    private bool Holds(int position, int count) => position >= 0 && count <= Size - position;

    public sealed class BytesWriteException(BytesWriter writer, string text) : Exception(writer.Describe(text));
}
