/*
 * Makes, renames, deletes and finds variables for the editor, and proposes and checks their names.
 * The variables are reached through the Workspace and its DataBridge; only the two callbacks are
 * held here, in a State that comes from SceneState. createVariable and renameVariable both go
 * through Ask, and the change is made in the panel's callback. The validators return the name to
 * use, or null. VariableField writes the XML that ties a block to its variable, for the palette as
 * well.
 */
using System.Globalization;
using System.Xml;
using Tessary.Core;
using static Tessary.Blockwork.Constants;
using PanelType = Tessary.Blockwork.ICreateVariablePanel.PanelType;

namespace Tessary.Blockwork;

/// <summary>What the editor does with variables, lists and messages. They live in the targets.</summary>
internal static class Variables
{
    public const string NAME_TYPE = "VARIABLE";

    /// <summary>Stands before the name of a variable that is kept online.</summary>
    public const string CLOUD_PREFIX = "☁ ";

    /// <summary>
    /// generateUniqueName cuts its names from this as runs of neighbouring letters, so the order
    /// here decides which names come first.
    /// </summary>
    private const string LetterSequence = "ijkmnopqrstuvwxyzabcdefgh"; // no "l": it looks like a 1
    private const string NoVariable = "No variable selected";

    /// <summary>Called after each renaming.</summary>
    public static Action<IVariableModel, string>? RenameVariableCallback { get => Now.renamed; set => Now.renamed = value; }

    public static Action<IVariableModel>? DeleteVariableCallback { get => Now.deleted; set => Now.deleted = value; }

    public static IVariableModel[] allVariables(Workspace workspace) => [.. workspace.GetAllVariables()];

    /// <exception cref="NotImplementedException">Always: no block type has hidden variables.</exception>
    public static List<string> allDeveloperVariables(Workspace workspace) =>
        throw new NotImplementedException("There are no developer variables.");

    public static List<string> AllUsedVariables(Workspace workspace) => GetUsedVariablesFromBlocks(workspace.GetAllBlocks());

    public static List<string> AllUsedVariables(Block root) => GetUsedVariablesFromBlocks(root.GetDescendants(false));

    /// <summary>Names that differ only in case count as one.</summary>
    public static List<string> GetUsedVariablesFromBlocks(List<Block> blocks)
    {
        // A repeated name keeps its first place but takes its latest spelling: "Score", "lives",
        // "score" gives "score", "lives". Variables without an id and the placeholder name are
        // left out.
        var names = new OrderedDictionary<string, string>();
        foreach (var variable in blocks.SelectMany(block => block.GetVarModels()))
            if (!string.IsNullOrEmpty(variable.VariableId) && !variable.VariableName.Equals(NoVariable, StringComparison.OrdinalIgnoreCase))
                names[variable.VariableName.ToLowerInvariant()] = variable.VariableName;
        return [.. names.Values];
    }

    public static string noVariableText() => NoVariable;

    /// <summary>A short name that no variable has: "i", "j", "k", then "ij" and so on.</summary>
    public static string generateUniqueName(Workspace workspace)
    {
        // In lower case like LetterSequence, so that a variable "I" also rules out "i".
        var taken = workspace.GetAllVariables().Select(variable => variable.VariableName.ToLowerInvariant()).ToHashSet();
        // The runs do not wrap round: after the 25 single letters come 24 pairs, "ij", "jk", "km"
        // and on to "gh", and then the triples.
        for (var length = 1; length <= LetterSequence.Length; length++)
            for (var start = 0; start + length <= LetterSequence.Length; start++)
                if (!taken.Contains(LetterSequence.Substring(start, length)))
                    return LetterSequence.Substring(start, length);
        // Reached only when all 325 runs (25 + 24 + ... + 1) are taken.
        return LetterSequence + taken.Count.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Asks for a name and makes the variable.</summary>
    /// <param name="opt_callback">Gets the id.</param>
    public static void createVariable(Workspace workspace, Action<string?>? opt_callback, string? opt_type)
    {
        var type = opt_type ?? SCALAR_VARIABLE_TYPE;
        var kind = type switch
        {
            BROADCAST_MESSAGE_VARIABLE_TYPE => PanelType.Broadcast,
            LIST_VARIABLE_TYPE => PanelType.List,
            _ => PanelType.Variable,
        };
        Ask(workspace, kind, "", (name, isLocal) =>
        {
            // When no variable is made the result is null, and opt_callback is not called.
            if (workspace.CreateVariable(name, type, Uid.GenUid(), isLocal, false, true) is { } made) opt_callback?.Invoke(made.VariableId);
        });
    }

    /// <summary>
    /// The panel opens with the present name. Anything but a list gets the panel for variables, and
    /// the new name loses the white space around it.
    /// </summary>
    public static void renameVariable(Workspace workspace, IVariableModel variable) =>
        Ask(workspace, variable.VariableType == LIST_VARIABLE_TYPE ? PanelType.EditList : PanelType.EditVariable, variable.VariableName,
            (name, _) => workspace.DataBridge?.RenameVariableById(variable.VariableId, name.Trim()));

    private static void Ask(Workspace workspace, PanelType kind, string data, Action<string, bool> confirmed)
    {
        // Without a bridge or a panel nothing is asked, and the confirmed action never runs.
        if (workspace.DataBridge?.GetUIManager().CreateVariablePanel is not { } panel) return;
        // Set before the panel is shown, so that it opens with the handler of this question.
        // Assigning replaces the handler of an earlier question, which would otherwise act on its
        // own variable again.
        panel.ClickOkCallBack = (name, flag) =>
        {
            // A blank answer is dropped, and nothing changes.
            if (!string.IsNullOrWhiteSpace(name)) confirmed(name, flag);
        };
        panel.ShowPanel(kind, data);
    }

    public static void DeleteVariable(Workspace workspace, IVariableModel variable) => workspace.DeleteVariableById(variable.VariableId);

    /// <summary>The name to use, or null when it is taken or empty.</summary>
    public static string? nameValidator(
        string type, string? text, Workspace workspace, IReadOnlyList<string>? additionalVars, bool isCloud,
        Action<string>? opt_callback = null) =>
        type == BROADCAST_MESSAGE_VARIABLE_TYPE
            ? validateBroadcastMessageName(text, workspace, opt_callback)
            : validateScalarVarOrListName(text, workspace, additionalVars, isCloud && type != LIST_VARIABLE_TYPE, type);

    /// <param name="opt_callback">Gets the id of the message that has the name already.</param>
    public static string? validateBroadcastMessageName(string? name, Workspace workspace, Action<string>? opt_callback)
    {
        if (string.IsNullOrEmpty(name)) return null;
        if (workspace.GetVariable(name, BROADCAST_MESSAGE_VARIABLE_TYPE) is not { } known) return name;
        // The name is refused, but the caller learns which message has it and can use that one.
        opt_callback?.Invoke(known.VariableId);
        return null;
    }

    public static string? validateScalarVarOrListName(
        string? name, Workspace workspace, IReadOnlyList<string>? additionalVars, bool isCloud, string type)
    {
        var trimmed = trimName(name);
        if (string.IsNullOrEmpty(trimmed)) return null;
        // The prefix goes on before the lookup, so "Score" is checked and returned as "☁ Score"
        // and does not clash with a plain "Score". nameValidator never asks for it on a list.
        if (isCloud) trimmed = CLOUD_PREFIX + trimmed;
        return workspace.GetVariable(trimmed, type) != null || additionalVars?.Contains(trimmed) == true ? null : trimmed;
    }

    public static string? trimName(string? name) => name?.Trim();

    /// <summary>The XML text of the field that names the variable.</summary>
    public static string GenerateVariableFieldXml(IVariableModel variable, string? opt_name = null) =>
        VariableField(variable, opt_name).OuterXml;

    internal static XmlElement VariableField(IVariableModel variable, string? name)
    {
        var field = XmlUtil.CreateDom("field", null, variable.VariableName);
        // The palette passes "LIST" for lists; a missing or empty name falls back to "VARIABLE".
        XmlUtil.SetAttribute(field, "name", string.IsNullOrEmpty(name) ? NAME_TYPE : name);
        XmlUtil.SetAttribute(field, "id", variable.VariableId);
        XmlUtil.SetAttribute(field, "variabletype", variable.VariableType);
        return field;
    }

    public static IVariableModel? getVariable(Workspace workspace, string? id, string? opt_name = null, string? opt_type = null)
    {
        // An id decides alone: when one is given the name is not tried, even if the id finds
        // nothing.
        if (!string.IsNullOrEmpty(id)) return workspace.GetVariableById(id);
        return string.IsNullOrEmpty(opt_name) ? null : workspace.GetVariable(opt_name, opt_type ?? SCALAR_VARIABLE_TYPE);
    }

    /// <summary>The variables that came since the list was taken.</summary>
    public static IVariableModel[] getAddedVariables(Workspace workspace, List<IVariableModel> originalVariables)
    {
        var all = workspace.GetAllVariables();
        // Equal counts are taken as nothing added, and the lists are then not compared.
        return all.Count == originalVariables.Count ? [] : all.Except(originalVariables).ToArray();
    }

    /// <summary>
    /// Follows the current culture and ignores case, so the palette and the context menus list
    /// "apple" before "Banana".
    /// </summary>
    public static int CompareByName(IVariableModel var1, IVariableModel var2) =>
        string.Compare(var1.VariableName, var2.VariableName, StringComparison.CurrentCultureIgnoreCase);

    /// <summary>
    /// Fetched at each use and not kept in a static field, so the callbacks are those of the state
    /// that SceneState gives at that moment.
    /// </summary>
    private static State Now => SceneState.Of<State>();

    private sealed class State
    {
        public Action<IVariableModel, string>? renamed;
        public Action<IVariableModel>? deleted;
    }
}
