namespace Tessary.Blockwork;

/// <summary>A field that names a variable, a list or a message: its value is the id, its text the name.</summary>
internal interface IFieldVariable
{
    /// <summary>Shows the variable's present name.</summary>
    void UpdateVariables();

    void SetValue(string? id);

    string? GetValueRaw();

    IVariableModel? GetVariable(IScriptTarget? curTarget);

    /// <summary>The field's name within its block.</summary>
    string? Name();

    /// <summary>Of the variables that the field can name.</summary>
    string VariableType { get; }
}
