namespace Tessary.Blockwork;

/// <summary>How the editor sees a variable, a list or a broadcast message.</summary>
internal interface IVariableModel
{
    string VariableName { get; }

    string VariableType { get; }

    string VariableId { get; }

    bool IsLocal { get; }
}
