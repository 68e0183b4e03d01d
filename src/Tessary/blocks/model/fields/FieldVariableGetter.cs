/*
 * Holds the id of a variable and shows that variable's name. SetValue stores the id and hands over
 * to UpdateVariables, which resolves it through the workspace, copies the name into Text, raises
 * Changed and registers the use with the workspace's scripts. Because Text is a copy, it takes
 * another call of UpdateVariables to refresh it after a rename.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;

namespace Tessary.Blockwork;

/// <summary>The name on the reporter of a variable or list.</summary>
internal sealed partial class FieldVariableGetter : Field, IFieldVariable
{
    private string? value;

    public FieldVariableGetter(string text, string? name, string? optVarType, bool hasView) : base(null, null, hasView)
    {
        Text = text;
        this.name = name;
        VariableType = optVarType ?? "";
        EDITABLE = false;
    }

    public string VariableType { get; }

    public static Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldVariableGetter(Localised(options, "text"), options.GetString("class"), options.GetString("variableType"), hasView);

    public static Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldVariableGetter(options.text, options.className, options.variableType, hasView);

    public string? Name() => name;

    public override bool ReferencesVariables() => true;

    /// <summary>Looked up each time: undo brings a deleted variable back as another object.</summary>
    public override IVariableModel? GetVariable(IScriptTarget? curTarget) =>
        OfTarget(SourceBlock?.Workspace?.GetVariableById(value), curTarget);

    /// <summary>A clone has its own of its sprite's variables.</summary>
    internal static IVariableModel? OfTarget(IVariableModel? variable, IScriptTarget? curTarget) =>
        variable is { IsLocal: true } && curTarget is { isOriginal: false }
            ? curTarget.GetVariable(variable.VariableName, variable.VariableType)
            : variable;

    /// <summary>
    /// Passing null skips the clone lookup in OfTarget. When the id resolves to nothing, the last
    /// known Text is the answer, so a deleted variable still has a label.
    /// </summary>
    public override string? GetText() => GetVariable(null)?.VariableName ?? Text;

    public override string? GetValueRaw() => value;

    public override void SetValue(string? id)
    {
        // A null or empty id leaves the present value in place; an unknown one is stored all the
        // same, with a warning.
        if (string.IsNullOrEmpty(id)) return;
        var old = value;
        value = id;
        if (SourceBlock?.Workspace is { } workspace && workspace.GetVariableById(id) == null)
            BlockLog.Warn("Variable id doesn't point to a real variable!  ID was " + id);
        UpdateVariables();
        // The first id given to a new field replaces no old value, so it fires no change event.
        if (IsInScript && Events.IsEnabled() && old != null) Events.Fire(FillBlockChangeEvent(old, id));
    }

    public void UpdateVariables()
    {
        Text = GetText() ?? "";
        Changed?.Invoke();
        if (IsInScript && value != null) SourceBlock.Workspace?.Scripts.SetVariable(SourceBlock, name ?? "", value, Text);
    }
}
