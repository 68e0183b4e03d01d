/*
 * Turns the bytes of a table into filled static state, choosing by the table's name. Load checks
 * the name in the bytes, then tries SettingsTables, whose readers overwrite one record, and
 * otherwise reads rows through RowTables. Each row is created, deserialized and added to the
 * containers of its class, in that order. A new table must be entered in one of the two
 * dictionaries to be loadable.
 */
namespace Tessary.Framework.Tables;

/// <summary>Reads configuration tables: the table's name, then either one record of settings or a 32-bit count and the rows.</summary>
public static class TableDataFactory
{
    private static readonly OrderedDictionary<string, Action<BytesReader>> SettingsTables = new()
    {
        [nameof(GlobalSettings)] = GlobalSettings.Deserialize,
        [nameof(WeChatSettings)] = WeChatSettings.Deserialize,
        [nameof(TrackSettings)] = TrackSettings.Deserialize,
    };

    private static readonly OrderedDictionary<string, RowTable> RowTables = new()
    {
        ["I18N_zh_CN"] = RowTable.Of<I18N_zh_CNData>(),
        ["MapConfig"] = RowTable.Of<MapConfigData>(),
        ["LevelPageConfig"] = RowTable.Of<LevelPageConfigData>(),
        ["LevelItemConfig"] = RowTable.Of<LevelItemConfigData>(),
        ["Achievement"] = RowTable.Of<AchievementData>(),
    };

    /// <summary>
    /// Static initializers run from top to bottom, so this must stay below both dictionaries.
    /// Settings tables come first.
    /// </summary>
    public static IReadOnlyList<string> TableNames { get; } = [.. SettingsTables.Keys, .. RowTables.Keys];

    /// <exception cref="InvalidDataException">It is damaged, or another table. What was read until then stays.</exception>
    public static void Load(string tableName, byte[] bytes)
    {
        var reader = new BytesReader(bytes);
        string typeName = reader.ReadString();
        if (typeName != tableName) throw LoadError($" {typeName} invalid table name: {tableName}");
        // Reached with an empty name only when the caller asked for one too, since any other
        // mismatch has thrown above.
        if (typeName.Length == 0) throw LoadError("type is null.");
        if (TryLoadStatic(tableName, reader)) return;

        // A throwaway row is made just to ask its class for the kind; it is not added, though it
        // uses up a guid.
        TableData.Kind kind = CreateByName(typeName)?.kind ?? throw LoadError(" invalid typename: " + typeName);
        if (kind == TableData.Kind.Child) throw LoadError(" Child Table = " + typeName);
        LoadTableData(tableName, typeName, reader);
        if (kind != TableData.Kind.Parent) return;
        // A parent's rows are followed by a count and, for each child, a type name and its own
        // block of rows.
        for (int children = reader.ReadInt32(); children > 0; children--) LoadTableData(tableName, reader.ReadString(), reader);
    }

    /// <summary>False when the name is not that of a settings table.</summary>
    public static bool TryLoadStatic(string typeName, BytesReader reader)
    {
        if (!SettingsTables.TryGetValue(typeName, out Action<BytesReader>? read)) return false;
        try
        {
            read(reader);
            return true;
        }
        catch (BytesReadException failure)
        {
            throw new InvalidDataException($"Load Static Table Error. {typeName}, {failure}");
        }
    }

    public static TableData? CreateByName(string typeName) => RowTables.GetValueOrDefault(typeName)?.Create();

    public static void LoadTableData(string tableName, string typeName, BytesReader reader)
    {
        for (uint row = 0, count = reader.ReadUint32(); row < count; row++)
        {
            try
            {
                TableData data = TableOf(typeName).Create();
                data.Deserialize(reader);
                // A duplicate key makes this throw an ArgumentException, which is reported below
                // with the row's index, counted from 0.
                AddContainerItem(tableName, data);
            }
            catch (Exception failure) when (failure is BytesReadException or ArgumentException)
            {
                throw LoadError($" {typeName} : row={row},  {failure}");
            }
        }
    }

    public static void AddContainerItem(string typeName, TableData data)
    {
        RowTable table = TableOf(typeName);
        // Without this test the cast in Add would throw an InvalidCastException, which
        // LoadTableData doesn't catch.
        if (!table.RowType.IsInstanceOfType(data)) throw new ArgumentException($"AddContainerItem: {typeName} != {data.GetType().Name}");
        table.Add(data);
    }

    public static Type GetTypeByName(string typeName) => TableOf(typeName).RowType;

    private static RowTable TableOf(string name) =>
        RowTables.GetValueOrDefault(name) ?? throw new ArgumentException("Invalid typename " + name);

    private static InvalidDataException LoadError(string text) => new("TableData.Load Error." + text);

    private sealed record RowTable(Type RowType, Func<TableData> Create, Action<TableData> Add)
    {
        /// <summary>
        /// Captures the row class once, so that callers can create and add rows knowing only a
        /// name.
        /// </summary>
        public static RowTable Of<TRow>() where TRow : KeyedTableData<TRow>, new() =>
            new(typeof(TRow), () => new TRow(), KeyedTableData<TRow>.Add);
    }
}
