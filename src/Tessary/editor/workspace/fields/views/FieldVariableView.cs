/*
 * A dropdown field view that differs from its base in its style class, its argument type
 * "variable" and its answer that it references variables.
 */
namespace Tessary.Blockwork;

/// <summary>The menu of variables, lists or messages.</summary>
internal sealed class FieldVariableView : FieldDropdownView
{
    public new const string styleClassName = "blockwork-field-variable-view";

    public FieldVariableView() : this(false) { }

    public FieldVariableView(bool shadow) : base(shadow) => AddToClassList(styleClassName);

    public override string ARG_TYPE => "variable";

    public override bool ReferencesVariables() => true;
}
