/*
 * Fixes the byte format shared by BytesWriter and BytesReader and their behaviour at the edges.
 * One record is written and read back value by value, in the same order, as the bytes carry no
 * names or types. The other tests read damaged input and write text that does not fit.
 */
namespace Tessary.Framework.Tests;

public class BytesTests
{
    /// <summary>
    /// The pieces stand in the order of the writes below. Numbers have their lowest byte first, so
    /// WriteInt64(2) begins with 02, whereas the char 'A' is written as 00 41.
    /// </summary>
    private const string Record = "01" + "FEFF" + "01000000" + "0200000000000000" + "0000C03F" + "0041" + "03000000" + "0300E4BDA0" + "0000"
        + "020000000708";

    [Fact]
    public void Values_are_written_and_read_to_the_byte()
    {
        var writer = new BytesWriter(64);
        writer.WriteBool(true);
        writer.WriteInt16(-2);
        writer.WriteUint32(0);
        writer.WriteInt64(2);
        writer.WriteFloat(1.5f);
        writer.WriteChar('A');
        writer.WriteEnum(DayOfWeek.Wednesday);
        writer.WriteString("你");
        writer.WriteString(null);
        writer.WriteBytes([7, 8, 9], 2);
        // Puts the value 1 at position 3, over the 0 written earlier: the bool takes one byte and
        // the Int16 two. The writing position must not move.
        writer.ModifyUint32(1, 3);
        Assert.Equal(Record, Convert.ToHexString(writer.ToArray()));

        var reader = new BytesReader(Convert.FromHexString(Record));
        // The null string comes back as an empty one, and the last value is the number of bytes
        // read.
        Assert.Equal(
            (true, -2, 1u, 2L, 1.5f, 'A', DayOfWeek.Wednesday, "你", "", 2),
            (reader.ReadBool(), (int)reader.ReadInt16(), reader.ReadUint32(), reader.ReadInt64(), reader.ReadFloat(), reader.ReadChar(),
                reader.ReadEnum<DayOfWeek>(), reader.ReadString(), reader.ReadString(), reader.ReadBytes(new byte[2])));
    }

    /// <summary>
    /// The position is where the failed value begins, not where reading stopped: ReadString has to
    /// read its count first and still reports pos=0. The size is that of the whole buffer.
    /// </summary>
    [Theory]
    [InlineData("05", "short", "ReadInt16, pos=0, size=1")]
    [InlineData("050041", "text", "ReadString, pos=0, size=3")]
    [InlineData("FFFFFF7F00", "block", "ReadBytes,overflow, pos=0, size=5")]
    [InlineData("00", "back", "Skip, pos=0, size=1")]
    public void Damaged_bytes_name_the_place(string hex, string value, string message)
    {
        var reader = new BytesReader(Convert.FromHexString(hex));
        Action read = value switch
        {
            "short" => () => reader.ReadInt16(),
            "text" => () => reader.ReadString(),
            "block" => () => reader.ReadBytes(new byte[8]),
            _ => () => reader.Skip(-1),
        };
        Assert.Equal(message, Assert.Throws<BytesReadException>(read).Message);
    }

    [Theory]
    [InlineData(4, 3)]
    [InlineData(100_000, 65_536)] // its length would not fit the count
    public void Text_without_room_writes_nothing(int room, int length)
    {
        var writer = new BytesWriter(room);
        Assert.Throws<BytesWriter.BytesWriteException>(() => writer.WriteString(new string('a', length)));
        // Three letters need five bytes with their two-byte count, one more than the room of 4.
        // Neither the count nor a part of the text may be left behind.
        Assert.Equal((0, 0), (writer.Position, writer.GetBuffer().Count(value => value != 0)));
    }
}
