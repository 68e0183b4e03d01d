/*
 * Holds one row of the MapConfig table: two texts and a flag, filed under the ID once Deserialize
 * has read it.
 */
namespace Tessary.Framework.Tables;

/// <summary>A map of levels.</summary>
public class MapConfigData : KeyedTableData<MapConfigData>
{
    public static List<MapConfigData> MapConfigList => Rows;

    public static Dictionary<object, MapConfigData> MapConfigDict => RowsByKey;

    public int ID { get; set; }

    public string Name { get; set; } = "";

    public string Avatar { get; set; } = "";

    public bool Open { get; set; }

    public override object primaryKey => ID;

    public override void Deserialize(BytesReader reader)
    {
        ID = reader.ReadInt32();
        Name = reader.ReadString();
        Avatar = reader.ReadString();
        Open = reader.ReadBool();
    }

    /// <summary>
    /// Writes what Deserialize reads, in its order; a field added to one needs the same place in
    /// the other.
    /// </summary>
    public override void Serialize(BytesWriter writer)
    {
        writer.WriteInt32(ID);
        writer.WriteString(Name);
        writer.WriteString(Avatar);
        writer.WriteBool(Open);
    }
}
