/*
 * Holds one row of the LevelPageConfig table, which the factory fills from bytes and files under
 * its ID. Deserialize and Serialize list the same five fields in the same order, and must change
 * together.
 */
namespace Tessary.Framework.Tables;

/// <summary>A page of a map.</summary>
public class LevelPageConfigData : KeyedTableData<LevelPageConfigData>
{
    public static List<LevelPageConfigData> LevelPageConfigList => Rows;

    public static Dictionary<object, LevelPageConfigData> LevelPageConfigDict => RowsByKey;

    public int ID { get; set; }

    public string Name { get; set; } = "";

    public string Desc { get; set; } = "";

    public string ViewName { get; set; } = "";

    public string BgImg { get; set; } = "";

    /// <summary>
    /// The int is boxed, so a lookup needs an int as well: 5 finds a row that 5L misses.
    /// </summary>
    public override object primaryKey => ID;

    public override void Deserialize(BytesReader reader)
    {
        ID = reader.ReadInt32();
        Name = reader.ReadString();
        Desc = reader.ReadString();
        ViewName = reader.ReadString();
        BgImg = reader.ReadString();
    }

    public override void Serialize(BytesWriter writer)
    {
        writer.WriteInt32(ID);
        writer.WriteString(Name);
        writer.WriteString(Desc);
        writer.WriteString(ViewName);
        writer.WriteString(BgImg);
    }
}
