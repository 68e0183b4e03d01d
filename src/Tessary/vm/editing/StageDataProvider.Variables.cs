using System.Globalization;
using Engine;
using Tessary.Blockwork;
using Tessary.Core;

namespace Tessary.VM;

internal sealed partial class StageDataProvider
{
    private const string DefaultName = "#default_name*";

    /// <summary>In one palette nothing new gets a name that is there already, but undo brings back what was.</summary>
    private static bool MayShareName => !Events.recordUndo;

    public IVariableModel? GetVariable(string name, string type) => Find(name, type);

    public IVariableModel? GetVariableById(string? id) => string.IsNullOrEmpty(id) ? null
        : target?.variables.GetValueOrDefault(id) ?? StageTarget?.variables.GetValueOrDefault(id);

    public List<IVariableModel> GetVariablesOfType(string type, bool useRegex) =>
        List(variable => variable.type == type && !(useRegex && BlockworkStatics.MatchNameIgnoreRegex(variable.name)));

    public List<IVariableModel> GetAllVariables() => List(_ => true);

    public List<string> GetVariableTypes() => [.. GetAllVariables().Select(variable => variable.VariableType).Distinct()];

    /// <summary>A variable of the sprite, or one of the stage for all sprites.</summary>
    public IVariableModel? CreateVariable(
        string name, string type, bool isLocal, string? opt_id, bool isDefault, bool showConfirm, bool fromLoading)
    {
        if (string.IsNullOrEmpty(opt_id)) opt_id = Uid.GenUid();
        bool isMessage = type == Variable.BROADCAST_MESSAGE_TYPE;
        if (!isMessage) name = name.Trim(); // messages may differ in their spaces
        if (name.Length == 0)
        {
            ScriptLog.Warn($"want to create variable with type {type} but name is null/empty");
            (name, isLocal) = (DefaultName, true);
        }

        bool asksUser = showConfirm && !isMessage;
        // What only other sprites have doesn't count: the projects with which lessons begin are full of leftovers.
        if (asksUser && !isLocal && target is { isStage: false } && target.GetVariable(name, type) != null)
        {
            Tell(Msg.Message.VARIABLE_ALREADY_EXISTS, name);
            return null;
        }

        bool isOwn = isLocal && (MayShareName || StageTarget?.GetVariable(name, type) == null);
        RenderedTarget? owner = isOwn ? target : StageTarget;
        bool comesBack = owner?.GetVariable(name, type) is { deletedWithUsing: true };
        Variable? variable = owner?.CreateVariable(name, type, opt_id, isDefault, showMonitor: asksUser, fromLoading);
        if (variable == null)
        {
            Tell(RefusalOf(type), name);
            return null;
        }

        if (comesBack)
        {
            variable.deletedWithUsing = false;
            UpdateToolbox();
            return variable;
        }

        if (variable.id == opt_id) return variable;
        if (asksUser) Tell(Msg.Message.VARIABLE_ALREADY_EXISTS, name);
        ScriptLog.Warn(
            $"Try create Variable with {{type {type}, name {name}, id {opt_id}}} but already has same with different id {variable.id}");
        return variable;
    }

    public IVariableModel? GetVariableForPaste(string id, string name, string type)
    {
        if (GetVariableById(id) is { } own) return own;
        List<RenderedTarget> targets = target?.context.targetManager.targets ?? [];
        Variable? foreign = targets.Find(other => other.isOriginal && other.variables.ContainsKey(id))?.variables[id];
        name = foreign?.name ?? name; // it may have been renamed since it was copied
        if (Find(name, type) is { } known) return known;
        if (foreign is null && !IsOwnOfSprite(name, type)) return StageTarget?.CreateVariable(name, type, id, fromLoading: true);
        if (target is { isStage: true })
        {
            string idHere = id + " on the stage"; // whatever else is pasted from there means the same variable
            if (GetVariableById(idHere) is { } pasted) return pasted;
            // A name that a sprite uses would mean its own variable there.
            name = StringUtil.unusedName(name, targets.SelectMany(other => other.variables.Values).Select(variable => variable.name));
            return target.CreateVariable(name, type, idHere, fromLoading: true);
        }
        return target?.CreateVariable(name, type, null, fromLoading: true);
    }

    public void RenameVariableById(string id, string newName)
    {
        if (GetVariableById(id) is not { } variable) return;
        if (string.IsNullOrWhiteSpace(newName))
        {
            ScriptLog.Warn($"want to rename variable {id} to {newName} but name is null/empty");
            return;
        }

        if (BlockworkStatics.MatchNameIgnoreRegex(newName))
        {
            Tell(RefusalOf(variable.VariableType), newName);
            return;
        }

        RenderedTarget? owner = variable.IsLocal ? target : StageTarget;
        if ((MayShareName ? owner?.GetVariable(newName, variable.VariableType) : Find(newName, variable.VariableType)) != null)
        {
            Tell(Msg.Message.VARIABLE_ALREADY_EXISTS, newName);
            return;
        }

        if (target?.RenameVariable(id, newName) != true) StageTarget?.RenameVariable(id, newName);
        Variables.RenameVariableCallback?.Invoke(variable, newName);
    }

    public void DeleteVariableById(string id)
    {
        if (GetVariableById(id) is { } variable) DeleteVariable(variable);
    }

    /// <summary>
    /// Asks first when blocks of the target use the variable: they go too. While a script that isn't shown uses it, it stays.
    /// </summary>
    public void DeleteVariable(IVariableModel variable)
    {
        if (target is { } user && IsUsedOutOfSight(user, variable.VariableId))
        {
            GetUIManager().ShowConfirm(user.context.Text(Texts.VariableInHiddenScript, variable.VariableName), bothButtons: false, null);
            return;
        }

        if (target?.workspace is not { } workspace || workspace.GetVariableUsesById(variable.VariableId) is not { Count: > 0 } uses)
        {
            Delete(variable);
            return;
        }

        string question =
            TextOf(Msg.Message.DELETE_VARIABLE_CONFIRMATION, uses.Count.ToString(CultureInfo.InvariantCulture), variable.VariableName);
        EngineLog.Info(question);
        GetUIManager().ShowConfirm(question, bothButtons: true, () =>
        {
            using EventScope step = Events.Grouped();
            workspace.DeleteVariableInternal(uses);
            Delete(variable);
        });
    }

    private void Delete(IVariableModel variable)
    {
        Events.Fire(new EventsVarDelete(variable));
        if (target?.DeleteVariable(variable.VariableId) != true) StageTarget?.DeleteVariable(variable.VariableId);
        Variables.DeleteVariableCallback?.Invoke(variable);
    }

    /// <summary>In that sprite's palette, one for all sprites would look the same.</summary>
    private bool IsOwnOfSprite(string name, string type) =>
        type != Variable.BROADCAST_MESSAGE_TYPE
        && target?.context.targetManager.targets.Exists(other => !other.isStage && other.GetVariable(name, type) != null) == true;

    // Shadows don't count: another block may cover them, and then they aren't on the canvas either.
    private static bool IsUsedOutOfSight(RenderedTarget user, string id) =>
        user is { workspace: { } workspace, blocks: { } scripts } && scripts.UsesOf(id).Any(use =>
            !use.shadow && (workspace.GetBlockById(use.id) is not { } shown || !scripts.HasView(shown.GetRootBlock().Id)));

    private Variable? Find(string name, string type) => target?.GetVariable(name, type) ?? StageTarget?.GetVariable(name, type);

    /// <summary>First the target's own, then those of the stage.</summary>
    private List<IVariableModel> List(Predicate<Variable> isMeant)
    {
        var found = new List<IVariableModel>();
        Add(target);
        if (StageTarget != target) Add(StageTarget);
        return found;

        void Add(RenderedTarget? owner)
        {
            if (owner == null) return;
            foreach (Variable variable in owner.variables.Values)
            {
                // A deleted variable shows only where blocks still need it.
                if (isMeant(variable) && (!variable.deletedWithUsing || target?.CheckVariableUsed(variable.id) == true))
                    found.Add(variable);
            }
        }
    }

    private void Tell(Msg.Message message, string name) => GetUIManager().ShowConfirm(TextOf(message, name), bothButtons: false, null);

    private string TextOf(Msg.Message message, params ReadOnlySpan<string> parts)
    {
        string text = Msg.Text(target?.context.currentLanguage ?? default, message);
        // The second part first: a name may hold the sign of the other.
        for (int i = parts.Length; i > 0; i--) text = text.Replace("%" + i, parts[i - 1], StringComparison.Ordinal);
        return text;
    }

    private static Msg.Message RefusalOf(string type) => type switch
    {
        Variable.SCALAR_TYPE => Msg.Message.STUDENT_COULD_NOT_CREATE_VARIABLE,
        Variable.LIST_TYPE => Msg.Message.STUDENT_COULD_NOT_CREATE_LIST,
        _ => Msg.Message.STUDENT_COULD_NOT_CREATE_BROADCAST,
    };
}
