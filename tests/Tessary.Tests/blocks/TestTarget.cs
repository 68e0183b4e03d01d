using System.Text;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.VM;
using ScriptBlocks = Tessary.VM.Blocks;

namespace Tessary.Tests.Blocks;

/// <summary>A target with its script store and variables, seen from its workspace, and no window anywhere.</summary>
internal sealed class TestTarget : DataBridge, IScriptTarget, IUIManager, ICreateVariablePanel, IDisposable
{
    private readonly Dictionary<string, Variable> variables = [];

    public TestTarget(Locale.LocaleLanguage language = Locale.LocaleLanguage.en)
    {
        Workspace = new WorkspaceSVG(null, this) { Language = language };
        BlockworkStatics.currentWorkspace = Workspace;
    }

    public WorkspaceSVG Workspace { get; }
    public ScriptBlocks blocks { get; } = new();
    public Dictionary<string, Comment> comments { get; } = [];
    public string[] Costumes { get; set; } = ["cat-a", "cat-b"];
    public string[] Backdrops { get; set; } = ["B"];
    public string[] Sounds { get; set; } = [];
    public string[] Sprites { get; set; } = ["Dog"];
    public bool Stage { get; set; }
    public int ToolboxUpdates { get; private set; }
    public string? LastQuestion { get; private set; }

    /// <summary>What the dialog was last asked to show, in the words of the block model.</summary>
    public (ICreateVariablePanel.PanelType Kind, string Data) Dialog { get; private set; }

    public Action<string, bool>? ClickOkCallBack { get; set; }

    public Block New(string type, string? id = null) => Workspace.NewBlock(type, id);

    /// <summary>A number or text as it lies in an input.</summary>
    public Block Shadow(string type, string field, string value)
    {
        var block = New(type);
        block.SetFieldValue(value, field);
        block.SetShadow(true);
        return block;
    }

    public List<string> Load(string xml) => Xml.DomToWorkspace(Xml.TextToDom("<xml>" + xml + "</xml>")!, Workspace);

    public Variable Add(string name, string type = "")
    {
        var variable = new Variable(null, name, type);
        return variables[variable.id] = variable;
    }

    /// <summary>All blocks and comments, in an order that doesn't depend on how they came about.</summary>
    public string Snapshot() =>
        string.Join('\n', Workspace.topBlocks.Select(block => Xml.BlockToDomWithXY(block).OuterXml).Order(StringComparer.Ordinal))
        + string.Join('\n', Workspace.topComments.Select(comment => comment.ToXmlWithXY(false).OuterXml).Order(StringComparer.Ordinal))
        + string.Join('\n', variables.Values.Select(v => $"{v.id} {v.name} {v.type}").Order(StringComparer.Ordinal));

    public string StoreSnapshot() => Describe(blocks, comments.Values);

    /// <summary>The store that would come from reading the whole workspace anew.</summary>
    public string FreshStoreSnapshot()
    {
        var fresh = new ScriptBlocks();
        foreach (var block in Workspace.topBlocks) fresh.CreateBlock(Xml.BlockToDomWithXY(block), true, null);
        return Describe(fresh, Workspace.topComments.OfType<WorkspaceComment>().Select(comment => new Comment(
            comment.Id, comment.GetText(), Whole(comment.GetXY().x), Whole(comment.GetXY().y),
            Whole(comment.GetHeightWidth().width), Whole(comment.GetHeightWidth().height), comment.IsMinimized())));

        static int Whole(float value) => (int)MathF.Round(value);
    }

    private static string Describe(ScriptBlocks store, IEnumerable<Comment> comments)
    {
        var text = new StringBuilder();
        foreach (var (id, block) in store.blocks.OrderBy(pair => pair.Key, StringComparer.Ordinal))
        {
            text.Append($"{id} {block.Opcode} parent={block.parent} next={block.next} shadow={block.shadow} top={block.topLevel}");
            if (block.topLevel) text.Append($" at {block.x},{block.y}");
            foreach (var input in block.inputs.Values.OrderBy(each => each.name, StringComparer.Ordinal)) text.Append($" [{input.name}: {input.block} {input.shadow}]");
            foreach (var field in block.fields.Values) text.Append($" ({field.fieldName}={field.fieldData} {field.fieldId} {field.variableType})");
            if (block.mutation is { } mutation) text.Append(' ').Append(mutation.ToJson().ToString(Newtonsoft.Json.Formatting.None));
            text.Append(block.comment?.text).Append('\n');
        }
        text.AppendJoin(' ', store.scripts.Order(StringComparer.Ordinal));
        return text.AppendJoin('\n', comments.Select(comment => comment.toXML()).Order(StringComparer.Ordinal)).ToString();
    }

    void IDisposable.Dispose()
    {
        if (Tessary.Blockwork.Workspace.GetById(Workspace.Id) != null) Workspace.Dispose();
    }

    ScriptBlocks? IScriptTarget.blocks => blocks;
    public bool isOriginal => true;
    IVariableModel? IScriptTarget.GetVariable(string name, string type) => GetVariable(name, type);

    public IScriptTarget GetTarget() => this;
    public bool IsStage() => Stage;
    public bool TeacherMode() => false;
    public string GetFakeOpcode(string opcode) => "";
    public string[] GetCostumes() => Costumes;
    public string[] GetBackdrops() => Backdrops;
    public string[] GetSounds() => Sounds;
    public string[] GetAllTargetSpriteNames(bool includeCurTarget, bool includeStage) => Sprites;
    public string[] GetChallengeGameTargetSpriteNames(bool includeCurTarget, bool includeStage) => Sprites;
    public IVariableModel? GetVariableById(string? id) => id == null ? null : variables.GetValueOrDefault(id);
    public IVariableModel? GetVariable(string name, string type) => variables.Values.FirstOrDefault(v => v.name == name && v.type == type);

    public List<IVariableModel> GetVariablesOfType(string type, bool useRegex) =>
        GetAllVariables().FindAll(v => v.VariableType == type && !(useRegex && BlockworkStatics.MatchNameIgnoreRegex(v.VariableName)));

    public List<IVariableModel> GetAllVariables() => [.. variables.Values];
    public List<string> GetVariableTypes() => variables.Values.Select(v => v.type).Distinct().ToList();

    public IVariableModel? CreateVariable(
        string name, string type, bool isLocal, string? opt_id, bool isDefault, bool showConfirm, bool fromLoading)
    {
        if (name == "") name = "#default_name*";
        if (GetVariable(name, type) is { } known) return known;
        var variable = new Variable(string.IsNullOrEmpty(opt_id) ? null : opt_id, name, type, isLocal: isLocal);
        variables[variable.id] = variable;
        Events.Fire(new EventsVarCreate(variable));
        return variable;
    }

    public void RenameVariableById(string id, string newName)
    {
        var variable = variables[id];
        Events.Fire(new EventsVarRename(variable, newName));
        variable.name = newName;
        foreach (var block in Workspace.GetAllBlocks()) block.UpdateVarName(variable);
    }

    public void DeleteVariableById(string id)
    {
        if (variables.GetValueOrDefault(id) is { } variable) DeleteVariable(variable);
    }

    public void DeleteVariable(IVariableModel variable)
    {
        using var group = Events.Grouped();
        Workspace.DeleteVariableInternal(Workspace.GetVariableUsesById(variable.VariableId));
        Events.Fire(new EventsVarDelete(variable));
        variables.Remove(variable.VariableId);
    }

    public IUIManager GetUIManager() => this;
    public void UpdateToolbox() => ToolboxUpdates++;
    public bool Sb3Changed { get; set; }
    public bool preventToGreen { get; set; }
    public void LanguageChange(Locale.LocaleLanguage language) { }
    public ICreateVariablePanel CreateVariablePanel => this;
    public void ShowConfirm(string text, bool bothButtons, Action? confirmAction) => LastQuestion = text;
    public void ShowPanel(ICreateVariablePanel.PanelType panelType, string data) => Dialog = (panelType, data);
}
