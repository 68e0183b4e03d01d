using Tessary.Core;

namespace Tessary.Framework.Tables;

/// <summary>A row of a configuration table.</summary>
public abstract class TableData
{
    public enum Kind { Normal, Combine, Parent, Child }

    /// <summary>Counts the rows that were made, from 1.</summary>
    public uint guid { get; } = ProgramState.Of<State>().SAutoID++;

    public virtual Kind kind => Kind.Normal;

    public virtual bool hasPrimaryKey => false;

    public virtual object primaryKey => guid;

    public abstract void Deserialize(BytesReader reader);

    public abstract void Serialize(BytesWriter writer);

    private sealed class State
    {
        public uint SAutoID { get; set; } = 1;
    }
}

/// <summary>A row with a key. The rows of its class that were loaded are kept for as long as the app runs.</summary>
public abstract class KeyedTableData<TRow> : TableData where TRow : KeyedTableData<TRow>
{
    public override bool hasPrimaryKey => true;

    private protected static List<TRow> Rows => ProgramState.Of<Containers>().Rows;

    private protected static Dictionary<object, TRow> RowsByKey => ProgramState.Of<Containers>().ByKey;

    public static TRow? GetData(object id, bool throwException = false) => RowsByKey.GetValueOrDefault(id)
        ?? (throwException ? throw new KeyNotFoundException($"Get{typeof(TRow).Name},invalid key={id}") : null);

    internal static void Add(TableData row)
    {
        RowsByKey.Add(row.primaryKey, (TRow)row);
        Rows.Add((TRow)row);
    }

    private sealed class Containers
    {
        public List<TRow> Rows { get; } = [];

        public Dictionary<object, TRow> ByKey { get; } = [];
    }
}
