namespace Tessary.VM;

/// <summary>A field of a block: its text and, when it names a variable, list or broadcast, that one's id.</summary>
/// <param name="variableType">Null for a plain field; the empty text names a scalar variable.</param>
internal readonly record struct Field(string fieldName, string? fieldId, string fieldData, string? variableType)
{
    public Field(string name, string data) : this(name, null, data, null) { }
}
