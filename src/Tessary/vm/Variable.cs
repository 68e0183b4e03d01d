using Tessary.Blockwork;
using Tessary.Core;

namespace Tessary.VM;

/// <summary>A variable, list or broadcast message of a target.</summary>
internal sealed class Variable : IVariableModel
{
    public const string SCALAR_TYPE = Constants.SCALAR_VARIABLE_TYPE;
    public const string LIST_TYPE = Constants.LIST_VARIABLE_TYPE;
    public const string BROADCAST_MESSAGE_TYPE = Constants.BROADCAST_MESSAGE_VARIABLE_TYPE;

    private static int _generation;

    public string id;
    public string name;
    public string type;
    public bool isCloud;

    /// <summary>Belongs to one sprite rather than to the stage; each clone then has its own copy.</summary>
    public bool isLocal;

    /// <summary>The variable that every new target is given.</summary>
    public bool isDefault;

    /// <summary>Deleted by the user while blocks still use it: kept, but hidden from the lists of variables.</summary>
    public bool deletedWithUsing;

    public DataStruct value;

    /// <summary>Grows with every change of a list's items, so that its monitor knows when to draw them anew.</summary>
    public int Changes;

    /// <summary>Changes whenever some target gains or loses a variable; what was found before is looked up again.</summary>
    internal static int Generation => _generation;

    internal static void TableChanged() => Interlocked.Increment(ref _generation);

    public Variable(string? id, string name, string type, bool isCloud = false, bool isDefault = false, bool isLocal = false)
    {
        this.id = id ?? Uid.GenUid();
        this.name = name;
        this.type = type;
        this.isCloud = isCloud;
        this.isDefault = isDefault;
        this.isLocal = isLocal;
        value = type switch
        {
            SCALAR_TYPE => DataStruct.Zero,
            LIST_TYPE => new DataStruct(new List<DataStruct>()),
            BROADCAST_MESSAGE_TYPE => new DataStruct(name),
            _ => throw new ArgumentException("Invalid variable type: " + type),
        };
    }

    public string VariableName => name;

    public string VariableType => type;

    public string VariableId => id;

    public bool IsLocal => isLocal;
}
