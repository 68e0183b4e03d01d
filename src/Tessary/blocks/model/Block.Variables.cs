/*
 * Finds the variables that the block's own fields refer to and passes a changed name or id on to
 * those fields. The methods share one lazy query over the current inputs, so blocks plugged into
 * those inputs are not covered.
 */
namespace Tessary.Blockwork;

internal partial class Block
{
    private IEnumerable<Field> VariableFields =>
        inputList.SelectMany(input => input.fieldRow).Where(each => each.ReferencesVariables());

    /// <summary>The ids of the variables in the block's fields.</summary>
    public List<string> GetVars() => VariableFields.Select(field => field.GetValueRaw() ?? "").ToList();

    /// <summary>
    /// Fields whose id the workspace doesn't know are skipped, so the list can be shorter than that
    /// of GetVars.
    /// </summary>
    public List<IVariableModel> GetVarModels()
    {
        var models = new List<IVariableModel>();
        foreach (var field in VariableFields)
            if (Workspace?.GetVariableById(field.GetValueRaw()) is { } variable)
                models.Add(variable);
        return models;
    }

    /// <summary>Shows the variable's new name.</summary>
    public void UpdateVarName(IVariableModel variable)
    {
        foreach (var field in VariableFields)
            if (field.GetValueRaw() == variable.VariableId)
                ((IFieldVariable)field).UpdateVariables();
    }

    public void RenameVarById(string oldId, string newId)
    {
        foreach (var field in VariableFields)
            if (field.GetValueRaw() == oldId)
                field.SetValue(newId);
    }
}
