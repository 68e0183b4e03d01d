/*
 * Holds one row of the LevelItemConfig table and carries it to and from bytes. TableDataFactory
 * makes an empty row, fills it through Deserialize and only then files it, because the dictionary
 * key is the ID just read.
 */
namespace Tessary.Framework.Tables;

/// <summary>A level on a page.</summary>
public class LevelItemConfigData : KeyedTableData<LevelItemConfigData>
{
    public static List<LevelItemConfigData> LevelItemConfigList => Rows;

    public static Dictionary<object, LevelItemConfigData> LevelItemConfigDict => RowsByKey;

    public int ID { get; set; }

    public string Name { get; set; } = "";

    public string Desc { get; set; } = "";

    public int PosX { get; set; }

    public int PosY { get; set; }

    public int ViewType { get; set; }

    public int PageId { get; set; }

    public override object primaryKey => ID;

    /// <summary>
    /// The bytes are read by position, so order and types must mirror Serialize; a swapped pair
    /// would shift or mix up the values.
    /// </summary>
    public override void Deserialize(BytesReader reader)
    {
        ID = reader.ReadInt32();
        Name = reader.ReadString();
        Desc = reader.ReadString();
        PosX = reader.ReadInt32();
        PosY = reader.ReadInt32();
        ViewType = reader.ReadInt32();
        PageId = reader.ReadInt32();
    }

    public override void Serialize(BytesWriter writer)
    {
        writer.WriteInt32(ID);
        writer.WriteString(Name);
        writer.WriteString(Desc);
        writer.WriteInt32(PosX);
        writer.WriteInt32(PosY);
        writer.WriteInt32(ViewType);
        writer.WriteInt32(PageId);
    }
}
