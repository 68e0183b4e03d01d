/*
 * Holds one row of the text table as three strings, which Deserialize and Serialize must handle in
 * the same order, since no field names are passed.
 */
namespace Tessary.Framework.Tables;

/// <summary>A text of the app, in Chinese.</summary>
public class I18N_zh_CNData : KeyedTableData<I18N_zh_CNData>
{
    public static List<I18N_zh_CNData> I18N_zh_CNList => Rows;

    public static Dictionary<object, I18N_zh_CNData> I18N_zh_CNDict => RowsByKey;

    public string Key { get; set; } = "";

    public string Name { get; set; } = "";

    public string Desc { get; set; } = "";

    /// <summary>
    /// A string key: under default equality, lookups in the dictionary are case-sensitive.
    /// </summary>
    public override object primaryKey => Key;

    public override void Deserialize(BytesReader reader)
    {
        Key = reader.ReadString();
        Name = reader.ReadString();
        Desc = reader.ReadString();
    }

    public override void Serialize(BytesWriter writer)
    {
        writer.WriteString(Key);
        writer.WriteString(Name);
        writer.WriteString(Desc);
    }
}
