using Google.FlatBuffers;

namespace Tessary.Host;

internal enum RoleType : sbyte { Sprites, Costumes, Sounds, Backdrops }

/// <summary>One material of the library, read straight from its catalogue's buffer.</summary>
internal partial struct RoleInfo : IFlatbufferObject
{
    private const int NameSlot = 0, Md5Slot = 1, InfoSlot = 2, TagsSlot = 3, TypeSlot = 4, JsonSlot = 5, Slots = 6;

    private Table _table;

    public readonly ByteBuffer ByteBuffer => _table.bb;

    public string Name => Text(NameSlot);

    /// <summary>The description of a sprite, in the older format; empty for other materials.</summary>
    public string Json => Text(JsonSlot);

    public RoleType Type => OffsetOf(TypeSlot) is not 0 and var at ? (RoleType)_table.bb.GetSbyte(at + _table.bb_pos) : RoleType.Sprites;

    public int Md5Length => LengthOf(Md5Slot);

    public int InfoLength => LengthOf(InfoSlot);

    public int TagsLength => LengthOf(TagsSlot);

    public static RoleInfo GetRootAsRoleInfo(ByteBuffer buffer) =>
        new RoleInfo().__assign(buffer.GetInt(buffer.Position) + buffer.Position, buffer);

    /// <summary>Compiles only with the version of the library that these accessors are written for.</summary>
    public static void ValidateVersion() => FlatBufferConstants.FLATBUFFERS_25_2_10();

    public void __init(int position, ByteBuffer buffer) => _table = new Table(position, buffer);

    public RoleInfo __assign(int position, ByteBuffer buffer)
    {
        __init(position, buffer);
        return this;
    }

    /// <summary>The name of a file: the material's own first, then a sprite's further costumes.</summary>
    public string Md5(int j) => j < Md5Length ? _table.__string(ItemOf(Md5Slot, j)) : "";

    /// <summary>For pictures: the centre's x and y, then the resolution.</summary>
    public float Info(int j) => j < InfoLength ? _table.bb.GetFloat(ItemOf(InfoSlot, j)) : 0;

    public string Tags(int j) => j < TagsLength ? _table.__string(ItemOf(TagsSlot, j)) : "";

    public ArraySegment<byte>? GetNameBytes() => _table.__vector_as_arraysegment(FieldOf(NameSlot));

    public byte[]? GetNameArray() => _table.__vector_as_array<byte>(FieldOf(NameSlot));

    public ArraySegment<byte>? GetInfoBytes() => _table.__vector_as_arraysegment(FieldOf(InfoSlot));

    public float[]? GetInfoArray() => OffsetOf(InfoSlot) == 0 ? null : [.. Enumerable.Range(0, InfoLength).Select(Info)];

    public ArraySegment<byte>? GetJsonBytes() => _table.__vector_as_arraysegment(FieldOf(JsonSlot));

    public byte[]? GetJsonArray() => _table.__vector_as_array<byte>(FieldOf(JsonSlot));

    /// <summary>A vtable begins with two sizes; then each slot has two bytes.</summary>
    private static int FieldOf(int slot) => 4 + 2 * slot;

    private int OffsetOf(int slot) => _table.__offset(FieldOf(slot));

    private string Text(int slot) => OffsetOf(slot) is not 0 and var at ? _table.__string(at + _table.bb_pos) : "";

    private int LengthOf(int slot) => OffsetOf(slot) is not 0 and var at ? _table.__vector_len(at) : 0;

    private int ItemOf(int slot, int j) => _table.__vector(OffsetOf(slot)) + j * sizeof(int);
}
