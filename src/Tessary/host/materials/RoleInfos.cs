/*
 * Reads the root table of a catalogue in place and hands out its entries as RoleInfo views over
 * the same buffer, so an entry is decoded only when it is asked for.
 */
using Google.FlatBuffers;

namespace Tessary.Host;

/// <summary>The catalogue of one kind of material, in one buffer. The default one is empty.</summary>
internal partial struct RoleInfos : IFlatbufferObject
{
    private const int InfosField = 4;

    private Table _table;

    public readonly ByteBuffer ByteBuffer => _table.bb;

    /// <summary>
    /// A default value has no buffer, so that check comes first; a missing vector has offset 0 and
    /// also counts as empty.
    /// </summary>
    public int InfosLength => _table.bb is not null && _table.__offset(InfosField) is not 0 and var at ? _table.__vector_len(at) : 0;

    public static RoleInfos GetRootAsRoleInfos(ByteBuffer buffer) =>
        new RoleInfos().__assign(buffer.GetInt(buffer.Position) + buffer.Position, buffer);

    /// <inheritdoc cref="RoleInfo.ValidateVersion"/>
    public static void ValidateVersion() => RoleInfo.ValidateVersion();

    public void __init(int position, ByteBuffer buffer) => _table = new Table(position, buffer);

    public RoleInfos __assign(int position, ByteBuffer buffer)
    {
        __init(position, buffer);
        return this;
    }

    public RoleInfo Infos(int j)
    {
        // As uint, -1 becomes 4294967295, so one comparison rejects both ends.
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)j, (uint)InfosLength);
        return new RoleInfo().__assign(_table.__indirect(_table.__vector(_table.__offset(InfosField)) + j * sizeof(int)), _table.bb);
    }
}
