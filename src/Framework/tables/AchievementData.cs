/*
 * Holds one row of the achievements table and converts it to and from bytes. Deserialize and
 * Serialize pass no field names, so they have to handle the same eleven fields with the same types
 * in the same order. The inherited Rows and RowsByKey supply the list and the dictionary.
 */
namespace Tessary.Framework.Tables;

/// <summary>Something that a learner is rewarded for.</summary>
public class AchievementData : KeyedTableData<AchievementData>
{
    public static List<AchievementData> AchievementList => Rows;

    public static Dictionary<object, AchievementData> AchievementDict => RowsByKey;

    public int ID { get; set; }

    public int PID { get; set; }

    public string Name { get; set; } = "";

    public string GroupName { get; set; } = "";

    public int SubjectID { get; set; }

    public string Desc { get; set; } = "";

    public string ConditionType { get; set; } = "";

    public string ConditionValue { get; set; } = "";

    public string ConditionValueTest { get; set; } = "";

    public string ConditionText { get; set; } = "";

    public int RewardPoint { get; set; }

    /// <summary>
    /// The int is boxed here, and a boxed int equals only another boxed int: under default
    /// equality, looking up 7L or "7" misses the row with ID 7.
    /// </summary>
    public override object primaryKey => ID;

    public override void Deserialize(BytesReader reader)
    {
        // The order of reads is the format: moving one line shifts every later field onto the
        // wrong bytes.
        ID = reader.ReadInt32();
        PID = reader.ReadInt32();
        Name = reader.ReadString();
        GroupName = reader.ReadString();
        SubjectID = reader.ReadInt32();
        Desc = reader.ReadString();
        ConditionType = reader.ReadString();
        ConditionValue = reader.ReadString();
        ConditionValueTest = reader.ReadString();
        ConditionText = reader.ReadString();
        RewardPoint = reader.ReadInt32();
    }

    public override void Serialize(BytesWriter writer)
    {
        // A new field needs its write here and its read in Deserialize at the same position.
        writer.WriteInt32(ID);
        writer.WriteInt32(PID);
        writer.WriteString(Name);
        writer.WriteString(GroupName);
        writer.WriteInt32(SubjectID);
        writer.WriteString(Desc);
        writer.WriteString(ConditionType);
        writer.WriteString(ConditionValue);
        writer.WriteString(ConditionValueTest);
        writer.WriteString(ConditionText);
        writer.WriteInt32(RewardPoint);
    }
}
