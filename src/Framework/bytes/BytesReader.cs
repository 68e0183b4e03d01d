/*
 * Reads values from an array and moves the inherited cursor behind each one. Fixed-size reads go
 * through Take, which checks the remaining bytes before it moves, so a failed read throws
 * BytesReadException and leaves the cursor in place. ReadString and ReadBytes read a count first,
 * and step back over it when the content doesn't fit.
 */
using System.Text;
using static System.Buffers.Binary.BinaryPrimitives;

namespace Tessary.Framework;

/// <summary>
/// The text is built in the constructor, so it keeps the position of the failure even if the reader
/// moves on.
/// </summary>
public sealed class BytesReadException(BytesReader reader, string text) : Exception(reader.Describe(text));

public sealed class BytesReader(byte[] data, int len) : BytesData(data, len)
{
    public BytesReader(byte[] data) : this(data, data.Length) { }

    /// <summary>Goes back to the start; a <paramref name="len"/> above 0 is the new size.</summary>
    public void Reset(int len = 0)
    {
        Position = 0;
        // Compares with the whole array, not with Size, so a reader that was made smaller can grow
        // again. On failure the cursor is already at 0 and Size is unchanged.
        if (len > GetBuffer().Length) throw Failure($"Reset({len})");
        if (len > 0) Size = len;
    }

    public byte ReadUint8() => Take(1, "ReadUInt8")[0];

    public sbyte ReadInt8() => (sbyte)Take(1, "ReadInt8")[0];

    public bool ReadBool() => ReadInt8() != 0;

    public short ReadInt16() => ReadInt16LittleEndian(Take(2, "ReadInt16"));

    public ushort ReadUint16() => ReadUInt16LittleEndian(Take(2, "ReadUInt16"));

    public int ReadInt32() => ReadInt32LittleEndian(Take(4, "ReadInt32"));

    public uint ReadUint32() => ReadUInt32LittleEndian(Take(4, "ReadUInt32"));

    public long ReadInt64() => ReadInt64LittleEndian(Take(8, "ReadInt64"));

    public ulong ReadUint64() => ReadUInt64LittleEndian(Take(8, "ReadUInt64"));

    public float ReadFloat() => ReadSingleLittleEndian(Take(4, "ReadFloat"));

    public double ReadDouble() => ReadDoubleLittleEndian(Take(8, "ReadDouble"));

    /// <summary>The one value with its high byte first.</summary>
    public char ReadChar() => (char)ReadUInt16BigEndian(Take(2, "ReadUInt8"));

    /// <summary>
    /// Takes 4 bytes whatever the enum's underlying type. ToObject also accepts numbers without a
    /// named member, so callers must expect those.
    /// </summary>
    public T ReadEnum<T>() where T : struct, Enum => (T)Enum.ToObject(typeof(T), ReadInt32LittleEndian(Take(4, "ReadUInt32")));

    public string ReadString()
    {
        int count = ReadUint16();
        if (count <= Remaining) return Encoding.UTF8.GetString(Take(count, "ReadString"));
        // With 10 bytes left and a count of 20, only 8 remain behind the count; the cursor goes
        // back by 2, to where it was.
        Position -= sizeof(ushort);
        throw Failure("ReadString");
    }

    /// <summary>A 16-bit count and that many texts.</summary>
    public string[] ReadStrings()
    {
        var texts = new List<string>();
        // If a text is cut short, the cursor stays in front of that text, not in front of the
        // list.
        for (int count = ReadUint16(); count > 0; count--) texts.Add(ReadString());
        return [.. texts];
    }

    /// <summary>Reads a block into the start of <paramref name="bytes"/> and returns its length.</summary>
    public int ReadBytes(byte[] bytes)
    {
        int count = ReadInt32();
        // Both limits are tested before copying, so a block too long for the target or the source
        // leaves the target untouched.
        if (count > bytes.Length || count > Remaining)
        {
            Position -= sizeof(int);
            throw Failure("ReadBytes,overflow");
        }

        if (count > 0) Take(count, "ReadBytes").CopyTo(bytes);
        return count;
    }

    public void Skip(int step) => Take(step, "Skip");

    private protected override Exception Failure(string operation) => new BytesReadException(this, operation);
}
