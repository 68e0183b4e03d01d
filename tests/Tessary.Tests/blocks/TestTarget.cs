/*
 * Builds a block editor without a window for the tests: a stage with two sprites, a workspace
 * bound to one target, and the object itself in the roles of screen, variable panel and toolbox.
 * Tests create or load blocks through it, act on the workspace, and compare text snapshots of the
 * workspace and of the script store. Requests to the user interface either do nothing or leave a
 * trace in Dialog, LastQuestion and ToolboxUpdates. The constructor resets static scene state and
 * replaces the static current workspace, so two instances are not independent: the one made last
 * is current. Dispose releases the stage.
 */
using System.Text;
using SkiaSharp;
using Tessary.Blockwork;
using Tessary.Core;
using Tessary.Projects;
using Tessary.Tests.Stage;
using Tessary.VM;
using ScriptBlocks = Tessary.VM.Blocks;

namespace Tessary.Tests.Blocks;

/// <summary>A sprite "Cat" beside a sprite "Dog", or the stage, seen from its workspace, and no window anywhere.</summary>
internal sealed class TestTarget : IUIManager, ICreateVariablePanel, IToolbox, IDisposable
{
    private readonly TestStage _stage = new();
    private readonly RenderedTarget _target;

    public TestTarget(Locale.LocaleLanguage language = Locale.LocaleLanguage.en, bool isStage = false)
    {
        // The field initializer has already made the stage here, so the reset falls between making
        // the stage and adding the sprites.
        SceneState.Reset();
        var cat = _stage.AddSprite("Cat", Costume("cat-a"), Costume("cat-b"));
        _stage.AddSprite("Dog", Costume("dog"));
        // The chosen target becomes the manager's current one in the same assignment, so the
        // manager, the data provider and the properties below speak of the same target.
        _stage.Manager.CurrentTarget = _target = isStage ? _stage.Stage : cat;

        var context = _stage.Context;
        (context.currentLanguage, context.screen, context.toolbox) = (language, this, this);
        context.stageEditor = new StageEditor(context);
        Workspace = new WorkspaceSVG(null, new StageDataProvider(_target, _stage.Stage)) { Language = language };
        // The sprite and the static current workspace must name the same object, or code that goes
        // through one would miss the blocks made through the other.
        _target.Sprite!.workspace = BlockworkStatics.currentWorkspace = Workspace;

        static CostumeData Costume(string name) => TestStage.Costume(name, 2, 2, SKColors.Red);
    }

    public WorkspaceSVG Workspace { get; }
    public ScriptBlocks blocks => _target.blocks!;
    public Dictionary<string, Comment> comments => _target.comments;
    public int ToolboxUpdates { get; private set; }
    public string? LastQuestion { get; private set; }

    /// <summary>What the dialog was last asked to show, in the words of the block model.</summary>
    public (ICreateVariablePanel.PanelType Kind, string Data) Dialog { get; private set; }

    /// <summary>
    /// Takes the callback that belongs to the dialog; a test calls it with the typed name to play
    /// the user's click on OK.
    /// </summary>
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

    /// <summary>
    /// The root element is added here, so the argument may hold several scripts and comments side
    /// by side.
    /// </summary>
    public List<string> Load(string xml) => Xml.DomToWorkspace(Xml.TextToDom("<xml>" + xml + "</xml>"), Workspace);

    /// <summary>A variable for all sprites that was there before the editing began.</summary>
    public Variable Add(string name, string type = "")
    {
        // The variable goes straight into the stage's dictionary, past the workspace's own
        // methods, under its id and not its name.
        var variable = new Variable(null, name, type);
        return _stage.Stage.variables[variable.id] = variable;
    }

    /// <summary>
    /// All blocks and comments, in an order that doesn't depend on how they came about, and the order in which scripts start.
    /// </summary>
    public string Snapshot() =>
        string.Join('\n', Workspace.topBlocks.Select(block => Xml.BlockToDomWithXY(block).OuterXml).Order(StringComparer.Ordinal))
        + string.Join('\n', Workspace.topComments.Select(comment => comment.ToXmlWithXY(false).OuterXml).Order(StringComparer.Ordinal))
        + string.Join('\n', Workspace.GetAllVariables().Select(Describe).Order(StringComparer.Ordinal))
        + "\nstarting " + string.Join(' ', blocks.scripts);

    /// <summary>
    /// Describes the store as the edits have left it. It equals FreshStoreSnapshot as long as the
    /// changes in the workspace have reached the store.
    /// </summary>
    public string StoreSnapshot() => Describe(blocks, comments.Values);

    /// <summary>The store that would come from reading the whole workspace anew.</summary>
    public string FreshStoreSnapshot()
    {
        var fresh = new ScriptBlocks();
        foreach (var block in Workspace.topBlocks) fresh.CreateBlock(Xml.BlockToDomWithXY(block), true, null);
        return Describe(fresh, Workspace.topComments.OfType<WorkspaceComment>().Select(comment => new Comment(
            comment.Id, comment.GetText(), Whole(comment.GetXY().x), Whole(comment.GetXY().y),
            Whole(comment.GetHeightWidth().X), Whole(comment.GetHeightWidth().Y), comment.IsMinimized())));

        // Halves go to the even neighbour: 12.5 becomes 12 and 13.5 becomes 14.
        static int Whole(float value) => (int)MathF.Round(value);
    }

    private static string Describe(IVariableModel each) => $"{each.VariableId} {each.VariableName} {each.VariableType}";

    private static string Describe(ScriptBlocks store, IEnumerable<Comment> comments)
    {
        var text = new StringBuilder();
        // Sorted by id, because the order of a dictionary can depend on the edits that filled it.
        foreach (var (id, block) in store.blocks.OrderBy(pair => pair.Key, StringComparer.Ordinal))
        {
            text.Append($"{id} {block.Opcode} parent={block.parent} next={block.next} shadow={block.shadow} top={block.topLevel}");
            // A position is written for top blocks only, so differing coordinates of an inner
            // block don't make two stores unequal.
            if (block.topLevel) text.Append($" at {block.x},{block.y}");
            foreach (var input in block.inputs.Values.OrderBy(each => each.name, StringComparer.Ordinal))
                text.Append($" [{input.name}: {input.block} {input.shadow}]");
            // Unlike the inputs, fields are not sorted, so a different order of fields counts as a
            // difference.
            foreach (var field in block.fields.Values)
                text.Append($" ({field.fieldName}={field.fieldData} {field.fieldId} {field.variableType})");
            if (block.mutation is { } mutation) text.Append(' ').Append(mutation.ToJson().ToString(Newtonsoft.Json.Formatting.None));
            text.Append(block.comment?.text).Append('\n');
        }
        // Sorted, so the order of scripts is not compared here; Snapshot lists them as they stand
        // and does compare it.
        text.AppendJoin(' ', store.scripts.Order(StringComparer.Ordinal));
        return text.AppendJoin('\n', comments.Select(comment => comment.toXML()).Order(StringComparer.Ordinal)).ToString();
    }

    public void Dispose() => _stage.Dispose();

    Workspace? IToolbox.FlyoutWorkspace => null;
    void IToolbox.KeepCategory() { }
    void IToolbox.Open() { }
    void IToolbox.RequestRefresh() { }
    void IToolbox.UpdateTargetTransform(float x, float y) { }
    Task IToolbox.UpdateToolboxAsync(RenderedTarget target, DataBridge bridge, bool showFlyout, bool languageChanged) => Task.CompletedTask;
    /// <summary>
    /// Only this synchronous refresh is counted; the asynchronous one completes at once and leaves
    /// the count alone.
    /// </summary>
    void IToolbox.UpdateToolbox(RenderedTarget target, DataBridge dataBridge, bool showFlyout, bool languageChanged) => ToolboxUpdates++;

    public bool Sb3Changed { get; set; }
    public bool preventToGreen { get; set; }
    public void ShowSubmitGuide() => LastQuestion = "Hand it in";
    public void LanguageChange(Locale.LocaleLanguage language) { }
    public ICreateVariablePanel CreateVariablePanel => this;
    /// <summary>
    /// Keeps the question and agrees at once, so the confirmed action has run before the caller
    /// goes on.
    /// </summary>
    public void ShowConfirm(string text, bool bothButtons, Action? confirmAction)
    {
        LastQuestion = text;
        confirmAction?.Invoke();
    }

    /// <summary>
    /// Showing a panel only records the request; nothing is created or renamed until a test calls
    /// ClickOkCallBack.
    /// </summary>
    public void ShowPanel(ICreateVariablePanel.PanelType panelType, string data) => Dialog = (panelType, data);
}
