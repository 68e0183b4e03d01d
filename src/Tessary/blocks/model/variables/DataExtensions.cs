/*
 * Fills the context menu of a variable's or list's reporter. The two mixins attach a menu method
 * to the block, and both methods lead to AddOptions with their own field name, type and texts. The
 * options carry actions made by the factories, which look the field up again when they run and not
 * when the menu is built.
 */
using Tessary.Proxy;
using static Tessary.Blockwork.Constants;
using static Tessary.Blockwork.Msg.Message;

namespace Tessary.Blockwork;

/// <summary>The context menus of the reporters of variables and lists.</summary>
internal static class DataExtensions
{
    public static void CUSTOM_CONTEXT_MENU_GET_VARIABLE_MIXIN(Block block) => block.customContextMenu = customContextMenuVariable;

    public static void CUSTOM_CONTEXT_MENU_GET_LIST_MIXIN(Block block) => block.customContextMenu = customContextMenuList;

    public static void customContextMenuVariable(Block block, List<ContextMenu.MenuOption> options) =>
        AddOptions(block, options, "VARIABLE", SCALAR_VARIABLE_TYPE, RENAME_VARIABLE, DELETE_VARIABLE);

    public static void customContextMenuList(Block block, List<ContextMenu.MenuOption> options) =>
        AddOptions(block, options, "LIST", LIST_VARIABLE_TYPE, RENAME_LIST, DELETE_LIST);

    /// <summary>In the palette: rename and delete. In a script: the other variables, to switch to.</summary>
    private static void AddOptions(
        Block block, List<ContextMenu.MenuOption> options, string fieldName, string type, Msg.Message rename, Msg.Message delete)
    {
        // A collapsed block, one without the field and one outside a workspace get no options from
        // here.
        if (block.IsCollapsed() || block.GetField(fieldName) is not { } field || block.Workspace is not { } workspace) return;
        var name = field.GetText() ?? "";
        if (block.isInFlyout)
        {
            options.Add(new(Msg.Text(workspace.Language, rename), RENAME_OPTION_CALLBACK_FACTORY(block, fieldName), true));
            string deleteText = Msg.Text(workspace.Language, delete).Replace("%1", name);
            options.Add(new(deleteText, DELETE_OPTION_CALLBACK_FACTORY(block, fieldName), true));
            return;
        }
        var variables = workspace.GetVariablesOfType(type);
        variables.Sort(Variables.CompareByName);
        foreach (var variable in variables)
        {
            // Leaves out the variable that the block shows already, compared by exact name, and
            // names that match the ignore pattern.
            if (variable.VariableName == name || BlockworkStatics.MatchNameIgnoreRegex(variable.VariableName)) continue;
            // The option shows the name, but its action sets the field by id.
            Action choose = VARIABLE_OPTION_CALLBACK_FACTORY(block, variable.VariableId, fieldName);
            options.Add(new(variable.VariableName, choose, !IDEProxy.StaticParam));
        }
    }

    public static Action VARIABLE_OPTION_CALLBACK_FACTORY(Block block, string id, string fieldName) => () =>
    {
        if (block.GetField(fieldName) is { } field) field.SetValue(id);
        else BlockLog.Warn("Tried to get a variable field on the wrong type of block.");
    };

    /// <summary>
    /// Does nothing when the field or its variable is missing by the time the option is chosen.
    /// </summary>
    public static Action RENAME_OPTION_CALLBACK_FACTORY(Block block, string fieldName) => () =>
    {
        if (block.GetField(fieldName)?.GetVariable(null) is { } variable) Variables.renameVariable(block.LiveWorkspace, variable);
    };

    public static Action DELETE_OPTION_CALLBACK_FACTORY(Block block, string fieldName) => () =>
    {
        if (block.GetField(fieldName)?.GetVariable(null) is { } variable) Variables.DeleteVariable(block.LiveWorkspace, variable);
    };
}
