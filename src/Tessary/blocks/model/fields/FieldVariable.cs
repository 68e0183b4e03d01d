/*
 * Ties a block's menu to the variables of its workspace: the value is a variable's id and Text its
 * name. The constructor takes the first variable of the default type, or makes one. Later choices
 * arrive in OnItemSelected, which either runs a menu command or passes an id to SetValue, and
 * SetValue updates the text, raises the change event and tells the script. The menu is rebuilt by
 * DropdownCreate on each GetOptions call.
 */
using Newtonsoft.Json.Linq;
using Tessary.Core;
using Tessary.Proxy;
using static Tessary.Blockwork.Constants;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

/// <summary>A menu of the variables of some types, with entries to rename, delete and make one.</summary>
internal sealed partial class FieldVariable : FieldDropdown, IFieldVariable
{
    private readonly string[] variableTypes;
    /// <summary>
    /// Decides which type is looked up or made at the start and which commands end the menu. The
    /// variables listed follow variableTypes instead.
    /// </summary>
    private readonly string defaultType;

    /// <param name="varname">The name of the variable that is made when there is none yet.</param>
    /// <param name="opt_variableType">Null for plain variables.</param>
    public FieldVariable(string varname, Block? sourceBlock, FieldValidator? opt_validator, string[]? opt_variableType, bool hasView)
        : base(opt_validator, sourceBlock, hasView, DropdownCreate)
    {
        // One given type becomes the default, while null, none or several fall back to the scalar
        // type. The base constructor only stores DropdownCreate, because running it before these
        // two assignments would meet a null variableTypes.
        defaultType = opt_variableType is [var only] ? only : SCALAR_VARIABLE_TYPE;
        variableTypes = opt_variableType ?? [defaultType];
        if (variableTypes.Length == 0) BlockLog.Warn($"variableTypes of field variable {varname} was an empty list.");
        // Without a bridge, or when creation fails, the value stays null.
        if (FirstVariable(varname) is not { } first) return;
        value = first.VariableId;
        Text = first.VariableName;
    }

    public string VariableType => defaultType;

    public static new Field CreateFromJson(JObject options, Block? sourceBlock, bool hasView) =>
        new FieldVariable(Localised(options, "variable"), sourceBlock, null, options.GetObject<string[]>("variableTypes"), hasView);

    public static new Field CreateFromInitStruct(BlockInitMessageArgStructBase options, Block? sourceBlock, bool hasView) =>
        new FieldVariable(options.variable, sourceBlock, null, options.variableTypes, hasView);

    private IVariableModel? FirstVariable(string varname)
    {
        if (SourceBlock?.Workspace?.DataBridge is not { } bridge) return null;
        var known = bridge.GetVariablesOfType(defaultType, SourceBlock.isInFlyout);
        // An existing variable wins and varname is then ignored. Only an empty result leads on to
        // creation, so building a field can add a variable to the project.
        if (known.Count > 0) return known[0];
        var isMessage = defaultType == BROADCAST_MESSAGE_VARIABLE_TYPE;
        var made = bridge.CreateVariable(varname, defaultType, false, null, isMessage, false, true);
        if (made == null) BlockLog.Warn($"from block {SourceBlock.rawType} - {SourceBlock.Id} create variable {varname} fail");
        return made;
    }

    public string? Name() => name;

    public override bool ReferencesVariables() => true;

    public override IVariableModel? GetVariable(IScriptTarget? curTarget)
    {
        if (SourceBlock == null) BlockLog.Warn($"Field {name} get vairable has null sourceBlock");
        return FieldVariableGetter.OfTarget(SourceBlock?.Workspace?.GetVariableById(value), curTarget);
    }

    public override void SetValue(string? newValue)
    {
        if (string.IsNullOrEmpty(newValue)) return;
        // The old id is kept for the event, and the new one must be stored before GetVariable,
        // which looks up whatever value holds.
        var old = value;
        value = newValue;
        // An unknown id, or a variable of a type not in variableTypes, leaves the former Text
        // beside the new value.
        if (GetVariable(null) is { } variable && variableTypes.Contains(variable.VariableType)) Text = variable.VariableName;
        Changed?.Invoke();
        if (!IsInScript) return;
        // A field that had no id before fires no event, but the script is still told below.
        if (Events.IsEnabled() && !string.IsNullOrEmpty(old)) Events.Fire(FillBlockChangeEvent(old, newValue));
        SourceBlock.Workspace?.Scripts.SetVariable(SourceBlock, name ?? "", newValue, Text);
    }

    /// <summary>An empty name changes nothing.</summary>
    public override void SetText(string? newText)
    {
        if (!string.IsNullOrEmpty(newText)) base.SetText(newText);
    }

    public void UpdateVariables()
    {
        TrimOptions();
        // The name is refreshed before Text goes to the script. If the variable is no longer
        // found, SetText receives null and the old name stays.
        RefreshDropdownData();
        if (IsInScript && value != null) SourceBlock.Workspace?.Scripts.SetVariable(SourceBlock, name ?? "", value, Text);
    }

    public override void OnItemSelected(string value)
    {
        // Commands need a workspace. Without one, whatever was chosen goes straight to SetValue.
        if (SourceBlock?.Workspace is not { } workspace)
        {
            SetValue(value);
            return;
        }
        // Command ids are caught here so that they are not stored as the value. Rename and delete
        // act on the field's current variable and do nothing if it is not found.
        switch (value)
        {
            case RENAME_VARIABLE_ID:
                if (GetVariable(null) is { } renamed) Variables.renameVariable(workspace, renamed);
                break;
            case DELETE_VARIABLE_ID:
                if (GetVariable(null) is { } deleted) Variables.DeleteVariable(workspace, deleted);
                break;
            case NEW_BROADCAST_MESSAGE_ID:
                // SetValue is handed over as the callback, so this method itself leaves the value
                // alone.
                Variables.createVariable(workspace, SetValue, BROADCAST_MESSAGE_VARIABLE_TYPE);
                break;
            default:
                SetValue(value);
                break;
        }
    }

    private void RefreshDropdownData() => SetText(GetVariable(null)?.VariableName);

    private static FieldDropdownMenu[] DropdownCreate(FieldDropdown fieldDropdown)
    {
        var field = (FieldVariable)fieldDropdown;
        var block = field.SourceBlock;
        var language = block?.CurrentLanguage ?? Locale.LocaleLanguage.en;
        var variables = new List<IVariableModel>();
        if (block?.Workspace is { } workspace)
            foreach (var type in field.variableTypes)
                variables.AddRange(workspace.GetVariablesOfType(type));
        // Variables of all listed types are sorted together by name, before the commands are
        // added, so the commands keep their places at the ends.
        variables.Sort(Variables.CompareByName);

        var menu = new List<FieldDropdownMenu>();
        foreach (var variable in variables)
        {
            var hidden = BlockworkStatics.MatchNameIgnoreRegex(variable.VariableName);
            // An ignored name is left out in the flyout. Elsewhere it stays as an entry that is
            // not offered, so it still counts.
            if (!hidden || block is not { isInFlyout: true }) menu.Add(new(variable.VariableName, variable.VariableId, !hidden));
        }
        if (field.defaultType == BROADCAST_MESSAGE_VARIABLE_TYPE)
        {
            // Message menus get a single command, at the top, and return without rename or delete.
            menu.Insert(0, new(Msg.Text(language, NEW_BROADCAST_MESSAGE), NEW_BROADCAST_MESSAGE_ID));
            return [.. menu];
        }
        var isList = field.defaultType == LIST_VARIABLE_TYPE;
        // If the variable is not found, the delete entry shows the field's own text in place of
        // %1.
        var name = field.GetVariable(null)?.VariableName ?? field.Text;
        menu.Add(new(Msg.Text(language, isList ? RENAME_LIST : RENAME_VARIABLE), RENAME_VARIABLE_ID));
        // Three variables outside the flyout give four entries here, and five when the delete
        // entry is added.
        if (IDEProxy.StaticBlock) return [.. menu]; // a variable takes its blocks along
        menu.Add(new(Msg.Text(language, isList ? DELETE_LIST : DELETE_VARIABLE).Replace("%1", name), DELETE_VARIABLE_ID));
        return [.. menu];
    }
}
